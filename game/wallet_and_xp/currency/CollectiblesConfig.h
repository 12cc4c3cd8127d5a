#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// Each name is also the currency type of that collectible.
ENUM(CollectibleType, COLLECT_1, COLLECT_2, COLLECT_3, COLLECT_4, COLLECT_5, COLLECT_6, COLLECT_7, COLLECT_8, COLLECT_9,
     COLLECT_10, COLLECT_11, COLLECT_12, COLLECT_13, COLLECT_14, COLLECT_15, COLLECT_16, COLLECT_17, COLLECT_18,
     COLLECT_19, COLLECT_20, COLLECT_21, DEFAULT)

struct StaticCollectiblesData {
    std::string CollectibleName;
    wallet_and_xp::CollectibleType CollectibleType{};
    bool IsTypeActive = false;
};
RECORD(StaticCollectiblesData, CollectibleName, (CollectibleType, ByName), IsTypeActive)

/// The collectible currencies that the app knows by itself. They ship in "settings/collectibles.json".
struct CollectiblesConfig {
    std::vector<StaticCollectiblesData> collectiblesData;

    const std::vector<StaticCollectiblesData>& LocalCollectiblesData() const { return collectiblesData; }
};
RECORD(CollectiblesConfig, collectiblesData)

}
