#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/Text.h"
#include "engine/render/Sprite.h"
#include "game/gear/StatModifiers.h"

namespace character {

/// The icon and name of a stat that gear changes.
struct GearRewardData {
    gear::StatModifiers statMod = gear::StatModifiers::None;
    std::shared_ptr<engine::Sprite> sprite;
    std::string displayName;
};

class GearAbilityIconMap {
public:
    std::vector<GearRewardData> abilityMap;

    /// All abilities share the first icon.
    std::shared_ptr<engine::Sprite> GetIcon(const std::string& gearAbilityId) const;
    /// Absent for a stat without an entry.
    engine::Text GetDisplayName(gear::StatModifiers statMod) const;
};

}
