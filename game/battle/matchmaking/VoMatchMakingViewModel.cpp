/*
 * Runs a search from the first ping to the handover of a loaded game. Pinging and subscribing
 * start together, while a tick each second sends a request once the regions are known, the channel
 * is connected and the subscription is confirmed. Answers come back through OnMessageReceived, and
 * a match ends the search but not the loading of the game. CheckAndGoToBattle is where both meet:
 * it is called whenever one of them makes progress, and the last one to finish gets through.
 * Failed can be retried, whereas closing or moving on is final, which IsOver tells.
 */
#include "game/battle/matchmaking/VoMatchMakingViewModel.h"

#include "game/api/AppModule.h"
#include "game/authentication/UserService.h"
#include "game/battle/bi/MatchMakingBi.h"
#include "game/battle/flow/BattlePopUps.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/gameplay/bridge/EmbeddedGameHandler.h"
#include "game/battle/ping/PingBiEvent.h"
#include "game/battle/ping/PingIPsUseCase.h"
#include "game/common/logging/LogUtil.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/common/threading/TimeUtils.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/configuration/GameConstants.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/time/TimeUtility.h"
#include "game/messaging/SubscriptionFactory.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"

namespace battle {

using authentication::UserService;
using messaging::SubscriptionFactory;

namespace {

constexpr const char* Tag = "VoMatchMakingViewModel:: ";

/// An event that names its bots needs no server, and so no regions.
Regions ChooseRegions(const BattleSession& session) {
    std::optional<ForcedServerIP> forced;
    Guarded(RemoteConfig::FORCED_SERVER_IP, [&] {
        forced = GameServices::RemoteConfig().GetData<std::optional<ForcedServerIP>>(RemoteConfig::FORCED_SERVER_IP);
    });
    // A forced address comes before everything else, even before an event with its own bots, and
    // leaves a single region to ping.
    if (forced) {
        CustomLogger::Log("GamePlay", "Using Forced IP: " + forced->IP);
        return {{{"Mumbai IN-test", forced->IP}}};
    }
    const auto* own = session.EventOverride();
    // Only a list with at least one bot gives no regions, and StartPingingServer then skips the
    // pings. Without an override, without a bot configuration or with an empty list the regions of
    // the settings are used.
    if (!own || !own->botConfig)
        CustomLogger::Log("VoMatchMakingViewModel", "fixed bot conifg request list is null (no bot configuration)");
    else if (const auto& bots = own->botConfig->fixedBotConfigRequestList; bots && !bots->empty())
        return {};
    return Regions::FromSettings();
}

}

// Members are set up in the order of their declaration, so the banner and the players are read
// before the two pointers are moved away. Declaring GameData or battleSession earlier in the class
// would make these reads use an emptied pointer.
VoMatchMakingViewModel::VoMatchMakingViewModel(std::shared_ptr<gameContent::GameData> gameData,
                                               std::shared_ptr<BattleSession> session,
                                               Ref<messaging::IMessageService> messageService,
                                               Ref<IMatchmakingClosure> closure)
    : GameBannerUrlString(gameData->BannerImage()),
      PlayersArray(session->matchPlayers),
      GameData(std::move(gameData)),
      battleSession(std::move(session)),
      messageService_(messageService),
      matchMakingClosure_(closure) {
    // OnStreamConnected answers this and starts the tick. That may be before the screen has
    // appeared; no request leaves until the subscription is confirmed.
    messageService_->ReconnectToServerAddress(api::AppModule::GetLSUrl(), this, -1);
}

VoMatchMakingViewModel::~VoMatchMakingViewModel() {
    timer_->EndTimer();
    botRevealTimer_->EndTimer();
}

// In seconds; a time that is missing, zero or negative becomes 20. The session must have its event
// by now.
int32_t VoMatchMakingViewModel::MatchmakingTime() const {
    int32_t seconds = battleSession->battleEvent->matchMakingTime.value_or(0);
    return seconds >= 1 ? seconds : 20;
}

// A setting of 5 gives 5000, and no setting gives 3000. Zero is not raised, so a request would
// then be due at every tick.
int64_t VoMatchMakingViewModel::RetryTime() const {
    const auto& config = GameData->matchMakingConfig;
    return int64_t{1000} * (config ? config->retryTime.value_or(3) : 3);
}

// ---- from the screen

void VoMatchMakingViewModel::OnViewDidAppear() {
    LoadGame();
    StartPingingServer();
}

void VoMatchMakingViewModel::RetryClicked() {
    // Only a failed search can be repeated; one that hit the event limit can't.
    if (IsOver() || MatchStatusObservable.Value() != MatchStatus::Failed) return;
    // Zero makes the next request a first one again, which builds a new message and a new buffer.
    // With the request time at zero it is due at once.
    currAttemptCount_ = 0;
    lastRequestTime_ = 0;
    matchmakingTimeoutBuffer_ = UsualBuffer;
    // Has to come before StartTimer, which does nothing in any other status.
    MatchStatusObservable.SetValue(MatchStatus::Running);
    RemainingTime.SetValue(0);
    StartPingingServer();
    StartTimer();
    MatchMakingBi().SendClickBi(*this, "find_another_match", "match_not_found");
}

// Not only the button leads here: a full tournament, a failed debit and a game that can't be
// loaded do as well. The check for IsOver turns a second call into nothing, so the closure is told
// once.
void VoMatchMakingViewModel::CloseClicked() {
    if (IsOver()) return;
    auto held = shared_from_this(); // the closure lets go of it
    // Set first, so that whatever calls back during the cleanup finds the search over.
    isCloseClicked_ = true;
    StopMatchmaking();
    botRevealTimer_->EndTimer();
    if (embeddedGameHandler_) {
        embeddedGameHandler_->RemoveListeners();
        embeddedGameHandler_->CleanupTheGame(false);
    }
    if (matchMakingClosure_) matchMakingClosure_->OnMatchmakingClosed();
    // Stopping leaves the status alone, so it still tells giving up after a failure from
    // cancelling a running search.
    if (MatchStatusObservable.Value() == MatchStatus::Failed)
        MatchMakingBi().SendClickBi(*this, "exit", "match_not_found");
    else
        MatchMakingBi().SendClickBi(*this, "cancel_matchmaking", "looking_for_match");
}

// ---- the game

void VoMatchMakingViewModel::LoadGame() {
    // The old handler must stop reporting here before a new one takes its place.
    if (embeddedGameHandler_) embeddedGameHandler_->RemoveListeners();
    // Set before the load begins, because a failure is heeded only in this state.
    GameLoadingStatus = GameLoadingStatus::LOADING;
    embeddedGameHandler_ = std::make_shared<EmbeddedGameHandler>(GameData, this);
    embeddedGameHandler_->LoadGame();
}

// Repeated reports of a loaded game are ignored, and so is a failure once the game is there. A
// game that loads after a reported failure still counts, since CheckAndGoToBattle looks at LOADED
// before it looks at the failure.
void VoMatchMakingViewModel::OnGameStateUpdated(const GamePlayUpdate& playUpdate) {
    if (playUpdate.update == GameUpdate::gameLoaded && GameLoadingStatus != GameLoadingStatus::LOADED)
        return SetGameStatus(GameLoadingStatus::LOADED);
    if (playUpdate.update != GameUpdate::gameLoadFailed || GameLoadingStatus != GameLoadingStatus::LOADING) return;
    GameLoadingStatus = GameLoadingStatus::NOT_LOADED;
    // The failure is only noted for now. The player hears of it when the match is settled, as the
    // search itself doesn't depend on the game.
    hasLoadFailed_ = true;
    CheckAndGoToBattle();
}

void VoMatchMakingViewModel::SetGameStatus(battle::GameLoadingStatus status) {
    GameLoadingStatus = status;
    if (status == GameLoadingStatus::LOADED) CheckAndGoToBattle();
}

void VoMatchMakingViewModel::CheckAndGoToBattle() {
    CustomLogger::Log(
        Fill("CheckAndGoToBattle:: gameLoadingStatus: {0}, matched: {1}", EnumName(GameLoadingStatus), matched_));
    // PLAY_ASYNC leaves matched_ false although the player can go on, so the status is asked too.
    bool isSettled = matched_ || MatchStatusObservable.Value() == MatchStatus::StartAsync;
    // A reveal that is still counting down holds the flow back, even if the game finishes loading
    // meanwhile.
    if (IsOver() || !isSettled || revealTime_ >= 1) return;
    if (GameLoadingStatus == GameLoadingStatus::LOADED) {
        // Set before the closure is called, so that a further call can't hand over a second time.
        // The handler goes with the call and this object no longer owns it.
        hasMovedOn_ = true;
        if (matchMakingClosure_) matchMakingClosure_->OnMatchmakingNextStep(std::move(embeddedGameHandler_));
    } else if (hasLoadFailed_) {
        // The screen has no close button any more.
        CloseClicked();
        ShowBattleNotice("Error", GameConstants::MESSAGE_LOAD_FAIL);
    }
}

// ---- the regions

void VoMatchMakingViewModel::StartPingingServer() {
    if (!battleSession->isAsyncSession) {
        // A new map for each start keeps results of an earlier try out, because pings begun then
        // hold on to the old map. The regions are chosen once and kept for retries.
        battleSession->pingMap = std::make_shared<PingTimes>();
        if (!availableRegions_) availableRegions_ = ChooseRegions(*battleSession);
    }
    // The order matters: an async session may have no regions object at all, and the first test
    // keeps it from being read.
    isPinging_ = !battleSession->isAsyncSession && !availableRegions_->regions.empty();
    startPingRoutine_.Stop();
    if (isPinging_)
        RoutineRunner::IStartRoutine(startPingRoutine_, IdentifyServersForMatchmaking());
    else
        StartMatchmaking(true);
    // Covers the time before the first request, when the tick can't fail the search. With the
    // default of 20 seconds it fires after 23, unless a first request or StopMatchmaking ends it.
    silenceTimer_->DelayedExecute(static_cast<float>(MatchmakingTime()) + UsualBuffer,
                                  WhileAlive(this, &VoMatchMakingViewModel::Fail));
    Subscribe();
}

Routine VoMatchMakingViewModel::IdentifyServersForMatchmaking() {
    const PingTimes& atStart = *splash::PingIPsUseCase::Instance()->GetPingMap();
    // A FUE player leaves the map empty. Otherwise the times measured at start are copied if the
    // setting allows it and there are some, and only without them are the regions pinged now.
    if (BattleSession::IsFue())
        CustomLogger::Log("FUE", "FUE Matchmaking avoid Ping");
    else if (GameServices::RemoteConfig().GetBool("should_ping_on_game_start", true) && !atStart.IsEmpty())
        *battleSession->pingMap = atStart;
    else
        co_await PingRegions();
    // Without force this does nothing if the search was stopped during the pings, since stopping
    // clears isPinging_.
    StartMatchmaking(false);
}

Routine VoMatchMakingViewModel::PingRegions() {
    int threshold = GameServices::RemoteConfig().GetInt("ping_threshold_value", 100);
    // Shared with the ping routines, so both lists live as long as any routine still uses them.
    auto pending = std::make_shared<std::vector<std::string>>();
    auto tooFar = std::make_shared<PingTimes>();
    for (const AvailableRegions& region : availableRegions_->regions) {
        pending->push_back(region.IP);
        pingRoutineList_.push_back(RoutineRunner::IStartRoutine(
            PingUtility::PingRegion(region, threshold, pending, battleSession->pingMap, tooFar)));
    }
    // Waits until the last region is off the list, so the slowest ping decides how long this
    // takes.
    co_await Until([pending] { return pending->empty(); });

    CustomLogger::Log("PING NATIVE pingMap: ", PingUtility::Describe(*battleSession->pingMap));
    if (battleSession->pingMap->IsEmpty()) splash::PingBiEvent().sendGameServerNotFoundEvent(*tooFar);
    pingRoutineList_.clear();
}

// ---- the search

void VoMatchMakingViewModel::StartMatchmaking(bool force) {
    // Sends nothing itself: clearing isPinging_ lets the next tick send. The caller passes force
    // when there was nothing to ping and the flag was never set.
    if (!isPinging_ && !force) return;
    bool needsServer = !battleSession->isAsyncSession && GameConfigManager::Instance->configData->PvpRequiresServer;
    if (needsServer && !battleSession->pingMap)
        return PopUp::WhenFree([close = WhileAlive(this, &VoMatchMakingViewModel::CloseClicked)] {
            CommonPopUps::ShowGenericPopup("No suitable PVP servers found.", "", close);
        });
    isPinging_ = false;
    revealTime_ = 0;
    battleSession->OnMatchRetry();
    PlayersArray.SetValue(battleSession->matchPlayers);
}

// Ends what belongs to the search, but neither the loading of the game nor the reveal of a bot,
// which go on after a match. It can be called twice, as the subscription is given up only if there
// was one.
void VoMatchMakingViewModel::StopMatchmaking() {
    timer_->EndTimer();
    silenceTimer_->EndDelayedExecuteTimer();
    isPinging_ = false;
    startPingRoutine_.Stop();
    // The list is emptied before the first ping is stopped, so nothing that happens on stopping
    // can change it under the loop.
    for (Running& ping : std::exchange(pingRoutineList_, {})) ping.Stop();
    subscribedToLSSuccess_ = false;
    if (std::exchange(subscribedToLSCalled_, false) && messageService_)
        messageService_->UnsubscribeFromItem(SubscriptionFactory::GetMatchmakingSubscription(ItemName()));
}

// Subscribing, unsubscribing and the check of each confirmation have to use this same name, which
// is made of the game and the user.
std::string VoMatchMakingViewModel::ItemName() const {
    return BattleUtility::GetMatchmakingSubscriptionItem(battleSession->pvpGameId, UserService::GetUserId());
}

void VoMatchMakingViewModel::Subscribe() {
    // An unregistered user gets no subscription and so never sends a request; silenceTimer_ then
    // fails the search.
    if (!UserService::IsRegisteredUser()) return;
    // Set before the call, because a confirmation is ignored without it, even one that comes at
    // once.
    subscribedToLSCalled_ = true;
    messageService_->SubscribeToItem(SubscriptionFactory::GetMatchmakingSubscription(ItemName()), this);
}

void VoMatchMakingViewModel::StartTimer() {
    // Each connection and each retry comes through here. Two ticks side by side would count the
    // seconds twice.
    timer_->EndTimer();
    if (IsOver() || MatchStatusObservable.Value() != MatchStatus::Running) return;
    MatchMakingBi().SendViewOpenBi(*this);
    timer_->StartTimer(1, true, nullptr, WhileAlive(this, &VoMatchMakingViewModel::TimerFired));
}

void VoMatchMakingViewModel::TimerFired() {
    // With 20 seconds and the usual buffer of 3 the search fails at the tick that finds 23 on the
    // clock. Before a first request only silenceTimer_ can fail it.
    if (currAttemptCount_ > 0 && RemainingTime.Value() - matchmakingTimeoutBuffer_ >= MatchmakingTime())
        Fail();
    else
        SendMatchRequestIfDue();
    RemainingTime.SetValue(RemainingTime.Value() + 1);
}

void VoMatchMakingViewModel::SendMatchRequestIfDue() {
    int64_t now = TimeUtils::CurrentTimeMillis();
    // Each of these conditions may be the last to come true, so the method is called at every tick
    // and simply returns until all hold.
    if (!subscribedToLSSuccess_ || isPinging_ || !isLSConnected_ || now - lastRequestTime_ < RetryTime()) return;
    lastRequestTime_ = now;
    if (++currAttemptCount_ == 1) {
        silenceTimer_->EndDelayedExecuteTimer();
        // A first request that comes late still gets the whole time.
        int32_t elapsed = RemainingTime.Value();
        // If the first request leaves at second 8, the buffer is 8 and the search fails at 28, 20
        // seconds later. At second 1 the buffer stays 3 and 22 seconds remain. The attempts are
        // worked out from that remaining time.
        matchmakingTimeoutBuffer_ = std::max(elapsed, UsualBuffer);
        int32_t attempts = BattleUtility::GetMaxAttempts(MatchmakingTime() + matchmakingTimeoutBuffer_ - elapsed,
                                                         static_cast<int32_t>(RetryTime() / 1000));
        matchRequestMessage_ = battleSession->GetMatchRequest(attempts, 0);
    } else if (battleSession->IsAsyncTournament()) {
        // An async tournament asks once; later ticks only let the time run out.
        return;
    }
    matchRequestMessage_->currAttemptCount = currAttemptCount_;
    MatchMakingBi().SendStateChangeBi(*this, "matchmaking_initiated");
    messageService_->SendMessage(*matchRequestMessage_, false);
}

// Reached from the tick or from silenceTimer_. Giving up the subscription means that a match
// arriving later is dropped.
void VoMatchMakingViewModel::Fail() {
    MatchStatusObservable.SetValue(MatchStatus::Failed);
    MatchMakingBi().SendStateChangeBi(*this, "match_not_found");
    StopMatchmaking();
}

// ---- the channel

void VoMatchMakingViewModel::OnStreamConnectionTimeOut() { CustomLogger::Log(Tag, "OnStreamConnectionTimeOut"); }
void VoMatchMakingViewModel::OnStreamDisconnected() { CustomLogger::Log(Tag, "OnStreamDisconnected"); }

// After a reconnection the tick starts anew but RemainingTime goes on from where it was, so a lost
// connection gives no extra time.
void VoMatchMakingViewModel::OnStreamConnected() {
    isLSConnected_ = true;
    StartTimer();
}

void VoMatchMakingViewModel::OnSubscribedToItemName(const std::string& itemName) {
    if (!subscribedToLSCalled_ || itemName != ItemName()) return;
    subscribedToLSSuccess_ = true;
    // Saves waiting for the next tick if everything else is ready.
    SendMatchRequestIfDue();
}

void VoMatchMakingViewModel::OnUnSubscribedFromItemName(const std::string& itemName) {
    if (itemName == ItemName()) subscribedToLSSuccess_ = false;
}

void VoMatchMakingViewModel::OnMessageReceived(const std::string& message) {
    LogUtil::Instance()->SendLog("VoMatchMakingViewModel::OnMessageReceived::" + message);
    // The flag falls when the search stops, so late answers end here.
    if (!subscribedToLSCalled_) return;
    using enum MMCommandType;
    Answer answer;
    try {
        answer.command = BattleUtility::GetMatchmakingResponseCommand(message);
        // Only these commands carry a match and are read in full. The others keep just their
        // command, with no data to rely on.
        if (std::ranges::count(std::array{MATCH_FOUND, PARTIAL_MATCH_FOUND, ASYNC_MATCH_FOUND, PLAY_ASYNC},
                               answer.command)) {
            answer = BattleUtility::GetMatchmakingResponseFromMessage<MatchFoundResponse>(message);
            // OnMatch and OnPartialMatch use the data without asking, so this check has to stay
            // ahead of them.
            if (!answer.data) throw JsonError("a match without data");
        }
    } catch (const JsonError& error) {
        return CustomLogger::LogWarning(Tag, Fill("A message is dropped: {0}", error.what()));
    }
    OnAnswer(answer);
}

void VoMatchMakingViewModel::OnAnswer(const Answer& answer) {
    using enum MMCommandType;
    // There is no default, so a value outside the enum falls through to the warning below.
    switch (answer.command) {
        case MATCH_FOUND:
        case ASYNC_MATCH_FOUND:
        case PLAY_ASYNC:
            return OnMatch(answer);
        case PARTIAL_MATCH_FOUND:
            return OnPartialMatch(answer);
        case EVENT_LIMIT_REACHED:
            MatchStatusObservable.SetValue(MatchStatus::LimitReached);
            return StopMatchmaking();
        case TOURNAMENT_FULL:
            return CloseClicked();
        case WALLET_DEBIT_FAILED:
            CloseClicked();
            return ShowEntryFailed();
        case GAME_REMATCH:
        case GAME_REMATCH_DENIED:
            return;
    }
    CustomLogger::LogWarning(Tag, "A message is dropped: its command is out of range");
}

void VoMatchMakingViewModel::OnPartialMatch(const Answer& answer) {
    battleSession->UpdateMatchResponse(answer);
    // The next request names this match, so that it refers to the one already begun. The message
    // is missing if an answer comes before the first request.
    if (matchRequestMessage_) matchRequestMessage_->matchId = answer.data->matchId;
    MatchMakingBi().SendStateChangeBi(*this, "matchmaking_in_progress");
    MatchStatusObservable.SetValue(MatchStatus::Running);
    PlayersArray.SetValue(answer.data->players);
}

void VoMatchMakingViewModel::OnMatch(const Answer& answer) {
    bool isLive = answer.command == MMCommandType::MATCH_FOUND, isTournament = battleSession->IsAsyncTournament();
    // MATCH_FOUND is live and matched, ASYNC_MATCH_FOUND is matched only, and PLAY_ASYNC is
    // neither: the player starts a session that others may join later.
    matched_ = answer.command != MMCommandType::PLAY_ASYNC;
    battleSession->UpdateMatchResponse(answer);
    MatchStatusObservable.SetValue(matched_ ? MatchStatus::Found : MatchStatus::StartAsync);
    if (!isTournament) AudioManager::Instance()->PlaySFX("Match_Found");
    StopMatchmaking();

    BattleBiData& bi = battleSession->battleBiData;
    bi.MatchedTime = static_cast<int32_t>(TimeUtility::GetServerTime());
    bi.SetAsyncMatchType(isLive ? "real_time" : matched_ ? "matched_vs_pending_session" : "create_new_session");
    // The event counts the players that are published: of a live match those from before.
    if (isLive) MatchMakingBi().SendStateChangeBi(*this, "match_found");
    PlayersArray.SetValue(answer.data->players);
    if (!isLive) MatchMakingBi().SendStateChangeBi(*this, "match_found");

    // A live match or a tournament goes on as soon as the game is loaded; any other async match
    // shows its opponent first.
    isLive || isTournament ? CheckAndGoToBattle() : RevealAsyncBot();
}

void VoMatchMakingViewModel::RevealAsyncBot() {
    // The ticks take this to 3, 2, 1 and 0, so the fourth one lets the flow go on. If the game is
    // still loading then, its own report does it later.
    revealTime_ = 4;
    botRevealTimer_->StartTimer(1, true, nullptr, WhileAlive(this, [this] {
                                    if (--revealTime_ > 0) return;
                                    botRevealTimer_->EndTimer();
                                    CheckAndGoToBattle();
                                }));
}

}
