#pragma once

#include "engine/content/ContentReference.h"
#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace character {

/// The templates with which a loot box is shown.
class LootBoxConfig {
public:
    ContentReference<> lootBoxObject;
    ContentReference<> lootboxRewardsHandler;
};
RECORD(LootBoxConfig, lootBoxObject, lootboxRewardsHandler)

}
