/*
 * Tells whether a piece is on the champ on display, on another of the player's champs or on
 * nobody, by the parent id the piece carries.
 */
#include "game/inventory/gear/popups/GearWearer.h"

#include "game/character/CharacterModelInfo.h"

namespace inventory {

GearWearer WearerOf(const character::Item& gear, const character::Item& champ) {
    if (!gear->gearParentId) return GearWearer::Nobody;
    if (champ && gear->gearParentId == champ->id) return GearWearer::ShownChamp;
    const character::Items& champs = character::CharacterModelInfo::Instance()->Revealed();
    auto wearer = std::ranges::find(champs, gear->gearParentId, &character::CharacterModelInfoData::id);
    // A parent id that belongs to none of the revealed champs counts as nobody.
    return wearer == champs.end() ? GearWearer::Nobody : GearWearer::OtherChamp;
}

}
