/*
 * Drives a scroll view by code and by simulated fingers and compares where its content comes to
 * lie. The fixture hangs the content from the top of the view, so that anchoredPosition.y is the
 * distance scrolled, from 0 to 400. What onChanged tells is gathered in told, while the tests step
 * the app to let frames pass. Inertia is off unless a test turns it on, which keeps the positions
 * exact.
 */
#include "engine/ui/ScrollView.h"

#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/Image.h"
#include "engine/ui/VerticalLayout.h"
#include "engine/ui/Widgets.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;

namespace {

/// A window 100 high over a content 500 high.
struct ScrollViewTest : testing::Test {
    TestApp app;
    Ref<Canvas> canvas = MakeCanvas("canvas");
    Ref<ScrollView> view;
    std::vector<float> told;
    Subscription listening;

    ScrollViewTest() {
        auto image = MakeWidget<Image>("view", canvas->Owner());
        auto content = MakeWidget<Rect>("content", image->Owner(), {100, 500});
        // Anchors and pivot at the top centre make a y of 0 the start, and a growing y moves the
        // content up.
        content->anchorMin = content->anchorMax = content->pivot = Vec2(0.5f, 1);
        view = image->Owner().Add<ScrollView>([&](ScrollView& made) {
            made.content = content;
            made.inertia = false;
        });
        listening = view->onChanged.Add([&](Vec2 position) { told.push_back(position.y); });
        app.Step(0);
    }
};

}

TEST_F(ScrollViewTest, OneIsTheTopAndZeroTheBottom) {
    EXPECT_EQ(view->NormalizedPosition(), Vec2(0, 1));
    // 400 units are hidden, so 0.5 gives 200. Values beyond 0 and 1 end at the nearer limit.
    for (auto [set, read, place] :
         std::vector<std::array<float, 3>>{{0.5f, 0.5f, 200}, {0, 0, 400}, {-0.3f, 0, 400}, {1.2f, 1, 0}}) {
        view->SetVerticalPosition(set);
        EXPECT_EQ(view->VerticalPosition(), read);
        EXPECT_EQ(view->content->anchoredPosition, Vec2(0, place));
    }
}

TEST_F(ScrollViewTest, TellsOncePerFrameOfWhatIsSeenAnew) {
    EXPECT_TRUE(told.empty());
    // Two changes within one frame give one call with the last value, and the second frame,
    // without a change, gives none.
    view->SetVerticalPosition(0);
    view->SetVerticalPosition(0.25f);
    app.Step(0);
    app.Step(0);
    EXPECT_EQ(told, (std::vector<float>{0.25f}));

    // Everything fits: the end is in sight, so that a list knows that it can load more.
    told.clear();
    view->content->sizeDelta.y = 80;
    app.Step(0);
    EXPECT_EQ(told, (std::vector<float>{0}));
    // With 80 in a window of 100 there is nothing to scroll, so asking for the bottom must not
    // move the content.
    view->SetVerticalPosition(0);
    EXPECT_EQ(view->content->anchoredPosition.y, 0);
}

TEST_F(ScrollViewTest, FollowsTheFingerUpToItsEnds) {
    float scale = canvas->ScaleFactor();
    Vec2 middle = MiddleOf(view);
    // Fingers move in pixels and the content in canvas units, hence the scale. The 30 sideways
    // must have no effect.
    Drag(middle, middle + Vec2(30, 200) * scale, 20);
    // The first frames only show that it is a drag.
    EXPECT_NEAR(view->content->anchoredPosition.y, 200, 10);
    EXPECT_EQ(view->content->anchoredPosition.x, 0);
    // 700 down is far more than the 200 scrolled so far, so the content stops at its top.
    Drag(middle, middle - Vec2(0, 700) * scale);
    EXPECT_EQ(view->VerticalPosition(), 1);

    view->vertical = false;
    Drag(middle, middle + Vec2(0, 200) * scale);
    EXPECT_EQ(view->VerticalPosition(), 1);
    view->vertical = true;
    view->SetEnabled(false);
    Drag(middle, middle + Vec2(0, 200) * scale);
    EXPECT_EQ(view->VerticalPosition(), 1);
}

TEST_F(ScrollViewTest, GoesOnAfterADragAndStopsAtATouch) {
    view->inertia = true;
    Vec2 middle = MiddleOf(view);
    Drag(middle, middle + Vec2(0, 100));
    float released = view->content->anchoredPosition.y;
    app.Run(0.1);
    float gliding = view->content->anchoredPosition.y;
    EXPECT_GT(gliding, released + 10);
    // The touch itself ends the glide. The position is read only afterwards, since the content may
    // still move until the finger is down.
    Tap(middle);
    float stopped = view->content->anchoredPosition.y;
    app.Run(0.5);
    EXPECT_EQ(view->content->anchoredPosition.y, stopped);

    // At a rate of 0 no speed outlasts the release.
    view->decelerationRate = 0;
    Drag(middle, middle + Vec2(0, 50));
    stopped = view->content->anchoredPosition.y;
    app.Run(0.5);
    EXPECT_EQ(view->content->anchoredPosition.y, stopped);
}

// Only its press and its end are seen.
TEST_F(ScrollViewTest, FollowsAFlickBetweenTwoFrames) {
    view->inertia = true;
    Vec2 middle = MiddleOf(view);
    // No frames lie between press and end, so the speed has to come from this single movement.
    Drag(middle, middle + Vec2(0, 60), 0);
    float released = view->content->anchoredPosition.y;
    // Up to 10 of the 60 pixels may go into telling a drag from a tap. The division turns pixels
    // into canvas units.
    EXPECT_GE(released, 50 / canvas->ScaleFactor());
    app.Run(0.1);
    EXPECT_GT(view->content->anchoredPosition.y, released + 10);
}

// A strip inside the view hands its drags on.
TEST_F(ScrollViewTest, TakesDragsThatOthersHandOn) {
    // As the nearest listener the strip gets the drag instead of the view, which moves only if the
    // three calls are passed on.
    struct Strip : Component, IBeginDrag, IDrag, IEndDrag {
        Ref<ScrollView> outer;
        void OnBeginDrag(const PointerEvent& event) override { outer->OnBeginDrag(event); }
        void OnDrag(const PointerEvent& event) override { outer->OnDrag(event); }
        void OnEndDrag(const PointerEvent& event) override { outer->OnEndDrag(event); }
    };
    auto strip = MakeWidget<Image>("strip", view->content->Owner(), {100, 500});
    strip->Owner().Add<Strip>()->outer = strip->Owner().GetInParents<ScrollView>();
    Vec2 middle = MiddleOf(view);
    Drag(middle, middle + Vec2(0, 100));
    EXPECT_LT(view->VerticalPosition(), 1);
    // The end has to be handed on as well, or the view would still take itself to be dragged.
    EXPECT_FALSE(view->Dragging());
}
