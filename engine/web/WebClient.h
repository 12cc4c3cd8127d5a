#pragma once

#include <functional>
#include <memory>

#include "engine/web/WebCall.h"
#include "engine/web/WebRequest.h"

namespace engine {

/// Hands a job to the main thread, from any thread.
using PostToMain = std::function<void(std::function<void()>)>;

/// Sends requests. Each is answered exactly once, on the main thread and never inside Send, whatever happens to it;
/// nothing is repeated, queued or merged.
class WebClient {
public:
    virtual ~WebClient() = default;
    virtual std::shared_ptr<WebCall> Send(WebRequest request, WebAnswer onAnswer = {}) = 0;
};

}
