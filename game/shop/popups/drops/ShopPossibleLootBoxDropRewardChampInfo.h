/*
 * Declares a row whose name and ground follow the rarity.
 */
#pragma once

#include "game/shop/popups/drops/ShopPossibleLootBoxDropRewardInfoBase.h"

namespace shop {

/// A champ of a certain rarity.
class ShopPossibleLootBoxDropRewardChampInfo : public ShopPossibleLootBoxDropRewardInfoBase {
public:
    void Fill(SceneObject& row) override;

protected:
    std::string NameOf(const LootBoxDropsInfo& drop) const override;
    void LoadImage(const LootBoxDropsInfo& drop) override;

private:
    // Used by both the name and the colour, so that they cannot disagree.
    static std::string RarityOf(const LootBoxDropsInfo& drop);
};

}
