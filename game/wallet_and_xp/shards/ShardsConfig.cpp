/*
 * Answers questions about the shard kinds by searching the configured lists from front to back.
 * The list queries build on GetAllActiveShardCategoriesData, return copies and keep the configured
 * order. The single lookups ignore the active flags and return pointers into the config itself,
 * which hold only as long as its lists don't change.
 */
#include "game/wallet_and_xp/shards/ShardsConfig.h"

#include "game/core/text/StringExtensions.h"

namespace wallet_and_xp {

// Points at an element of shardTypes; when a type is listed twice, the first entry wins.
const ShardTypeData* ShardCategoryData::GetShardTypeData(ShardType type) const {
    auto found = std::ranges::find(shardTypes, type, &ShardTypeData::ShardType);
    return found != shardTypes.end() ? &*found : nullptr;
}

std::vector<ShardCategoryData> ShardsConfig::GetAllActiveShardCategoriesData() const {
    auto active = shardCategoryData;
    std::erase_if(active, [](const ShardCategoryData& data) { return !data.IsCategoryActive; });
    return active;
}

// Empty when the category is missing or inactive; several active entries of the same category all
// stay.
std::vector<ShardCategoryData> ShardsConfig::GetSpecificActiveShardCategoryData(ShardCategory category) const {
    auto active = GetAllActiveShardCategoriesData();
    std::erase_if(active, [&](const ShardCategoryData& data) { return data.ShardCategory != category; });
    return active;
}

std::vector<ShardCategoryData> ShardsConfig::GetAllActiveShardCategoriesDataExcept(ShardCategory exclude) const {
    auto active = GetAllActiveShardCategoriesData();
    std::erase_if(active, [&](const ShardCategoryData& data) { return data.ShardCategory == exclude; });
    return active;
}

// Both flags count: an active type inside an inactive category is left out.
std::vector<ShardTypeData> ShardsConfig::GetAllActiveShardTypeData() const {
    std::vector<ShardTypeData> active;
    for (const ShardCategoryData& category : GetAllActiveShardCategoriesData())
        std::ranges::copy_if(category.shardTypes, std::back_inserter(active), &ShardTypeData::IsTypeActive);
    return active;
}

const ShardCategoryData* ShardsConfig::GetShardCategoryData(ShardCategory category) const {
    auto found = std::ranges::find(shardCategoryData, category, &ShardCategoryData::ShardCategory);
    return found != shardCategoryData.end() ? &*found : nullptr;
}

const ShardTypeData* ShardsConfig::GetShardTypeData(ShardType type) const {
    for (const ShardCategoryData& category : shardCategoryData)
        if (const ShardTypeData* found = category.GetShardTypeData(type)) return found;
    return nullptr;
}

Text ShardsConfig::GetShardTypeName(ShardType type) const {
    const ShardTypeData* found = GetShardTypeData(type);
    return found ? Text(StringExtensions::ToFirstLetterUpper(found->ShardTypeName)) : Text::None();
}

// Looks only into the first category of that kind, so a type that is listed elsewhere gives null,
// although GetShardTypeData would find it.
std::shared_ptr<Sprite> ShardsConfig::GetIconForShard(ShardCategory category, ShardType type) const {
    const ShardCategoryData* holder = GetShardCategoryData(category);
    const ShardTypeData* found = holder ? holder->GetShardTypeData(type) : nullptr;
    return found ? found->ShardSprite : nullptr;
}

}
