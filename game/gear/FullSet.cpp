/*
 * Walks a champ's gear slots, looks each one up in the owned gear and stops at the first slot that
 * breaks the set.
 */
#include "game/gear/FullSet.h"

#include "game/character/CharacterModelInfo.h"

namespace gear {

namespace {

// Takes the first owned item whose id the slot lists, or null.
character::Item GearIn(const character::GearSlots& slot) {
    const character::Items& owned = character::CharacterModelInfo::Instance()->GearModelInfoDatas;
    auto found = std::ranges::find_if(owned, [&](const character::Item& gear) {
        return std::ranges::count(slot.gears, gear->characterId.Str()) > 0;
    });
    return found == owned.end() ? nullptr : *found;
}

}

std::optional<character::Item> FullSet(const character::CharacterModelInfoData& champ, UnknownGear unknown) {
    if (champ.gearSlots.empty()) return {};
    std::string setId;
    character::Item last;
    for (const character::GearSlots& slot : champ.gearSlots) {
        if (slot.gears.empty()) return {};
        last = GearIn(slot);
        if (!last && unknown == UnknownGear::EndsSet) return {};
        std::string ofGear = last ? last->nftSetId.Str() : "";
        // Sets "", "A", "A" pass, since the id is taken from the second slot; "A", "" fails at the
        // next check.
        if (setId.empty()) setId = ofGear;
        if (setId != ofGear) return {};
    }
    return last;
}

}
