#pragma once

#include <vector>

#include "game/Namespaces.h"
#include "game/character/StaticCollectiblesData.h"

namespace wallet_and_xp {

/// The collectible currencies that the app knows by itself. They ship in "settings/collectibles.json".
struct CollectiblesConfig {
    std::vector<character::StaticCollectiblesData> collectiblesData;

    const auto& LocalCollectiblesData() const { return collectiblesData; }
};
RECORD(CollectiblesConfig, collectiblesData)

}
