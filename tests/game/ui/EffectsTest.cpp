/*
 * Runs the visual effects of widgets on a simulated clock and compares scale, position, colour and
 * material values with figures expected at chosen moments. The fixture supplies a new app, canvas
 * and button for each test; a test adds an effect to one of them, lets time pass and reads the
 * result. Time adds up within a test, so a changed duration shifts the later checks too.
 * Tolerances leave room for values that are read in the middle of a movement.
 */
#include "engine/render/Material.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/Widgets.h"
#include "game/ui/effects/AnimationEventHandler.h"
#include "game/ui/effects/CollectButtonShine.h"
#include "game/ui/effects/PlayEvent.h"
#include "game/ui/effects/RandomAnimationOffset.h"
#include "game/ui/effects/RenderParticlesEffect.h"
#include "game/ui/effects/Rotate.h"
#include "game/ui/effects/SelfRotation.h"
#include "game/ui/effects/ShineAnimator.h"
#include "game/ui/effects/SizeSlider.h"
#include "game/ui/effects/UIEffects.h"
#include "game/ui/effects/UI_RandomScale.h"
#include "game/ui/effects/VFX_EvenSpaceObjectsBetweenPoints.h"
#include "game/ui/effects/VFX_UI_Button.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;
using namespace ui;

namespace {

using Hop = ButtonEffects_JumpStretchSqueeze;

struct Effects : testing::Test {
    Ref<SceneObject> Widget() { return &MakeWidget<Rect>("Widget", screen)->Owner(); }
    /// How high the button gets.
    float Watch(double seconds) {
        // Watching also advances the app, so these seconds count towards later checks. Starting at
        // 0 means that a button which only sinks below its rest is reported as 0.
        float highest = 0;
        for (double time = 0; time < seconds; time += 0.01) {
            app.Step(0.01);
            highest = std::max(highest, object.transform.LocalPosition().y);
        }
        return highest;
    }
    float Scale() const { return object.transform.LocalScale().x; }

    // The order of these members matters: the canvas needs the app, the button needs the canvas,
    // and the last reference is taken from the button.
    TestApp app;
    SceneObject& screen = MakeCanvas("Screen")->Owner();
    Ref<Button> button = MakeButton("Button", screen);
    SceneObject& object = button->Owner();
};

}

TEST_F(Effects, AButtonHopsOnceOrUntilItIsStopped) {
    auto hop = object.Add<Hop>();
    // Each pair is the time to run and the width at its end, so the widths are read at 0.1, 0.3,
    // 0.8 and 1.0 seconds of one hop.
    for (auto [seconds, width] : {std::pair(0.1, 1.2f), {0.2, 0.8f}, {0.5, 1.2f}, {0.2, 1.0f}}) {
        app.Run(seconds, 0.005);
        EXPECT_NEAR(Scale(), width, 0.04);
    }
    EXPECT_NEAR(Watch(2), 0, 0.01);

    hop->StartAnimation(0.3, 40); // each begins in the air
    EXPECT_GT(Watch(3), 35);
    // Switching the object off and on must not end the repeated hops: they are still seen more
    // than two seconds later.
    object.SetActive(false);
    object.SetActive(true);
    app.Run(2);
    EXPECT_GT(Watch(1), 35);
    hop->StopAnimation();
    app.Run(1);
    EXPECT_NEAR(object.transform.LocalPosition().y, 0, 0.01);
    EXPECT_EQ(Scale(), 1);
}

TEST_F(Effects, ACollectButtonGleamsAndHopsOnlyWhileItCanBePressed) {
    auto shine = Widget();
    object.Add<CollectButtonShine>([&](CollectButtonShine& made) {
        made.shine = shine;
        made.offset = 100;
        // Equal limits leave the random delay no choice, which makes the moments below
        // predictable.
        made.duration = made.minDelay = made.maxDelay = 1;
        made.collectButton = button;
        made.buttonEffectsJumpStretchSqueeze = object.Add<Hop>();
        made.disabledBg = Widget();
        made.disabledBg->SetActive(false);
    });
    EXPECT_NEAR(Watch(2.3), 20, 0.5);
    EXPECT_EQ(shine->transform.LocalPosition().x, -100);
    button->interactable = false;
    EXPECT_NEAR(Watch(1.2), 0, 0.01);
    // By now 3.5 seconds have passed. With a delay and a sweep of one second each in turn, 2.3
    // falls into a delay, with the shine at -100, and 3.5 into the middle of the second sweep,
    // near 0. So the shine has moved on although the hop was held back.
    EXPECT_NEAR(shine->transform.LocalPosition().x, 0, 10);
    button->interactable = true;
    EXPECT_NEAR(Watch(1), 20, 0.5);
}

TEST_F(Effects, APressedButtonGivesWayUntilItsFlashIsOver) {
    auto effect = object.Add<VFX_UI_Button>([&](VFX_UI_Button& made) {
        made.pressScale = 0.8f;
        made.pressDuration = 1;
        made.buttonImageHighlight = MakeWidget<Image>("Flash", object);
    });
    EXPECT_EQ(effect->buttonImageHighlight->color.a, 0);
    Tap(button);
    // One second apart: pressed with the flash at its brightest, still pressed with the flash
    // gone, then back at full size.
    for (auto [scale, alpha] : {std::pair(0.8f, 1), {0.8f, 0}, {1.0f, 0}}) {
        app.Run(1);
        EXPECT_NEAR(Scale(), scale, 0.02);
        EXPECT_NEAR(effect->buttonImageHighlight->color.a, alpha, 0.1);
    }
    effect->SetEnabled(false);
    Tap(button);
    app.Run(1);
    EXPECT_EQ(Scale(), 1);
}

TEST_F(Effects, ItemsComeInOneAfterTheOtherEachTime) {
    auto first = Widget(), second = Widget();
    auto intro = screen.Add<UIEffects>([&](UIEffects& made) { made.itemsToScale = {first, second}; });
    // The second round proves the reset: the second item ended the first round above 0.5 and has
    // to be at 0 again 0.35 seconds after enabling.
    for (int time = 0; time < 2; ++time) {
        intro->SetEnabled(false);
        intro->SetEnabled(true);
        app.Run(0.35);
        EXPECT_GT(first->transform.LocalScale().x, 0.5);
        EXPECT_EQ(second->transform.LocalScale().x, 0);
        app.Run(0.3);
        EXPECT_GT(second->transform.LocalScale().x, 0.5);
    }
}

TEST_F(Effects, AShineMovesInItsOwnMaterial) {
    auto shared = std::make_shared<Material>();
    shared->Set("_ShineIntensity", 0.7f);
    shared->Set("_ShineOffset", 0.0f);
    auto image = object.Get<Image>();
    image->material = shared;
    // The line climbs from 0 to 1 in two seconds, so after one second the offset is 0.5. The
    // shared material must keep its 0, or other images that use it would shine along.
    auto shine = object.Add<ShineAnimator>([](ShineAnimator& made) { made.animation = Curve::Line(0, 0, 2, 1); });
    app.Run(1);
    EXPECT_NEAR(image->material->Get<float>("_ShineOffset"), 0.5, 0.02);
    EXPECT_EQ(shared->Get<float>("_ShineOffset"), 0);
    // Switching off sets the intensity to 0, and switching on has to bring back the 0.7 the
    // material came with.
    for (bool isOn : {false, true}) {
        shine->SetEnabled(isOn);
        EXPECT_EQ(image->material->Get<float>("_ShineIntensity"), isOn ? 0.7f : 0);
    }
}

TEST_F(Effects, ObjectsStandAlongAnEdgeAlsoWhenThereIsOnlyOne) {
    auto spread = screen.Add<VFX_EvenSpaceObjectsBetweenPoints>();
    spread->rectTransform = screen.Get<Rect>();
    // Each round adds one object. Three leave two gaps of 1080 / 2 = 540; a single one has no gap
    // to divide by and stands at the start.
    for (const std::vector<float>& places : {std::vector<float>{0}, {0, 1080}, {0, 540, 1080}}) {
        spread->objectList.push_back(Widget());
        app.Run(0.1);
        for (size_t i = 0; i < places.size(); ++i)
            EXPECT_LT(glm::distance(Vec2(spread->objectList[i]->transform.Position()), {places[i], 0}), 0.1);
    }
}

TEST_F(Effects, ABarStaysBetweenItsSizes) {
    auto bar = Widget()->Add<SizeSlider>([](SizeSlider& made) { made.minVector = {20, 100}; });
    // Half way is 20 + 0.5 * (100 - 20) = 60. A value above 1 stops at the full width, and NAN
    // falls back to the smallest.
    for (auto [value, width] : {std::pair(0.5f, 60), {1.5f, 100}, {NAN, 20}}) {
        bar->SetValue(value);
        EXPECT_EQ(bar->rectTransform->Size(), Vec2(width, 100));
    }
}

TEST_F(Effects, ClipsSwitchFlagsAndRaiseEventsOutOfStep) {
    AnimatorController controller{
        .clips = {{.name = "Glow", .loop = true, .events = {{1, "SetParameterTrue", "Seen"}, {1, "PlayEventAction"}}}}};
    auto animator = object.Add<Animator>();
    animator->controller = std::make_shared<AnimatorController>(controller);
    object.Add<AnimationEventHandler>();
    object.Add<RandomAnimationOffset>();
    int calls = 0;
    Subscription listening = object.Add<PlayEvent>()->action.Add([&] { ++calls; });
    // Stops short of the events' time of 1, so they can only have been raised because the clip did
    // not begin at its start.
    app.Run(0.98);
    EXPECT_TRUE(animator->GetBool("Seen"));
    EXPECT_EQ(calls, 1);
}

TEST_F(Effects, RotatorsKeepToTheirAxes) {
    auto globe = Widget()->Add<Rotate>();
    auto rays = object.Add<SelfRotation>();
    app.Run(0.5);
    rays->Rotate(false);
    app.Run(0.5);
    EXPECT_NEAR(globe->Place().Euler().y, 100, 2);
    EXPECT_NEAR(rays->Place().Euler().z, 125, 5);
}

TEST_F(Effects, ParticlesInAnImageHideOnTheTimeOfTheFirstPlay) {
    auto effect = SceneObject::Make("Effect")->Add<RenderParticlesEffect>([&](RenderParticlesEffect& made) {
        made.particlesCamera = made.Owner().Add<Camera>();
        made.targetImage = MakeWidget<RawImage>("Image", screen);
        // The empty first entry checks that a missing particle system is passed over.
        made.particleSystems = {{}, made.Owner().Add<ParticleSystem>()};
    });
    std::string hidden;
    effect->Play([&] { hidden += "first"; });
    EXPECT_EQ(effect->targetImage->texture, effect->particlesCamera->target);
    EXPECT_EQ(effect->targetImage->texture->Height(), 2160);
    app.Run(2);
    // The new callback replaces the first one, but the time does not start again: the effect is
    // hidden 2.6 seconds after the first play, only 0.6 after this one.
    effect->Play([&] { hidden += "second"; });
    app.Run(0.6);
    EXPECT_EQ(hidden, "second");
    EXPECT_FALSE(effect->Owner().ActiveSelf());

    effect->Play();
    // Together with the check above, this places the moment of hiding between 2.4 and 2.6 seconds.
    app.Run(2.4);
    EXPECT_TRUE(effect->Owner().ActiveSelf());
}
