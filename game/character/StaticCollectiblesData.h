#pragma once

#include <string>

#include "engine/data/Enum.h"
#include "engine/data/Record.h"

namespace character {

/// Currencies that players collect; the names are the currencies' keys.
ENUM(CollectibleType, COLLECT_1, COLLECT_2, COLLECT_3, COLLECT_4, COLLECT_5, COLLECT_6, COLLECT_7, COLLECT_8, COLLECT_9,
     COLLECT_10, COLLECT_11, COLLECT_12, COLLECT_13, COLLECT_14, COLLECT_15, COLLECT_16, COLLECT_17, COLLECT_18,
     COLLECT_19, COLLECT_20, COLLECT_21, DEFAULT)

/// Marks a currency as a collectible.
struct StaticCollectiblesData {
    std::string CollectibleName;
    character::CollectibleType CollectibleType{};
    bool IsTypeActive = true;
};
RECORD(StaticCollectiblesData, CollectibleName, (CollectibleType, ByName), IsTypeActive)

}
