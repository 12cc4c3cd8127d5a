/*
 * Sets trophy, height and bonus note of a podium step from the player's place; a place outside
 * placeSettings keeps its height and note.
 */
#include "game/tournament/spare/TournamentResultsPodiumPlaceHolder.h"

#include "game/ui/OptionalParts.h"

namespace tournament {

void TournamentResultsPodiumPlaceHolder::FinalInitialize(int place, bool hasBonusReward) {
    SetVisible(firstPlaceTrophy, place == 1);
    if (place < 1 || place > std::ssize(placeSettings)) return;
    const PlaceSettings& settings = placeSettings[place - 1];
    placeBar->anchorMax = {1, hasBonusReward ? settings.anchorMaxBonus : settings.anchorMax};
    SetVisible(bonusWinnings, hasBonusReward);
}

}
