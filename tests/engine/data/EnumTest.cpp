/*
 * Checks that enums declared by macro can list, name and parse their members, with lookups that
 * report unknown input instead of throwing.
 */
#include "engine/data/Enum.h"

#include "tests/support/Test.h"

using namespace engine;

namespace {
// Covers gaps, a negative value and a trailing comma. CHAMP follows TICKET and so is 6, while DEBT
// stays last because values are listed as declared, not sorted.
ENUM(RewardType, NONE, CASH, TICKET = 5, CHAMP, DEBT = -1, )
ENUM_WITH_TEXTS(Page, (None, "unknown"), (Shop, "shop_view"), (Store, "shop_view"))
}

TEST(Enum, KnowsItsMembers) {
    EXPECT_EQ(EnumName(RewardType::CHAMP), "CHAMP");
    // A value without a member is named by its number, whereas EnumText gives an empty text.
    EXPECT_EQ(EnumName(RewardType(9)), "9");
    EXPECT_THAT(EnumValues<RewardType>(), testing::ElementsAre(RewardType::NONE, RewardType::CASH, RewardType::TICKET,
                                                               RewardType::CHAMP, RewardType::DEBT));
    EXPECT_EQ(EnumText(Page::Store), "shop_view");
    EXPECT_EQ(EnumText(Page(7)), "");
    EXPECT_EQ(EnumName(Page::Store), "Store");
}

TEST(Enum, ReadsNames) {
    EXPECT_EQ(ParseEnum<RewardType>("TICKET"), RewardType::TICKET);
    // Other letter cases and numbers are refused unless asked for; an empty text fails even with
    // both options on.
    EXPECT_EQ(ParseEnum<RewardType>("Ticket"), std::nullopt);
    EXPECT_EQ(ParseEnum<RewardType>("Ticket", {.anyCase = true}), RewardType::TICKET);
    EXPECT_EQ(ParseEnum<RewardType>("-1"), std::nullopt);
    EXPECT_EQ(ParseEnum<RewardType>("-1", {.numbers = true}), RewardType::DEBT);
    EXPECT_EQ(ParseEnum<RewardType>("", {.anyCase = true, .numbers = true}), std::nullopt);
    EXPECT_TRUE(IsEnumName<RewardType>("CASH"));
    EXPECT_FALSE(IsEnumName<RewardType>("1"));
}
