/*
 * Takes the page's placements from the active kick-off event instead of the current challenge
 * event its base would use.
 */
#include "game/challenges/screens/tabs/KickOffQuestUiView.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"

namespace challenges {

std::shared_ptr<gameContent::ChallengeDataEvent> KickOffQuestUiView::PlacingEvent() const {
    return ChallengeFlowCoordinator::GetActiveKickOffQuestData();
}

}
