#pragma once

#include "engine/stream/StreamListeners.h"
#include "game/messaging/LSSubscriptionHandler.h"

namespace messaging {

/// Carries what the client's thread hears of one item to whoever receives that item when the main thread gets to it.
class LSSubscriptionListener : public ISubscriptionListener {
public:
    LSSubscriptionListener(std::string itemName, Ref<LSSubscriptionHandler> handler)
        : itemName_(std::move(itemName)), handler_(handler) {}

    void OnSubscription() override;
    void OnUnsubscription() override;
    void OnItemUpdate(const Json& fields, bool isSnapshot) override;
    void OnEndOfSnapshot() override;
    void OnSubscriptionError(int code, const std::string& message) override;

private:
    void Tell(std::string logLine, void (IMessageReceiver::*operation)(const std::string&), std::string text) const;

    const std::string itemName_;
    const Ref<LSSubscriptionHandler> handler_;
};

}
