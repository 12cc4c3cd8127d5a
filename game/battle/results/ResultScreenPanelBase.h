#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "game/battle/results/ResultViewModelBase.h"
#include "game/battle/results/views/PlayerCard.h"
#include "game/battle/results/views/RewardUI.h"
#include "game/character/ItemList.h"
#include "game/common/threading/OwnedTimer.h"
#include "game/rewards/flight/RewardAnimDestinationSelector.h"
#include "game/rewards/levelup/ILevelUpInteractor.h"
#include "game/ui/effects/Pulse.h"
#include "game/ui/panel/Panel.h"

namespace battle {

/// The screen after a match. It shows both players, counts up what was won and lets it fly to its place, and then
/// offers the ways on. One panel serves many matches: `SetViewModel`, `Show`, and one way out, which ends in `CleanUp`.
/// Parts of its template other than the cards may be absent.
class ResultScreenPanelBase : public Panel, public profile::ILevelUpInteractor {
public:
    static constexpr const char* ANIM_INTRO_1_NAME = "PvpResults_Intro";
    static constexpr const char* ANIM_INTRO_2_NAME = "XPProgress_Intro";
    static constexpr const char* ANIM_INTRO_3_NAME = "ResultsButtons_Intro";

    /// At the end of every clean-up, so more than once for one result.
    static inline Global<Event<>> OnHide;
    /// A result has been filled in, for the decorations of the template.
    Event<const ResultViewModelBase&> OnResultShown;

    /// Takes the triggers "Intro1" to "Intro3".
    Ref<Animator> animController;
    /// The player's, then the opponent's.
    std::vector<Ref<PlayerCard>> resultPlayerCards;
    Ref<SceneObject> xpProgressContainer, buttonsContainer, rewardsContainer, rewardParent;
    /// Inactive, and copied for each reward.
    Ref<RewardUI> rewardUITemplate;
    Ref<RewardAnimDestinationSelector> rewardAnimDestinationSelector;
    /// They pulse when a reward lands: the second for the champ's points, the first for all others.
    Ref<SceneObject> homeBtnRect, tierProgressRect;
    Ease homeBtnRewardAnimCompleteEaseType = Ease::Linear, tierProgressRewardAnimCompleteEaseType = Ease::Linear;
    Ref<Button> homeButton, newMatchButton, rematchButton, doneButton;
    Ref<Label> insufficientBalanceUI;
    Ref<SceneObject> challengeNotificationIcon;
    Ref<Label> challengeNotificationText;
    /// How many entries are left.
    Ref<Image> attemptsBg;
    Ref<Label> attemptsText;
    Color attemptsBgColor, attemptsLowBgColor;

    /// Null once the player has chosen a way on.
    std::shared_ptr<ResultViewModelBase> gameResultViewModel;
    std::vector<Ref<RewardUI>> currentRewards;

    void SetViewModel(std::shared_ptr<ResultViewModelBase> viewModel);
    void Show() override;
    void Hide() override;
    void OnReturn(PanelType panelType) override;
    /// Closes the battle, unless that is done or a new match has begun.
    void CleanUp();

    /// Of two taps in one frame, and of one on a panel that is leaving, only the first counts.
    bool TakesTaps() const { return IsShowing && gameResultViewModel; }
    virtual void NewGameClick();
    virtual void OnHomeBack();
    void OnContinue() override;

    void SetPlayerCardsEnabled(bool enable);
    void SetPlayerCardsWinnerVisibility();

    Vec3 GetXPOriginalPosition() override { return Vec3(0); }
    void StartXPToOriginal(Vec3) override {}

    void OnCreated() override;

protected:
    /// The champ that was played; the base doesn't know it.
    character::Item characterModelInfoData;
    std::shared_ptr<tournament::BattleSessionResult> battleSessionResult;
    float intro1Duration = 0, intro2Duration = 0, intro3Duration = 0;

    // The intro.
    virtual Routine Intro1Routine();
    virtual Routine Intro2Routine();
    virtual Routine Intro3Routine();
    void PlayAnimation(int triggerID);
    /// Whatever still counts, flies or waits ends without a word.
    virtual void StopIntro();

    // The cards.
    virtual void UpdatePlayerCard();
    virtual std::string GetCardBackgroundUrl(const Text& characterId, bool useTransparentImage) const;
    virtual std::string GetCharacterBackgroundUrl(const character::CharacterModelInfoData& character,
                                                  bool useTransparentImage) const;
    /// Of the champ that he has brought, else the default one.
    std::string GetOpponentBackgroundUrl(const authentication::LeanUser& opponent) const;

    // The rewards, in ResultScreenPanelRewards.cpp.
    virtual void UpdateRewards();
    virtual void CreateRewardValues();
    /// Nothing for an amount of 0.
    void CreateNewReward(const RewardData& rewardData);
    void CreateRealCurrencyReward(Decimal amount);
    void CreateVirtualCurrencyReward(const std::vector<gameContent::VirtualEntryFee>& virtualRewards);
    /// What each of its icons does when it lands.
    virtual std::function<void()> DetermineRewardReachedDestinationCallback(const RewardUI& reward);
    void AnimateIndividualRewardToDestination(Ref<RewardUI> reward);
    void OnSingleRewardAnimReachedDestination();
    void OnSingleChampPointsRewardReachedDestination();
    /// The match has brought a level with prizes.
    bool IsLevelUpDue() const;
    /// They are collected.
    virtual void OnLevelUpPopUpLoaded() {}

    // The buttons, in ResultScreenPanelButtons.cpp.
    virtual void SetUpActionButtons();

private:
    /// Where the template has put what a mission changes.
    struct ButtonsAtRest {
        std::string newMatchText, doneText;
        Vec2 balancePlace{0, 0};
    };

    Routine PlayIntro();
    void SetAnimationDurations();
    void CheckForChallengeCompletion();
    void StartTimer();
    void OnMovementComplete() { CleanUp(); }
    bool IsRacketBattle() const;

    void UpdateChampPoints();
    void UpdateSeasonPoints();
    void PrepareRewardsForCollection();
    Routine CollectRewards();
    void AnimateRewardsToDestinations(bool skipChampPoints);
    void OnAllOfSingleRewardFinished(Ref<RewardUI> reward);
    void ShowLevelUpPopup();
    /// Of XP that comes when the buttons stand.
    Routine ShowLateLevel();
    void OnLevelPrizesCollected();

    void RememberButtons();
    void RestoreButtons();
    void SetAttemptsText();
    void SetUpButtonForMission();
    void SetUpButtonForPracticeMatch();
    void ShowDoneButton(const std::string& text);
    void SetNewMatchButtonInteractable(bool interactable);
    void VerifyEventStatus();
    void EnableButtonsInteraction(bool enable);
    void EnableButtons(bool enable);

    /// From `Show` to `Hide`. The flow hides a result once more after it has left.
    bool isUp_ = false;
    bool isLevelUpAsked_ = false;
    Running intro_;
    NotCopied<OwnedTimer> eventEnd_;
    Pulse homeBtnBubble_, tierProgressBubble_;
    ButtonsAtRest atRest_;
};

}
