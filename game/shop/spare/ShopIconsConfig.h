#pragma once

#include "engine/ui/Image.h"
#include "game/core/content/SpriteByName.h"
#include "game/gameContent/data/ShopItemDto.h"

namespace shop {

struct ShopItemImage {
    std::shared_ptr<Sprite> Icon, BG;
};

/// The icons of what the shop sells, by kind. They ship in "settings/shop_icons.json".
class ShopIconsConfig {
public:
    struct Entry : ShopItemImage {
        gameContent::RewardType RewardType{};
        /// Names of bundle sizes, of loot boxes or of shards.
        std::vector<std::string> Kinds;
    };
    std::vector<Entry> icons;

    /// The first that fits; null when there is none.
    const ShopItemImage* GetItemIcon(gameContent::RewardType type, gameContent::ShopItemBundleSize bundleSize,
                                     rewards::LootBoxType lootBoxType, wallet_and_xp::ShardType shardType) const;
    /// Leaves the image as it is when there is no icon for the item.
    void GetLocalImage(gameContent::ShopItemDto& item, const Ref<Image>& image) const;
};
RECORD(ShopIconsConfig::Entry, (RewardType, ByName), Kinds, Icon, BG)
RECORD(ShopIconsConfig, icons)

}
