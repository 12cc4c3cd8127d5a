#pragma once

#include <functional>

#include "engine/object/Ref.h"
#include "game/Namespaces.h"
#include "game/messaging/IConnectionStatusHandler.h"
#include "game/messaging/ILSMessage.h"
#include "game/messaging/IMessageReceiver.h"
#include "game/messaging/MessageSubscriptionItem.h"

namespace messaging {

/// The real-time channel as features see it. It keeps no handler or receiver alive.
class IMessageService {
public:
    virtual ~IMessageService() = default;

    /// The time-out is in seconds; 0 or less sets none.
    virtual void ReconnectToServerAddress(const std::string& serverAddress,
                                          Ref<IConnectionStatusHandler> connectionStatusHandler, float timeOut) = 0;
    /// An item that is subscribed already keeps its receiver.
    virtual void SubscribeToItem(const MessageSubscriptionItem& subscriptionItem,
                                 Ref<IMessageReceiver> messageReceiver) = 0;
    virtual void UnsubscribeFromItem(const MessageSubscriptionItem& subscriptionItem) = 0;
    /// Sends the message as it reads now. Without a connection it fails, or waits if `retryIfReconnecting` says so.
    virtual void SendMessage(const ILSMessage& lsMessage, bool retryIfReconnecting,
                             std::function<void()> successCallBack = {},
                             std::function<void()> failureCallBack = {}) = 0;
    virtual void StartGlobalMessageReceiver(Ref<IMessageReceiver> messageReciever) = 0;
};

}
