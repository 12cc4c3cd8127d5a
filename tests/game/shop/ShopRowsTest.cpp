/*
 * Turns a string of cards into shop items, lets ShopItemResource arrange them, and writes the rows
 * back as text. A row appears as its holder type and number of items, so "Small3" is a row of
 * three small cards.
 */
#include "game/shop/page/ShopItemResource.h"

#include "game/gameContent/data/ShopItemDto.h"

namespace shop {
namespace {

/// s: a small card, L: a large one, g: a small one of gear, -: one that doesn't say which.
std::string RowsOf(std::string_view cards) {
    gameContent::ShopItemList items;
    for (char card : cards) {
        // An empty type stands for a card that doesn't say which. The two names differ in case and
        // both are understood.
        const char* type = card == 'L' ? "large" : card == '-' ? "" : "Small";
        items.push_back(FromJson<std::shared_ptr<gameContent::ShopItemDto>>(
            fmt::format(R"({{"rewardsList": [{{"nftType": "{}"}}], "uiMetaData": [{{"cardType": "{}"}}]}})",
                        card == 'g' ? "GEAR" : "None", type)));
    }
    ShopItemResource rows;
    rows.AddPlacement({}, items);
    std::string text;
    for (const HorizontalHolder& row : rows.HorizontalHolderList)
        text += fmt::format("{}{} ", EnumName(row.HolderType), row.ShopItems.size());
    return text;
}

TEST(ShopRows, SmallCardsStandInThreesAndLargeOnesAlone) {
    TestApp app;
    // The placement's row counts every card, even one that gets no row. In "sgs-s" that is 5; the
    // "-" is left out, the first three small ones form a row named after the gear among them, and
    // the last stands alone. Large cards come before small ones.
    constexpr std::pair<const char*, const char*> cases[] = {{"", ""},
                                                             {"-", "Placement1 "},
                                                             {"sss", "Placement3 Small3 "},
                                                             {"sssssss", "Placement7 Small3 Small3 Small1 "},
                                                             {"sL", "Placement2 Large1 Small1 "},
                                                             {"sLs", "Placement3 Large1 Small2 "},
                                                             {"sgs-s", "Placement5 SmallGear3 Small1 "}};
    for (const auto& [cards, rows] : cases) EXPECT_EQ(RowsOf(cards), rows) << cards;
}

}
}
