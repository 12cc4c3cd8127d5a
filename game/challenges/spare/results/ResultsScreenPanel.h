#pragma once

#include "engine/object/NotCopied.h"
#include "game/battle/results/MultiPlayerGameResultViewModel.h"
#include "game/challenges/UserChallengeUseCase.h"
#include "game/challenges/spare/results/AutoProceedCountdown.h"
#include "game/challenges/spare/results/Battle2PlayerResultView.h"
#include "game/challenges/spare/results/ButtonView.h"
#include "game/challenges/spare/results/ChallengeProgressView.h"
#include "game/challenges/spare/results/CurrencyView.h"
#include "game/challenges/spare/results/ResultProgressView.h"
#include "game/common/threading/OwnedTimer.h"
#include "game/ui/panel/Panel.h"
#include "game/ui/widgets/LoadingButton.h"

namespace battle::results {

/// The platform's result of a match of two, which this game doesn't ship. It tells of champ points, XP and challenges
/// one after the other, offers a rematch, and may count down to the next match.
class ResultsScreenPanel : public Panel {
public:
    /// By going back; with whether the player went to his challenges.
    static inline Global<Event<bool>> OnResultScreenClose;

    Ref<Battle2PlayerResultView> battle2PlayerResultView;
    Ref<ResultProgressView> resultProgressView;
    Ref<ChallengeProgressView> challengeProgressView;
    ButtonView reMatchBtnView, newMatchView, addfundsBtnView, homeBtnView;
    Ref<wallet_and_xp::CurrencyView> currencyView;
    // These may be absent.
    Ref<BattleNPlayerResultView> battleNPlayerResultView;
    Ref<SceneObject> insufficientBalanceUI, rewardContainer, shineObject;
    Ref<LoadingButton> rematchLoader;
    /// The template's own `resultView` stays.
    bool overrideResultView = false;
    Ref<IResultView> resultView;
    /// The challenge block asks for one after the other, until one is complete.
    std::vector<ChallengeProgressView::Challenge> mostProgressedChallengeList;

    void SetViewModel(std::shared_ptr<MultiPlayerGameResultViewModel> model) { viewModel = std::move(model); }
    void Show() override;
    void Hide() override;
    void OnBack() override;
    void OnReturn(PanelType panelType) override;
    void OnCreated() override;
    void Cleanup();

    void NewGameClick();
    void RematchAction();
    void OnChallengeClicked();
    void UpdateRematchButtonMode(RematchMode mode);

    /// With `resume` it goes on where it was paused.
    void CheckAndStartAutoProceedTimer(bool resume);
    void PauseNewGameTimer();
    /// To the next match after seven seconds, whatever the player's test says.
    Routine AutoMove();

protected:
    virtual void SetUpView();
    virtual void SetUpActionButtons();
    virtual bool CanShowRematchButton() const { return true; }

private:
    void HideActionButtons();
    void ShowWinnersReward();
    void StartProgress();
    void OnChampPointsUpdated();
    void OnLevelUpDone();
    void OnChallengesDone(bool showNextChallenge);
    bool IsRematchPossible() const;
    void ShowRematch(const char* text, bool enabled);
    void AutoProceedToNextGame();
    void showInsufficientPopup();
    void StartNewGame();

    std::shared_ptr<MultiPlayerGameResultViewModel> viewModel;
    RematchMode rematchMode = RematchMode::Rematch;
    /// The progress has been told, so the countdown may run.
    bool allowProceed = false;
    bool isChallengeClicked = false;
    bool isUp_ = false, hasLeft_ = false;
    size_t challengeViewCount = 0;
    AutoProceedCountdown countdown_;
    NotCopied<OwnedTimer> nextGame_;
    Subscription rematchModes_, quit_;
};

}

namespace battle::scripts {

/// The game adds nothing to it.
class ResultsScreenPanel : public results::ResultsScreenPanel {};

/// A template that no panel list names.
Ref<ResultsScreenPanel> MakeResultsScreen();

}
