/*
 * Checks layout arithmetic as plain values: where a gallery puts its cards for a scroll position,
 * and which pages a row of dots stands for. Shown turns a gallery into card@place text and Select
 * turns a dot row into text with the chosen page in brackets, so a whole arrangement is compared
 * in one line. The gallery table makes a fresh layout for each case, whereas a PageWindow is kept
 * through its test and answers according to the selections made before.
 */
#include "game/launchpad/arena/GalleryLayout.h"

#include "engine/text/Strings.h"
#include "engine/text/ToText.h"
#include "game/launchpad/pagination/PageWindow.h"

namespace launchpad {
namespace {

using namespace testing;

/// "card@place" for each that is shown, as seen from the gallery's middle.
std::string Shown(const GalleryLayout& layout, float position) {
    Vec2 strip = layout.StripAt(position);
    std::vector<std::string> cards;
    for (const auto& slot : layout.SlotsAt(strip))
        cards.push_back(fmt::format("{}@{}", slot.card,
                                    std::lround(layout.Along(strip + layout.ContainerAt(position) + slot.place))));
    return Join(cards, " ");
}

TEST(GalleryLayout, TheCardsOfTheWindowCloseUpAroundTheCentre) {
    const GallerySettings shrinking{.hasScaleTransition = true, .minScaleDownValue = 0.6f};
    const GallerySettings linear{.hasScaleTransition = true, .linearScale = true};
    struct Case {
        GallerySettings settings;
        int count;
        float position;
        const char* shown;
    };
    // Cards stand 320 apart unless scaled, and the position runs from 0 at the first card to 1 at
    // the last: 0.25 of five cards is 0.25 * 4 = 1, so card 1 is in the middle. Linear scaling
    // closes the gaps to 290 and then 260, the shrinking case to 290 and 230.
    const Case cases[] = {
        {{}, 1, 0, "0@0"},
        {{}, 5, 0.25f, "0@-320 1@0 2@320 3@640"},
        {{.reverseOrder = true}, 3, 1, "0@640 1@320 2@0"},
        {{.scrollAxis = ScrollAxis::Vertical}, 2, 0, "0@0 1@320"},
        {linear, 3, 0.5f, "0@-290 1@0 2@290"},
        {linear, 9, 0.75f, "4@-550 5@-290 6@0 7@290 8@550"},
        {shrinking, 9, 0.5f, "2@-520 3@-290 4@0 5@290 6@520"},
        {{.infiniteLoop = true}, 5, 0, "3@-640 4@-320 0@0 1@320 2@640"},
        {{.infiniteLoop = true}, 4, 1, "2@-320 3@0 0@320 1@640"},
        {{.infiniteLoop = true}, 3, 0, "0@0 1@320 2@640"},
    };
    for (const Case& one : cases) EXPECT_EQ(Shown(GalleryLayout(one.settings, one.count), one.position), one.shown);
}

TEST(GalleryLayout, OnlyAnEndlessOneHasACentreBeyondItsEnds) {
    GalleryLayout bounded({}, 5), endless({.infiniteLoop = true}, 5);
    EXPECT_EQ(bounded.CenterIndex(0.125f, true), 1);
    EXPECT_EQ(bounded.CenterIndex(-0.2f, true), 0);
    EXPECT_EQ(endless.CenterIndex(-0.1f, true), 0);
    // Here -0.125 * 4 = -0.5 lies exactly between two cards, and the flag decides whether it
    // becomes -1 or 0. Further down 1.2 * 4 = 4.8 gives 5, one past the last card and not wrapped
    // to 0.
    EXPECT_EQ(endless.CenterIndex(-0.125f, true), -1);
    EXPECT_EQ(endless.CenterIndex(-0.125f, false), 0);
    EXPECT_EQ(endless.CenterIndex(1.2f, false), 5);
    EXPECT_EQ(bounded.Dragged({0, 0}, {900, 50}), Vec2(320, 0));
    EXPECT_EQ(endless.Dragged({0, 0}, {900, 50}), Vec2(900, 0));
}

TEST(GalleryLayout, ACircleRunsThroughTheCentreAndTheOutermostCards) {
    GalleryLayout layout(
        {.hasDisplacementTransition = true, .displacementType = DisplacementType::Circular, .maxDisplacementPos = -100},
        5);
    std::vector<long> heights;
    for (const auto& slot : layout.SlotsAt(layout.StripAt(0.5f))) heights.push_back(std::lround(slot.place.y));
    // A circle through (0, 0) and (±640, -100) has a radius of 2098, so at ±320 it has dropped by
    // 24.55, which rounds to 25.
    EXPECT_THAT(heights, ElementsAre(-100, -25, 0, -25, -100));
}

std::string Select(PageWindow& window, int page) {
    window.Select(page);
    std::vector<std::string> dots;
    for (int dot = 0; dot < window.dots; ++dot) {
        // A dot without a page stands for a gap; pages count from 0 but are labelled from 1.
        std::string label = window.PageOf(dot) ? ToText(*window.PageOf(dot) + 1) : "...";
        dots.push_back(window.StateOf(dot, false) == DotState::Selected ? "[" + label + "]" : label);
    }
    return Join(dots, " ");
}

TEST(PageWindow, LeavesOutWhatLiesBetweenItsEndsAndTheSelection) {
    // The order of the selections matters: page 5 gives a middle stretch when reached from page 0,
    // but keeps the stretch at the end when reached from page 8.
    PageWindow window{.pages = 10, .dots = 7};
    EXPECT_EQ(Select(window, 0), "[1] 2 3 4 5 ... 10");
    EXPECT_EQ(Select(window, 5), "1 ... 4 5 [6] ... 10");
    EXPECT_EQ(Select(window, 4), "1 ... 4 [5] 6 ... 10");
    EXPECT_EQ(window.StateOf(0, true), DotState::Last);
    EXPECT_EQ(Select(window, 8), "1 ... 6 7 8 [9] 10");
    EXPECT_EQ(Select(window, 5), "1 ... [6] 7 8 9 10");
    EXPECT_EQ(Select(window, 1), "1 [2] 3 4 5 ... 10");
}

TEST(PageWindow, AFewDotsMoveWithThePage) {
    PageWindow window{.pages = 6, .dots = 3};
    EXPECT_EQ(Select(window, 0), "[1] 2 3");
    EXPECT_EQ(Select(window, 4), "3 4 [5]");
    EXPECT_EQ(Select(window, 3), "3 [4] 5");
    EXPECT_EQ(Select(window, 0), "[1] 2 3");
}

}
}
