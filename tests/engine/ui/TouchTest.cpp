/*
 * Plays taps and drags on a canvas and checks which component hears of them, and in what order.
 * Small listeners write down the calls they get, and buttons count their clicks. The later tests
 * are about two taps in quick succession: when the first one changes which layer lies on top, the
 * second must not press what has just appeared under the finger. Time passes only as the tests
 * step or run the app.
 */
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/Widgets.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;

namespace {

using Strings = std::vector<std::string>;

/// Writes down what it hears.
class Watcher : public Component,
                public IPointerDown,
                public IPointerUp,
                public IPointerClick,
                public IPointerEnter,
                public IPointerExit {
public:
    Strings heard;
    void OnPointerDown(const PointerEvent&) override { heard.push_back("down"); }
    void OnPointerUp(const PointerEvent&) override { heard.push_back("up"); }
    void OnPointerClick(const PointerEvent&) override { heard.push_back("click"); }
    void OnPointerEnter(const PointerEvent&) override { heard.push_back("enter"); }
    void OnPointerExit(const PointerEvent&) override { heard.push_back("exit"); }
};

// Keeps begin and end as words but sums up the movement, as the number of OnDrag calls depends on
// the frames.
class DragWatcher : public Component, public IBeginDrag, public IDrag, public IEndDrag {
public:
    Strings heard;
    Vec2 moved{0, 0};
    void OnBeginDrag(const PointerEvent&) override { heard.push_back("begin"); }
    void OnDrag(const PointerEvent& event) override { moved += event.delta; }
    void OnEndDrag(const PointerEvent&) override { heard.push_back("end"); }
};

struct Touches : testing::Test {
    TestApp app;
    Ref<Canvas> canvas = MakeCanvas("canvas");
    Ref<Image> image = MakeWidget<Image>("image", canvas->Owner());
    // In screen pixels, like the positions that Tap and Drag take.
    Vec2 middle = MiddleOf(image);
};

}

TEST_F(Touches, ReachTheNearestListenerAbove) {
    auto watcher = image->Owner().Add<Watcher>();
    auto child = MakeWidget<Image>("child", image->Owner());
    // The child has no listener of its own, so the touch goes up to the watcher on its parent.
    Tap(child);
    EXPECT_EQ(watcher->heard, (Strings{"enter", "down", "up", "click", "exit"}));

    watcher->heard.clear();
    // The finger leaves before it is lifted: exit comes before up, and there is no click. The up
    // still goes to the one that was pressed.
    Drag(middle, middle + Vec2(500, 0));
    EXPECT_EQ(watcher->heard, (Strings{"enter", "down", "exit", "up"}));

    watcher->heard.clear();
    // A disabled listener is passed over.
    watcher->SetEnabled(false);
    Tap(child);
    EXPECT_TRUE(watcher->heard.empty());
}

// A button in a list: a small movement is still a tap, a larger one scrolls.
TEST_F(Touches, ADragTakesTheTapAwayFromAButton) {
    auto button = image->Owner().Add<Button>();
    int clicks = 0;
    auto listening = button->onClick.Add([&] { ++clicks; });
    // The list is the canvas, above the button: the button takes taps, and drags go on to the
    // list.
    auto list = canvas->Owner().Add<DragWatcher>();

    Drag(middle, middle + Vec2(0, 8));
    EXPECT_EQ(clicks, 1);
    EXPECT_TRUE(list->heard.empty());
    Drag(middle, middle + Vec2(0, 50));
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(list->heard, (Strings{"begin", "end"}));
    // 5 of the 50 pixels pass before the drag is handed out.
    EXPECT_NEAR(list->moved.y, 45, 0.01f);
}

TEST_F(Touches, AHandlerMayDestroyWhatIsTouched) {
    auto button = image->Owner().Add<Button>();
    auto listening = button->onClick.Add([&] {
        // Both go while the tap is still being delivered to a button below them, so the delivery
        // must not rely on its target afterwards.
        Destroy(canvas);
        Destroy(Ref<SceneObject>(&canvas->Owner()));
    });
    Tap(middle);
    EXPECT_FALSE(canvas);
    // Nothing is left under the finger now, and the tap must simply come to nothing.
    Tap(middle);
}

// Each tap closes a popup. Another one comes up, and below their buttons lies a third.
TEST_F(Touches, ASecondTapReachesNoOtherLayer) {
    auto below = image->Owner().Add<Button>();
    auto beside = MakeButton("beside", canvas->Owner());
    beside->GetRect().anchoredPosition.x = 200;
    Ref<SceneObject> popups[] = {&MakeCanvas("first", 1)->Owner(), &MakeCanvas("second", 1)->Owner()};
    popups[1]->SetActive(false);
    int clicks = 0;
    Subscription listening[] = {below->onClick.Add([&] { ++clicks; }), beside->onClick.Add([&] { ++clicks; }),
                                MakeButton("OK", *popups[0])->onClick.Add([&] {
                                    popups[0]->SetActive(false);
                                    popups[1]->SetActive(true);
                                }),
                                MakeButton("OK", *popups[1])->onClick.Add([&] { popups[1]->SetActive(false); })};
    Tap(middle);
    // The first tap has put the second popup under the finger. This one comes at once and must not
    // close it.
    Tap(middle);
    EXPECT_TRUE(popups[1]->ActiveSelf()) << "nobody can have read it yet";
    app.Run(0.5);
    Tap(middle);
    EXPECT_FALSE(popups[1]->ActiveSelf());
    app.Run(0.2);
    // 20 pixels away and 0.2 seconds later still counts as the same place, so the button below
    // stays untouched.
    Tap(middle + Vec2(20, 0));
    EXPECT_EQ(clicks, 0);
    Tap(beside);
    EXPECT_EQ(clicks, 1) << "whoever taps elsewhere means it";
    // Back in the middle at once, right after a tap elsewhere, the button below is reached.
    Tap(middle);
    EXPECT_EQ(clicks, 2);
}

// On a slow phone two quick taps take more than half a second of its frames.
TEST_F(Touches, ASecondTapReachesNoOtherLayerHoweverLongAFrameTakes) {
    Ref<SceneObject> popup = &MakeCanvas("popup", 1)->Owner();
    int bought = 0;
    Subscription listening[] = {MakeButton("Buy", *popup)->onClick.Add([&] { ++bought; }),
                                image->Owner().Add<Button>()->onClick.Add([&] { popup->SetActive(true); })};
    popup->SetActive(false);
    // From the release that opens the popup to the one that would buy, two frames of 0.3 pass.
    // That is 0.6, more than the 0.5 that was enough in the test before, so elapsed time alone
    // cannot decide.
    for (int taps = 0; taps < 2; ++taps) {
        Input::Current->Press(middle);
        app.Step(0.3);
        Input::Current->Release(middle);
        app.Step(0.3);
    }
    EXPECT_TRUE(popup->ActiveSelf());
    EXPECT_EQ(bought, 0);
}

TEST_F(Touches, ATapBesideWhatStaysIsMeant) {
    image->GetRect().SetSize({200, 300});
    int clicks = 0;
    Subscription listening = image->Owner().Add<Button>()->onClick.Add([&] { ++clicks; });
    MakeButton("above", MakeCanvas("second", 1)->Owner());
    Tap(middle);
    // The first tap met the button above, which is still there. This one, 100 pixels higher,
    // passes beside it and counts at once, because no layer has gone or come.
    Tap(middle + Vec2(0, 100));
    EXPECT_EQ(clicks, 1);
}
