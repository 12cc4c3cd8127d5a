/*
 * Declares the one row here that extends the common layout with a part of its own.
 */
#pragma once

#include "game/shop/popups/drops/ShopPossibleLootBoxDropRewardInfoBase.h"

namespace shop {

class GearFacts;

/// A piece of gear, with what it does.
class ShopPossibleLootBoxDropRewardGearInfo : public ShopPossibleLootBoxDropRewardInfoBase {
public:
    // Set in `Fill`, which must therefore run before `LoadImage`.
    Ref<GearFacts> gearFacts;

    void Fill(SceneObject& row) override;

protected:
    std::string NameOf(const LootBoxDropsInfo& drop) const override;
    void LoadImage(const LootBoxDropsInfo& drop) override;
};

}
