#pragma once

#include "engine/event/Event.h"
#include "game/common/lifetime/Singleton.h"
#include "game/messaging/IMessageService.h"
#include "game/messaging/LSConnStatus.h"

namespace messaging {

class LSConnectionHandler;
class LSMessageSender;
class LSSubscriptionHandler;

/// The real-time channel to the server: one session for the signed-in user. Without one, messages fail and all other
/// calls do nothing.
class LSMessageService : public Singleton<LSMessageService>, public IMessageService {
public:
    /// On the main thread, after every report of the connection.
    Event<LSConnStatus> OnLsConnectionStateChanged;

    /// Connects and subscribes the user's global item. A second call does nothing unless it asks for a new client.
    void Initialize(const std::string& userId, const std::string& serverAddress, bool reInitialize);
    bool IsInitialized() const { return isInitialized_; }
    bool Connected() const;
    /// For who reaches another server: a lost channel then tries at once.
    void OnSignOfLife();
    static std::string GetUserAppId(const std::string& userId);

    void ReconnectToServerAddress(const std::string& serverAddress,
                                  Ref<IConnectionStatusHandler> connectionStatusHandler, float timeOut) override;
    void SubscribeToItem(const MessageSubscriptionItem& subscriptionItem,
                         Ref<IMessageReceiver> messageReceiver) override;
    void UnsubscribeFromItem(const MessageSubscriptionItem& subscriptionItem) override;
    void SendMessage(const ILSMessage& lsMessage, bool retryIfReconnecting, std::function<void()> successCallBack = {},
                     std::function<void()> failureCallBack = {}) override;
    void StartGlobalMessageReceiver(Ref<IMessageReceiver> messageReciever) override;

private:
    struct ReleaseAtExit;

    void SetUpClient(const std::string& serverAddress);
    void ReleaseClient();
    void OnConnectionStatusChanged(LSConnStatus status) { OnLsConnectionStateChanged(status); }

    std::string userId_;
    std::shared_ptr<LSConnectionHandler> connectionHandler_;
    std::shared_ptr<LSSubscriptionHandler> subscriptionHandler_;
    std::shared_ptr<LSMessageSender> messageSender_;
    bool isInitialized_ = false;
};

}
