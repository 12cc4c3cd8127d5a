#pragma once

#include "engine/stream/GrowingPause.h"
#include "engine/stream/StreamingClient.h"
#include "game/common/threading/Observable.h"
#include "game/common/threading/Timer.h"
#include "game/messaging/IConnectionStatusHandler.h"
#include "game/messaging/LSConnStatus.h"

namespace messaging {

/// Keeps a streaming client connected and says how the connection stands. It lives on the main thread.
class LSConnectionHandler : public Object {
public:
    /// The settings' headers and certificate check are made anew for each connect.
    static std::shared_ptr<LSConnectionHandler> Make(std::shared_ptr<StreamingClient> client, StreamSettings settings,
                                                     std::string appId);

    Observable<LSConnStatus> ConnectionStatus{LSConnStatus::disconnected};

    void Connect();
    /// The client's report of it leads to a new connection.
    void Disconnect();
    void ConnectToServerAddress(const std::string& serverAddress, Ref<IConnectionStatusHandler> connectionStatusHandler,
                                float timeOut);
    /// Something else has got through: the client tries at once, but only once in a while.
    void OnSignOfLife();
    /// Disconnects for good and lets go of the client.
    void Release();

private:
    class Listener;

    void SetupLogProvider();
    void StreamConnect();
    void ConnectAfterPause();
    Routine FollowNetwork();
    void OnStatusChange(const std::string& status);
    void Enter(LSConnStatus status);
    void OnTimeOut(Ref<IConnectionStatusHandler> handler);

    std::shared_ptr<StreamingClient> client_;
    StreamSettings settings_;
    std::string appId_;
    Ref<IConnectionStatusHandler> statusHandler_;
    std::shared_ptr<Timer> connectionTimer_ = Timer::Get();
    std::shared_ptr<Timer> retryTimer_ = Timer::Get();
    GrowingPause pause_;
    Running followingNetwork_;
    /// To signs of life, by the real time.
    double deafUntil_ = 0;
};

}
