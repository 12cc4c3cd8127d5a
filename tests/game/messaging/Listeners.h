/*
 * Gives messaging tests a listener and a bare message to work with. The listener turns each
 * callback into one string and appends it to a shared list, so a test compares both what came and
 * in which order. News hands the list over and leaves it empty for the next step.
 */
#pragma once

#include "game/messaging/IMessageService.h"
#include "tests/support/Test.h"

namespace messaging {

/// A feature that uses the channel and writes down what it hears.
class Feature : public Object, public IMessageReceiver, public IConnectionStatusHandler {
public:
    /// What came since the last call.
    std::vector<std::string> News() { return std::exchange(heard, {}); }
    // The function keeps a plain pointer to this Feature, so the Feature must outlive it; the text
    // is copied.
    std::function<void()> Note(std::string text) {
        return [this, text] { heard.push_back(text); };
    }

    void OnSubscribedToItemName(const std::string& item) override { heard.push_back("+" + item); }
    void OnUnSubscribedFromItemName(const std::string& item) override { heard.push_back("-" + item); }
    void OnMessageReceived(const std::string& message) override { heard.push_back(message); }
    void OnStreamConnectionTimeOut() override { heard.push_back("time-out"); }
    void OnStreamDisconnected() override { heard.push_back("disconnected"); }
    void OnStreamConnected() override { heard.push_back("connected"); }

    std::vector<std::string> heard;
};

struct PlainMessage : ILSMessage {
    explicit PlainMessage(std::string json) : json(std::move(json)) {}
    std::string GetCommand() const override { return ""; }
    std::string GetUserId() const override { return ""; }
    std::string GetJsonString() const override { return json; }

    std::string json;
};

}
