#pragma once

#include <optional>

#include "game/common/remoteconfig/RemoteConfig.h"

namespace gameContent {

/// The titles of the shop's tabs: the remote setting "shop_tab_name".
struct ShopCategoryDisplayName {
    std::optional<RemoteConfig::DisplayConfig> Offers, Resources, SeasonShop;
};
RECORD(ShopCategoryDisplayName, (Offers, "offers"), (Resources, "resources"), (SeasonShop, "seasonshop"))

}
