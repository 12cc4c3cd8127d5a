/*
 * Picks one certain reward of a chest and sets the picture and the colour of its ground from it. A
 * `RewardInfo` entry goes before all others; without one the first entry counts. What has no
 * picture of its own here is left to the base class.
 */
#include "game/shop/popups/drops/ShopLootBoxGuaranteedItemImageLoader.h"

#include "game/character/RarityColorData.h"
#include "game/gear/GearModelInfo.h"
#include "game/inventory/gear/popups/GearPicture.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/currency/PassConfig.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace shop {

using gameContent::Reward;
using gameContent::RewardCharacterType;
using gameContent::RewardType;

namespace {

void ShowRarity(const Ref<Image>& ground, std::string_view rarity) {
    const character::GearRarityColorData colors;
    // A rarity without a known colour leaves the ground as it was.
    if (auto look = colors.GetRarityColor(rarity)) SetColor(ground, look->bgColor);
}

}

// Needs metadata and at least one certain reward, as `front` on an empty list is undefined. The
// flag is ignored, and the base class is given `false`.
void ShopLootBoxGuaranteedItemImageLoader::LoadImage(const Item& itemData, bool) {
    const auto& certain = itemData->UiMetaData()->GuaranteedItemList;
    auto kind = std::ranges::find(certain, RewardType::RewardInfo, &Reward::RewardType);
    const Reward& reward = kind != certain.end() ? *kind : certain.front();
    if (reward.RewardType == RewardType::RewardInfo) {
        image->sprite = spinner::RewardsConfig::SharedIcon(RewardType::Gear);
        ShowRarity(background, EnumName(reward.Rarity));
    } else if (reward.RewardType == RewardType::NFT && reward.CharacterType == RewardCharacterType::MINT_PASS) {
        image->sprite = wallet_and_xp::PassConfig::SharedIcon("MINT_PASS");
        ShowRarity(background, EnumName(reward.Rarity));
    } else if (reward.RewardType == RewardType::NFT && reward.CharacterType == RewardCharacterType::GEAR) {
        ShowGear(reward);
    } else {
        ShopItemImageLoader::LoadImage(itemData, false);
    }
}

void ShopLootBoxGuaranteedItemImageLoader::ShowGear(const Reward& reward) {
    auto gear = gear::GearModelInfo::Instance()->FindGear(reward.TemplateName.Str());
    // An unknown template is only logged; picture and ground stay unchanged.
    if (!gear) return CustomLogger::LogError("Unable to load gear image of TemplateName: " + reward.TemplateName.Str());
    inventory::ShowGearPicture(image, *gear);
    ShowRarity(background, gear->Rarity);
}

}
