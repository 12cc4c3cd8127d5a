#pragma once

#include <atomic>
#include <cstdint>
#include <functional>

#include "engine/web/WebResponse.h"

namespace engine {

using WebAnswer = std::function<void(const WebResponse&)>;

/// A request under way, as its caller on the main thread sees it. Letting go of it does not end the request.
class WebCall {
public:
    explicit WebCall(WebAnswer onAnswer) : onAnswer_(std::move(onAnswer)) {}
    virtual ~WebCall() = default;

    bool IsDone() const { return done_; }
    /// Of the answer's body, 0 to 1; stays 0 while its length is unknown.
    float Progress() const { return progress_; }
    int64_t ReceivedBytes() const { return receivedBytes_; }
    /// Empty until done.
    const WebResponse& Response() const { return response_; }

    /// The answer still comes, as a failure. Harmless when it is already on its way.
    virtual void Abort() = 0;

protected:
    void SetProgress(int64_t received, int64_t total);
    /// On the main thread, once.
    void Finish(WebResponse response);

private:
    std::atomic<float> progress_ = 0;
    std::atomic<int64_t> receivedBytes_ = 0;
    WebAnswer onAnswer_;
    WebResponse response_;
    bool done_ = false;
};

}
