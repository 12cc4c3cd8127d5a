/*
 * Chooses the portrait for a player's place: the default card without a user or game data, else
 * the picture of the champ he brought.
 */
#include "game/battle/matchmaking/scripts/OthersProfilePicUpdater.h"

#include "game/battle/matchmaking/scripts/BroughtChamp.h"

namespace battle::scripts {

void OthersProfilePicUpdater::SetNFTPic(const authentication::LeanUser* user, const OnLoaded& OnComplete) {
    // Comes first, so no earlier portrait stays during loading or after the error below, which
    // returns without calling OnComplete.
    ShowDefault();
    if (!user || user->CustomGameData.IsNone())
        return Load(character::CharacterDisplay::DefaultCardBgUrl(), false, OnComplete);
    character::Item champ = BroughtChamp(*user);
    if (!champ || !champ->CharacterConfig()->display)
        return CustomLogger::LogError("OthersProfilePicUpdater", "A player's game data hold no champ");
    LoadPortrait(champ->CharacterConfig()->display->profile_url(), user->IsSelf(), OnComplete);
}

}
