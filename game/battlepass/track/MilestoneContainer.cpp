/*
 * Binds a row of the track to its two rewards and gives each cell its state. Init must run before
 * UpdateMilestoneStatus, which reads the stored milestones. Rows can be bound again and again, so
 * each call sets its values outright and adds nothing to earlier ones.
 */
#include "game/battlepass/track/MilestoneContainer.h"

#include "game/battlepass/track/MilestoneClaim.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"

namespace battlepass {

using challenges::ChallengeFlowCoordinator;
using enum MilestoneStates;

namespace {

// The state is read back from the cell, and only a reward still to be claimed is reported. A later
// one replaces an earlier one, so premium goes before free.
void ShowReached(MilestoneUIBase& cell, const std::optional<gameContent::MilestoneData>& milestone) {
    cell.SetMilestoneState(milestone && MilestoneClaim::IsClaimed(*milestone) ? Claimed : UnlockedReadyToClaim);
    if (cell.MilestoneState() == UnlockedReadyToClaim)
        ChallengeFlowCoordinator::Instance()->UnclaimedMilestoneData = milestone;
}

}

void MilestoneContainer::Init(std::optional<Milestone> free, std::optional<Milestone> premium,
                              PremiumMilestoneUI::Callback onPremiumRewardClicked) {
    FreeMilestoneData = free;
    PremiumMilestoneData = premium;
    freeMilestoneUI->Init(std::move(free));
    // Has to come before the next line, which moves premium away.
    freeMilestoneUI->MilestoneNum = premium ? premium->milestone : 0;
    premiumMilestoneUI->Init(std::move(premium), std::move(onPremiumRewardClicked));
}

void MilestoneContainer::UpdateMilestoneStatus(bool isUnlocked) {
    UpdateProgressBarUI(isUnlocked);
    SetMilestoneNumText(MilestoneNum(), isUnlocked);
    if (!isUnlocked) {
        freeMilestoneUI->SetMilestoneState(Locked);
        return premiumMilestoneUI->SetMilestoneState(Locked);
    }
    ShowReached(*freeMilestoneUI, FreeMilestoneData);
    if (ChallengeFlowCoordinator::Instance()->IsPremiumMember())
        ShowReached(*premiumMilestoneUI, PremiumMilestoneData);
    else
        premiumMilestoneUI->SetMilestoneState(UnlockedButPremiumLocked);
}

void MilestoneContainer::UpdateProgressBarUI(bool isUnlocked) { progressBar->Set(isUnlocked ? 1 : 0); }

void MilestoneContainer::SetMilestoneNumText(int number, bool isUnlocked) {
    if (!milestoneNumText) return;
    milestoneNumText->text = ToText(number);
    milestoneNumText->color = isUnlocked ? completedColor : incompleteColor;
}

// With 62 above and 0 below, the row grows from 164 to 226 while the cells keep their 164. Zeros
// bring a reused row back to its plain height.
void MilestoneContainer::LeaveRoom(float above, float below) {
    Get<Rect>()->sizeDelta.y = Height + above + below;
    cells->SetOffsets({0, below}, {0, -above});
}

}
