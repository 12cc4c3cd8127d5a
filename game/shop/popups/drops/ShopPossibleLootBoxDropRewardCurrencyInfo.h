#pragma once

#include "game/shop/popups/drops/ShopPossibleLootBoxDropRewardInfoBase.h"

namespace shop {

/// An amount of a currency, or whatever has no card of its own.
class ShopPossibleLootBoxDropRewardCurrencyInfo : public ShopPossibleLootBoxDropRewardInfoBase {
protected:
    std::string NameOf(const LootBoxDropsInfo& drop) const override;
    void LoadImage(const LootBoxDropsInfo& drop) override;
};

}
