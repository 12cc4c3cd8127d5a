/*
 * Answers the guide steps' questions from the game's current state and stores nothing, so an
 * answer can change from one call to the next.
 */
#include "game/challenges/guide/Conditions.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/character/CharacterDataHandler.h"
#include "game/gear/GearModelInfo.h"
#include "game/wallet_and_xp/XP.h"

namespace fue {

bool IsLobbyReady() {
    return *character::CharacterDataHandler::AreAllCharactersLoaded && *gear::GearModelInfo::AreAllTemplatesDataLoaded;
}

bool IsBelowSeasonLevel() {
    const auto& record = challenges::ChallengeFlowCoordinator::Instance()->currentUserChallengeData;
    const auto& xp = wallet_and_xp::XP::Instance()->Get();
    // Reaching the level is enough: with an unlock level of 5, level 4 gives true and level 5
    // false.
    return record && xp && xp->level < record->seasonQuestUnlockLevel;
}

bool IsSeasonOver() {
    auto seasons = challenges::ChallengeFlowCoordinator::Instance();
    return seasons->GetCurrentActiveChallengeData() && seasons->GetSeasonRemainingTime() <= 0;
}

}
