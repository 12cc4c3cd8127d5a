/*
 * Drives the finger that points out of the quests: a claimed reward arms it, and closing the panel
 * stores that it was seen and completes the step.
 */
#include "game/challenges/guide/FueQuestBackTappyFinger.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/ui/lobby/HomeHooks.h"

namespace fue {

void FueQuestBackTappyFinger::OnCreated() {
    challenges::ChallengeFlowCoordinator::onAllRewardCompleteEvent->Add(this,
                                                                        &FueQuestBackTappyFinger::OnClaimRewardEvent);
    launchpad::HomeHooks::OnChallengeLobbyPanelClosed->Add(this, &FueQuestBackTappyFinger::OnClosedChallengePanel);
}

bool FueQuestBackTappyFinger::IsWanted() {
    if (!isRewardClaimed_) return false;
    // The comma completes the step first and then returns false.
    if (ReaderWriter::GetBool(Constant::FUE_QUEST_FINGER_TAP_SEEN)) return Complete(), false;
    return true;
}

// Runs on every closing, even if the finger never showed.
void FueQuestBackTappyFinger::OnClosedChallengePanel() {
    ReaderWriter::SetBool(Constant::FUE_QUEST_FINGER_TAP_SEEN, true);
    Complete();
}

}
