#pragma once

#include "game/common/threading/OwnedTimer.h"
#include "game/messaging/IMessageService.h"

namespace battle {

/// Sends what must not get lost, and after a failure up to three more times, a second apart. All that go through one
/// sender share its count, and only the one that failed last is tried again.
class RetryingSender : public Object {
public:
    static constexpr int MaxAttempts = 3;

    struct Letter {
        std::shared_ptr<const messaging::ILSMessage> message;
        /// Logged as an error after the last failure.
        std::string givenUp;
        /// After each failure.
        std::function<void()> onFailure;
    };

    /// When `mayRetry` says no, that is the end of the tries.
    RetryingSender(Ref<messaging::IMessageService> channel, std::function<bool()> mayRetry)
        : channel_(channel), mayRetry_(std::move(mayRetry)) {}

    void Send(const Letter& letter);

private:
    void Reset();
    void OnFailure(const Letter& letter);
    void Retry(const Letter& letter);

    Ref<messaging::IMessageService> channel_;
    std::function<bool()> mayRetry_;
    int attempts_ = 0;
    OwnedTimer retry_;
};

}
