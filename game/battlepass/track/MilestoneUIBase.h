/*
 * Holds what the free and premium cells share: the parts of the cell, the milestone bound to it
 * and its state. `SetMilestoneState` calls one virtual function for each look, and a subclass adds
 * its own parts there.
 */
#pragma once

#include <optional>

#include "engine/ui/CanvasGroup.h"
#include "game/challenges/screens/rewards/ChallengeRewardView.h"

namespace battlepass {

// `None` draws nothing. `NoReward` may be asked for, but it also replaces another state when the
// milestone has nothing to give.
ENUM(MilestoneStates, None, Locked, UnlockedReadyToClaim, Claimed, UnlockedButPremiumLocked, NoReward)

/// The cell of one reward on the track.
class MilestoneUIBase : public Component {
public:
    using Milestone = gameContent::MilestoneData;

    static constexpr float DISABLED_ALPHA = 0.5f, ENABLED_ALPHA = 1;

    Ref<SceneObject> rewardClaimedTick, lockedBG, UnlockedBG, fullCardLockedBG, claimButtonParent, rewardImage;
    Ref<challenges::ChallengeRewardView> challengeRewardView;
    Ref<CanvasGroup> rewardCanvasGroup;
    int MilestoneNum = 0;

    void Init(std::optional<Milestone> milestoneData);
    void LoadRewardImage();
    MilestoneStates MilestoneState() const { return milestoneState_; }
    /// A cell without a reward ends in `NoReward`.
    void SetMilestoneState(MilestoneStates state);
    /// The claim button.
    void OnRewardClaimed();

    void OnCreated() override;

protected:
    // Runs after the look of the requested state, so an override has to hide whatever that look
    // has shown.
    virtual void SetNoRewardUI();
    virtual void SetLockedUI() { ShowLook(MilestoneStates::Locked); }
    virtual void SetUnlockedUI() { ShowLook(MilestoneStates::UnlockedReadyToClaim); }
    virtual void SetClaimedUI() { ShowLook(MilestoneStates::Claimed); }
    // Has no common look, so each kind of cell must say what a reached reward without the pass is
    // like.
    virtual void SetUnlockedButPremiumLockedUI() = 0;

    // Sets the shared parts both ways, so no trace of an earlier state is left, the dimming
    // included.
    void ShowLook(MilestoneStates state);

private:
    void OnClaimFailed(const Milestone& milestone);

    MilestoneStates milestoneState_ = MilestoneStates::None;
    std::optional<Milestone> milestoneData_;
};

}
