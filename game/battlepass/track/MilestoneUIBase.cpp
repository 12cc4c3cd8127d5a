/*
 * Turns a milestone and a state into the look of one reward cell, and carries out its claim. A row
 * first calls `Init`, then `SetMilestoneState`, which reads the stored milestone to decide whether
 * there is a reward at all. A tap shows the cell as claimed at once and starts the claim; a
 * failure reported by `MilestoneClaim` takes that back.
 */
#include "game/battlepass/track/MilestoneUIBase.h"

#include "game/api/ConnectionManager.h"
#include "game/battlepass/track/MilestoneClaim.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/popup/CommonPopUps.h"

namespace battlepass {

using enum MilestoneStates;

// The event is shared, so a cell hears of failures in other cells too and `OnClaimFailed` sorts
// out its own.
void MilestoneUIBase::OnCreated() { MilestoneClaim::OnFailed->Add(this, &MilestoneUIBase::OnClaimFailed); }

// Leaves the state of the milestone before it in place, so a rebound cell needs
// `SetMilestoneState` afterwards. Without a milestone the number is 0.
void MilestoneUIBase::Init(std::optional<Milestone> milestoneData) {
    milestoneData_ = std::move(milestoneData);
    MilestoneNum = milestoneData_ ? milestoneData_->milestone : 0;
    LoadRewardImage();
}

void MilestoneUIBase::LoadRewardImage() {
    if (rewardImage && challengeRewardView && milestoneData_ && milestoneData_->Reward())
        challengeRewardView->Initialize(*milestoneData_->Reward(), 0, true, -15, "", false);
}

void MilestoneUIBase::SetMilestoneState(MilestoneStates state) {
    milestoneState_ = state;
    if (state == None) return;
    if (state == Locked) SetLockedUI();
    if (state == UnlockedReadyToClaim) SetUnlockedUI();
    if (state == Claimed) SetClaimedUI();
    if (state == UnlockedButPremiumLocked) SetUnlockedButPremiumLockedUI();
    // The look of the state is drawn first and then corrected: `Claimed` without a reward shows
    // the tick, falls through, and ends dimmed in `NoReward`, where a tap does nothing.
    if (state != NoReward && milestoneData_ && milestoneData_->RewardType() != gameContent::RewardType::NoReward)
        return;
    milestoneState_ = NoReward;
    SetNoRewardUI();
}

void MilestoneUIBase::ShowLook(MilestoneStates state) {
    SetVisible(lockedBG, state == Locked);
    SetVisible(fullCardLockedBG, state == Locked);
    SetVisible(UnlockedBG, state != Locked);
    SetVisible(claimButtonParent, state == UnlockedReadyToClaim);
    SetVisible(rewardClaimedTick, state == Claimed);
    SetVisible(rewardImage, true);
    if (rewardCanvasGroup) rewardCanvasGroup->alpha = ENABLED_ALPHA;
}

void MilestoneUIBase::SetNoRewardUI() {
    // The backgrounds stay as the state before drew them, so an empty cell still shows whether it
    // is reached.
    for (const auto& part : {claimButtonParent, rewardClaimedTick, rewardImage}) SetVisible(part, false);
    if (rewardCanvasGroup) rewardCanvasGroup->alpha = DISABLED_ALPHA;
}

void MilestoneUIBase::OnRewardClaimed() {
    if (milestoneState_ != UnlockedReadyToClaim) return;
    if (!api::ConnectionManager::Instance()->IsInternetAvailable()) return CommonPopUps::ShowNoInternetPopup();
    // Comes before the start, because `OnClaimFailed` only takes back a cell that is already
    // `Claimed`. It also makes a second tap end at the first check.
    SetMilestoneState(Claimed);
    MilestoneClaim::Start(*milestoneData_);
}

void MilestoneUIBase::OnClaimFailed(const Milestone& milestone) {
    // The state is tested first, since only a cell with a milestone gets to `Claimed` and the next
    // test dereferences it.
    if (milestoneState_ == Claimed && MilestoneClaim::IsSame(*milestoneData_, milestone) &&
        !MilestoneClaim::IsClaimed(milestone))
        SetMilestoneState(UnlockedReadyToClaim);
}

}
