/*
 * Checks which objects lie under a point of the screen, in what order, and which of them a tap
 * would reach. The fixture sets up two canvases, "low" at order 0 and "high" at order 1, and the
 * tests put widgets in the middle of either. Names are compared from the topmost object down.
 */
#include "engine/ui/HitTest.h"

#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"
#include "engine/ui/TouchReceiver.h"
#include "engine/ui/Widgets.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;

namespace {

std::string NamesAt(Vec2 point) {
    std::string names;
    for (auto& hit : HitsAt(point)) names += hit.object->name + " ";
    return names;
}

// The middle of the test screen of 1080x2160, where MakeWidget() places widgets unless they are
// moved.
const Vec2 Middle(540, 1080);

struct HitTest : testing::Test {
    TestApp app;
    Ref<SceneObject> low = &MakeCanvas("low", 0)->Owner();
    Ref<SceneObject> high = &MakeCanvas("high", 1)->Owner();
};

}

TEST_F(HitTest, HigherCanvasesAndLaterSiblingsLieOnTop) {
    auto panel = MakeWidget<Image>("panel", *low);
    MakeWidget<Image>("inPanel", panel->Owner());
    MakeWidget<Image>("later", *low);
    MakeWidget<Image>("shade", *high);
    // A child lies above its parent, and a later sibling above an earlier one with its children.
    EXPECT_EQ(NamesAt(Middle), "shade later inPanel panel ");
    EXPECT_EQ(NamesAt({5, 5}), "");

    // A canvas drawn by a camera falls behind the others, whatever its sorting order.
    high->Get<Canvas>()->mode = Canvas::Mode::Camera;
    EXPECT_EQ(HitAt(Middle)->name, "later");
}

// What a tutorial does to lift a button above its shade, and to put it back.
TEST_F(HitTest, ACanvasFurtherDownMayBeLiftedAboveAShade) {
    auto button = MakeButton("button", *low);
    MakeWidget<Image>("shade", *high);
    EXPECT_FALSE(TapTargetAt(Middle));

    auto lifted = button->Owner().Add<Canvas>([](Canvas& canvas) {
        canvas.overrideSorting = true;
        canvas.sortingOrder = 104;
    });
    // Without a receiver of its own it is seen on top, and can't be touched.
    EXPECT_EQ(NamesAt(Middle), "shade ");
    auto receiver = button->Owner().Add<TouchReceiver>();
    EXPECT_EQ(NamesAt(Middle), "text button shade ");
    EXPECT_EQ(TapTargetAt(Middle)->name, "button");

    Destroy(receiver);
    Destroy(lifted);
    EXPECT_EQ(NamesAt(Middle), "shade text button ");
}

TEST_F(HitTest, WhatHasShrunkToNothingIsTouchedNowhere) {
    auto button = MakeButton("button", *low);
    // A scale of zero can't be inverted, so a point on the screen has no counterpart in the
    // button. It must count as a miss, even in the middle.
    button->Place().SetLocalScale(0);
    for (Vec2 point : {Middle, Vec2(5, 5)}) EXPECT_EQ(NamesAt(point), "");
}

TEST_F(HitTest, GroupsMasksAndFlagsLetTouchesThrough) {
    auto front = MakeWidget<Image>("front", *high);
    MakeWidget<Image>("back", *low);
    auto expect = [&](const char* name) { EXPECT_EQ(HitAt(Middle)->name, name); };
    expect("front");

    front->catchesTouches = false;
    expect("back");
    front->catchesTouches = true;
    front->SetEnabled(false);
    expect("back");
    front->SetEnabled(true);

    auto outer = high->Add<CanvasGroup>();
    outer->blocksTouches = false;
    expect("back");
    // A group of its own doesn't help yet, as the outer one still lets touches through. Ignoring
    // the parent groups is what cuts that tie.
    auto inner = front->Owner().Add<CanvasGroup>();
    expect("back");
    inner->ignoreParentGroups = true;
    expect("front");
    outer->blocksTouches = true;

    auto window = MakeWidget<Mask>("window", *high);
    window->GetRect().anchoredPosition = {0, 80};
    // Keeping the world position leaves the front image 50 units to either side of the middle,
    // while the window covers 30 to 130 above it. They share 30 to 50, where the upper point lies;
    // at the lower one the mask cuts the image off and the touch goes to the back.
    front->Owner().SetParent(&window->Owner(), SceneObject::Keep::World);
    EXPECT_EQ(HitAt(Middle + Vec2(0, 60))->name, "front");
    EXPECT_EQ(HitAt(Middle - Vec2(0, 60))->name, "back");
}

TEST_F(HitTest, KnowsWhetherTheFingerIsOverAWidget) {
    MakeWidget<Image>("panel", *low);
    Tap(Middle);
    EXPECT_TRUE(PointerOverUi());
    Tap(Vec2(5, 5));
    EXPECT_FALSE(PointerOverUi());
}
