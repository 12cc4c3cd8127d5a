/*
 * Tests the default filter set and the names of the filter rows. The set starts with all values
 * chosen and takes its highest price from the remote configuration.
 */
#include "game/character/filter/FilterConfig.h"
#include "game/character/filter/FilterKind.h"
#include "game/character/filter/FilterScreen.h"
#include "game/core/configuration/GameConfigManager.h"
#include "tests/support/SignedInPlayer.h"

using namespace inventory;

namespace {

using FilterTest = SignedInPlayer;

TEST_F(FilterTest, TheDefaultSetChoosesEverythingWithinTheRemotePrices) {
    FilterScreen screen = FilterScreen::Of(FilterScreenName::ChampMarketplace);
    FilterSet set = screen.CreateDefaultFilterSet();
    auto isOpen = [&](FilterType type) {
        // The kind picks its own values out of the set, so one check serves all filter types.
        const FilterKind& kind = *FilterKind::Find(type);
        return kind.IsEverything(kind.chosen(set));
    };
    EXPECT_TRUE(isOpen(FilterType::Rarity));
    EXPECT_TRUE(isOpen(FilterType::GearSet));
    // One missing value is enough for the filter to count as narrowed.
    set.GearSets.pop_back();
    EXPECT_FALSE(isOpen(FilterType::GearSet));
    EXPECT_THAT(set.SortTypes, testing::ElementsAre(SortType::LowToHighPrice));
    EXPECT_EQ(set.MaxPriceRange, 99999);

    // The remote value is read on each call, so the same screen now gives 50 where it gave 99999.
    SetRemote("filter_price_range_values", R"({"minValue": 5, "maxValue": 50})");
    EXPECT_EQ(screen.CreateDefaultFilterSet().MaxPriceRange, 50);
}

TEST_F(FilterTest, EveryRowOfEveryScreenHasAName) {
    const FilterConfig& config = FilterConfig::Shared();
    for (FilterScreenName name : EnumValues<FilterScreenName>()) {
        FilterScreen screen = FilterScreen::Of(name);
        for (FilterType filter : screen.filters) EXPECT_NE(config.GetName(filter), "");
        for (SortType sort : screen.sorts) EXPECT_NE(config.GetName(sort), "");
    }
    // None is no real choice and has to stay without a name or icon.
    EXPECT_EQ(config.GetName(SortType::None), "");
    EXPECT_EQ(config.GetIcon(SortType::None), nullptr);
}

}
