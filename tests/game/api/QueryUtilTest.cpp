/*
 * Checks how queries are added to an address and taken apart again, with encoded, repeated and
 * missing values.
 */
#include "game/api/QueryUtil.h"
#include "tests/support/Test.h"

using namespace engine;
using api::QueryUtil;

TEST(QueryUtil, AddsEncodedPairs) {
    // Encoding keeps the & and = of a value from forming a pair of their own. A missing text still
    // leaves its key, with nothing after the =.
    EXPECT_EQ(QueryUtil::AddQueries("https://a/b", {{"x", "1&y=2"}, {"z", Text::None()}}),
              "https://a/b?x=1%26y%3D2&z=");
    EXPECT_EQ(QueryUtil::AddQueries("https://a/b?page=1", {{"x", "~"}}), "https://a/b?page=1&x=~");
    EXPECT_EQ(QueryUtil::AddQueries("https://a/b", {}), "https://a/b");
}

TEST(QueryUtil, TakesQueriesApart) {
    // "flag" has no = and is dropped, and "a=3=4" counts as 3, so only a and b remain.
    auto properties = QueryUtil::GetProperties("https://x/?a=1&b=2&flag&a=3=4");
    EXPECT_THAT(properties["a"], testing::ElementsAre("1", "3"));
    EXPECT_THAT(properties["b"], testing::ElementsAre("2"));
    EXPECT_EQ(properties.Size(), 2);
    EXPECT_TRUE(QueryUtil::GetProperties("").IsEmpty());

    // The first value of a key wins: a=1 stays and a=3 goes.
    std::string unique = QueryUtil::StripDuplicateKeys("https://x/?a=1&b=2&flag&a=3");
    EXPECT_EQ(unique, "https://x/?a=1&b=2");
    EXPECT_EQ(QueryUtil::StripDuplicateKeys("https://x/"), "https://x/");
    EXPECT_EQ(QueryUtil::GetQueryFromFinalUrl(unique), (OrderedMap<std::string, std::string>{{"a", "1"}, {"b", "2"}}));
}
