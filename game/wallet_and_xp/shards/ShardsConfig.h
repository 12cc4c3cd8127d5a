#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"
#include "game/core/content/SpriteByName.h"
#include "game/wallet_and_xp/data/ShardType.h"

namespace wallet_and_xp {

ENUM(ShardCategory, PlayStyle, Special, Seasonal)
/// A dynamic category lasts for a time and shows a countdown.
ENUM(ShardCategoryDisplayType, Static, Dynamic)

struct ShardTypeData {
    std::string ShardTypeName;
    /// Empty when the wallet is called like the type.
    std::string ShardWalletName;
    wallet_and_xp::ShardType ShardType{};
    std::shared_ptr<Sprite> ShardSprite;
    bool IsTypeActive = true;

    std::string CurrencyType() const { return ShardWalletName.empty() ? EnumName(ShardType) : ShardWalletName; }
};
RECORD(ShardTypeData, ShardTypeName, ShardWalletName, (ShardType, ByName), ShardSprite, IsTypeActive)

struct ShardCategoryData {
    std::string ShardCategoryName;
    wallet_and_xp::ShardCategory ShardCategory{};
    bool IsCategoryActive = true;
    ShardCategoryDisplayType ShardDisplayType{};
    std::vector<ShardTypeData> shardTypes;

    bool IsDynamic() const { return ShardDisplayType == ShardCategoryDisplayType::Dynamic; }
    const ShardTypeData* GetShardTypeData(ShardType type) const;
};
RECORD(ShardCategoryData, ShardCategoryName, (ShardCategory, ByName), IsCategoryActive, (ShardDisplayType, ByName),
       shardTypes)

/// The kinds of shards by category, in the order in which they are shown. It ships in "settings/shards.json".
struct ShardsConfig {
    std::vector<ShardCategoryData> shardCategoryData;

    std::vector<ShardCategoryData> GetAllActiveShardCategoriesData() const;
    std::vector<ShardCategoryData> GetSpecificActiveShardCategoryData(ShardCategory category) const;
    std::vector<ShardCategoryData> GetAllActiveShardCategoriesDataExcept(ShardCategory exclude) const;
    std::vector<ShardTypeData> GetAllActiveShardTypeData() const;

    // The first of its kind, active or not; null or none when there is none.
    const ShardCategoryData* GetShardCategoryData(ShardCategory category) const;
    const ShardTypeData* GetShardTypeData(ShardType type) const;
    /// "Push shard"
    Text GetShardTypeName(ShardType type) const;
    std::shared_ptr<Sprite> GetIconForShard(ShardCategory category, ShardType type) const;
};
RECORD(ShardsConfig, shardCategoryData)

}
