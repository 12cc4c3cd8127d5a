/*
 * Runs the result screen of a match. Show needs a view model set beforehand; it fills the result
 * view and then either offers buttons at once or tells champ points, XP with level, and challenges
 * in turn. Each step starts the next through the events hooked up in OnCreated, and the last one
 * sets allowProceed, shows the buttons and tries to start the countdown to the next match. The
 * ways out share hasLeft_, so that in one showing the model gets at most one of OnNewGame,
 * CloseClicked and Cleanup. Hide lets go of the model.
 */
#include "game/challenges/spare/results/ResultsScreenPanel.h"

#include "engine/routine/Calls.h"
#include "game/authentication/CharacterMicroData.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/results/ResultNeighbours.h"
#include "game/challenges/IChallengeCoordinator.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/data/GameData.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/fees/UserWalletService.h"

namespace battle::results {

namespace {

constexpr const char* NewMatch = "NEW MATCH";
constexpr double AUTO_PROCEED_TIME = 5;

bool HasActiveChallenge() {
    const auto& coordinator = *challenges::IChallengeCoordinator::Current;
    return coordinator && coordinator->HasActiveSeason();
}

}

void ResultsScreenPanel::OnCreated() {
    Panel::OnCreated();
    resultProgressView->OnChampPointsUpdated.Add(this, &ResultsScreenPanel::OnChampPointsUpdated);
    resultProgressView->levelupDone.Add(this, &ResultsScreenPanel::OnLevelUpDone);
    challengeProgressView->challengeDone.Add(this, &ResultsScreenPanel::OnChallengesDone);
    challengeProgressView->CleanUp();
}

void ResultsScreenPanel::Show() {
    // The order of the two tests matters: without a model isUp_ stays false, so a later Show with
    // a model still works. A second Show before Hide does nothing.
    if (!viewModel || std::exchange(isUp_, true)) return;
    Panel::Show();
    ReaderWriter::Flush();
    // The panel is shown again for later matches, so what the last showing left behind is cleared
    // here.
    isChallengeClicked = allowProceed = hasLeft_ = false;
    countdown_.Rewind();
    // The current mode is read here; the subscription at the end of Show follows its changes.
    rematchMode = viewModel->rematchButtonMode.Value();
    HideActionButtons();
    SetVisible(shineObject, false);
    for (const ButtonView& view : {homeBtnView, newMatchView}) view.button->SetEnabled(true);
    if (rematchLoader) rematchLoader->ShowLoading(false);
    if (!overrideResultView && viewModel->ResultList()) {
        if (battleNPlayerResultView) battleNPlayerResultView->Hide();
        resultView = battle2PlayerResultView;
    }
    Owner().SetActive(true);
    SetUpView();
    viewModel->OnViewDidLoad();
    rematchModes_ =
        viewModel->rematchButtonMode.OnChangedEvent().Add([this](RematchMode mode) { UpdateRematchButtonMode(mode); });
}

void ResultsScreenPanel::SetUpView() {
    auto game = viewModel->GameData();
    if (resultView)
        resultView->UpdateData(*viewModel, NPlayerResultCase::NoRewardNoScore,
                               game ? game->gameControlParams.maxRankForWinner : 0);
    resultProgressView->UpdateResultText(viewModel->ResultText(), viewModel->ResultTextMode());
    ShowWinnersReward();
    // There are three cases. A result-only view gets the home button alone. With an XP response
    // the progress runs first, and the buttons come when it has ended. Without one there is
    // nothing to tell, so home is offered at once.
    if (viewModel->IsResultOnlyView()) {
        SetUpActionButtons();
    } else if (viewModel->MyXpResponse()) {
        StartProgress();
    } else {
        allowProceed = true;
        homeBtnView.Show(true);
    }
    // Quitting acts like a tap on home, so it takes the same way out. Cleanup drops the
    // subscription.
    quit_ = DeviceBackManager::OnApplicationQuitEvent->Add([this] { homeBtnView.button->onClick(); });
    if (viewModel->MyResult() == GameResult::INTERNET_DISCONNECTED) resultProgressView->ShowNoInternetIcon();
}

void ResultsScreenPanel::ShowWinnersReward() {
    // Includes the test for the list, which the loop below relies on when it dereferences it.
    bool hasWon = viewModel->MyResult() == GameResult::WIN && viewModel->ResultList();
    SetVisible(rewardContainer, hasWon);
    if (!hasWon) return;
    for (const UserPvpSessionSummary& line : *viewModel->ResultList())
        if (line.Result == GameResult::WIN) currencyView->UpdateCurrency(line);
}

// ---- champ points, then XP and level, then challenges

void ResultsScreenPanel::StartProgress() {
    const BattleSession& session = *viewModel->battleSession;
    resultProgressView->RequestId = session.matchId;
    resultProgressView->InstanceId = session.gameSessionId;
    resultProgressView->EventId = session.battleEvent ? ToText(session.battleEvent->id) : "";
    auto champ = session.selfLeanModel ? session.selfLeanModel->CharacterModel : nullptr;
    // Called even without a character, because the event it raises is what starts the XP step.
    resultProgressView->UpdateChampPoints(champ ? champ->characterId : Text::None());
}

void ResultsScreenPanel::OnChampPointsUpdated() {
    // The response is there: SetUpView tests for it before it starts the progress.
    resultProgressView->UpdateXpResponseAndAddAnimation(*viewModel->MyXpResponse());
}

void ResultsScreenPanel::OnLevelUpDone() {
    // The level-up popup may call back after Cleanup has dropped the model.
    if (!viewModel) return;
    challengeViewCount = 0;
    // False leads straight to the end of the telling, whatever the challenge list holds.
    OnChallengesDone(false);
}

void ResultsScreenPanel::OnChallengesDone(bool showNextChallenge) {
    Utility::SetFueMatchCompleted();
    // The raised count is the index of the next challenge. From 0 with three in the list, next is
    // 1 and not the last, since 1 + 1 isn't 3; the following call gives 2, which is the last; the
    // one after that gives 3 and ends the telling.
    size_t next = ++challengeViewCount, count = mostProgressedChallengeList.size();
    if (showNextChallenge && next < count)
        return challengeProgressView->UpdateChallengeProgress(mostProgressedChallengeList[next], next + 1 == count);
    challengeProgressView->FadeProgress(0, 0.25);
    homeBtnView.Show(true);
    // Both this and the buttons must come before the timer, which does nothing unless allowProceed
    // is set and the new match button is active.
    allowProceed = true;
    SetUpActionButtons();
    CheckAndStartAutoProceedTimer(false);
}

// ---- the buttons

void ResultsScreenPanel::HideActionButtons() {
    for (const ButtonView& view : {reMatchBtnView, newMatchView, addfundsBtnView, homeBtnView}) view.Show(false);
    SetVisible(insufficientBalanceUI, false);
}

// Chooses the buttons by whether the player can pay and whether a result arrived. One who can pay
// gets a new match and perhaps a rematch; one who can't gets the note about his balance and the
// way home.
void ResultsScreenPanel::SetUpActionButtons() {
    if (viewModel->IsResultOnlyView()) {
        HideActionButtons();
        return homeBtnView.Show(true);
    }
    bool canPay = !viewModel->InsufficientBalance(), hasResult = viewModel->GotResultSuccessfully();
    bool offersRematch = canPay && IsRematchPossible();
    // Puts the remembered mode's text and state on the button before it is shown.
    if (offersRematch) UpdateRematchButtonMode(rematchMode);
    reMatchBtnView.Show(offersRematch && CanShowRematchButton());
    newMatchView.Show(canPay && hasResult);
    addfundsBtnView.Show(!canPay && hasResult);
    SetVisible(insufficientBalanceUI, !canPay && hasResult);
    if (canPay) return;
    // The add-funds button only stands in for the new match that can't be paid: it carries that
    // label and can't be pressed.
    addfundsBtnView.button->interactable = false;
    addfundsBtnView.text->text = NewMatch;
    homeBtnView.Show(true);
}

bool ResultsScreenPanel::IsRematchPossible() const {
    const Summaries* lines = viewModel->ResultList();
    auto event = viewModel->PlayedEvent();
    // Entry for cash rules a rematch out, except in the crypto app.
    bool isForCash = event && event->IsCashEntryBattle() && !(*GameConfigManager::Instance)->IsCryptoApp();
    // A rematch needs exactly two players, both with the match behind them: the opponent hasn't
    // abandoned it, and the player's own result isn't still that of a started game.
    return !viewModel->IsAsyncMatch() && lines && lines->size() == 2 &&
           viewModel->MyResult() != GameResult::GAME_STARTED && !viewModel->HasOpponentAbandoned() && !isForCash;
}

void ResultsScreenPanel::UpdateRematchButtonMode(RematchMode mode) {
    if (!viewModel || viewModel->IsResultOnlyView() || viewModel->InsufficientBalance()) return;
    CustomLogger::Log("GameSession", Fill("UpdateRematchButtonMode rematchMode: {0}", EnumName(mode)));
    SetVisible(insufficientBalanceUI, false);
    // Kept for OnReturn and RematchAction, also in the accepted mode, which leaves the button as
    // it is.
    rematchMode = mode;
    reMatchBtnView.text->SetAlpha(1);
    switch (mode) {
        case RematchMode::Rematch:
            return ShowRematch("RE-MATCH", true);
        case RematchMode::Waiting:
            ShowRematch("REMATCH REQUESTED", false);
            // Otherwise the countdown could carry the player off to a new match while his request
            // is open.
            return PauseNewGameTimer();
        case RematchMode::Accept:
            ShowRematch("ACCEPT REMATCH", true);
            // An empty text hides the headline, which is done where a subclass doesn't show the
            // rematch button.
            return resultProgressView->UpdateResultText(CanShowRematchButton() ? viewModel->ResultText() : "",
                                                        viewModel->ResultTextMode());
        case RematchMode::Denied:
            if (rematchLoader) rematchLoader->ShowLoading(false);
            ShowRematch("OPPONENT LEFT", false);
            return resultProgressView->UpdateResultText("", viewModel->ResultTextMode());
        case RematchMode::RematchAccepted:
            return;
    }
}

void ResultsScreenPanel::ShowRematch(const char* text, bool enabled) {
    reMatchBtnView.button->SetEnabled(enabled);
    reMatchBtnView.sceneObject->GetOrAdd<CanvasGroup>()->alpha = enabled ? 1 : 0.8f;
    reMatchBtnView.text->text = text;
    reMatchBtnView.text->SetAlpha(enabled ? 1 : 0.5f);
}

void ResultsScreenPanel::RematchAction() {
    if (!viewModel) return;
    CustomLogger::LogWarning("RematchAction - disable button");
    // A first request moves the mode to Waiting. Accepting the opponent's request keeps the mode
    // and shows the loader instead.
    if (rematchMode != RematchMode::Accept)
        UpdateRematchButtonMode(RematchMode::Waiting);
    else if (rematchLoader)
        rematchLoader->ShowLoading(true);
    viewModel->OnRematch();
    // Needed for Accept above all, whose mode leaves the button enabled.
    reMatchBtnView.button->SetEnabled(false);
}

// ---- the countdown

void ResultsScreenPanel::CheckAndStartAutoProceedTimer(bool resume) {
    newMatchView.SetFill(0);
    // The fill has been emptied by now, so a button whose countdown doesn't start shows no
    // remainder.
    if (!allowProceed || !newMatchView.sceneObject->ActiveInHierarchy()) return;
    if (!resume) countdown_.Rewind();
    countdown_.Start(*this, newMatchView, viewModel, [this] { AutoProceedToNextGame(); });
}

void ResultsScreenPanel::PauseNewGameTimer() { countdown_.Pause(newMatchView); }

void ResultsScreenPanel::AutoProceedToNextGame() {
    CustomLogger::LogWarning("AutoProceedToNextGame - disable button");
    newMatchView.text->text = "Finding Match";
    // Both buttons are locked for the second until the match starts, so that a tap can't ask for
    // another one or for a rematch meanwhile.
    for (const ButtonView& view : {newMatchView, reMatchBtnView}) view.button->SetEnabled(false);
    nextGame_.After(1, WhileAlive(this, [this] { NewGameClick(); }));
}

Routine ResultsScreenPanel::AutoMove() {
    co_await Seconds(2 + AUTO_PROCEED_TIME);
    NewGameClick();
}

// ---- the ways out

void ResultsScreenPanel::NewGameClick() {
    if (viewModel) viewModel->InsufficientBalance() ? showInsufficientPopup() : StartNewGame();
}

// The flow hides this panel for the next match, whose battle must stay open.
void ResultsScreenPanel::StartNewGame() {
    // The timer and a tap can both arrive here; the first one sets hasLeft_ and later ones end.
    if (!viewModel || std::exchange(hasLeft_, true)) return;
    // This copy keeps the model alive during the call, in which hiding the panel resets viewModel.
    std::shared_ptr(viewModel)->OnNewGame();
}

void ResultsScreenPanel::showInsufficientPopup() {
    auto requests = BattleUtility::GetDeductionRequest(viewModel->battleSession);
    // Shared by the callbacks and the loop, so it counts the completed requests even after this
    // method has returned.
    auto payable = std::make_shared<size_t>(0);
    wallet_and_xp::DeductionCallbacks callbacks;
    callbacks.completion = WhileAlive(this, [this, payable, all = requests.size()] {
        if (++*payable == all) StartNewGame();
    });
    callbacks.walletRechargeClicked = WhileAlive(this, [this] {
        StartRoutine(CallAfter(0.5, [this] { HasActiveChallenge() ? OnChallengeClicked() : OnBack(); }));
    });
    wallet_and_xp::UserWalletService wallet;
    // Request i is checked only when the i before it have completed. With two requests, the first
    // completion makes the count 1, which lets the second be checked; its completion makes it 2,
    // equal to all, and the match starts. If the first doesn't complete, the loop stops there.
    for (size_t i = 0; i < requests.size() && *payable == i; ++i) wallet.CheckDeductionRequest(*requests[i], callbacks);
}

void ResultsScreenPanel::OnChallengeClicked() {
    if (!viewModel || hasLeft_) return;
    viewModel->OnChallengeClick();
    // Must be set before OnBack, which passes it on to OnResultScreenClose. OnBack is also what
    // sets hasLeft_, so here it is only tested.
    isChallengeClicked = true;
    OnBack();
    (*ResultNeighbours::OnChallengeScreenWanted)("pvp_result");
}

void ResultsScreenPanel::OnBack() {
    if (!viewModel || std::exchange(hasLeft_, true)) return;
    std::shared_ptr(viewModel)->CloseClicked();
    (*OnResultScreenClose)(isChallengeClicked);
}

// Comes back with the same model: the buttons are worked out again, and the countdown begins anew
// instead of resuming.
void ResultsScreenPanel::OnReturn(PanelType) {
    if (!viewModel) return;
    PrepPanel(true);
    Owner().SetActive(true);
    SetUpActionButtons();
    UpdateRematchButtonMode(rematchMode);
    CheckAndStartAutoProceedTimer(false);
}

void ResultsScreenPanel::Hide() {
    // Hide without a Show before it does nothing, so Cleanup runs once for each showing.
    if (!std::exchange(isUp_, false)) return;
    Panel::Hide();
    Cleanup();
}

void ResultsScreenPanel::Cleanup() {
    CustomLogger::Log("ResultsScreenPanel.Cleanup called");
    PauseNewGameTimer();
    nextGame_.End();
    resultProgressView->Cleanup();
    rematchModes_ = {};
    quit_ = {};
    // The member is emptied before the model is cleaned up, so callbacks arriving meanwhile find
    // no model. After a way out the model is left alone, as it has already been told.
    if (auto model = std::exchange(viewModel, nullptr); model && !hasLeft_) model->Cleanup();
    newMatchView.text->text = NewMatch;
    challengeProgressView->CleanUp();
}

}
