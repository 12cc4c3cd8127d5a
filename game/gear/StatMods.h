#pragma once

#include "engine/data/JsonType.h"
#include "engine/data/OrderedMap.h"
#include "game/gear/StatModifiers.h"

namespace gear {

/// The stats that an ability changes, each with its value per unit of magnitude, in the order of the definition.
struct StatMods {
    engine::OrderedMap<StatModifiers, double> StatModMap;

    double GetStatFromList(StatModifiers stat) const { return StatModMap.Get(stat); }
};

}

/// An object with the stats' names. A stat that is given twice, also by its older name, is an error.
template <>
struct engine::JsonTypeOf<gear::StatMods> {
    static const JsonType value;
};
