#pragma once

#include "game/common/gameInteraction/MatchInfo.h"

namespace gameInteraction {

/// The manager of a kind of games, driven by the game's base and by the host.
class INonGameSpecificCommandHandler {
public:
    virtual ~INonGameSpecificCommandHandler() = default;
    virtual void OnApplicationPauseState(bool paused) = 0;
    virtual void StartGamePlay() = 0;
    virtual void Restart(const MatchInfo& gameInfo) = 0;
    /// Once a second.
    virtual void OnRepeatingTimerTick() = 0;
    virtual void CleanUp() = 0;
    virtual void OnRawUpdate(float dt) = 0;
    virtual void willInitiateRestart() = 0;
    virtual void OnCoreGameRestartCompleted() = 0;
    virtual void onGameEnded() = 0;
};

/// For games whose play is driven by other players' events.
class IRemoteEventBasedGameManager : public INonGameSpecificCommandHandler {
public:
    virtual bool isConnectedToServerWithProperState() = 0;
    virtual void sendGamePlayDataToRemotePlayers(const std::string& data, bool sendToMeAlso) = 0;
};

/// For games that need none.
class NullRemoteGameManager : public INonGameSpecificCommandHandler {
public:
    void OnApplicationPauseState(bool) override {}
    void StartGamePlay() override {}
    void Restart(const MatchInfo&) override {}
    void OnRepeatingTimerTick() override {}
    void CleanUp() override {}
    void OnRawUpdate(float) override {}
    void willInitiateRestart() override {}
    void OnCoreGameRestartCompleted() override {}
    void onGameEnded() override {}
};

}
