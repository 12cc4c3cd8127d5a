/*
 * Decides from the signed-in user, the guide's progress and the last selected battle whether a
 * result leads home.
 */
#include "game/battle/results/NewPlayer.h"

#include "game/authentication/User.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/fue/FueManager.h"
#include "game/gameContent/events/EventModeSelectHooks.h"

namespace launchpad {

bool IsNewPlayerWantedAtHome() {
    auto user = authentication::UserService::RetrieveUser();
    const fue::FueManager& guide = *fue::FueManager::Instance();
    if (!user || user->isNew != true || guide.IsFueStepCompleted(Constant::FUE_PLAYGROUND_QUEST_STEP)) return false;
    // With a valid quest step the last battle doesn't matter; without one, only a player who has
    // none selected goes home.
    return guide.IsValidFueStep(Constant::FUE_PLAYGROUND_QUEST_STEP) || !*EventModeSelectHooks::LastSelectedBattle;
}

}
