/*
 * Tests a map that iterates in the order keys were first added, once with a short literal example
 * and once against a plain vector as the model.
 */
#include "engine/data/OrderedMap.h"

#include <random>

#include "tests/support/Test.h"

using namespace engine;
using testing::ElementsAre;
using testing::Pair;

TEST(OrderedMap, KeepsTheOrderOfFirstAdding) {
    OrderedMap<std::string, int> map{{"z", 1}, {"a", 2}, {"m", 3}};
    // Assigning to a known key keeps its place, while erasing and adding again moves it to the
    // end: z, a, m becomes z, m, a.
    map["z"] = 9;
    EXPECT_TRUE(map.Erase("a"));
    EXPECT_FALSE(map.Erase("a"));
    map["a"] = 4;
    EXPECT_THAT(map, ElementsAre(Pair("z", 9), Pair("m", 3), Pair("a", 4)));
    EXPECT_EQ(*FindAnyCase(map, "M"), 3);
    EXPECT_EQ(FindAnyCase(map, "x"), nullptr);
    EXPECT_EQ(map.Get("x", 7), 7);
    EXPECT_THROW(map.At("x"), std::out_of_range);
}

TEST(OrderedMap, FindsAmongMany) {
    std::mt19937 random(3);
    OrderedMap<int, int> map;
    std::vector<int> order;
    for (int step = 0; step < 5000; ++step) {
        // Multiples of 1024 share their low ten bits, which crowds a table that picks slots by
        // those bits. With just 300 keys over 5000 steps, many are erased and added again.
        int key = int(random() % 300) * 1024;
        auto known = std::find(order.begin(), order.end(), key);
        ASSERT_EQ(map.Contains(key), known != order.end());
        if (random() % 3 == 0) {
            ASSERT_EQ(map.Erase(key), known != order.end());
            if (known != order.end()) order.erase(known);
        } else {
            map[key] = -key;
            if (known == order.end()) order.push_back(key);
        }
    }
    std::vector<int> keys;
    for (auto [key, value] : map) {
        keys.push_back(key);
        EXPECT_EQ(value, -key);
    }
    EXPECT_EQ(keys, order);
}
