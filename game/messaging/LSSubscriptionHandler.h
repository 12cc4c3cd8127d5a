#pragma once

#include <map>

#include "engine/stream/StreamingClient.h"
#include "game/messaging/IMessageReceiver.h"
#include "game/messaging/MessageSubscriptionItem.h"

namespace messaging {

/// Keeps one subscription and one receiver for each item name.
class LSSubscriptionHandler : public Object {
public:
    explicit LSSubscriptionHandler(std::weak_ptr<StreamingClient> client) : client_(std::move(client)) {}

    /// An item that is subscribed already keeps its receiver, as long as that lives.
    void AddSubscription(const MessageSubscriptionItem& messageSubscription, Ref<IMessageReceiver> messageReceiver);
    void RemoveSubscription(const MessageSubscriptionItem& messageSubscription);
    Ref<IMessageReceiver> GetMessageReceiver(const std::string& itemName) const;

private:
    struct Entry {
        MessageSubscriptionItem item;
        Ref<IMessageReceiver> receiver;
    };

    std::weak_ptr<StreamingClient> client_;
    std::map<std::string, Entry> subscriptions_;
};

}
