#pragma once

#include <string>

#include "engine/data/OrderedMap.h"
#include "engine/data/Record.h"

namespace gear {

/// A gear set: its name, and how many items make it complete.
struct GearAbbreviations {
    std::string Name;
    int64_t Req = 0;
};
RECORD(GearAbbreviations, Name, Req)

/// The gear sets by their ids.
struct GearAbbreviationsData {
    engine::OrderedMap<std::string, GearAbbreviations> SetMap;

    /// Null for an unknown id.
    const GearAbbreviations* GetDataWithKey(const std::string& id) const { return SetMap.Find(id); }
};

}
