#pragma once

#include <memory>

#include "engine/web/WebCall.h"
#include "engine/web/WebRequest.h"

namespace engine {

/// Sends the requests of the app in which it was made. Each is answered exactly once, on the main thread and never
/// inside Send, whatever happens to it; nothing is repeated, queued or merged.
class WebClient {
public:
    virtual ~WebClient() = default;
    virtual std::shared_ptr<WebCall> Send(WebRequest request, WebAnswer onAnswer = {}) = 0;
};

}
