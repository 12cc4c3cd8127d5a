/*
 * Builds a small screen that has no faults, spoils it in one way at a time and checks which fault
 * FindScreenFaults reports. The other tests check what must be left out: things under a popup,
 * scrolled out of a mask or faded to nothing.
 */
#include "engine/paint/ScreenFaults.h"

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Mask.h"
#include "tests/engine/paint/PaintTest.h"

using namespace engine;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

/// A title, and a button with a text on it.
struct ScreenFaultsTest : PaintTest {
    Ref<Label> title, caption;
    Ref<Button> button;

    ScreenFaultsTest() { Build(); }
    void Build() {
        title = Write("Title", {10, 150, 180, 36});
        button = Put<Image>({10, 10, 100, 90}, Blue)->Owner().Add<Button>();
        caption = Write(button->Owner(), "Play", {10, 20, 80, 36});
    }
};

}

TEST_F(ScreenFaultsTest, NamesWhatIsWrong) {
    // Each case pairs the end of the expected message with a change that causes it; the empty
    // message stands for no fault. The changes reach the widgets through the fixture's members
    // when they are called, so they act on the screen built just before.
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"", [] {}},
        {"canvas/widget \"A title that is too long\" runs off the screen",
         [&] { title->text = "A title that is too long"; }},
        {"leaves the safe area", [] { Screen::Current->safeArea = Area{0, 0, 200, 160}; }},
        {"runs out of its button", [&] { caption->text = "Play again"; }},
        {"can't be seen", [&] { caption->color = {0.1f, 0.1f, 1, 1}; }},
        {"can't be seen", [&] { Put<Image>({0, 140, 200, 60}, Red); }},
        {"\"Other\" lies on canvas/widget \"Title\"", [&] { Write("Other", {40, 145, 100, 36}); }},
        {"can't be tapped: canvas/widget is there", [&] { Put<Image>({50, 50, 20, 20}, {0, 0, 0, 0}); }},
        {"is only 4.2 mm small", [&] { button->GetRect().sizeDelta.y = 70; }},
        {"is off the screen", [&] { caption->text = "", button->GetRect().anchoredPosition.x = 160; }},
    };
    // Every round starts from a new canvas and no safe area, so that one case can't leave its
    // fault to the next. ElementsAre with one matcher also demands that the change causes no
    // second fault.
    for (auto& [fault, spoil] : cases) {
        DestroyNow(Ref(&canvas->Owner()));
        Screen::Current->safeArea.reset();
        canvas = MakePlainCanvas(0);
        Build();
        spoil();
        if (*fault)
            EXPECT_THAT(FindScreenFaults(), ElementsAre(EndsWith(fault)));
        else
            EXPECT_THAT(FindScreenFaults(), IsEmpty());
    }
}

TEST_F(ScreenFaultsTest, OnlyThePopupCountsOverItsShade) {
    // Black on the black screen would be a fault of its own. It must go unreported while the
    // shade, a button over the whole screen on a higher canvas, lies above it.
    title->color = Black;
    auto shade = Put<Image>(MakePlainCanvas(1)->Owner(), {0, 0, 200, 200}, {0, 0, 0, 0.6f});
    shade->Owner().Add<Button>();
    auto card = Put<Image>(shade->GetCanvas()->Owner(), {50, 50, 100, 100}, White);
    EXPECT_THAT(FindScreenFaults(), IsEmpty());
    // White on the white card can't be read, and as part of the popup it does count.
    Write(card->Owner(), "Sure?", {0, 0, 100, 36}, White);
    EXPECT_THAT(FindScreenFaults(), ElementsAre(HasSubstr("Sure?")));
}

TEST_F(ScreenFaultsTest, WhatIsScrolledAwayOrFadedOutIsNoFault) {
    auto list = Put<Image>({120, 0, 80, 100}, Black);
    list->Owner().Add<Mask>();
    // The row reaches from 60 to 24 below the list's lower edge and the button from 100 to 10
    // below it, so the mask hides both entirely. Only for that reason may they overlap and lie off
    // the screen.
    Write(list->Owner(), "Row", {0, -60, 80, 36});
    Put<Image>(list->Owner(), {0, -100, 80, 90})->Owner().Add<Button>();
    // Lies exactly on the title, which would be a fault if its group weren't fully transparent.
    Write("Faded", {10, 150, 180, 36})->Owner().Add<CanvasGroup>()->alpha = 0;
    EXPECT_THAT(FindScreenFaults(), IsEmpty());
}
