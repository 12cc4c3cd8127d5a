/*
 * Drives the finger on a quest's claim button: the coordinator's event arms it, IsWanted waits for
 * a button to point at, and a tap stores the seen flag and completes the step.
 */
#include "game/challenges/guide/FueQuestClaimTappyFinger.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/cards/ChallengeCardView.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"

namespace fue {

void FueQuestClaimTappyFinger::OnCreated() {
    challenges::ChallengeFlowCoordinator::onRewardClaimAvailableEvent->Add(
        this, &FueQuestClaimTappyFinger::OnClaimRewardAvailableEvent);
}

bool FueQuestClaimTappyFinger::IsWanted() {
    if (!isClaimOffered_) return false;
    if (ReaderWriter::GetBool(Constant::FUE_QUEST_CLAIM_FINGER_TAP_SEEN)) return Complete(), false;
    // The event may come before a card can be collected, so the step stays pending until then.
    return static_cast<bool>(Target());
}

// Searched again on each call, so no button of a replaced card is kept.
Ref<Rect> FueQuestClaimTappyFinger::Target() {
    auto card = kickoffContentHolder ? kickoffContentHolder->GetInChildren<challenges::ChallengeCardView>() : nullptr;
    return card && card->GetCollectRewardStatus() ? card->collectButton->Get<Rect>() : nullptr;
}

void FueQuestClaimTappyFinger::OnTargetTapped() {
    ReaderWriter::SetBool(Constant::FUE_QUEST_CLAIM_FINGER_TAP_SEEN, true);
    Complete();
}

}
