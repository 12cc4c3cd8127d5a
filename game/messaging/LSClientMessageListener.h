#pragma once

#include <functional>

#include "engine/stream/StreamListeners.h"
#include "game/Namespaces.h"

namespace messaging {

/// Carries the outcome of one message to its sender on the main thread. Either callback may be absent.
class LSClientMessageListener : public IClientMessageListener {
public:
    LSClientMessageListener(std::function<void()> completionCallBack, std::function<void()> failureCallBack)
        : completionCallBack_(std::move(completionCallBack)), failureCallBack_(std::move(failureCallBack)) {}

    void OnOutcome(MessageOutcome outcome, const std::string& message) override;

private:
    std::function<void()> completionCallBack_, failureCallBack_;
};

}
