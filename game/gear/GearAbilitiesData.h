#pragma once

#include <memory>
#include <string>

#include "engine/data/OrderedMap.h"
#include "game/gear/GearAbilities.h"

namespace gear {

/// The definitions of all gear abilities by their ids.
struct GearAbilitiesData {
    engine::OrderedMap<std::string, std::shared_ptr<GearAbilities>> SetMap;

    /// Null for an unknown id.
    std::shared_ptr<GearAbilities> GetDataWithKey(const std::string& id) const { return SetMap.Get(id); }
    bool IsCurse(const std::string& id) const;
    bool IsBuff(const std::string& id) const;
    /// Whether a player can activate it. That is so for every "bonus" ability: it adds to the gear item's own one.
    bool IsActiveAbility(const std::string& id) const;
};

}
