/*
 * Runs one story match from the start call to the result screen. The constructor picks the stage
 * and has the service start it; a 200 loads the embedded game, whose events then drive the scores,
 * and OnGameRoundEnded reports the end. The answer to that decides whether rewards are shown ahead
 * of the result. patience_ covers both server calls: the answer or the timeout, whichever comes
 * first, ends it, and the other is ignored.
 */
#include "game/story/StoryViewModel.h"

#include "game/authentication/UserService.h"
#include "game/battle/bi/GamePlayBi.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattlePopUps.h"
#include "game/battle/flow/FlowPanels.h"
#include "game/battle/gameplay/ResultGate.h"
#include "game/battle/gameplay/screen/GamePlayPanel.h"
#include "game/battle/results/MultiPlayerGameResultViewModel.h"
#include "game/battle/results/ResultNeighbours.h"
#include "game/battle/results/ResultPanels.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/configuration/GameConstants.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/time/TimeUtility.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/story/StageRewards.h"
#include "game/story/StoryMissionService.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/ui/widgets/Patience.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/XP.h"
#include "game/wallet_and_xp/boosters/StoredBoost.h"

namespace story {

using namespace battle;
using wallet_and_xp::UserXPResponse;

namespace {

void Log(const std::string& line) { CustomLogger::Log("StoryMode", line); }

int32_t ServerTime() { return static_cast<int32_t>(TimeUtility::GetServerTime()); }

/// As the server pays them.
void BoostCoins(std::vector<gameContent::VirtualEntryFee>& rewards) {
    auto boost = wallet_and_xp::StoredBoost::Of(gameContent::RewardType::VirtualCurrencyMultiplier).Known();
    // A boost that ends in this very second no longer counts.
    if (boost.until <= ServerTime()) return;
    // Other currencies keep their amounts. 50 coins with a multiplier of 2 become 100, and a
    // multiplier of 0 is raised to 1, so it can't wipe out a reward.
    for (gameContent::VirtualEntryFee& reward : rewards)
        if (reward.CurrencyType == GameConfigManager::Instance->GetVirtualCurrency())
            reward.Amount = reward.AmountValue() * std::max(boost.multiplier, 1);
}

}

StoryViewModel::StoryViewModel(std::shared_ptr<BattleSession> battleSession,
                               std::shared_ptr<gameContent::GameData> game, Ref<IMatchmakingClosure> matchMakingClosure)
    : gameData(std::move(game)),
      battleSession_(std::move(battleSession)),
      matchMakingClosure_(matchMakingClosure),
      resultGate_(std::make_shared<ResultGate>()) {
    // No toast of a quest may show during the match.
    (*battle::ResultNeighbours::OnHideToast)();
    StoryMissionService& service = *StoryMissionService::Instance();
    // Place() still gives the last stage when the progression lies beyond the last chapter, where
    // GetCurrentStage() would be null. The story must be loaded and have stages by now.
    StoryPlace place = service.Place();
    currentStage_ = place.stage;
    // With health in play both scores begin at StartingHealth, so they are right even if the match
    // ends before the first update.
    if (const auto& health = currentStage_->Params().BattleMatchData)
        playerScore_ = opponentScore_ = health->StartingHealth;
    // Read before CreateStoryBiData replaces the record, and put on the new one below; otherwise a
    // rematch would lose its mark.
    bool isRematch = service.GetStoryBiData()->IsRematch;
    service.CreateStoryBiData(place.stage, place.chapter->Id); // the map may have shown another stage
    biData_ = service.GetStoryBiData();
    biData_->IsRematch = isRematch;
    biData_->RequestTime = ServerTime();
    auto appUser = authentication::UserService::RetrieveAppUser();
    // Started before the call, since OnStageStarted ignores an answer that finds no wait running.
    // A timeout arrives as code 0, like a missing network.
    patience_.After(Patience, WhileAlive(this, [this] { OnStageStarted(0); }));
    service.StartMissionMatch(appUser && appUser->user ? appUser->user->characterModel : nullptr,
                              WhileAlive(this, &StoryViewModel::OnStageStarted));
    wallet_and_xp::UserWalletUseCase::Instance()->FetchUserWalletSummary(); // the boosts
    wallet_and_xp::XP::OnXPChangedEvent->Add(this, &StoryViewModel::OnXpChanged);
}

void StoryViewModel::OnXpChanged(const UserXPResponse& change) {
    // XP changes for other reasons can arrive during the match and don't belong to its result.
    if (change.trigger == wallet_and_xp::UserXPUpdateReason::GAME_END) battleSession_->StoreUserLatestXP(change);
}

// ---- the start

void StoryViewModel::OnStageStarted(int64_t code) {
    if (!patience_.WasStarted()) return; // too late
    patience_.End();
    if (code != 200) {
        PopUp::WhenFree([] { CommonPopUps::ShowSomethingWentWrong(); });
        return Close();
    }
    // Kept here because the end call needs the key of this very match, and a later start replaces
    // the service's response. There is a response at this point: a success without a key would
    // have come as UnreadableAnswer and not as 200.
    stageGameKey_ = StoryMissionService::Instance()->StartMissionResponse()->StageGameKey;
    gameLoadingStatus_ = GameLoadingStatus::LOADING;
    embeddedGameHandler_ = std::make_shared<EmbeddedGameHandler>(gameData, this);
    embeddedGameHandler_->LoadGame();
    biData_->MatchedTime = biData_->StartTime = ServerTime();
    biData_->MyScore = playerScore_;
    GamePlayBi().SendViewOpenBi(*battleSession_, "game_start", "game_view", "playground", {}, true);
}

void StoryViewModel::OnGameLoaded() {
    Log("game Loaded");
    // The exchange marks the game as loaded and gives back the old status, so a repeated
    // gameLoaded event stops here and doesn't restart a running match.
    if (std::exchange(gameLoadingStatus_, GameLoadingStatus::LOADED) == GameLoadingStatus::LOADED) return;
    if (matchMakingClosure_) matchMakingClosure_->OnMatchmakingNextStep(embeddedGameHandler_);
    gameInteraction::MatchInfo gameSummary = battleSession_->GetUserSummaryInfo();
    gameSummary.IsStoryMode = true;
    // The length of the match is counted from here, which leaves the loading time out.
    gameStartTime_ = Time().realTime;
    GamePlayPanel::HidePreviousPanels();
    LoadingScreen::HideGenericLoading();
    AudioManager::Instance()->FadeOutMusic();
    embeddedGameHandler_->RestartGame(gameSummary, nullptr);
}

void StoryViewModel::OnGameFailed() {
    // From now on a further gameLoadFailed is ignored, as that event counts only during LOADING.
    gameLoadingStatus_ = GameLoadingStatus::NOT_LOADED;
    ShowBattleNotice("Error", GameConstants::MESSAGE_LOAD_FAIL);
    embeddedGameHandler_->RemoveListeners();
    embeddedGameHandler_->CleanupTheGame(false);
    Close();
}

void StoryViewModel::Close() {
    if (matchMakingClosure_) matchMakingClosure_->OnMatchmakingClosed();
}

// ---- the match

void StoryViewModel::OnGameStateUpdated(const GamePlayUpdate& update) {
    switch (update.update) {
        case GameUpdate::gameLoaded:
            return OnGameLoaded();
        case GameUpdate::gameStarted:
            return Log("game Started");
        case GameUpdate::playersState:
            Log("players State " + update.gamePlayerState);
            // A later event overwrites an earlier one; Summaries takes the opponent's id from what
            // is held at the end.
            TryReadJson(update.gamePlayerState, embeddedGameSummary_);
            return;
        case GameUpdate::scoreUpdate:
            // An update without a score counts as 0.
            return OnScoreOf(update.userId, update.score.value_or(0));
        case GameUpdate::gameEnded:
            return Log("game Ended");
        case GameUpdate::userScoreOnGameEnd:
            return Log("user Score On Game End");
        case GameUpdate::gameLoadFailed:
            // Ignored once the game has loaded, unlike embeddedGameMatchFailed below, which ends
            // the match whatever the status.
            if (gameLoadingStatus_ == GameLoadingStatus::LOADING) OnGameFailed();
            return;
        case GameUpdate::embeddedGameMatchFailed: // its scene has come, but the match can't be set up there
            return OnGameFailed();
        case GameUpdate::gamePlayEvent:
            return Log("game Play Event");
        case GameUpdate::showResult:
            return Log("show Result");
        default:
            return;
    }
}

void StoryViewModel::OnScoreOf(const Text& userId, int32_t score) {
    Log(Fill("score Update {0}", score));
    // The player's own score comes through OnScoreUpdated, so here it is merely logged. Any other
    // user id is taken for the opponent.
    if (userId == battleSession_->selfUserId) return Log("self score update");
    opponentScore_ = score;
    Log("opponent score update");
}

void StoryViewModel::OnScoreUpdated(int32_t score) {
    playerScore_ = biData_->MyScore = score;
    Log(Fill("score update {0}", score));
}

// The payload changes no score; the overload with a number does that.
void StoryViewModel::OnScoreUpdated(const std::string& eventUpdatePayload) {
    Log("eventUpdatePayload score update " + eventUpdatePayload);
}

// ---- the end

void StoryViewModel::OnGameRoundEnded(std::optional<int32_t>, const PlayerStats& stats, const AdaptiveBotIds&) {
    // Comes before the end call, so rewards that arrive ahead of its answer aren't missed.
    resultGate_->ListenForRewards();
    // Fractions are cut off: 61.9 seconds are reported as 61.
    auto seconds = static_cast<int32_t>(Time().realTime - gameStartTime_);
    // A second wait, for the end call. If it runs out, the result is shown as not booked, without
    // rewards.
    patience_.After(Patience, WhileAlive(this, [this] { OnStageEnded(0); }));
    StoryMissionService::Instance()->EndMissionMatch({stageGameKey_, HasWon(), playerScore_, stats, seconds, false},
                                                     WhileAlive(this, &StoryViewModel::OnStageEnded));
}

/// Rewards are shown only when the server has said that it has booked them.
void StoryViewModel::OnStageEnded(int64_t code) {
    // An answer after the timeout changes nothing on this screen, though the service may still
    // take the progression from it.
    if (!patience_.WasStarted()) return;
    patience_.End();
    // A loss can be booked too, but pays nothing. A win answered with 200 is paid; a win that ran
    // into the timeout has code 0 and isn't.
    bool isBooked = code >= 200 && code < 300, isPaid = HasWon() && isBooked;
    rewards::Rewards items = isPaid ? StageRewards::ToCollect(*currentStage_) : rewards::Rewards();
    // Called at once when there is nothing to collect, otherwise handed to the rewards flow, so
    // that the popups come before the result.
    auto showResult = WhileAlive(this, [this, isBooked, isPaid] {
        resultGate_->Hold(WhileAlive(this, [this, isPaid] { ShowResultScreen(isPaid); }));
        if (!isBooked) resultGate_->Force(); // nothing more will come
    });
    if (items.empty()) {
        showResult();
    } else {
        // A loot box on its own gets an empty header.
        bool hasGear = currentStage_->FindReward(&Reward::IsGear);
        rewards::RewardsFlowManager::CollectRewards(
            items, showResult, hasGear ? GameServices::RemoteConfig().GetString("new_gear_header") : "", [](auto) {});
    }
    GamePlayBi().SendViewOpenBi(*battleSession_, "game_over", "game_view", {}, "game_result_received", true);
}

void StoryViewModel::ShowResultScreen(bool isPaid) {
    // Lets the first call through and stops the others, so a second result screen can't be opened.
    if (std::exchange(isShowingResultScreen_, true)) return;
    embeddedGameHandler_->OnResultScreenShown();
    // If another panel has come on top by now, it is left alone.
    if (PanelManager::TopPanel() == PanelType::GamePlayPanel) LeavePanel(PanelType::GamePlayPanel);
    BattleSession::Results results = Summaries(isPaid);
    battleSession_->SetLocalResultList(results);

    BattleFlowCoordinator* flow = BattleFlowCoordinator::Instance();
    const BattleDependencies& services = flow->battleDependencies;
    ShowResult(PanelType::ResultsScreenPanel, std::make_shared<MultiPlayerGameResultViewModel>(
                                                  gameData, battleSession_, results, nullptr, services.messageService,
                                                  services.userWalletService, flow));
}

BattleSession::Results StoryViewModel::Summaries(bool isPaid) const {
    // There is no draw here: the opponent's outcome is the opposite of the player's, even with
    // equal scores.
    auto outcome = [](bool hasWon) { return hasWon ? GameResult::WIN : GameResult::LOSE; };
    UserPvpSessionSummary own(battleSession_->selfUserId, 0, playerScore_, false, outcome(HasWon()),
                              battleSession_->selfLeanModel);
    // The currencies must be in the summary before BoostCoins, which multiplies what it finds
    // there.
    if (isPaid) StageRewards::AddCurrencies(*currentStage_, own);
    BoostCoins(own.VirtualRewards);
    const auto& opponents = embeddedGameSummary_.opponentArray;
    // If no playersState event named an opponent, the id is none; the score and the model, which
    // comes from the stage, are shown all the same.
    Text opponentId = opponents && !opponents->empty() ? opponents->front().userId : Text::None();
    return {own, {opponentId, 0, opponentScore_, false, outcome(!HasWon()), currentStage_->Params().OpponentModel}};
}

}
