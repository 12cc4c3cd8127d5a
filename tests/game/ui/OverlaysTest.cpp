/*
 * Checks things that lie above a screen for a while: popups that move in and out, tooltips,
 * widgets lifted over a shade, and holds on the back key. What they share is an end that can be
 * interrupted or come twice, so the tests show again while hiding, raise the same widget twice or
 * destroy an object in mid-move. Afterwards the state before has to be restored.
 */
#include "engine/animation/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/HitTest.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/Tooltip.h"
#include "game/ui/popup/InOutAnimation.h"
#include "game/ui/widgets/Lift.h"
#include "game/ui/widgets/PopInAnimator.h"
#include "game/ui/widgets/UiTransitionHelper.h"
#include "tests/game/ui/Phone.h"
#include "tests/support/Screens.h"
#include "tests/support/Touch.h"

using namespace ui;

TEST(InOutAnimation, SwitchesOffAfterItsDelayUnlessItIsShownAgain) {
    TestApp app;
    PopupCard card = MakeCard("Gift", {.title = "Gift"});
    auto popup = card.root.Add<InOutAnimation>([&](InOutAnimation& made) { made.anim = Animate(card); });
    popup->PlayOutAnim();
    app.Run(0.4);
    // At 0.4 seconds the card can no longer be read but its object is still active; it is switched
    // off by 0.6.
    EXPECT_TRUE(card.root.ActiveSelf());
    EXPECT_FALSE(LabelReading("Gift"));
    popup->PlayInAnim();
    app.Run(1);
    EXPECT_TRUE(LabelReading("Gift"));
    popup->PlayOutAnim();
    app.Run(0.6);
    EXPECT_FALSE(card.root.ActiveSelf());
    // The switch-off that is pending from this call must not hit the popup shown right after it.
    popup->PlayOutAnim();
    popup->PlayInAnim();
    app.Run(1);
    EXPECT_TRUE(LabelReading("Gift"));
}

TEST(PopInAnimator, WaitsAFrameAndFollowsItsCurveShortOfTheLastKey) {
    TestApp app;
    auto pop = SceneObject::Make()->Add<PopInAnimator>();
    pop->animCurve = Curve::Line(0, 1, 1, 5);
    pop->Place().SetLocalScale(9.0f);
    pop->StartRoutine(pop->PopInRoutine(0));
    // The 9 set above lasts for the frame of waiting. Then the curve gives 1, 2, 3 and 4 at steps
    // of 0.25, and the scale stays at 4: the 5 of the last key is not applied.
    for (float scale : {9, 1, 2, 3, 4, 4}) {
        EXPECT_FLOAT_EQ(pop->Place().LocalScale().z, scale);
        app.Step(0.25);
    }
}

TEST(TabUnavailableTooltip, ShowsWholeAboveTheOutermostTabAndLeaves) {
    struct ScrapTooltip : TabUnavailableTooltip {
        void SetDescriptionText() override { descriptionText->text = "A champ on sale can't be scrapped."; }
    };
    TestApp app;
    Page page = MakePage("Champ");
    for (const char* name : {"Info", "Sell", "Recruit"}) Tab(page.footer, "star", name);
    auto tooltip = MakeTabTooltip<ScrapTooltip>(Tab(page.footer, "fire", "Scrap")->Owner());
    tooltip->Show(nullptr);
    app.Run(0.3);
    tooltip->Hide();
    app.Run(0.1);
    // Shown again 0.1 seconds into hiding. No time passes before the checks, so it must be whole
    // at once.
    tooltip->Show(nullptr);
    ExpectNoScreenFaults("tooltip");
    EXPECT_TRUE(LabelReading("A champ on sale can't be scrapped."));
    tooltip->Hide();
    app.Run(0.3);
    EXPECT_FALSE(tooltip->Owner().ActiveSelf());
}

TEST(Lift, LetsWidgetsBeTouchedAboveAShadeAndLeavesThemAsTheyWere) {
    TestApp app;
    Page page = MakePage("Home");
    SceneObject &plain = Tappable(page.body, "Play")->Owner(), &layered = Tappable(page.body, "Shop")->Owner();
    auto own = layered.Add<Canvas>([](Canvas& canvas) { canvas.sortingOrder = 7; });
    Cover(MakeLayer("Guide", SortingOrder::Guide), Tone::Shade);
    app.Step(0);
    auto reachable = [](SceneObject& button) { return TapTargetAt(MiddleOf(Ref(&button))) == &button; };
    Lift lift;
    // The second raise of the same button must not take the raised order for its own, or putting
    // back would not restore the 7.
    for (SceneObject* button : {&plain, &layered, &layered}) lift.Raise(button);
    EXPECT_TRUE(reachable(plain) && reachable(layered));
    lift.PutBack();
    // The plain button had no canvas, so the one it got for lifting has to be gone.
    EXPECT_FALSE(reachable(plain) || reachable(layered) || plain.Get<Canvas>());
    EXPECT_EQ(own->sortingOrder, 7);
}

TEST(BackKeyBlock, HoldsUntilTheLastOneIsGone) {
    Phone phone;
    PopUp::ShowPopUp("Hello", "", "Ok");
    // Optionals let each block end at a chosen moment rather than at the end of the test.
    std::optional<BackKeyBlock> first(std::in_place), second(std::in_place);
    first.reset();
    phone.PressBack();
    EXPECT_TRUE(PopUp::IsPopUpShowing());
    second.reset();
    phone.PressBack();
    EXPECT_FALSE(PopUp::IsPopUpShowing());
}

TEST(UiTransitionHelper, AMoveEndsWithItsObject) {
    TestApp app;
    int ends = 0;
    auto listening = UiTransitionHelper::OnTweenAnimationCompletedEvent->Add([&] { ++ends; });
    auto object = SceneObject::Make("header");
    UiTransitionHelper::TweenMoveHorizontal(object, 100, 1);
    app.Run(0.5);
    Destroy(object);
    // Runs past the time the move would have needed, so a second end would be counted.
    app.Run(2);
    EXPECT_FALSE(*UiTransitionHelper::IsInTransition);
    EXPECT_EQ(ends, 1);
}
