/*
 * Keeps a map from item name to item and receiver, and the client's subscriptions in step with it.
 * AddSubscription gives the client a listener that knows just the name and this handler; the
 * listener asks GetMessageReceiver when it has news, so the map decides who hears it. Once the
 * client is gone, adding does nothing and removing only clears the entry.
 */
#include "game/messaging/LSSubscriptionHandler.h"

#include "game/messaging/LSSubscriptionListener.h"

namespace messaging {

using LSMessageConstants::LOG_TAG;

namespace {

std::string Describe(const MessageSubscriptionItem& item) {
    return fmt::format("{}, dataAdapter {}, mode {}", item.itemName, item.dataAdapter, item.subscriptionMode);
}

}

void LSSubscriptionHandler::AddSubscription(const MessageSubscriptionItem& item, Ref<IMessageReceiver> receiver) {
    auto client = client_.lock();
    if (!client || GetMessageReceiver(item.itemName)) return;
    RemoveSubscription(item); // its receiver may have ended without a word
    StreamSubscription subscription = item.GetLSSubscriptionFromMessageSubscription();
    subscription.listener = std::make_shared<LSSubscriptionListener>(item.itemName, this);
    client->Subscribe(std::move(subscription));
    subscriptions_[item.itemName] = {item, receiver};

    CustomLogger::Log(LOG_TAG, fmt::format(" totalSubscriptionCount {}", subscriptions_.size()));
    for (const auto& [name, entry] : subscriptions_) CustomLogger::Log(LOG_TAG, Describe(entry.item));
}

void LSSubscriptionHandler::RemoveSubscription(const MessageSubscriptionItem& item) {
    // An unknown name doesn't reach the client, so a second removal has no effect.
    if (!subscriptions_.erase(item.itemName)) return;
    CustomLogger::Log(LOG_TAG, " RemoveSubscription : messageSubscription.itemName :- " + Describe(item));
    if (auto client = client_.lock()) client->Unsubscribe(item.itemName);
}

Ref<IMessageReceiver> LSSubscriptionHandler::GetMessageReceiver(const std::string& itemName) const {
    auto found = subscriptions_.find(itemName);
    // Callers test the result like a bool, so an unknown name and a receiver that has ended look
    // the same to them.
    return found == subscriptions_.end() ? nullptr : found->second.receiver;
}

}
