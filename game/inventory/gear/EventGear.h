#pragma once

#include <memory>

#include "game/Namespaces.h"
#include "game/character/ItemList.h"
#include "game/character/filter/FilterSet.h"

namespace inventory {

/// What the event that the player is about to enter says of gear.
struct EventGear {
    /// Null without such an event.
    static std::shared_ptr<FilterSet> Filter();
    /// Of a piece that the player holds.
    static bool IsAllowed(const FilterSet& event, const character::CharacterModelInfoData& gear);
};

}
