/*
 * Checks that an absent Text stays distinct from an empty one, although both count as empty, and
 * that a Text otherwise mixes freely with standard strings, string views and fmt.
 */
#include "engine/data/Text.h"

#include "tests/support/Test.h"

using namespace engine;

TEST(Text, TellsAbsentFromEmpty) {
    Text absent, empty = "";
    EXPECT_NE(absent, empty);
    EXPECT_FALSE(absent == "");
    EXPECT_TRUE(absent == nullptr);
    EXPECT_TRUE(absent.IsEmpty() && empty.IsEmpty());
    EXPECT_EQ(absent.Or("none"), "none");
    EXPECT_EQ(empty.Or("none"), "");
    // Appending to an absent text makes it present.
    EXPECT_FALSE((absent += "x").IsNone());
}

TEST(Text, ReadsLikeAString) {
    Text name = std::string("Ann");
    std::string copy = name;
    std::string_view view = name;
    EXPECT_EQ(copy + view.front(), "AnnA");
    EXPECT_EQ("<" + name + ">" + Text(), "<Ann>");
    EXPECT_EQ(fmt::format("{:>5}", name), "  Ann");
    EXPECT_EQ(name, copy);
    EXPECT_EQ("Ann", name);
    EXPECT_EQ(name->size(), 3u);
}
