/*
 * Checks how a canvas turns the size of the screen into its own units and how widgets learn of a
 * change. The screen is shared state behind Screen::Current, so a test sets it first and then
 * steps the app or makes a canvas.
 */
#include "engine/ui/Canvas.h"

#include "engine/input/Screen.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Widgets.h"
#include "tests/support/Test.h"

using namespace engine;

TEST(Canvas, FillsTheScreenWithOneUnitForEachPixel) {
    TestApp app;
    auto canvas = SceneObject::Make("canvas")->Add<Canvas>();
    auto corner = MakeWidget<Rect>("corner", canvas->Owner());
    corner->anchorMin = corner->anchorMax = corner->pivot = Vec2(1, 1);
    EXPECT_EQ(corner->WorldCorners()[2], Vec3(1080, 2160, 0));

    Screen::Current->width = 2000;
    // The canvas takes on the new width during a step. The corner widget is 100 units wide and
    // high, so its lower left lies at 2000 - 100 and 2160 - 100.
    app.Step(0);
    EXPECT_EQ(corner->WorldCorners()[0], Vec3(1900, 2060, 0));
}

TEST(Canvas, ShowsTheWholeReferenceAreaWhateverTheShapeOfTheScreen) {
    struct Case {
        int width, height;
        Vec2 size;
        /// Above and below the safe area.
        float covered = 0;
    };
    // The smaller ratio decides the scale: 1500x4005 is 2 times 750 wide and 3 times 1335 high, so
    // 2 wins and the height grows to 2002.5. In the last case the ratio comes from the safe area,
    // 2870 - 200 = 2670, yet the canvas still spans the full 2870 / 2 = 1435.
    for (Case test : {Case{1500, 2670, {750, 1335}}, Case{1500, 4005, {750, 2002.5f}}, Case{3000, 2670, {1500, 1335}},
                      Case{3000, 2870, {1500, 1435}, 100}}) {
        TestApp app;
        Screen::Current->width = test.width;
        Screen::Current->height = test.height;
        Screen::Current->safeArea = Area{0, test.covered, float(test.width), float(test.height) - 2 * test.covered};
        auto canvas = MakeCanvas("canvas");
        EXPECT_EQ(canvas->GetRect().Size(), test.size);
        EXPECT_EQ(canvas->ScaleFactor(), 2);
        auto inside = MakeWidget<Rect>("inside", canvas->Owner());
        EXPECT_EQ(inside->WorldCorners()[2] - inside->WorldCorners()[0], Vec3(200, 200, 0));
    }
}

TEST(Canvas, TellsOncePerNewSizeOfARectangle) {
    struct Fitter : Component {
        int calls = 0;
        void OnRectChanged() override { ++calls; }
    };
    TestApp app;
    auto canvas = MakeCanvas("canvas");
    auto panel = MakeWidget<Fitter>("panel", canvas->Owner());
    panel->Get<Rect>()->FillParent();
    app.Run(0.1);
    EXPECT_EQ(panel->calls, 1);
    Screen::Current->height = 3000;
    app.Run(0.1);
    EXPECT_EQ(panel->calls, 2);
}
