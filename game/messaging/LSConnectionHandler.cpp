/*
 * Keeps the streaming client connected by turning its status texts into an LSConnStatus and acting
 * on each change. The listener takes reports on the client's thread and queues them for the main
 * thread, where OnStatusChange and Enter update the status, tell the handler and start a new
 * attempt after a disconnect. StreamConnect is the one place that connects; the pause timer, a
 * returning network, a sign of life and a change of address all lead to it. Make must set up the
 * object, and Release ends its timers and lets the client go.
 */
#include "game/messaging/LSConnectionHandler.h"

#include "engine/device/Device.h"
#include "game/api/CustomCertificateHandler.h"
#include "game/api/NetworkManager.h"
#include "game/authentication/AccessAndRefreshTokenUseCase.h"
#include "game/authentication/UserService.h"
#include "game/bi/BiEvent.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/messaging/LogProvider.h"

namespace messaging {

using enum LSConnStatus;

namespace {

// The least time between two attempts that signs of life may cause.
constexpr double SecondsBetweenSigns = 10;

// Several transports count as the same connected state. A text that is not listed here is logged
// but leaves the status as it was.
const std::map<std::string_view, LSConnStatus> StatusOfText = {
    {StreamStatus::Connected, connected},
    {"CONNECTED:WS-POLLING", connected},
    {"CONNECTED:HTTP-STREAMING", connected},
    {"CONNECTED:HTTP-POLLING", connected},
    {StreamStatus::Stalled, stalled},
    {StreamStatus::WillRetry, disconnectedWillRetry},
    {"DISCONNECTED:TRYING-RECOVERY", disconnectedWillRetry},
    {StreamStatus::Connecting, connecting},
    {StreamStatus::Disconnected, disconnected},
};

}

/// Lives on the client's thread.
class LSConnectionHandler::Listener : public IClientListener {
public:
    explicit Listener(Ref<LSConnectionHandler> handler) : handler_(handler) {}

    void OnStatusChange(const std::string& status) override {
        // The job holds its own copy of the text and tests the handler when it runs, since the
        // handler may have gone by then.
        MainThreadDispatcher::AddJob([handler = handler_, status] {
            if (handler) WhileAlive(handler, &LSConnectionHandler::OnStatusChange)(status);
        });
    }
    void OnServerError(int code, const std::string& message) override {
        CustomLogger::Log(fmt::format("LSMODULE:: didReceiveServerError code {} message {}", code, message));
        // The token has run out, as after a renewal without a network.
        if (code == 401)
            MainThreadDispatcher::AddJob(
                [] { authentication::AccessAndRefreshTokenUseCase::Instance()->NewAccessAndRefreshToken(); });
    }
    void OnPropertyChange(const std::string& property) override {
        CustomLogger::Log("LSMODULE:: didChangeProperty property " + property);
    }

private:
    const Ref<LSConnectionHandler> handler_;
};

std::shared_ptr<LSConnectionHandler> LSConnectionHandler::Make(std::shared_ptr<StreamingClient> client,
                                                               StreamSettings settings, std::string appId) {
    auto handler = std::make_shared<LSConnectionHandler>();
    // This must come before the move below, which leaves the local pointer empty.
    client->SetListener(std::make_shared<Listener>(handler));
    handler->client_ = std::move(client);
    handler->settings_ = std::move(settings);
    handler->appId_ = std::move(appId);
    RoutineRunner::IStartRoutine(handler->followingNetwork_, handler->FollowNetwork());
    api::NetworkManager::OnSuccess->Add(handler.get(), &LSConnectionHandler::OnSignOfLife);
    return handler;
}

void LSConnectionHandler::Connect() {
    SetupLogProvider();
    CustomLogger::Log("LSMODULE:: Connect called");
    ConnectionStatus.SetValue(connecting);
    StreamConnect();
}

void LSConnectionHandler::SetupLogProvider() {
    std::shared_ptr<DbgLogger> logger = LogProvider().GetLogger();
    logger->LogEvent("Debug", "", "Using custom pellmar logger as dual logging framework");
    settings_.logger = logger;
}

void LSConnectionHandler::Disconnect() {
    CustomLogger::Log("LSMODULE:: Disconnect called");
    // Set before the client reports, so that its "disconnected" is no longer new to Enter: the
    // status handler hears nothing, while the new connection is still arranged.
    ConnectionStatus.SetValue(disconnected);
    client_->Disconnect();
}

void LSConnectionHandler::Release() {
    connectionTimer_->EndDelayedExecuteTimer();
    retryTimer_->EndDelayedExecuteTimer();
    followingNetwork_.Stop();
    client_->SetListener(nullptr);
    // The member is empty before the client disconnects. A status report that is still queued then
    // stops at the first test in OnStatusChange and starts no new connection.
    std::exchange(client_, nullptr)->Disconnect();
}

void LSConnectionHandler::StreamConnect() {
    // Whatever led here, a waiting retry is now out of date and would connect a second time.
    retryTimer_->EndDelayedExecuteTimer();
    CustomLogger::Log("LSMODULE:: Connecting to " + settings_.serverAddress);
    try {
        auto tokens = authentication::UserService::GetRenewedJwtDto();
        // Without tokens the attempt ends here and no retry is set.
        if (!tokens) return CustomLogger::Log("LSMODULE:: Nobody is signed in any more");
        settings_.headers = {{"QEL-USER-AUTH-TOKEN", tokens->accessTokenWithKey}, {"QEL-APP-ID", appId_}};
        // Made for the current address, which ConnectToServerAddress may have changed since the
        // last attempt.
        settings_.checkCertificate = api::CustomCertificateHandler::CheckFor(settings_.serverAddress);
        client_->Connect(settings_);
    } catch (const std::exception& failure) {
        CustomLogger::LogError(fmt::format("LSMODULE:: Catch Exception:: {}", failure.what()));
    }
}

void LSConnectionHandler::ConnectAfterPause() {
    double seconds = pause_.Next();
    // A pause of zero connects within this call instead of going through the timer.
    if (seconds == 0) return StreamConnect();
    retryTimer_->DelayedExecute(seconds, WhileAlive(this, &LSConnectionHandler::StreamConnect));
}

// The client's growing pauses spare a server that was away. When it was the phone, nobody needs to wait.
Routine LSConnectionHandler::FollowNetwork() {
    while (true) {
        // The network must first be seen to go and then to return, so a phone that is online
        // throughout causes no attempt here.
        co_await Until([] { return Device::Current->reachability == Reachability::NotReachable; });
        co_await Until([] { return Device::Current->reachability != Reachability::NotReachable; });
        // In the other states there is no waiting retry of the client to cut short.
        if (ConnectionStatus.Value() == disconnectedWillRetry) StreamConnect();
    }
}

// A phone in a lift often reports a network all the time. But each new line is followed by calls: one that breaks as
// soon as it stands would be tried in a loop.
void LSConnectionHandler::OnSignOfLife() {
    // A sign at 100 seconds that leads to an attempt sets the limit to 110: one at 104 is ignored,
    // one at 110 counts again.
    if (ConnectionStatus.Value() != disconnectedWillRetry || Time().realTime < deafUntil_) return;
    deafUntil_ = Time().realTime + SecondsBetweenSigns;
    StreamConnect();
}

void LSConnectionHandler::ConnectToServerAddress(const std::string& serverAddress,
                                                 Ref<IConnectionStatusHandler> handler, float timeOut) {
    CustomLogger::Log("GameSession LSModule", "connectToServerAddress " + serverAddress);
    // Replaced even if the address stays the same, so later news goes to the latest caller.
    statusHandler_ = handler;
    if (serverAddress == settings_.serverAddress) {
        // A standing connection will bring no news by itself, so the new handler is told by a job.
        // If it is not yet connected, Enter tells it later, and no time-out is set.
        if (ConnectionStatus.Value() == connected && handler)
            MainThreadDispatcher::AddJob(WhileAlive(handler, &IConnectionStatusHandler::OnStreamConnected));
        return;
    }
    settings_.serverAddress = serverAddress;
    connectionTimer_->EndDelayedExecuteTimer();
    if (timeOut > 0)
        connectionTimer_->DelayedExecute(timeOut, WhileAlive(this, [this, handler] { OnTimeOut(handler); }));
    pause_.Reset();
    client_->Disconnect();
    // Otherwise the client's report of the disconnect leads through Enter to StreamConnect, which
    // then uses the new address. When the status is disconnected already, the attempt is started
    // here instead of waiting for such a report.
    if (ConnectionStatus.Value() == disconnected) StreamConnect();
}

// The handler is the one given with the time-out, not whichever is current. The status stays
// untouched.
void LSConnectionHandler::OnTimeOut(Ref<IConnectionStatusHandler> handler) {
    if (handler && ConnectionStatus.Value() != connected)
        WhileAlive(handler, &IConnectionStatusHandler::OnStreamConnectionTimeOut)();
}

void LSConnectionHandler::OnStatusChange(const std::string& status) {
    if (!client_) return;
    CustomLogger::Log(fmt::format("LSMODULE:: ClientListener.onStatusChange:: {}, current connectionStatus:: {}",
                                  status, EnumName(ConnectionStatus.Value())));
    BiEvent("client_log", {{Str0, "LSConnection"}, {Str2, status}}).Send();
    if (auto known = StatusOfText.find(status); known != StatusOfText.end()) Enter(known->second);
    CustomLogger::Log(fmt::format("LSMODULE:: updated connectionStatus:: {}", EnumName(ConnectionStatus.Value())));
}

void LSConnectionHandler::Enter(LSConnStatus status) {
    // Must be read before SetValue, after which the two would be equal.
    bool isNew = ConnectionStatus.Value() != status;
    ConnectionStatus.SetValue(status);
    auto tell = [this](auto news) {
        if (statusHandler_) Guarded("connection status", WhileAlive(statusHandler_, news));
    };
    // Not limited to a new status: a change from one transport to another reports connected again,
    // so the handler may hear it repeatedly.
    if (status == connected) {
        connectionTimer_->EndDelayedExecuteTimer();
        retryTimer_->EndDelayedExecuteTimer();
        pause_.Reset();
        tell(&IConnectionStatusHandler::OnStreamConnected);
    }
    // From connected to disconnectedWillRetry and then to disconnected the handler is told twice,
    // as both steps are new. The same status twice in a row is told once.
    if (isNew && (status == disconnectedWillRetry || status == disconnected))
        tell(&IConnectionStatusHandler::OnStreamDisconnected);
    // With disconnectedWillRetry the client tries again by itself; here this class has to. The
    // client is tested again because an observer or handler told above may have called Release.
    if (status == disconnected && client_) ConnectAfterPause();
}

}
