#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/data/OrderedMap.h"
#include "game/gear/GearAbilities.h"

namespace gear {

struct GearModelInfoData;

/// One ability of an equipped gear item with the values it has there.
struct GearStatModHolder {
    std::shared_ptr<const GearAbilities> ability;
    std::string condition;
    std::vector<std::pair<StatModifiers, float>> statsAffected;
    /// A gear item's counts from 0, a champ's from 1.
    int grade = 0;
    /// "champ" for what the champ itself brings.
    std::string gearId;
};

/// By template, in the order of the equipped gear.
using GearStatModHolders = engine::OrderedMap<std::shared_ptr<GearModelInfoData>, std::vector<GearStatModHolder>>;

}
