#pragma once

#include "game/battle/gameplay/GameSessionLink.h"
#include "game/battle/gameplay/IGamePlayClosure.h"
#include "game/battle/gameplay/ISinglePlayFlow.h"
#include "game/battle/gameplay/bridge/IEmbeddedGameHandler.h"
#include "game/battle/gameplay/data/GamePlayResponse.h"
#include "game/battle/gameplay/data/GameSessionPlayer.h"
#include "game/battle/gameplay/data/GameSessionUpdate.h"
#include "game/battle/matchmaking/MatchmakingResponse.h"
#include "game/common/threading/Observable.h"
#include "game/messaging/IConnectionStatusHandler.h"
#include "game/messaging/IMessageReceiver.h"
#include "game/messaging/LSConnStatus.h"

namespace core {
class IAppOrientationUpdater;
}

namespace battle {

class BattlePlayModule;
class MatchPings;
class ResultGate;

/// Waiting: for the server's start. GameCompleted: the own game is over, and the result is awaited.
ENUM(GamePlayState, Waiting, Matchmaking, GamePlay, GameCompleted, ResultAvailable)
ENUM(LSConnectionStatus, connecting, connected, retrying)

/// One match, from the opening of its screen until the result is known or the match is given up. It stands between the
/// session's server and the embedded game, and tells the screen through its two observables. It leaves once: from then
/// on it hears nothing.
///
/// The start, the connection and the exits are in GamePlayViewModel.cpp; what the server says is in
/// GamePlayViewModelServer.cpp, what the game says in GamePlayViewModelGame.cpp.
class GamePlayViewModel : public Object,
                          public messaging::IConnectionStatusHandler,
                          public messaging::IMessageReceiver,
                          public IGameStateListener {
public:
    /// Seconds that are given to reach the session's server.
    static constexpr float LS_CONNECTION_WAIT_TIME = 30;

    /// For whoever keeps the player's challenges, or counts his matches.
    static inline Global<Event<>> OnMatchStart;

    const std::shared_ptr<gameContent::GameData> GameData;
    const std::shared_ptr<battle::BattleSession> BattleSession;
    Observable<battle::GameSessionUpdate> GameSessionUpdate;
    Observable<battle::GameSessionFreqUpdate> GameSessionFreqUpdate;

    GamePlayViewModel(std::shared_ptr<gameContent::GameData> gameData, std::shared_ptr<battle::BattleSession> session,
                      Ref<messaging::IMessageService> messageService, Ref<IGamePlayClosure> closure,
                      std::shared_ptr<IEmbeddedGameHandler> gameHandler);

    void SetViewModelForBullsEyeSolo(Ref<ISinglePlayFlow> flow);
    /// Such a match needs no server, and only the story ends it: neither a lost connection nor a pause counts.
    void SetViewModelForStoryMode();
    bool IsGameStarted() const { return gamePlayState == GamePlayState::GamePlay; }
    /// From the start until the result is known or the match is given up.
    bool IsPlayed() const;
    static IAppOrientationUpdater* OrientationService();

    // From the screen.

    /// Only the first call counts.
    void OnViewLoad();
    void StartGameInModule();
    /// The device has lost the internet, or has it again.
    void HandleDisconnect();
    void HandleInternetBack();
    void ShowResultPending();
    void Cleanup();

    void OnSubscribedToItemName(const std::string& itemName) override;
    void OnUnSubscribedFromItemName(const std::string& itemName) override;
    void OnMessageReceived(const std::string& message) override;
    void OnStreamConnectionTimeOut() override;
    void OnStreamDisconnected() override;
    void OnStreamConnected() override;
    void UpdateGameState(const GamePlayUpdate& update) override;

private:
    void Post(battle::GameSessionUpdate update) { GameSessionUpdate.SetValue(std::move(update)); }
    const std::string& Self() const;
    void SetOwnState(PlayerState state);
    bool IsGameRunning() const;
    void PauseGame();

    // To the start.
    void SetUpGame();
    void SetUpGameSessionServer();
    void FollowChannel();
    void LimitWaitForItem();
    void OnReadyToPlay();
    void OnReadyWaitTick();
    void OnReadyWaitExpired();

    // The connection and the app.
    void OnChannelStateChanged(messaging::LSConnStatus status);
    void HandleConnect();
    void StartReconnectionCountdown();
    void OnReconnectionTick();
    void OnApplicationPause(bool paused);
    void OnApplicationQuit();

    // Exits.
    void StopListening();
    void CleanUpGame(bool failedGame);
    void GoToResult();
    void UnsubscribePrepareSummaryAndExit(GameResult result);
    void CheckCurrentStateAndExit(const std::string& reason);
    void KickToPGScreen(bool failedGame, const std::string& reason);
    void FailMatch(bool failedGame);
    void ActionForFindMatchMessage(bool matchMakingFailed);

    // What the server says.
    void OnSessionCommand(GPResponseCommandType command, const Json& message);
    void OnMatchmakingCommand(MMCommandType command, const Json& message);
    void OnGameStart(const Json& message);
    void StartGameCommandReceived();
    void OnPlayerNews(GPResponseCommandType command, const UserUpdateResponse& news);
    void OnPingOf(const Text& userId, int32_t milliseconds);
    void OnOwnPing(int32_t milliseconds);
    void OnWalletDebitFailed();
    void OnGameResult(const Json& message);
    void TakeResult();
    void PostResult();

    // What the game says.
    void ShowScore(const std::string& userId, int32_t score);
    void OnScore(const std::string& userId, int32_t score);
    void OnPlayStarted();
    void OnPlayersState(const Text& summary);
    void OnGameEnded(const std::string& userId, int32_t score);
    void SendExpectedScores();
    void ListenForRewards();
    void SendGameEnd(const std::string& userId, int32_t score);
    bool HasWonOnCourt() const;
    void SendGameEndsAgain();
    void OnEmbeddedGameLost();
    void OnShowResult();
    bool IsBot(const std::string& userId) const;

    Ref<messaging::IMessageService> messageService;
    Ref<IGamePlayClosure> gamePlayClosure;
    std::shared_ptr<IEmbeddedGameHandler> gameHandlerFromPreviousStep;
    /// None in a match without a game session.
    std::shared_ptr<BattlePlayModule> playgroundModule;
    Ref<ISinglePlayFlow> singlePlayViewLoadModel;
    GameSessionLink link_;
    std::shared_ptr<ResultGate> resultGate_;
    std::shared_ptr<MatchPings> pings_;

    GamePlayState gamePlayState = GamePlayState::Waiting;
    /// It stays `connecting` until a loss has been overcome, and meanwhile the channel's losses don't count.
    LSConnectionStatus connectionStatus = LSConnectionStatus::connecting;
    bool isViewLoaded_ = false, gameLoaded = false, hasStartCome_ = false, hasLeft_ = false, isStory_ = false;
    /// The wait for the other players has run out.
    bool gameFailed = false;
    std::optional<gameInteraction::EmbeddedGameSummary> embeddedGamePlayersState;
    /// Of the game's last report.
    PlayerStats cachedPlayerStats;
    AdaptiveBotIds cachedAdaptiveBotIds;

    OwnedTimer itemTimer_, waitingTimer, reconnectionTimer;
    /// Seconds left.
    int32_t waitingTime = 0, reconnectionTime_ = 0;
    std::optional<double> pauseTime;
    Subscription channelChanges_;
};

}
