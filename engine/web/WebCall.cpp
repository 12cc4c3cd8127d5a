/*
 * Records a call's progress and hands its answer over.
 */
#include "engine/web/WebCall.h"

#include <utility>

namespace engine {

void WebCall::SetProgress(int64_t received, int64_t total) {
    receivedBytes_ = received;
    progress_ = total > 0 ? static_cast<float>(received) / static_cast<float>(total) : 0;
}

void WebCall::Finish(WebResponse response) {
    response_ = std::move(response);
    if (response_.IsSuccess()) progress_ = 1;
    done_ = true;
    // The member is emptied first, so the listener and its captures go once it returns.
    if (auto onAnswer = std::exchange(onAnswer_, nullptr)) onAnswer(response_);
}

}
