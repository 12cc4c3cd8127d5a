/*
 * Runs the layer over a match for as long as it holds a view model. Show subscribes to the model's
 * two update streams; OnUpdate then passes an update to the matchmaking screen, if that has a
 * search, and after it to the top bar or a strip. In the other direction, OnFrame tells the model
 * when the device's reachability changes and when the wait for a result has run out. SetViewModel
 * has to come before Show, which returns without a model, and Hide drops the subscriptions and the
 * model together.
 */
#include "game/battle/gameplay/screen/GamePlayPanel.h"

#include "engine/device/Device.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/gameplay/GamePlayViewModel.h"
#include "game/battle/gameplay/screen/ConnectionStatusView.h"
#include "game/battle/gameplay/screen/GamePlayTopView.h"
#include "game/battle/gameplay/screen/GameStatusView.h"
#include "game/battle/matchmaking/MatchMakingPanel.h"
#include "game/battle/matchmaking/VoMatchMakingViewModel.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/messaging/LSMessageService.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/PopUp.h"

namespace battle {

using enum InBattleUpdate;

void GamePlayPanel::OnCreated() {
    Panel::OnCreated();
    // IsCourtInUse also has an answer for when no model is held, so it is hooked up once here and
    // not with each Show.
    PopUp::IsCourtInUse->Add(this, &GamePlayPanel::IsCourtInUse);
}

void GamePlayPanel::Show() {
    // The local copy keeps the model alive should a call below lead to Hide, which empties
    // viewModel.
    std::shared_ptr<GamePlayViewModel> model = viewModel;
    if (!model) return;
    UiManager::SetUiPage(UiPage::GamePlay);
    // The panel can be shown again with another model, so the flags of the last match are cleared.
    waitingForResultScreen = isDisconnected = false;
    Owner().SetActive(true);
    DeviceBackManager::RegisterListener(this);
    gamePlayTopView->UpdateBattleInfo(*model->BattleSession);
    updates_ = model->GameSessionUpdate.OnChangedEvent().Add(WhileAlive(this, &GamePlayPanel::OnUpdate));
    frequentUpdates_ =
        model->GameSessionFreqUpdate.OnChangedEvent().Add(WhileAlive(this, &GamePlayPanel::OnFrequentUpdate));
    // After subscribing, so that updates raised while the model loads reach OnUpdate.
    model->OnViewLoad();
    // Also ends a countdown left from the last match, which would otherwise hold back the loss
    // text.
    connectionStatusView->Hide();
    gameStatusView->Hide();
    SetUpResultWaitView(false);
}

void GamePlayPanel::Hide() {
    updates_ = {};
    frequentUpdates_ = {};
    DeviceBackManager::UnregisterListener(this);
    Owner().SetActive(false);
    CustomLogger::Log("GamePlayPanel.Cleanup called");
    // The member is emptied before Cleanup runs, so a Hide that Cleanup leads to finds no model
    // and doesn't clean up twice.
    if (auto model = std::exchange(viewModel, nullptr)) model->Cleanup();
}

void GamePlayPanel::HidePreviousPanels() {
    if (PanelManager::CheckAvailability(PanelType::MatchMakingPanel))
        PanelManager::HidePanel(PanelType::MatchMakingPanel, false, true);
    // Either panel may be unregistered or already asleep, so just an active one is hidden.
    for (PanelType type : {PanelType::TournamentLobbyPanel, PanelType::ResultsScreenPanel})
        if (Ref<Panel> panel = PanelManager::GetRegisteredPanel(type); panel && panel->ActiveAndEnabled())
            PanelManager::HidePanel(type, false, true);
    PanelManager::ClearStack();
    PanelManager::PushPanels({PanelType::LaunchpadPanel, PanelType::GamePlayPanel});
}

void GamePlayPanel::HandleConnection() { connectionStatusView->ShowInternetLost(); }

/// Between the last point and the result only the lobby is on the stack, and asleep. In the story rewards are collected
/// on the court: a chest whose contents don't come waits for the player to read its popup.
bool GamePlayPanel::IsCourtInUse() const {
    if (rewards::RewardsFlowManager::IsRewardCollectionInProgress()) return false;
    if (viewModel) return viewModel->IsPlayed();
    // With no model held, the battle state decides: the court still counts as used only in Result,
    // while the last shown panel is missing or inactive.
    if (BattleFlowCoordinator::Instance()->BattleState() != BattleState::Result) return false;
    Ref<Panel> top = PanelManager::LastShownPanel();
    return !top || !top->ActiveAndEnabled();
}

// Each frame.

void GamePlayPanel::OnFrame() {
    std::shared_ptr<GamePlayViewModel> model = viewModel; // an exit hides the panel
    if (!model) return;
    if (waitingForResultScreen) WaitForResult(*model);
    WatchInternet(*model);
}

void GamePlayPanel::WaitForResult(GamePlayViewModel& model) {
    waitingTime += Time().FrameTime();
    bool isConnected = messaging::LSMessageService::Instance()->Connected();
    // The limit is chosen anew each frame. Eight seconds in, a disconnected channel still waits
    // for the 20; if it reconnects then, the limit drops to 5 and the wait ends on that frame.
    if (waitingTime < (isConnected ? kWaitForResultScreenTime : maxWaitForResultScreenTime)) return;
    CustomLogger::LogWarning("Timed out waiting for completion message");
    // Cleared before the call, so that one gameOver times out once.
    waitingForResultScreen = false;
    model.ShowResultPending();
}

void GamePlayPanel::WatchInternet(GamePlayViewModel& model) {
    bool isLost = Device::Current->reachability == Reachability::NotReachable;
    // The exchange stores the new state and returns the old one, so the model hears of changes and
    // not of every frame. Resetting the flag to false elsewhere makes an ongoing loss count as
    // new.
    if (std::exchange(isDisconnected, isLost) == isLost) return;
    isLost ? model.HandleDisconnect() : model.HandleInternetBack();
}

// The news of the match.

void GamePlayPanel::OnUpdate(const GameSessionUpdate& update) {
    // This doesn't end the method, as viewSetUp concerns both screens.
    if (auto panel = PanelManager::GetRegisteredPanel<MatchMakingPanel>(PanelType::MatchMakingPanel))
        if (panel->GetViewModel()) TellMatchMaking(*panel, update);
    switch (update.update) {
        case viewSetUp:
            return gamePlayTopView->UpdateBattleInfo(*update.battleSession);
        case showStartPlaying:
            // A missing total time becomes -1, which OnStartPlaying's check for at least 1 skips.
            return OnStartPlaying(update.totalTime.value_or(-1));
        case gameOver:
        case gameResult:
            return ShowEnd(update);
        case roundUpdate:
            return gamePlayTopView->UpdateRoundLabel(update.remainingRound.value_or(0));
        case showInternetDisconnected:
            return HandleConnection();
        case showInternetConnected:
            return connectionStatusView->ShowConnected();
        case forfeited:
            return connectionStatusView->ShowForfeited();
        case startReconnectCountDown:
            return connectionStatusView->StartCountDown(update.remainingTime.value_or(0));
        case internetCountDownUpdate:
            return connectionStatusView->UpdateCountDown(update.remainingTime.value_or(0));
        case hideInternetDisconnected:
            return connectionStatusView->Hide();
        case opponentLeft:
            return gamePlayTopView->UpdatePlayerLeft(update.userId);
        default:
            return;
    }
}

void GamePlayPanel::TellMatchMaking(MatchMakingPanel& panel, const GameSessionUpdate& update) {
    int32_t playerCount = update.playerCount.value_or(0);
    switch (update.update) {
        case viewSetUp:
            return panel.OnGameStart();
        case partialMatchUpdate:
            return panel.UpdatePlayers(update.players, playerCount, false);
        case findMatch:
            return panel.StartMatchMaking(update.players, playerCount);
        case matchFound:
            panel.UpdatePlayers(update.players, playerCount, true);
            // Set after the players, because the panel's own binding answers the new status with
            // ShowStatus, which starts the found animation.
            return panel.GetViewModel()->MatchStatusObservable.SetValue(MatchStatus::Found);
        case gameReady:
            return panel.UpdateToWaitingMessage();
        case updateOpponentWaitCountDown:
            return panel.UpdateWaitCountDown();
        case endOpponentWaitCountDown:
            return panel.StopWaitCountDown();
        case opponentFailedToConnect:
            return panel.ShowOpponentFailedToConnect();
        default:
            return;
    }
}

void GamePlayPanel::OnFrequentUpdate(const GameSessionFreqUpdate& update) {
    // Whatever isn't a time update is taken as a score.
    if (update.update == InBattleFreqUpdate::timeUpdate)
        gamePlayTopView->UpdateRemainingTime(update.remainingTime.value_or(0));
    else
        gamePlayTopView->UpdatePlayerScore(update.userId, update.score.value_or(0));
}

void GamePlayPanel::OnStartPlaying(int32_t totalTime) {
    AudioManager::Instance()->FadeOutMusic();
    HidePreviousPanels();
    if (totalTime >= 1) gamePlayTopView->StartTimerAnimation(totalTime);
    if (viewModel) viewModel->StartGameInModule();
    isDisconnected = false; // a loss that began before the start counts from now on
}

void GamePlayPanel::ShowEnd(const GameSessionUpdate& update) {
    // Only gameOver starts the wait. A gameResult comes through here too and ends it, since the
    // comparison is then false.
    waitingForResultScreen = update.update == gameOver;
    waitingTime = 0;
    if (!showEndGameWaitingScreen) return SetUpResultWaitView(true);
    gameStatusView->ShowMessage(update.message);
    // After the message, because ShowMessage paints the general colour and would cover that of a
    // win.
    if (update.result) gameStatusView->ShowResult(*update.result);
}

}
