/*
 * Checks that a title under the notch is reported as a fault, and that the check leaves the
 * screen's size and safe area as they were.
 */
#include "tests/support/Screens.h"

#include <gtest/gtest-spi.h>

#include "engine/input/Screen.h"
#include "engine/ui/Dock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widgets.h"
#include "tests/support/Test.h"

using namespace engine;

TEST(Screens, AFaultOfOneShapeFailsTheTestUnlessItGoesByItself) {
    TestApp app;
    auto title = MakeLabel("title", MakeCanvas("canvas")->Owner(), "Title");
    Dock(title->GetRect(), Align::UpperCenter, {200, 50});
    EXPECT_NONFATAL_FAILURE(ExpectNoScreenFaults("title"), "notch: canvas/title \"Title\" leaves the safe area");
    EXPECT_EQ(Screen::Current->Size(), Vec2(1080, 2160));
    EXPECT_FALSE(Screen::Current->safeArea);

    // The title goes after 0.8 seconds, and a fault that ends by itself is forgiven.
    Destroy(Ref(&title->Owner()), 0.8);
    ExpectNoScreenFaults("title");
}
