/*
 * Finds the local icon of a shop item by its reward type and one further name. That name is the
 * bundle size, unless the item is a loot box or a shard, which go by their own type. An item
 * without a match is logged.
 */
#include "game/shop/spare/ShopIconsConfig.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/core/content/BuiltIn.h"

namespace core {

std::shared_ptr<shop::ShopIconsConfig> GameConfigManager::GetShopIconsConfig() {
    return BuiltIn::Shared<shop::ShopIconsConfig>("settings/shop_icons");
}

}

namespace shop {

using gameContent::RewardType;
using gameContent::ShopItemBundleSize;

// Entries are tried in their listed order. For a LootBox the bundle size is overwritten, so an
// entry that lists only sizes never fits one. The pointer leads into icons and is good only while
// that vector stays unchanged.
const ShopItemImage* ShopIconsConfig::GetItemIcon(RewardType type, ShopItemBundleSize bundleSize,
                                                  rewards::LootBoxType lootBoxType,
                                                  wallet_and_xp::ShardType shardType) const {
    std::string kind(EnumName(bundleSize));
    if (type == RewardType::LootBox) kind = EnumName(lootBoxType);
    if (type == RewardType::Shard) kind = EnumName(shardType);
    auto found = std::ranges::find_if(icons, [&](const Entry& entry) {
        return entry.RewardType == type && std::ranges::count(entry.Kinds, kind) > 0;
    });
    return found == icons.end() ? nullptr : &*found;
}

void ShopIconsConfig::GetLocalImage(gameContent::ShopItemDto& item, const Ref<Image>& image) const {
    RewardType type = item.ItemRewardType();
    if (const ShopItemImage* icon = GetItemIcon(type, item.ItemImageSize(), item.LootBoxType, item.ShardType))
        image->sprite = icon->Icon;
    else
        CustomLogger::LogError(
            Fill("ShopItemImageLoader: Unable to get local image. 'itemImage' was not set properly "
                 "from RewardType {0} id: {1}",
                 EnumName(type), item.Id));
}

}
