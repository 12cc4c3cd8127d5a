/*
 * Checks where anchors, pivot, position and size put a rectangle in its parent, which points it
 * holds, and how docking places one. The fixture sets a rectangle of 50 by 30 into a parent of 400
 * by 200, and Place reads back the outcome. The table test reuses that one rectangle, so each case
 * sets the five fields anew.
 */
#include "engine/ui/Rect.h"

#include "engine/ui/Dock.h"
#include "engine/ui/Widgets.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

struct RectTest : testing::Test {
    TestApp app;
    Ref<Rect> parent = SceneObject::Make("parent")->Add<Rect>([](Rect& rect) { rect.sizeDelta = {400, 200}; });
    Ref<Rect> rect = MakeWidget<Rect>("rect", parent->Owner(), {50, 30});

    /// Left, bottom, width and height in the parent, whose middle is 0, 0.
    Vec4 Place() const {
        // The first corner is the lower left one. The parent is a root, so world coordinates are
        // also its own.
        Vec2 min = Vec2(rect->WorldCorners()[0]);
        return {min.x, min.y, rect->Width(), rect->Height()};
    }
};

}

TEST_F(RectTest, LiesWhereAnchorsPivotAndOffsetsPutIt) {
    struct Case {
        Vec2 anchorMin, anchorMax, pivot, position, size;
        Vec4 place;
    };
    // Second case: the anchors meet at the parent's corner 200, 100, the pivot lies 5 inside it at
    // 195, 95, and 50 by 30 leaves 145, 65. Where anchors are apart, sizeDelta adds to their span:
    // 400 - 20 = 380.
    const Case cases[] = {
        {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {10, 0}, {50, 30}, {-15, -15, 50, 30}},
        {{1, 1}, {1, 1}, {1, 1}, {-5, -5}, {50, 30}, {145, 65, 50, 30}},
        {{0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {-20, -20}, {-190, -90, 380, 180}},
        {{0, 0}, {0.5f, 0}, {0, 0}, {0, 8}, {0, 30}, {-200, -92, 200, 30}},
    };
    for (const Case& test : cases) {
        rect->anchorMin = test.anchorMin;
        rect->anchorMax = test.anchorMax;
        rect->pivot = test.pivot;
        rect->anchoredPosition = test.position;
        rect->sizeDelta = test.size;
        EXPECT_EQ(Place(), test.place);

        // Other ways to say the same, and a pivot that moves without the rectangle.
        rect->SetOffsets(rect->OffsetMin(), rect->OffsetMax());
        EXPECT_EQ(Place(), test.place);
        rect->SetSize(rect->Size());
        EXPECT_EQ(Place(), test.place);
        rect->MovePivot({0.25f, 1});
        EXPECT_EQ(Place(), test.place);
    }
    rect->FillParent();
    EXPECT_EQ(Place(), Vec4(-200, -100, 400, 200));
}

TEST_F(RectTest, ContainsPointsAsItIsTurnedAndScaled) {
    // Doubled and lying on its side, it reaches 30 sideways and 50 up and down.
    rect->Place().SetLocalEuler({0, 0, 90});
    rect->Place().SetLocalScale(2);
    EXPECT_TRUE(rect->Contains(Vec2(29, 49)));
    EXPECT_FALSE(rect->Contains(Vec2(31, 0)));
    EXPECT_FALSE(rect->Contains(Vec2(0, 51)));
}

TEST_F(RectTest, AWidgetThatLosesItsRectangleKeepsAPlace) {
    // Only the component goes. Its object stays the parent's child and must still take a position.
    DestroyNow(rect);
    app.Step(0);
    auto object = parent->Owner().Child(0);
    object->transform.SetLocalPosition({1, 2, 3});
    EXPECT_EQ(object->transform.LocalPosition(), Vec3(1, 2, 3));
}

TEST(Dock, MeasuresInwardsFromWhereItDocks) {
    TestApp app;
    auto parent = SceneObject::Make("parent")->Add<Rect>();
    auto rect = SceneObject::Make("docked", &parent->Owner())->Add<Rect>();
    for (auto [where, corner] : {std::pair(Align::UpperLeft, Vec3(-47, 36, 0)),
                                 {Align::LowerRight, Vec3(27, -46, 0)},
                                 {Align::UpperCenter, Vec3(-7, 36, 0)}}) {
        // The parent is 100 by 100 by default. Upper left: x is -50 + 3 = -47, and the bottom is
        // 50 - 4 - 10 = 36. In the centre the 3 counts to the right: 3 - 10 = -7.
        Dock(*rect, where, {20, 10}, {3, 4});
        EXPECT_EQ(rect->WorldCorners()[0], corner);
    }
}
