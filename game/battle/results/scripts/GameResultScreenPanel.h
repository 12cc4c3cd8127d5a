#pragma once

#include "game/battle/results/ResultExit.h"
#include "game/battle/results/ResultScreenPanelBase.h"
#include "game/battle/results/scripts/ChampProgressViews.h"

namespace battle {

/// The base of this game's results. It adds the champ that was played, its progress towards its next tier and its
/// upgrade. Without the two views that section stays hidden, and the champ's points fly all the same.
class GameResultScreenPanel : public ResultScreenPanelBase {
public:
    Ref<ICharacterLevelInfoView> levelInfoView;
    Ref<ICharacterUpgradeInfoView> upgradeInfoView;
    Event<> OnUpgradeViewShown;

    void Show() override;
    static character::Item GetCharacterInMatch(const authentication::LeanUser& user);

protected:
    Routine Intro2Routine() override;
    void StopIntro() override;
    std::function<void()> DetermineRewardReachedDestinationCallback(const RewardUI& reward) override;
    std::string GetCharacterBackgroundUrl(const character::CharacterModelInfoData& character,
                                          bool useTransparentImage) const override;
    void OnLevelUpPopUpLoaded() override {
        if (std::exchange(isProgressHeld_, false)) StartTierProgressRoutine(false, true);
    }

    // What the kinds of results share.

    /// Counts a mission that was won.
    void UpdateProgressOfMissionEvent() const;
    void CreateOwnRewards();
    void SendViewOpenBi(bool isStoryMode) const;
    void SendNewGameBi(bool isStoryMode) const;
    /// To the lobby, with the battle closed; a past result just goes back.
    void GoHome();
    /// The same, or to the event's own screen.
    void GoOn(bool isStory);
    /// The player is on his way; the battle is still to be closed.
    virtual void OnLeaving() { ResultScreenPanelBase::OnContinue(); }

private:
    void GoOnToTournament();
    bool HasTierSection() const { return levelInfoView && upgradeInfoView; }
    void PrepareTierSection();
    void ListenToProgress();
    void StartTierProgressRoutine(bool animateLevelInfoIn, bool animateChampPointsRewards);
    Routine ShowTierProgress(bool animateLevelInfoIn, bool animateChampPointsRewards);
    void AnimateChampPointsRewardToDestination();
    void OnCharacterXpProgressCompleted();
    Routine ShowUpgradeView();
    void OnCharacterUpgradeFlowComplete(bool upgradeSuccessful);
    void CheckAutoUpgradeRewards();
    void OnCharacterLevelUpComplete(const character::CharacterModelInfoData& upgraded);
    void OnLevelProgressClicked();

    /// Until the prizes of a new level are collected.
    bool isProgressHeld_ = false;
    bool tierProgressCompletedAnimating = false;
    Running tierProgress_, upgradeTransitionRoutine;
    Subscription progressEnd_, maxTierEnd_, upgradeFlowEnd_, levelUps_;
};

}
