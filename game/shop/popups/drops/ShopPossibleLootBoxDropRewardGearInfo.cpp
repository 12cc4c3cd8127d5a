/*
 * Adds the facts of a piece of gear to the common row, and looks up name, facts and picture by the
 * reward's template name.
 */
#include "game/shop/popups/drops/ShopPossibleLootBoxDropRewardGearInfo.h"

#include "game/inventory/gear/popups/GearPicture.h"
#include "game/shop/cards/GearFacts.h"

namespace shop {

using gear::GearModelInfo;

void ShopPossibleLootBoxDropRewardGearInfo::Fill(SceneObject& row) {
    // Must come first, as it creates `texts`, into which the facts are built.
    ShopPossibleLootBoxDropRewardInfoBase::Fill(row);
    gearFacts = GearFacts::Make(*texts);
}

std::string ShopPossibleLootBoxDropRewardGearInfo::NameOf(const LootBoxDropsInfo& drop) const {
    auto gear = GearModelInfo::Instance()->FindGearAnyCase(drop.Reward.TemplateName.Str());
    // Gear that is not found shows its template name.
    return gear ? gear->GetDisplayName(false) : drop.Reward.TemplateName.Str();
}

void ShopPossibleLootBoxDropRewardGearInfo::LoadImage(const LootBoxDropsInfo& drop) {
    const gameContent::Reward& reward = drop.Reward;
    auto info = GearModelInfo::Instance()->GenerateGearInfoData(reward.TemplateName.Str(), reward.Grade);
    // The facts are shown even when no gear was found; only the picture needs it.
    gearFacts->Show(info);
    if (info.gear) inventory::ShowGearPicture(imageToLoad, *info.gear);
}

}
