#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/core/content/SpriteByName.h"
#include "game/gear/StatModifiers.h"

namespace character {

/// The name of a stat that gear changes, as players read it.
struct GearRewardData {
    gear::StatModifiers statMod = gear::StatModifiers::None;
    std::shared_ptr<engine::Sprite> sprite;
    std::string displayName;
};
RECORD(GearRewardData, statMod, (sprite, "icon"), displayName)

/// It ships in "settings/gear_abilities.json".
class GearAbilityIconMap {
public:
    std::vector<GearRewardData> abilityMap;

    /// The app's own; null when there is none.
    static const std::shared_ptr<GearAbilityIconMap>& Shared();

    /// All abilities share the first icon.
    std::shared_ptr<engine::Sprite> GetIcon(const std::string& gearAbilityId) const;
    /// Absent for a stat without an entry.
    engine::Text GetDisplayName(gear::StatModifiers statMod) const;
};
RECORD(GearAbilityIconMap, abilityMap)

}
