/*
 * Looks up icons in the shop's icon configuration by kind of reward and bundle size, and then sets
 * an image from an item's rewards. The sprite's name tells which icon was found.
 */
#include "game/core/configuration/GameConfigManager.h"
#include "game/shop/spare/ShopIconsConfig.h"
#include "tests/support/SignedInPlayer.h"

using gameContent::RewardType;
using enum gameContent::ShopItemBundleSize;

using ShopIcons = SignedInPlayer;

TEST_F(ShopIcons, AreFoundByWhatIsSold) {
    auto icons = core::GameConfigManager::GetShopIconsConfig();
    // The loot box and shard types are passed every time, but only the matching reward uses them:
    // coins need a size to be found, while boxes and shards are found with None.
    auto iconOf = [&](RewardType type, gameContent::ShopItemBundleSize size) {
        const auto* found =
            icons->GetItemIcon(type, size, rewards::LootBoxType::Mystery_Gold, wallet_and_xp::ShardType::PUSH_S);
        return found ? found->Icon->name : "none";
    };
    EXPECT_EQ(iconOf(RewardType::Coin, Medium), "coin");
    EXPECT_EQ(iconOf(RewardType::Coin, None), "none");
    EXPECT_EQ(iconOf(RewardType::LootBox, None), "box_gold");
    EXPECT_EQ(iconOf(RewardType::Shard, None), "shard_push");
    EXPECT_EQ(iconOf(RewardType::Gear, Small), "none");

    gameContent::ShopItemDto tickets;
    tickets.RewardsList = {{.RewardType = RewardType::VirtualCurrency, .CurrencyType = "TICKETS"}};
    auto image = engine::SceneObject::Make()->Add<engine::Image>();
    icons->GetLocalImage(tickets, image);
    EXPECT_EQ(image->sprite->name, "ticket");
}
