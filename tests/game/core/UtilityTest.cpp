/*
 * Checks small helpers that have little in common: number texts, medians, digests, the starter
 * pack's flag, two kinds of maps, and highlights and flights of scene objects. Those that touch
 * storage, events or the scene need a TestApp alive first; the others are plain functions.
 */
#include "game/core/utilities/Utility.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/TouchReceiver.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/MultiKeyDictionary.h"
#include "game/core/utilities/SceneHelpers.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace core;

TEST(Utility, OrdinalNumbers) {
    // 11, 13 and 112 take th in spite of their last digit, while 21 follows it. Zero and negative
    // numbers stay without an ending.
    for (auto [number, expected] : std::initializer_list<std::pair<int, std::string>>{{1, "1st"},
                                                                                      {2, "2nd"},
                                                                                      {3, "3rd"},
                                                                                      {4, "4th"},
                                                                                      {11, "11th"},
                                                                                      {13, "13th"},
                                                                                      {21, "21st"},
                                                                                      {112, "112th"},
                                                                                      {0, "0"},
                                                                                      {-3, "-3"}})
        EXPECT_EQ(Utility::GetOrdinalString(number), expected);
}

TEST(Utility, TheLowerMedian) {
    std::vector<int> four{5, 1, 4, 2}, same{3, 3, 3}, one{7};
    // Sorted, the four are 1, 2, 4, 5. With an even count the lower of the two middle values is
    // taken, and no average.
    EXPECT_EQ(Utility::Median(four), 2);
    EXPECT_EQ(Utility::Median(same), 3);
    EXPECT_EQ(Utility::Median(one), 7);
    SeededRandom random(1);
    std::vector<int> many{9, 8, 7, 6, 5, 4, 3, 2, 1, 0};
    // The order counts from zero, so among the digits 0 to 9 the nth smallest is n itself. The
    // same vector serves all ten calls, so a call may reorder it but must not lose a value. The
    // fixed seed makes each run repeat the last.
    for (int n = 0; n < 10; ++n) EXPECT_EQ(Utility::NthOrderStatistic(many, n, &random), n);
}

TEST(Utility, Digests) {
    EXPECT_EQ(Utility::ComputeSha256Hash(""), "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
    // A letter outside ASCII is hashed as one question mark, so different texts can share an MD5.
    // Note also that this digest is in capitals and the SHA-256 one in small letters.
    EXPECT_EQ(Utility::CreateMD5("ü"), Utility::CreateMD5("?"));
    EXPECT_EQ(Utility::CreateMD5(""), "D41D8CD98F00B204E9800998ECF8427E");
}

TEST(Utility, TheStarterPackCountsAsShownWithoutAnOffer) {
    TestApp app;
    EXPECT_TRUE(Utility::IsStarterPackShown());
    // With nobody to answer GetOfferTimerValue the pack counts as shown. An offer with 60 s left
    // makes it not shown, until the saved flag says that the player has seen it.
    auto offer = Utility::GetOfferTimerValue->Add([] { return int64_t{60}; });
    EXPECT_FALSE(Utility::IsStarterPackShown());
    ReaderWriter::SetBool("SHOWN_STARTER_POPUP", true);
    EXPECT_TRUE(Utility::IsStarterPackShown());
}

TEST(Utility, MapsWithTwoKeysAndInAnyOrder) {
    MultiKeyDictionary<int, std::string, int> map;
    map[1]["a"] = 5;
    EXPECT_TRUE(map.ContainsKey(1, "a"));
    EXPECT_FALSE(map.ContainsKey(2, "a"));
    // Asking for the missing key 2 must not create an entry for it, so the size is still one.
    EXPECT_EQ(map.size(), 1u);
    OrderedMap<std::string, int> first{{"a", 1}, {"b", 2}}, second{{"b", 2}, {"a", 1}}, other{{"a", 1}, {"b", 3}};
    EXPECT_TRUE(Utility::AreDictionariesEqual(first, second));
    EXPECT_FALSE(Utility::AreDictionariesEqual(first, other));
}

TEST(SceneHelpers, AHighlightGoesWithoutATrace) {
    TestApp app;
    auto target = SceneObject::Make();
    // Taking away a highlight that was never given must do no harm.
    SceneObjectExtensions::UnHighlightObject(target);
    SceneObjectExtensions::HighlightObject(target, 104);
    EXPECT_EQ(target->Get<Canvas>()->sortingOrder, 104);
    EXPECT_TRUE(target->Get<TouchReceiver>());
    SceneObjectExtensions::UnHighlightObject(target);
    EXPECT_FALSE(target->Get<Canvas>());
    EXPECT_TRUE(target->ActiveSelf());
}

TEST(SceneHelpers, AnObjectFliesToItsDestinationAfterTheDelay) {
    TestApp app;
    auto icon = SceneObject::Make(), wallet = SceneObject::Make();
    wallet->transform.SetPosition({10, 0, 0});
    bool arrived = false;
    TransformExtensions::LerpToDestination(icon, wallet, 0.3f, 0.25f, [&] { arrived = true; });
    // 0.2 s is shorter than either of the two times, so the icon has not left yet. At 0.6 s both,
    // 0.55 s together, are over.
    app.Run(0.2);
    EXPECT_EQ(icon->transform.Position().x, 0);
    app.Run(0.4);
    EXPECT_EQ(icon->transform.Position().x, 10);
    EXPECT_TRUE(arrived);
}
