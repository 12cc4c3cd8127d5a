/*
 * Points at the quests' button once the lobby is ready and a kick-off quest has a reward.
 */
#include "game/launchpad/guide/FuePlaygroundQuest.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/guide/Conditions.h"

namespace fue {

bool FuePlaygroundQuest::IsWanted() {
    return IsLobbyReady() && challenges::ChallengeFlowCoordinator::Instance()->IsKickOffQuestRewardAvailable();
}

Ref<Rect> FuePlaygroundQuest::Target() {
    for (const Ref<Rect>& button : questButtons)
        if (button && button->Owner().ActiveInHierarchy()) return button;
    // While no button is active the first one stands in; an empty list gives null.
    return questButtons.empty() ? nullptr : questButtons.front();
}

}
