/*
 * Adds the lock and the offer of the pass to the common cell. Each look sets the lock explicitly,
 * because a cell can pass from any state to another and would otherwise keep an old lock.
 */
#include "game/battlepass/track/PremiumMilestoneUI.h"

#include "game/ui/OptionalParts.h"

namespace battlepass {

void PremiumMilestoneUI::Init(std::optional<Milestone> milestoneData, Callback onPremiumRewardClicked) {
    onPremiumRewardClicked_ = std::move(onPremiumRewardClicked);
    MilestoneUIBase::Init(std::move(milestoneData));
}

void PremiumMilestoneUI::OnLockedPremiumRewardClicked() {
    // Calls a copy, so the function outlives a call that binds this cell anew. An empty one is
    // skipped.
    if (auto offerPass = onPremiumRewardClicked_) offerPass(MilestoneNum, "");
}

void PremiumMilestoneUI::SetNoRewardUI() {
    MilestoneUIBase::SetNoRewardUI();
    ShowPremiumLock(false);
}

void PremiumMilestoneUI::SetLockedUI() {
    MilestoneUIBase::SetLockedUI();
    ShowPremiumLock(false);
}

void PremiumMilestoneUI::SetUnlockedUI() {
    MilestoneUIBase::SetUnlockedUI();
    ShowPremiumLock(false);
}

void PremiumMilestoneUI::SetClaimedUI() {
    MilestoneUIBase::SetClaimedUI();
    ShowPremiumLock(false);
}

void PremiumMilestoneUI::SetUnlockedButPremiumLockedUI() {
    // This state is neither locked, claimable nor claimed, so the reward shows on the unlocked
    // ground without button or tick.
    ShowLook(MilestoneStates::UnlockedButPremiumLocked);
    ShowPremiumLock(true);
}

void PremiumMilestoneUI::ShowPremiumLock(bool show) {
    SetVisible(premiumLockedBGParent, show);
    SetVisible(lockParent, show);
}

}
