#pragma once

#include <string>
#include <vector>

#include "engine/routine/Routine.h"
#include "game/character/model/GearSlotItem.h"

namespace character {

struct GearLookup {
    std::string Id, ContentId;
};

/// The gear that champs can put on.
struct GearItems {
    std::vector<GearLookup> CharacterGear;

    /// Where the template of a gear item lies.
    static std::string AddressOf(const std::string& id) { return "Gear/" + id; }
    /// A new one; fails when it can't be loaded.
    static Task<Ref<GearSlotItem>> GetItem(std::string id);
};

}
