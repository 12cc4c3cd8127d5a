/*
 * Runs a lone match as a chain of callbacks: the constructor asks for a session, the answer loads
 * the game, the loaded game is started, and its round's end sends the score and leads to the
 * result. `battleSession_` carries the ids and results between these steps. Two flags decide what
 * a late callback may still do: `isClosed_` stops the start, the result and the failure popup, and
 * `isShowingResultScreen_` lets the result open once and be replaced afterwards. A result may be
 * made without the server's answer, which then takes its place if it comes while that result is
 * still up.
 */
#include "game/battle/flow/SinglePlayViewLoadModel.h"

#include "engine/device/Device.h"
#include "game/battle/bi/GamePlayBi.h"
#include "game/battle/bi/GameResultBi.h"
#include "game/battle/flow/BattlePopUps.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/flow/FlowPanels.h"
#include "game/battle/flow/SinglePlayerMatch.h"
#include "game/battle/gameplay/ResultGate.h"
#include "game/battle/gameplay/screen/GamePlayPanel.h"
#include "game/battle/matchmaking/PvpMatchRequestMessage.h"
#include "game/battle/results/ResultPanels.h"
#include "game/battle/results/ResultScreenPanelBase.h"
#include "game/battle/results/ResultViewModelBase.h"
#include "game/bi/StrellBiConstants.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/configuration/GameConstants.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/GameData.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/ui/widgets/Patience.h"
#include "game/wallet_and_xp/XP.h"

namespace battle {

using gameContent::StaticDataUseCase;
using wallet_and_xp::UserXPResponse;
using wallet_and_xp::XP;

namespace {

// Tries that fail at once start at 0, 2, 4 and so on up to 298 seconds, so there are at most 150.
constexpr double SecondsBetweenTries = 2, SecondsOfTries = 300;

/// Else a time without a network would cost the player his prize. The server books a match once. It goes on while he
/// looks at a result that was made here, and when he has left.
Routine ReportScore(Json request, std::function<void(const std::string&)> onBooked, std::function<void()> onRefused) {
    // Empty while a try is in flight, false when it failed and may be repeated, true when the
    // server has booked or refused the score. It is shared because the callbacks and the routine
    // each need it for as long as they live.
    auto isOver = std::make_shared<std::optional<bool>>();
    auto onSuccess = [isOver, onBooked](const std::string& answer) {
        *isOver = true;
        onBooked(answer);
    };
    auto onFailure = [isOver, onRefused](bool isRefused) {
        *isOver = isRefused;
        if (isRefused) onRefused();
    };
    // The time is checked only before a try, so one that began in time is still waited for. When
    // the time runs out, neither callback is called.
    for (double latest = Time().realTime + SecondsOfTries; Time().realTime < latest;) {
        // Without this the answer to the last try would end the wait for the next one at once.
        isOver->reset();
        StaticDataUseCase::Instance()->PostEndSinglePlayerGameSession(request, onSuccess, onFailure);
        co_await Until([isOver] { return isOver->has_value(); });
        if (**isOver) co_return;
        co_await RealSeconds(SecondsBetweenTries);
    }
}

}

// The request goes out from here, so the members that its callbacks use must be set in the
// initialiser list.
SinglePlayViewLoadModel::SinglePlayViewLoadModel(std::shared_ptr<gameContent::GameData> gameData,
                                                 std::shared_ptr<BattleSession> battleSession,
                                                 Ref<IMatchmakingClosure> matchMakingClosure,
                                                 Ref<IGameResultClosure> resultClosure)
    : gameData_(std::move(gameData)),
      battleSession_(std::move(battleSession)),
      matchMakingClosure_(matchMakingClosure),
      resultClosure_(resultClosure),
      resultGate_(std::make_shared<ResultGate>()) {
    SendGameInitiate();
    xpChanges_ = XP::OnXPChangedEvent->Add([this](const UserXPResponse& change) { UpdateUserXPData(change); });
}

std::shared_ptr<const UserXPResponse> SinglePlayViewLoadModel::MyXpResponse() const {
    return battleSession_->userXpChange;
}

void SinglePlayViewLoadModel::UpdateUserXPData(const UserXPResponse& change) {
    // XP changes for other reasons also arrive here and must not pass for what this match earned.
    if (change.trigger == wallet_and_xp::UserXPUpdateReason::GAME_END) battleSession_->StoreUserLatestXP(change);
}

// ---- the start

void SinglePlayViewLoadModel::SendGameInitiate() {
    PvpMatchRequestMessage request = battleSession_->GetMatchRequest(1, 0);
    // For any other event nothing is sent and no timer starts, so the model just stays idle.
    if (!battleSession_->battleEvent->IsSinglePlayerBattleEvent()) return;
    request.gameMode = gameContent::GameMode::BATTLE;
    // Started before the request, so that even a quick answer finds a timer to end.
    patience_.After(Patience, WhileAlive(this, &SinglePlayViewLoadModel::OnRequestFailed));
    StaticDataUseCase::Instance()->PostInitiateSinglePlayerGameSession(
        ToJson(request), WhileAlive(this, &SinglePlayViewLoadModel::OnGameInitilized),
        WhileAlive(this, &SinglePlayViewLoadModel::OnRequestFailed));
}

void SinglePlayViewLoadModel::OnGameInitilized(const std::string& answer) {
    if (isClosed_) return;
    patience_.End();
    SinglePlayerMatchInitResponse opened;
    // `status` is false by default, so an answer that cannot be read is handled like a refusal.
    Guarded("the start of a single-player match", [&] { opened = FromJson<SinglePlayerMatchInitResponse>(answer); });
    if (!opened.status) return matchFailed ? matchFailed() : OnRequestFailed();

    int32_t eventId = battleSession_->battleEvent->id;
    // Both ids get the same value; `matchId` is the one that the score is reported under.
    battleSession_->matchId = battleSession_->gameSessionId = opened.gameSessionId;
    battleSession_->difficultyLevel = opened.difficultyLevel;
    // Kept until the end of the match, where it goes out with the score.
    requestId_ = BattleUtility::GetMatchRequestId(gameData_->gameID, eventId);

    // A handler from an earlier start must no longer report to this model once it is replaced.
    if (embeddedGameHandler_) embeddedGameHandler_->RemoveListeners();
    // Must come before `LoadGame`, because a failed load is only acted on while the status is
    // LOADING.
    SetGameStatus(GameLoadingStatus::LOADING);
    embeddedGameHandler_ = std::make_shared<EmbeddedGameHandler>(gameData_, this);
    embeddedGameHandler_->LoadGame();

    ReaderWriter::SaveData(Constant::LAST_PLAYED_BATTLE, ToText(eventId));
    GamePlayBi().SendViewOpenBi(*battleSession_, "game_start", "game_view", "playground");
}

void SinglePlayViewLoadModel::OnGameStateUpdated(const GamePlayUpdate& update) {
    // A repeated report of loading is ignored, else it would restart the running game and its
    // clock.
    if (update.update == GameUpdate::gameLoaded && gameLoadingStatus_ != GameLoadingStatus::LOADED) {
        SetGameStatus(GameLoadingStatus::LOADED);
        gameStartTime_ = Time().realTime;
        GamePlayPanel::HidePreviousPanels();
        LoadingScreen::HideGenericLoading();
    } else if (update.update == GameUpdate::gameLoadFailed && gameLoadingStatus_ == GameLoadingStatus::LOADING) {
        SetGameStatus(GameLoadingStatus::NOT_LOADED);
        ShowBattleNotice("Error", GameConstants::MESSAGE_LOAD_FAIL);
        CloseClicked();
    }
}

void SinglePlayViewLoadModel::SetGameStatus(GameLoadingStatus status) {
    gameLoadingStatus_ = status;
    // The other two states are only noted. LOADED needs `embeddedGameHandler_` to be set, as it is
    // used below without a check.
    if (status != GameLoadingStatus::LOADED) return;
    // The matchmaking side gets the handler before the game starts.
    if (matchMakingClosure_) matchMakingClosure_->OnMatchmakingNextStep(embeddedGameHandler_);
    embeddedGameHandler_->RestartGame(battleSession_->GetUserSummaryInfo(), [] {});
    AudioManager::Instance()->FadeOutMusic();
}

// ---- the end

void SinglePlayViewLoadModel::OnGameRoundEnded(std::optional<int32_t> score, const PlayerStats& stats,
                                               const AdaptiveBotIds&) {
    // Comes before the report, so that the gate is already listening when the answer to it
    // arrives.
    resultGate_->ListenForRewards();
    SinglePlayerMatchEndRequest request{.gameSessionId = battleSession_->matchId,
                                        .userModel = battleSession_->selfLeanModel,
                                        .score = score.value_or(0),
                                        .platform = DeviceUtils::GetPlatformCode(),
                                        .level = XP::Level(),
                                        .gamePlayStats = stats,
                                        .gameDuration = static_cast<int64_t>(Time().realTime - gameStartTime_) * 1000,
                                        .matchRequestId = requestId_};
    // This limits only how long the player waits. When it fires, the flow closes, while the report
    // keeps trying on its own.
    patience_.After(Patience, WhileAlive(this, &SinglePlayViewLoadModel::OnRequestFailed));
    RoutineRunner::IStartRoutine(ReportScore(ToJson(request), WhileAlive(this, &SinglePlayViewLoadModel::OnScoreBooked),
                                             WhileAlive(this, &SinglePlayViewLoadModel::OnRequestFailed)));
}

void SinglePlayViewLoadModel::OnScoreBooked(const std::string& answer) {
    patience_.End();
    // The answer is copied into the callback because the gate may run it later, after `answer` is
    // gone.
    resultGate_->Hold(WhileAlive(this, [this, answer] { OnGameEndCompleted(answer); }));
}

void SinglePlayViewLoadModel::UnsubscribePrepareSummaryAndExit(battle::GameResult result) {
    // If the gate takes the request, nothing is left to do here. Otherwise a result is made with
    // no payload.
    if (resultGate_->Force()) return;
    GameResult = result;
    OnGameEndCompleted(Text::None());
}

void SinglePlayViewLoadModel::OnGameEndCompleted(const Text& payload) {
    if (isClosed_) return;
    // Stored before the check for an open result screen, so that a late answer is in the session
    // when the result is made anew.
    if (!payload.IsEmpty())
        Guarded("the end of a single-player match", [&] {
            battleSession_->UpdateSinglePlayerGameResult(
                FromJson<SinglePlayerEndResponse>(payload.Str()).sessionSummaries);
        });
    // The first call goes on to open the screen. A later one refreshes it if it brings an answer,
    // and does nothing if it has none.
    if (std::exchange(isShowingResultScreen_, true)) return payload.IsEmpty() ? void() : ShowLateResult();
    patience_.End();
    if (embeddedGameHandler_) embeddedGameHandler_->OnResultScreenShown();
    GamePlayBi().SendViewOpenBi(*battleSession_, "game_over", "game_view", {}, "game_result_received");
    // Another panel may already be on top, and that one must stay.
    if (PanelManager::TopPanel() == PanelType::GamePlayPanel) LeavePanel(PanelType::GamePlayPanel);
    // Offline and with no results in the session, the player gets a line of his own: rank 0, score
    // 0, marked as abandoned. Results that are already there are kept.
    if (Device::Current->reachability == Reachability::NotReachable && !battleSession_->ResultList())
        battleSession_->SetLocalResultList(
            {{battleSession_->selfUserId, 0, 0, true, battle::GameResult::INTERNET_DISCONNECTED,
              battleSession_->selfLeanModel}});
    ShowResult(PanelType::SinglePlayResultScreenPanel, MakeResult(), true);
}

// Made afresh each time, from what the session holds at that moment.
std::shared_ptr<ResultViewModelBase> SinglePlayViewLoadModel::MakeResult() const {
    return std::make_shared<ResultViewModelBase>(gameData_, battleSession_, std::nullopt, nullptr, nullptr, nullptr,
                                                 resultClosure_);
}

/// In place of one that was made on the phone.
void SinglePlayViewLoadModel::ShowLateResult() {
    auto panel = PanelManager::GetRegisteredPanel<ResultScreenPanelBase>(PanelType::SinglePlayResultScreenPanel);
    // The panel may by now show another match, so the sessions are compared by identity and only
    // this match's own result is replaced.
    if (!panel || !panel->gameResultViewModel || panel->gameResultViewModel->battleSession != battleSession_) return;
    panel->SetViewModel(MakeResult());
    panel->Show();
}

void SinglePlayViewLoadModel::OnCloseResultScreen() {
    isShowingResultScreen_ = false;
    // Sent before the panel is left and the flow is torn down.
    GameResultBi().SendGameResultBi(*battleSession_, StrellBiConstants::BI_CLICK, "exit");
    LeavePanel(PanelType::SinglePlayResultScreenPanel);
    CloseClicked();
}

void SinglePlayViewLoadModel::CloseClicked() {
    // Set first, so that whatever the steps below set off finds the flow closed.
    isClosed_ = true;
    resultGate_->Close();
    xpChanges_ = {};
    if (embeddedGameHandler_) {
        // The listeners go before the cleanup, so that the game's end is not reported back here.
        embeddedGameHandler_->RemoveListeners();
        embeddedGameHandler_->CleanupTheGame(false);
    }
    if (matchMakingClosure_) matchMakingClosure_->OnMatchmakingClosed();
}

void SinglePlayViewLoadModel::OnRequestFailed() {
    // A timeout or refusal that comes after a result is on screen must not take it away, and one
    // after closing must not raise a popup.
    if (isClosed_ || isShowingResultScreen_) return;
    // The callback holds nothing of this object, since it may run after the model is gone.
    PopUp::WhenFree([] { CommonPopUps::ShowSomethingWentWrong(); });
    CloseClicked();
}

}
