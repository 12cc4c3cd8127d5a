/*
 * Steers a match from the opening of its screen to a result, a failure or the search for another
 * opponent. OnViewLoad sets up the game module and the server session; gamePlayState then decides
 * what a callback of the channel, a timer or the app may do. Progress leaves through Post, and the
 * last step goes to gamePlayClosure or, in single play, to the flow that was set. hasLeft_ is the
 * shared stop sign: StopListening sets it, and handlers such as HandleConnect then return at once.
 */
#include "game/battle/gameplay/GamePlayViewModel.h"

#include "game/battle/flow/BattlePopUps.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/gameplay/BattlePlayModule.h"
#include "game/battle/gameplay/GamePlayAnalytics.h"
#include "game/battle/gameplay/LocalResults.h"
#include "game/battle/gameplay/MatchPings.h"
#include "game/battle/gameplay/ResultGate.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/AppOrientationUpdater.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/utilities/Reporter.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/GameData.h"
#include "game/messaging/LSMessageService.h"

namespace battle {

using messaging::LSMessageService;
using enum GamePlayState;
using enum InBattleUpdate;

namespace {

constexpr float SecondsOfReturnBanner = 0.8f;
constexpr const char* UnknownReason = "unknown";

}

GamePlayViewModel::GamePlayViewModel(std::shared_ptr<gameContent::GameData> gameData,
                                     std::shared_ptr<battle::BattleSession> session,
                                     Ref<messaging::IMessageService> channel, Ref<IGamePlayClosure> closure,
                                     std::shared_ptr<IEmbeddedGameHandler> gameHandler)
    : GameData(std::move(gameData)),
      BattleSession(session),
      GameSessionUpdate({.update = gameLoader, .players = session->matchPlayers}),
      GameSessionFreqUpdate({.update = InBattleFreqUpdate::userScoreUpdate, .userId = session->selfUserId, .score = 0}),
      messageService(channel),
      gamePlayClosure(closure),
      gameHandlerFromPreviousStep(std::move(gameHandler)),
      link_(session, channel),
      resultGate_(std::make_shared<ResultGate>()),
      pings_(std::make_shared<MatchPings>()) {
    DeviceBackManager::OnApplicationPauseEvent->Add(this, &GamePlayViewModel::OnApplicationPause);
    DeviceBackManager::OnApplicationQuitEvent->Add(this, &GamePlayViewModel::OnApplicationQuit);
}

// Starts in GamePlay, so the waiting steps are skipped. With the flow set,
// UnsubscribePrepareSummaryAndExit hands the result to it instead of making local results.
void GamePlayViewModel::SetViewModelForBullsEyeSolo(Ref<ISinglePlayFlow> flow) {
    singlePlayViewLoadModel = flow;
    gamePlayState = GamePlay;
}

// A story doesn't end with the connection or a pause: HandleDisconnect and OnApplicationPause
// return when isStory_ is set.
void GamePlayViewModel::SetViewModelForStoryMode() {
    isStory_ = true;
    gamePlayState = GamePlay;
}

IAppOrientationUpdater* GamePlayViewModel::OrientationService() { return AppOrientationUpdater::Instance(); }

const std::string& GamePlayViewModel::Self() const { return BattleSession->selfUserId; }

void GamePlayViewModel::SetOwnState(PlayerState state) { BattleSession->UpdatePlayerState(state, Self()); }

bool GamePlayViewModel::IsGameRunning() const {
    return !hasLeft_ && playgroundModule && !playgroundModule->HasGameEnded;
}

bool GamePlayViewModel::IsPlayed() const {
    return !hasLeft_ && (gamePlayState == GamePlay || gamePlayState == GameCompleted);
}

void GamePlayViewModel::PauseGame() {
    if (playgroundModule) playgroundModule->PauseGame(true);
}

void GamePlayViewModel::StartGameInModule() {
    if (IsGameRunning()) playgroundModule->OnPlayStart();
}

// To the start.

void GamePlayViewModel::OnViewLoad() {
    if (std::exchange(isViewLoaded_, true)) return;
    GamePlayAnalytics::ScreenOpened(*BattleSession);
    const auto& event = BattleSession->battleEvent;
    // Without an event, or in a single-player one, no game or session is set up here; only the
    // channel's changes are followed.
    if (!event || event->IsSinglePlayerBattleEvent()) return FollowChannel();
    SetUpGame();
    SetUpGameSessionServer();
}

void GamePlayViewModel::SetUpGame() {
    playgroundModule = std::make_shared<BattlePlayModule>(GameData, this, gameHandlerFromPreviousStep,
                                                          BattleSession->GetUserSummaryInfo());
    if (GameData->engineData.engineType == gameContent::EngineType::ENGINE) Post({.update = addEngineView});
}

void GamePlayViewModel::SetUpGameSessionServer() {
    if (hasLeft_) return; // a game may fail inside the call that sets it up
    connectionStatus = LSConnectionStatus::connecting;
    gamePlayState = Waiting;
    hasStartCome_ = false;
    // Started before the route is chosen, so the wait is limited on both.
    LimitWaitForItem();
    const auto& opponent = BattleSession->opponentPlayerInfo;
    // When the opponent is missing or has GameLevel 0 and a server address is known, the way leads
    // to that address. The subscription is then left to OnStreamConnected.
    if ((!opponent || opponent->GameLevel == 0) && !BattleSession->tgtServerAddress.IsEmpty())
        return messageService->ReconnectToServerAddress(BattleSession->tgtServerAddress, this, LS_CONNECTION_WAIT_TIME);
    FollowChannel();
    link_.Subscribe(this);
}

/// A match that doesn't move the channel isn't told of its return otherwise.
void GamePlayViewModel::FollowChannel() {
    channelChanges_ = LSMessageService::Instance()->OnLsConnectionStateChanged.Add(
        WhileAlive(this, &GamePlayViewModel::OnChannelStateChanged));
}

// Looks again after every LS_CONNECTION_WAIT_TIME instead of once, so a subscription or channel
// lost later in the wait is noticed too. The check ends its own timer when the state is no longer
// Waiting.
void GamePlayViewModel::LimitWaitForItem() {
    auto check = [this] {
        bool canHear = link_.gameSessionConnected && LSMessageService::Instance()->Connected();
        if (gamePlayState != Waiting) return itemTimer_.End();
        if (!canHear) OnStreamConnectionTimeOut();
    };
    itemTimer_.Every(LS_CONNECTION_WAIT_TIME, WhileAlive(this, check));
}

void GamePlayViewModel::OnSubscribedToItemName(const std::string& itemName) {
    if (!link_.IsItem(itemName)) return;
    link_.gameSessionConnected = true;
    // The item can be subscribed again in mid-match, so the answer depends on the state: a waiting
    // match tries to get ready, a running one repeats its ready message, a completed one sends its
    // ends again.
    if (gamePlayState == Waiting) OnReadyToPlay();
    if (gamePlayState == GamePlay) link_.SendReady();
    if (gamePlayState == GameCompleted) SendGameEndsAgain();
}

void GamePlayViewModel::OnUnSubscribedFromItemName(const std::string& itemName) {
    if (!link_.IsItem(itemName)) return;
    link_.gameSessionConnected = false;
    if (gamePlayState == Waiting) LimitWaitForItem();
}

// The loaded game and the subscription can come in either order; a call that finds one of them
// missing does nothing, and another has to follow.
void GamePlayViewModel::OnReadyToPlay() {
    if (!gameLoaded || !link_.gameSessionConnected || !GameData->IsInHouseGameSession()) return;
    Post({.update = gameReady});
    waitingTime = Constant::GAMEREADY_EXPIRED_WAIT_TIME;
    waitingTimer.Every(1, WhileAlive(this, &GamePlayViewModel::OnReadyWaitTick));
    link_.SendReady();
}

// With waitingTime 3 the first two ticks post an update and leave 2 and 1; the third posts an
// update, reaches 0, ends the timer and lets the wait expire. Once the state is GamePlay, the next
// tick ends the countdown without expiry.
void GamePlayViewModel::OnReadyWaitTick() {
    bool isWaiting = gamePlayState != GamePlay;
    if (isWaiting) Post({.update = updateOpponentWaitCountDown});
    if (isWaiting && --waitingTime > 0) return;
    waitingTimer.End();
    Post({.update = endOpponentWaitCountDown});
    if (isWaiting) OnReadyWaitExpired();
}

void GamePlayViewModel::OnReadyWaitExpired() {
    Reporter::SaveAutoLogs(Reporter::GAME_READY_EXPIRED);
    gameFailed = true;
    bool isRemote = !GameData->IsInHouseGameSession();
    // From 3 players on, an in-house match isn't dropped here; only the timeout is sent. With
    // fewer, or with a game that isn't in-house, a new opponent is sought.
    if (isRemote || BattleSession->gamePlayersMap.Size() < 3)
        ActionForFindMatchMessage(true);
    else
        link_.SendReadyTimeout();
    if (isRemote) PauseGame();
}

// The connection.

void GamePlayViewModel::OnStreamConnected() {
    if (hasLeft_) return;
    link_.Subscribe(this);
    if (connectionStatus != LSConnectionStatus::connected) HandleConnect();
}

void GamePlayViewModel::OnChannelStateChanged(messaging::LSConnStatus status) {
    if (status == messaging::LSConnStatus::connected) HandleConnect();
}

/// The channel may have outlived the loss, and then reports no return.
void GamePlayViewModel::HandleInternetBack() {
    if (connectionStatus == LSConnectionStatus::retrying && LSMessageService::Instance()->Connected()) HandleConnect();
}

void GamePlayViewModel::HandleConnect() {
    if (hasLeft_) return;
    CustomLogger::Log(Fill("HandleConnect. connectionStatus={0}, reconnectionTimer null? {1}",
                           EnumName(connectionStatus), !reconnectionTimer.WasStarted()));
    const GameSessionPlayer* me = BattleSession->getMyGameState();
    if (me && me->playerState != PlayerState::ENDED && me->playerState != PlayerState::ABANDONED)
        SetOwnState(PlayerState::PLAYING);
    // A first connection ends here: the banner, its timer and the analytics belong to a return
    // from retrying.
    if (connectionStatus != LSConnectionStatus::retrying) return;
    connectionStatus = LSConnectionStatus::connected;
    Post({.update = showInternetConnected});
    reconnectionTimer.After(SecondsOfReturnBanner, WhileAlive(this, [this] {
                                CustomLogger::Log("reconnection timer completed");
                                Post({.update = hideInternetDisconnected});
                            }));
    GamePlayAnalytics::Reconnected(*BattleSession);
}

void GamePlayViewModel::HandleDisconnect() {
    if (hasLeft_ || isStory_ || gamePlayState != GamePlay) return;
    SetOwnState(PlayerState::DISCONNECTED);
    if (GameData->DisconnectionBufferTime() < 1)
        return UnsubscribePrepareSummaryAndExit(GameResult::INTERNET_DISCONNECTED);
    StartReconnectionCountdown();
}

void GamePlayViewModel::OnStreamDisconnected() {
    if (hasLeft_ || connectionStatus == LSConnectionStatus::connecting || gamePlayState == ResultAvailable) return;
    if (gamePlayState == GamePlay) SetOwnState(PlayerState::DISCONNECTED);
    if (GameData->DisconnectionBufferTime() < 1) {
        // Once play has begun a result is made; before that there is nothing to score, and the
        // player goes back with a notice.
        bool hasBegun = gamePlayState == GamePlay || gamePlayState == GameCompleted;
        return hasBegun ? UnsubscribePrepareSummaryAndExit(GameResult::unknown) : KickToPGScreen(false, UnknownReason);
    }
    // The ready wait must not expire while the channel is being regained, so it is stopped and the
    // player falls back to MATCHED. OnSubscribedToItemName can start it anew.
    if (gamePlayState == Waiting && connectionStatus != LSConnectionStatus::retrying) {
        CustomLogger::Log("GamePlayViewModel  StopWaitingTimer  ");
        waitingTimer.End();
        SetOwnState(PlayerState::MATCHED);
    }
    StartReconnectionCountdown();
}

void GamePlayViewModel::StartReconnectionCountdown() {
    // A loss can be reported on more than one path; only the first report starts the countdown, or
    // each would give the player the full time again.
    if (std::exchange(connectionStatus, LSConnectionStatus::retrying) == LSConnectionStatus::retrying) return;
    reconnectionTime_ = GameData->DisconnectionBufferTime();
    Post({.update = startReconnectCountDown, .remainingTime = reconnectionTime_});
    reconnectionTimer.Every(1, WhileAlive(this, &GamePlayViewModel::OnReconnectionTick));
}

// With a buffer of 10 the ticks post 9 down to 1, and the tenth posts forfeited. Then a match in
// GamePlay goes to its result and a waiting one back with a notice; in other states nothing more
// is done here.
void GamePlayViewModel::OnReconnectionTick() {
    if (connectionStatus != LSConnectionStatus::retrying) return reconnectionTimer.End();
    if (--reconnectionTime_ > 0) return Post({.update = internetCountDownUpdate, .remainingTime = reconnectionTime_});
    Post({.update = forfeited});
    reconnectionTimer.End();
    if (gamePlayState == GamePlay) UnsubscribePrepareSummaryAndExit(GameResult::INTERNET_DISCONNECTED);
    if (gamePlayState == Waiting) KickToPGScreen(false, UnknownReason);
}

void GamePlayViewModel::OnStreamConnectionTimeOut() { CheckCurrentStateAndExit(Reporter::LS_CONNECTION_TIMEOUT); }

// The app.

void GamePlayViewModel::OnApplicationPause(bool paused) {
    if (isStory_) return;
    int32_t acceptable = GameData->AcceptablePauseTime();
    if (paused && acceptable < 1) return CheckCurrentStateAndExit(Reporter::APP_PAUSED);
    // A pause stores its time and a return takes it out, so a return is measured once. With an
    // acceptable time of 30, coming back after 25 seconds changes nothing; after 31 a running game
    // counts as abandoned.
    std::optional<double> since = std::exchange(pauseTime, paused ? std::optional(Time().realTime) : std::nullopt);
    if (paused || !since || Time().realTime - *since <= acceptable || !IsGameRunning()) return;
    GamePlayAnalytics::GameOver(*BattleSession, GamePlayAnalytics::PauseResume);
    SetOwnState(PlayerState::ABANDONED);
    CheckCurrentStateAndExit(Reporter::APP_PAUSE_TIMEOUT);
}

void GamePlayViewModel::OnApplicationQuit() {
    if (IsGameRunning()) GamePlayAnalytics::GameOver(*BattleSession, GamePlayAnalytics::SelfAbandoned);
}

// Exits.

void GamePlayViewModel::Cleanup() { StopListening(); }

void GamePlayViewModel::StopListening() {
    // Set before anything is taken down, so that a callback such as OnStreamDisconnected, arriving
    // meanwhile, finds the match left and returns.
    hasLeft_ = true;
    link_.Unsubscribe();
    channelChanges_ = {};
    resultGate_->Close();
    pings_->Stop();
    for (OwnedTimer* timer : {&itemTimer_, &waitingTimer, &reconnectionTimer}) timer->End();
}

void GamePlayViewModel::CleanUpGame(bool failedGame) {
    StopListening();
    if (playgroundModule) playgroundModule->CleanupTheGame(failedGame);
    if (!BattleSession->battleEvent) CustomLogger::LogError("battlEvent should not be null..");
}

void GamePlayViewModel::GoToResult() {
    CleanUpGame(false);
    if (gamePlayClosure) gamePlayClosure->OnGameNextStep();
}

void GamePlayViewModel::FailMatch(bool failedGame) {
    CleanUpGame(failedGame);
    if (gamePlayClosure) gamePlayClosure->OnMatchFailed();
}

void GamePlayViewModel::ShowResultPending() {
    if (hasLeft_ || resultGate_->Force()) return;
    GamePlayAnalytics::GameOver(*BattleSession, GamePlayAnalytics::ResultReceived);
    UnsubscribePrepareSummaryAndExit(GameResult::unknown);
}

/// A result of the server that only waits for the rewards is better than any made here.
void GamePlayViewModel::UnsubscribePrepareSummaryAndExit(GameResult result) {
    if (singlePlayViewLoadModel) {
        // In single play the flow makes the ending, so this only stops listening and doesn't call
        // CleanupTheGame.
        StopListening();
        return WhileAlive(singlePlayViewLoadModel, &ISinglePlayFlow::UnsubscribePrepareSummaryAndExit)(result);
    }
    if (resultGate_->Force()) return;
    BattleSession->SetLocalResultList(LocalResults(*BattleSession, result));
    GoToResult();
}

// A match that is still Waiting has nothing to sum up and fails with a notice; in the other states
// the player gets a result. The hasLeft_ check keeps a second reason from starting a second exit.
void GamePlayViewModel::CheckCurrentStateAndExit(const std::string& reason) {
    if (hasLeft_) return;
    PauseGame();
    if (gamePlayState == Waiting) return KickToPGScreen(true, reason);
    UnsubscribePrepareSummaryAndExit(GameResult::unknown);
}

void GamePlayViewModel::KickToPGScreen(bool failedGame, const std::string& reason) {
    // Listening stops at once, but the game is cleaned up and the closure told only in FailMatch,
    // from the notice's callback. In between, hasLeft_ and the ended timers keep another exit from
    // starting.
    StopListening();
    CustomLogger::Log("**** User will be Kicked back to the MM Screen. Reason: " + reason);
    Reporter::SaveAutoLogs(reason);
    ShowBattleNotice("Error", "Failed to connect. Please try again",
                     WhileAlive(this, [this, failedGame] { FailMatch(failedGame); }));
}

void GamePlayViewModel::ActionForFindMatchMessage(bool matchMakingFailed) {
    CleanUpGame(matchMakingFailed);
    gameFailed = false;
    Post({.update = opponentFailedToConnect});
    GamePlayAnalytics::LookingForNewOpponent(*BattleSession);
    // Has to start after CleanUpGame, whose StopListening ends waitingTimer. A Cleanup within this
    // second cancels the step in the same way.
    waitingTimer.After(1, WhileAlive(this, [this] {
                           BattleSession->OnNewGame();
                           CleanUpGame(false);
                           if (gamePlayClosure) gamePlayClosure->OnGameAbandon(BattleSession->GetLastOpponentId());
                       }));
}

}
