/*
 * Owns the helpers for connection, subscriptions and messages, and forwards each call to the one
 * that handles it. Initialize builds them around one new client, connects and then subscribes the
 * user's global item. ReleaseClient drops them, after which the forwarding calls find null
 * pointers. The sender and the subscription handler hold the client weakly, so they don't keep it
 * alive.
 */
#include "game/messaging/LSMessageService.h"

#include "game/api/AppModule.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/messaging/GlobalMessageReceiver.h"
#include "game/messaging/LSConnectionHandler.h"
#include "game/messaging/LSMessageSender.h"
#include "game/messaging/LSSubscriptionHandler.h"
#include "game/messaging/SubscriptionFactory.h"

namespace messaging {

/// Ends the client's thread when the app quits. An app may also close without saying so: being younger than the log
/// and the job queue, which that thread uses, this goes before them.
struct LSMessageService::ReleaseAtExit {
    Ref<LSMessageService> service = Instance();
    Subscription quitting = DeviceBackManager::OnApplicationQuitEvent->Add([this] { service->ReleaseClient(); });

    ~ReleaseAtExit() { service->ReleaseClient(); }
};

void LSMessageService::Initialize(const std::string& userId, const std::string& serverAddress, bool reInitialize) {
    // A call with another user or address is ignored too, unless reInitialize is true.
    if (isInitialized_ && !reInitialize) return;
    ReleaseClient();
    // Must come before SetUpClient, which builds the client's user name from it.
    userId_ = userId;
    SetUpClient(serverAddress);
    connectionHandler_->Connect();
    connectionHandler_->ConnectionStatus.OnChangedEvent().Add(this, &LSMessageService::OnConnectionStatusChanged);
    // Being static, it is made once however often Initialize runs, so quit handlers don't pile up.
    static Global<ReleaseAtExit> releaseAtExit;
    *releaseAtExit;

    GlobalMessageReceiver* receiver = GlobalMessageReceiver::Instance();
    receiver->Initialize((*GlobalMessageReceiver::GlobalResource)().value_or(nullptr));
    // Needs the subscription handler from SetUpClient. Without it the subscription would be
    // skipped in silence.
    StartGlobalMessageReceiver(receiver);
    // ReleaseClient doesn't clear this. It tells that Initialize has run, while Connected tells
    // the state of the channel.
    isInitialized_ = true;
}

// The helpers get the same client, so subscriptions and messages go over the connection that
// connectionHandler_ opens.
void LSMessageService::SetUpClient(const std::string& serverAddress) {
    std::shared_ptr<StreamingClient> client = (*StreamingClient::Make)();
    StreamSettings settings{.serverAddress = serverAddress,
                            .adapterSet = LSMessageConstants::LS_ADAPTER_SET,
                            .user = GetUserAppId(userId_)};
    connectionHandler_ = LSConnectionHandler::Make(client, std::move(settings), api::AppModule::GetAppId());
    subscriptionHandler_ = std::make_shared<LSSubscriptionHandler>(client);
    messageSender_ = std::make_shared<LSMessageSender>(client);
}

void LSMessageService::ReleaseClient() {
    subscriptionHandler_ = nullptr;
    messageSender_ = nullptr;
    // The member is null before Release runs, so a second call, as at quit and then at exit, finds
    // nothing to release.
    if (auto handler = std::exchange(connectionHandler_, nullptr)) handler->Release();
}

bool LSMessageService::Connected() const {
    return connectionHandler_ && connectionHandler_->ConnectionStatus.Value() == LSConnStatus::connected;
}

void LSMessageService::OnSignOfLife() {
    if (connectionHandler_) connectionHandler_->OnSignOfLife();
}

std::string LSMessageService::GetUserAppId(const std::string& userId) {
    // App id "7" and user id "42" give "7_42".
    return api::AppModule::GetAppId() + "_" + userId;
}

void LSMessageService::ReconnectToServerAddress(const std::string& serverAddress, Ref<IConnectionStatusHandler> handler,
                                                float timeOut) {
    if (connectionHandler_) connectionHandler_->ConnectToServerAddress(serverAddress, handler, timeOut);
}

void LSMessageService::SubscribeToItem(const MessageSubscriptionItem& item, Ref<IMessageReceiver> receiver) {
    if (subscriptionHandler_) subscriptionHandler_->AddSubscription(item, receiver);
}

void LSMessageService::UnsubscribeFromItem(const MessageSubscriptionItem& item) {
    if (subscriptionHandler_) subscriptionHandler_->RemoveSubscription(item);
}

void LSMessageService::SendMessage(const ILSMessage& lsMessage, bool retryIfReconnecting,
                                   std::function<void()> successCallBack, std::function<void()> failureCallBack) {
    // Reported as a job, the same way LSMessageSender reports a message that it can't send.
    if (!messageSender_) return MainThreadDispatcher::AddJob(std::move(failureCallBack));
    // The JSON text is taken now, so later changes to lsMessage don't reach a message that is
    // still waiting.
    RoutineRunner::IStartRoutine(messageSender_->SendMessageWithWait(
        lsMessage.GetJsonString(), retryIfReconnecting, std::move(successCallBack), std::move(failureCallBack)));
}

void LSMessageService::StartGlobalMessageReceiver(Ref<IMessageReceiver> messageReciever) {
    // The item's name holds the user id, so userId_ must be set by then.
    SubscribeToItem(SubscriptionFactory::GetGlobalSubscription(api::AppModule::GetAppId(), userId_), messageReciever);
}

}
