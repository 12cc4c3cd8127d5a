/*
 * Presents the season's banner once the lobby is ready, the player has reached the season's level,
 * the season isn't over and no last selected battle is known.
 */
#include "game/launchpad/guide/FueSeasonUnlocked.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/guide/Conditions.h"
#include "game/gameContent/events/EventModeSelectHooks.h"

namespace fue {

bool FueSeasonUnlocked::IsWanted() {
    return IsLobbyReady() && !IsBelowSeasonLevel() && !IsSeasonOver() &&
           !*launchpad::EventModeSelectHooks::LastSelectedBattle;
}

std::string FueSeasonUnlocked::Describe(const std::string& description) {
    if (challenges::ChallengeFlowCoordinator::Instance()->GetCurrentActiveChallengeData()) return description;
    std::string notLive = Setting("not_live");
    // Without an active challenge the "not_live" words are used, or the usual ones if that setting
    // is empty.
    return notLive.empty() ? description : notLive;
}

}
