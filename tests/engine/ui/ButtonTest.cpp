/*
 * Checks that a tap where a button stands on the screen runs its click handler once, that a tap
 * near the screen's corner leaves the count alone, and that the caption reaches the label.
 */
#include "engine/ui/Button.h"

#include "engine/ui/Label.h"
#include "engine/ui/Widgets.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;

TEST(Button, RunsItsHandlerWhenItsPlaceOnTheScreenIsTapped) {
    TestApp app;
    auto canvas = MakeCanvas("shop");
    auto button = MakeButton("buy", canvas->Owner(), "Buy now");
    button->GetRect().anchoredPosition = {0, 200};
    int bought = 0;
    auto listening = button->onClick.Add([&] { ++bought; });

    Tap(button);
    EXPECT_EQ(bought, 1);
    Tap(Vec2(10, 10));
    EXPECT_EQ(bought, 1);
    EXPECT_EQ(button->Owner().GetInChildren<Label>()->text, "Buy now");
}
