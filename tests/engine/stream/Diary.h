/*
 * Gathers what a streaming client reports as short lines of text, so that tests can compare them
 * in order. The callbacks may come from other threads, so every access to the list holds the
 * mutex. News takes the lines away, while Has only looks at those that came since the last News.
 */
#pragma once

#include "engine/stream/StreamListeners.h"
#include "tests/support/Test.h"

namespace engine {

/// Writes down all that a streaming client tells, on any thread.
class Diary : public IClientListener, public ISubscriptionListener, public IClientMessageListener {
public:
    /// What came since the last call.
    std::vector<std::string> News() {
        std::lock_guard lock(mutex_);
        return std::exchange(lines_, {});
    }
    bool Has(const std::string& line) {
        std::lock_guard lock(mutex_);
        return std::ranges::count(lines_, line) > 0;
    }

    void OnStatusChange(const std::string& status) override { Write(status); }
    // Only the code is kept; the text of the error is dropped, here and for refused subscriptions.
    void OnServerError(int code, const std::string&) override { Write(fmt::format("error {}", code)); }
    void OnPropertyChange(const std::string&) override {}
    void OnSubscription() override { Write("subscribed"); }
    void OnUnsubscription() override { Write("unsubscribed"); }
    void OnItemUpdate(const Json& fields, bool isSnapshot) override {
        Write(fields["message"].AsText() + (isSnapshot ? " (snapshot)" : ""));
    }
    void OnEndOfSnapshot() override { Write("end of snapshot"); }
    void OnSubscriptionError(int code, const std::string&) override { Write(fmt::format("refused {}", code)); }
    void OnOutcome(MessageOutcome outcome, const std::string& message) override {
        // Indexed by the number of the outcome, so the words must stand in the order of the values
        // of MessageOutcome.
        constexpr const char* words[] = {"processed", "aborted", "denied", "discarded", "error"};
        Write(message + " " + words[static_cast<int>(outcome)]);
    }

private:
    void Write(std::string line) {
        std::lock_guard lock(mutex_);
        lines_.push_back(std::move(line));
    }

    std::mutex mutex_;
    std::vector<std::string> lines_;
};

}
