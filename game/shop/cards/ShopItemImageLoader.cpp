/*
 * Picks and shows the picture of a shop item. `LoadImage` puts up an icon when the item changes,
 * then asks for the picture at the address that `AddressOf` chooses, and without an address it
 * loads the icon of the first reward instead.
 */
#include "game/shop/cards/ShopItemImageLoader.h"

#include "game/api/AppModule.h"
#include "game/ui/widgets/ShowPicture.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace shop {

using gameContent::ShopItemCardType;
using gameContent::ShopItemDto;

void ShopItemImageLoader::LoadImage(const Item& itemData, bool showSmallImage) {
    if (!itemData || !image) return;
    image->preserveAspect = preserveImageAspect;
    // The exchange stores the new item before `ShowStandIn` reads `itemData_`. Loading the same
    // object again keeps the picture that is there.
    if (std::exchange(itemData_, itemData) != itemData) ShowStandIn();
    std::string address = AddressOf(*itemData, showSmallImage);
    if (!address.empty()) return ShowPicture(image, address);
    if (itemData->RewardsList.empty()) return;
    gameContent::Reward first = itemData->RewardsList.front();
    wallet_and_xp::CurrencyIconConfig::Instance()->LoadCurrencyIcon(first, image);
}

void ShopItemImageLoader::ShowStandIn() {
    if (itemData_->RewardsList.empty()) return;
    const gameContent::Reward& first = itemData_->RewardsList.front();
    bool isGear = first.CharacterType == gameContent::RewardCharacterType::GEAR;
    image->sprite = spinner::RewardsConfig::SharedIcon(isGear ? gameContent::RewardType::Gear : first.RewardType,
                                                       first.CurrencyType, first.DisplayName);
}

std::string ShopItemImageLoader::AddressOf(const ShopItemDto& itemData, bool showSmallImage) {
    const gameContent::UIMetaData* look = itemData.UiMetaData();
    if (!look) return "";
    // Here the item's address goes out as it stands, even when empty. Gear on a larger card
    // without the small picture takes the path below.
    if (itemData.HasGearReward() && (showSmallImage || itemData.ItemCardType() == ShopItemCardType::Small))
        return look->ImageUrl.Str();
    const Text& path = showSmallImage ? look->SmallImageUrl : look->ImageUrl;
    return path.IsEmpty() ? "" : api::AppModule::GetAssetUrl(path.Str());
}

}
