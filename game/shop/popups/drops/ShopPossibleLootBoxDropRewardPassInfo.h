#pragma once

#include "game/shop/popups/drops/ShopPossibleLootBoxDropRewardInfoBase.h"

namespace shop {

/// A pass with which the player recruits a champ.
class ShopPossibleLootBoxDropRewardPassInfo : public ShopPossibleLootBoxDropRewardInfoBase {
protected:
    std::string NameOf(const LootBoxDropsInfo&) const override { return "Recruit Pass"; }
    void LoadImage(const LootBoxDropsInfo& drop) override;
};

}
