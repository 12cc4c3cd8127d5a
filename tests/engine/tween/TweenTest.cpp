/*
 * Checks tweens and sequences by stepping a test app through exact times and comparing the moved
 * values with the callbacks told so far. Callbacks append words to one shared list, and Told
 * returns and empties it, so each check covers what happened since the last. Where no ease is set,
 * the expected values follow OutQuad: halfway from 0 to 1 gives 0.75.
 */
#include "tests/support/Test.h"

#include "engine/animation/Curve.h"
#include "engine/render/Material.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"

using namespace engine;

namespace {

// Shared by the tests of this file, so words left unread by one step would turn up in the next
// Told.
Global<std::vector<std::string>> told;
void Tell(std::string line) { told->push_back(std::move(line)); }
std::string Told() { return fmt::format("{}", fmt::join(std::exchange(*told, {}), " ")); }
std::function<void()> Teller(std::string line) {
    return [line] { Tell(line); };
}

// Hooks a word onto four stages of a tween's life, so their order and number can be read as one
// line.
TweenHandle TellingAll(TweenHandle tween, std::string name) {
    return tween.OnStart(Teller(name + ":start"))
        .OnStepComplete(Teller(name + ":step"))
        .OnComplete(Teller(name + ":complete"))
        .OnKill(Teller(name + ":kill"));
}

class Dial : public Component {
public:
    float level = 0;
    int count = 0;
    std::string text;
    Color color;
    TweenHandle running;

    float Level() const { return level; }
    void SetLevel(float value) { level = value; }
    void OnFrame() override {
        // Started from within a frame, in contrast to tweens that a test makes between frames.
        if (startInFrame) running = Tween::To(Ref(this), &Dial::level, 1, 1).Ease(Ease::Linear);
        startInFrame = false;
    }
    bool startInFrame = false;

    Routine Waits() {
        co_await Tween::To(Ref(this), &Dial::level, 1, 0.5);
        Tell("done");
        // An empty handle has nothing to wait for, so the routine goes on in the same frame.
        co_await TweenHandle();
        Tell("none");
    }
};

Ref<Dial> MakeDial() { return SceneObject::Make()->Add<Dial>(); }

}

TEST(Tween, EasesRunTheirWay) {
    struct Case {
        Ease ease;
        float t, value;
    };
    // The values follow from the usual formulas: OutQuad at 0.5 is 1 - 0.5² = 0.75, InExpo is 2 to
    // the power -5 = 0.03125. OutBack and OutElastic go above 1 on their way.
    for (auto [ease, t, value] : std::initializer_list<Case>{{Ease::Linear, 0.3f, 0.3f},
                                                             {Ease::OutQuad, 0.5f, 0.75f},
                                                             {Ease::InSine, 0.5f, 0.292893f},
                                                             {Ease::InOutCubic, 0.25f, 0.0625f},
                                                             {Ease::OutQuint, 0.5f, 0.96875f},
                                                             {Ease::InExpo, 0.5f, 0.03125f},
                                                             {Ease::InCirc, 0.6f, 0.2f},
                                                             {Ease::OutBack, 0.5f, 1.0876975f},
                                                             {Ease::OutElastic, 0.1f, 1.25f},
                                                             {Ease::OutBounce, 1 / 2.75f, 1},
                                                             {Ease::OutBounce, 1.5f / 2.75f, 0.75f},
                                                             {Ease::OutBounce, 0.9f, 0.98828f}})
        EXPECT_NEAR(Eased(ease, t), value, 2e-4) << static_cast<int>(ease);
    // Relies on InOutFlash being the last ease; one added after it would not be covered. The ends
    // must be exact so that a finished tween rests on its target, and the value just after 0 shows
    // that the start does not leap.
    for (int i = 0; i <= static_cast<int>(Ease::InOutFlash); ++i) {
        EXPECT_EQ(Eased(static_cast<Ease>(i), 0), 0);
        EXPECT_EQ(Eased(static_cast<Ease>(i), 1), 1);
        EXPECT_NEAR(Eased(static_cast<Ease>(i), 0.001f), 0, 0.05) << i;
    }
}

TEST(Tween, RunsForExactlyItsTimeFromWhereItWasMade) {
    TestApp app;
    auto dial = MakeDial();
    // Ints are eased too: after a quarter of the way from 0 to 10 the setter gets 2, not 2.5.
    auto outside = Tween::Value(0, 10, 1, [&](int number) { dial->count = number; }).Ease(Ease::Linear);
    dial->startInFrame = true;
    app.Step(0.25);
    EXPECT_EQ(dial->count, 2);
    // A tween made during a frame does not count that frame's time. It begins with the next, and
    // so ends a quarter second after the other one.
    EXPECT_EQ(dial->level, 0);
    app.Run(0.75);
    EXPECT_EQ(dial->count, 10);
    EXPECT_FALSE(outside);
    EXPECT_TRUE(dial->running);
    app.Run(0.25);
    EXPECT_EQ(dial->level, 1);
    EXPECT_FALSE(dial->running);
}

TEST(Tween, TellsInOrderAndReadsItsStartAfterTheDelay) {
    TestApp app;
    auto dial = MakeDial();
    TellingAll(Tween::To(dial, &Dial::Level, &Dial::SetLevel, 3, 1), "a").Delay(1).Ease(Ease::Linear);
    app.Step(0.5);
    // Changed during the delay, so the tween must start from 1: half a second after the delay it
    // stands at 2, midway to 3. Reading the start at creation would give 1.5.
    dial->level = 1;
    EXPECT_EQ(Told(), "");
    app.Step(1);
    EXPECT_FLOAT_EQ(dial->level, 2);
    EXPECT_EQ(Told(), "a:start");
    app.Step(9);
    EXPECT_EQ(dial->level, 3);
    EXPECT_EQ(Told(), "a:step a:complete a:kill");

    TellingAll(Tween::Fade(SceneObject::Make()->Add<CanvasGroup>(), 0, 0), "none");
    // Even with no duration nothing happens on creation, which leaves time to attach callbacks;
    // the next step, be it of zero length, tells them all.
    EXPECT_EQ(Told(), "");
    app.Step(0);
    EXPECT_EQ(Told(), "none:start none:step none:complete none:kill");
}

TEST(Tween, LoopsAlsoAcrossLongFrames) {
    TestApp app;
    auto dial = MakeDial();
    TellingAll(Tween::To(dial, &Dial::level, 1, 1), "a").Ease(Ease::Linear).Loop(3);
    app.Step(1.25);
    // The surplus of the long frame carries over: 1.25 seconds are one full loop and a quarter of
    // the second, which starts from 0 again.
    EXPECT_FLOAT_EQ(dial->level, 0.25f);
    // One frame covers the remaining loops, yet each still tells its own step.
    app.Step(5);
    EXPECT_EQ(dial->level, 1);
    EXPECT_EQ(Told(), "a:start a:step a:step a:step a:complete a:kill");

    auto swinging = Tween::To(dial, &Dial::level, 5, 1).Ease(Ease::Linear).BackAndForth();
    // From 1 to 5 and back, one second each way: 3 midway, 5 at the turn, 3 and 1 on the return,
    // then 3 again.
    for (float expected : {3.0f, 5.0f, 3.0f, 1.0f, 3.0f}) {
        app.Step(0.5);
        EXPECT_FLOAT_EQ(dial->level, expected);
    }
    // An endless tween has no end to jump to, so the value stays where it is.
    swinging.Complete();
    EXPECT_FLOAT_EQ(dial->level, 3);
    Tween::To(dial, &Dial::level, 9, 1).BackAndForth(2).Complete();
    // Two passes end where they began, so completing leaves 3, not 9.
    EXPECT_EQ(dial->level, 3);
}

TEST(Tween, StopsWhereItIsOrJumpsToTheEnd) {
    TestApp app;
    auto dial = MakeDial();
    auto start = [&](std::string name) {
        dial->level = 0;
        return TellingAll(Tween::To(dial, &Dial::level, 1, 1), name);
    };
    start("kill");
    app.Step(0.5);
    Tween::Kill(dial);
    EXPECT_FLOAT_EQ(dial->level, 0.75f);
    EXPECT_EQ(Told(), "kill:start kill:kill");

    start("jump").Delay(5);
    // Completing skips the delay and still tells the start, so listeners never see an end without
    // a beginning.
    Tween::Complete(dial);
    EXPECT_EQ(dial->level, 1);
    EXPECT_EQ(Told(), "jump:start jump:step jump:complete jump:kill");

    auto stayed = start("stay").Id("background");
    start("go");
    Tween::KillAll("background");
    // KillAll spares the tweens with the given id. "go" never ran a frame, so it tells its kill
    // but no start.
    EXPECT_EQ(Told(), "go:kill");
    Tween::Kill("background");
    EXPECT_FALSE(stayed);
    // The handle outlives its tween; calls on it then do nothing.
    stayed.Complete();
    EXPECT_EQ(dial->level, 0);
    EXPECT_EQ(Told(), "stay:kill");
}

TEST(Tween, IsFoundByWhatItWasGivenAndByWhatItMoves) {
    TestApp app;
    auto object = SceneObject::Make();
    auto group = object->Add<CanvasGroup>();
    auto rect = object->Get<Rect>();
    auto material = std::make_shared<Material>();
    auto fading = Tween::Fade(group, 0, 1);
    auto moving = Tween::MoveAnchored(rect, {1, 1}, 1);
    // Moves the transform but was given the group, and so ends with the group as well.
    auto growing = Tween::Scale(group, 2, 1);
    auto shining = Tween::To(material, "_Hue", 1, 1);
    Tween::Kill(material);
    EXPECT_FALSE(shining);
    Tween::Kill(group);
    EXPECT_FALSE(fading || growing);
    // The rect was given here, so killing the group beside it on the same object does not matter.
    // Killing the object reaches it.
    EXPECT_TRUE(moving);
    Tween::Kill(object);
    EXPECT_FALSE(moving);
}

TEST(Tween, CallbacksMayEndAnyTweenAndStartNewOnes) {
    TestApp app;
    auto dial = MakeDial();
    // The handle is captured by reference because it is assigned only after the callback is made.
    // Completing from its own update must tell each end just once.
    TweenHandle own = Tween::Pass(1).OnUpdate([&] { own.Complete(); }).OnComplete(Teller("own")).OnKill(Teller("end"));
    app.Step(0.1);
    EXPECT_EQ(Told(), "own end");

    Tween::Pass(0.1).OnComplete([&] {
        // Ends the tween below too, although its time runs out in this same frame, so it tells
        // "killed" and never completes. The tween started after KillAll is spared and takes its
        // time from the next step.
        Tween::KillAll();
        Tween::To(dial, &Dial::level, 1, 0.1).OnComplete(Teller("new"));
    });
    Tween::Pass(0.1).OnComplete(Teller("never")).OnKill(Teller("killed"));
    app.Step(0.1);
    EXPECT_EQ(Told(), "killed");
    app.Step(0.1);
    EXPECT_EQ(Told(), "new");
}

TEST(Tween, GoesOnWhileItsTargetSleepsAndEndsSilentlyWithIt) {
    TestApp app;
    auto dial = MakeDial();
    auto other = MakeDial();
    dial->Owner().SetActive(false);
    auto direct = TellingAll(Tween::To(dial, &Dial::level, 1, 1), "direct");
    // Has no target of its own; that the dial is gone can be learnt only from the Ref its setter
    // holds.
    auto loose = TellingAll(Tween::Value(0, 1, 1, [dial](float level) { dial->level = level; }), "loose");
    // Target names another dial, which lives on. The tween must still end, since what it moves is
    // destroyed.
    auto moved = TellingAll(Tween::Jump(dial, {0, 0, 9}, 1, 1, 1).Target(other), "moved");
    app.Step(0.5);
    EXPECT_FLOAT_EQ(dial->level, 0.75f);
    Told();
    Destroy(Ref(&dial->Owner()));
    app.Step(0);
    app.Step(1);
    EXPECT_FALSE(direct || loose || moved);
    // Destruction is silent: not even OnKill is told, unlike after Kill.
    EXPECT_EQ(Told(), "");
}

TEST(Tween, OnAnAbsentPartOnlyTheTimePasses) {
    TestApp app;
    // A part that is missing from the start still takes its time and completes, so what was
    // chained to it happens. This differs from a target destroyed on the way.
    Tween::Fade(Ref<CanvasGroup>(), 0, 0.5).OnComplete(Teller("faded"));
    Tween::Move(Ref<Dial>(), {1, 2, 3}, 0.5).OnComplete(Teller("moved"));
    app.Step(0.4);
    EXPECT_EQ(Told(), "");
    app.Step(0.1);
    EXPECT_EQ(Told(), "faded moved");
}

TEST(Tween, AFailingSetterIsLoggedAndEndsIt) {
    TestApp app;
    app.Expect("setter broke");
    Tween::Value(0, 1, 1, [](float) { throw std::runtime_error("setter broke"); }).OnKill(Teller("end"));
    app.Run(0.5);
    // The first failure ends the tween, so the error is logged once rather than in each frame, and
    // OnKill is still told.
    EXPECT_EQ(Told(), "end");
    EXPECT_EQ(std::count_if(app.Lines().begin(), app.Lines().end(),
                            [](const LogEntry& line) { return line.text.find("setter broke") != std::string::npos; }),
              1);
}

TEST(Tween, KeepsItsOwnTime) {
    TestApp app;
    auto dial = MakeDial();
    auto other = MakeDial();
    auto tween = Tween::To(dial, &Dial::level, 1, 1).Ease(Ease::Linear);
    Tween::To(other, &Dial::level, 1, 1).Ease(Ease::Linear).Unscaled();
    // Stops the scaled clock; the unscaled tween takes real time and reaches its half.
    app.clock.timeScale = 0;
    app.Step(0.5);
    EXPECT_EQ(dial->level, 0);
    EXPECT_FLOAT_EQ(other->level, 0.5f);
    app.clock.timeScale = 1;
    app.Step(0.25);
    tween.Pause();
    // The nine paused seconds are not made up for: the tween goes on from 0.25.
    app.Step(9);
    EXPECT_FLOAT_EQ(dial->level, 0.25f);
    tween.Resume();
    app.Step(0.25);
    EXPECT_FLOAT_EQ(dial->level, 0.5f);
}

TEST(Tween, CanBeAwaitedAndIsNotSharedByACopy) {
    TestApp app;
    auto dial = MakeDial();
    dial->running = Tween::Pass(1);
    // A copied component must not control the tween of the original, so the copied handle is
    // empty.
    EXPECT_FALSE(Clone(dial)->running);
    dial->StartRoutine(dial->Waits());
    app.Step(0.25);
    EXPECT_EQ(Told(), "");
    app.Step(0.25);
    EXPECT_EQ(Told(), "done none");
}

TEST(Tween, ReachesEveryKindOfTarget) {
    TestApp app;
    auto parent = SceneObject::Make();
    parent->transform.SetLocalPosition({10, 0, 0});
    // Sizes with fractions make rounding visible if a position is worked out from the parent and
    // back again.
    parent->Add<Rect>()->sizeDelta = {333.3f, 77.7f};
    auto object = SceneObject::Make("", parent);
    auto rect = object->Add<Rect>();
    auto dial = object->Add<Dial>();
    auto group = object->Add<CanvasGroup>();
    auto image = object->Add<Image>();
    auto label = object->Add<Label>();
    auto slider = object->Add<Slider>();
    auto material = std::make_shared<Material>();
    Transform& place = object->transform;

    struct Case {
        std::string name;
        std::function<void()> start;
        std::function<bool()> reached;
    };
    // The cases run in this order on one object and build on each other: "axes" expects the depth
    // 3 left by "world", and "scale y" the 3 left by "scale". A new case in between must keep what
    // later ones rely on.
    Case cases[] = {
        {"world", [&] { Tween::Move(object, {1, 2, 3}, 1); }, [&] { return place.Position() == Vec3(1, 2, 3); }},
        {"axes",
         [&] {
             // Snap rounds to whole units, so 7.4 ends at 7.
             Tween::MoveLocalX(rect, 7.4f, 1).Snap();
             Tween::MoveLocalY(rect, 8, 1);
         },
         [&] { return place.LocalPosition() == Vec3(7, 8, 3); }},
        {"depth alone",
         [&] {
             rect->anchorMin = rect->anchorMax = {0.9f, 0.1f};
             rect->anchoredPosition = {0.1f, 0.7f};
             // Moving in depth must leave the anchored position untouched to the last bit, hence
             // the exact comparison.
             Tween::MoveLocalZ(rect, 4, 1);
         },
         [&] { return place.LocalPosition().z == 4 && rect->anchoredPosition == Vec2(0.1f, 0.7f); }},
        {"anchored", [&] { Tween::MoveAnchored(dial, {5, 6}, 1); },
         [&] { return rect->anchoredPosition == Vec2(5, 6); }},
        {"anchors", [&] { Tween::AnchorMax(dial, {1, 0.9f}, 1); }, [&] { return rect->anchorMax == Vec2(1, 0.9f); }},
        {"size", [&] { Tween::Size(dial, {30, 40}, 1); }, [&] { return rect->sizeDelta == Vec2(30, 40); }},
        {"scale", [&] { Tween::Scale(object, 3, 1); }, [&] { return place.LocalScale() == Vec3(3); }},
        {"scale y", [&] { Tween::ScaleY(object, 1, 1); }, [&] { return place.LocalScale() == Vec3(3, 1, 3); }},
        {"angles", [&] { Tween::Rotate(object, {0, 0, 90}, 1); }, [&] { return place.LocalEuler() == Vec3(0, 0, 90); }},
        {"back to 0", [&] { Tween::RotateLocal(object, {}, 1); }, [&] { return place.Euler() == Vec3(0); }},
        {"around", [&] { Tween::RotateBy(object, {0, 0, -360}, 1); }, [&] { return place.Euler() == Vec3(0); }},
        {"look", [&] { Tween::LookAt(object, place.Position() + Vec3(5, 0, 0), 1); },
         [&] { return glm::length(place.Forward() - Vec3(1, 0, 0)) < 1e-5f; }},
        {"group", [&] { Tween::Fade(group, 0.1f, 1); }, [&] { return group->alpha == 0.1f; }},
        {"image", [&] { Tween::Fade(image, 0.1f, 1); }, [&] { return image->color == Color{1, 1, 1, 0.1f}; }},
        {"colour", [&] { Tween::Paint(label, {1, 0, 0, 1}, 1); }, [&] { return label->color == Color{1, 0, 0, 1}; }},
        {"text", [&] { Tween::Count(label, 0, 5'000'000'000, 1); }, [&] { return label->text == "5000000000"; }},
        {"slider", [&] { Tween::To(slider, &Slider::Value, &Slider::Set, 0.6, 1); },
         [&] { return slider->Value() == 0.6f; }},
        {"font size", [&] { Tween::To(label, &Label::fontSize, 50, 1); }, [&] { return label->fontSize == 50; }},
        {"material", [&] { Tween::Fade(material, 0.5f, 1); }, [&] { return material->GetColor().a == 0.5f; }},
        {"shader value", [&] { Tween::To(material, "_Hue", 2, 1); }, [&] { return material->Get<float>("_Hue") == 2; }},
    };
    for (auto& test : cases) {
        test.start();
        app.Step(0.4);
        // Shows that the value is reached over time, not at once. "around" is left out because a
        // full turn ends where it started and so looks reached from the beginning.
        EXPECT_FALSE(test.name != "around" && test.reached()) << test.name;
        app.Run(0.6);
        EXPECT_TRUE(test.reached()) << test.name;
    }
}

TEST(Tween, MovesAlongItsWay) {
    TestApp app;
    auto object = SceneObject::Make();
    auto leader = SceneObject::Make();
    Transform& place = object->transform;
    auto half = [&](TweenHandle tween) {
        tween.Ease(Ease::Linear);
        app.Step(0.5);
        Vec3 reached = place.LocalPosition();
        app.Step(0.5);
        return reached;
    };

    // Halfway through a single jump the object is at its full height of 3.
    EXPECT_EQ(half(Tween::JumpLocal(object, {8, 0, 0}, 3, 1, 1)), Vec3(4, 3, 0));
    // Speed is even over the whole length: from (8, 0, 0) the legs are 1 and 5 long, so half is 3,
    // which is 1 up and 2 forward.
    EXPECT_EQ(half(Tween::Path(object, {{8, 1, 0}, {8, 1, 5}}, 1)), Vec3(8, 1, 2));
    EXPECT_EQ(place.Position(), Vec3(8, 1, 5));

    leader->transform.SetPosition({8, 1, 9});
    Tween::MoveBeside(object, leader, {0, 2, 0}, 1).Ease(Ease::Linear);
    app.Step(0.5);
    // The goal is the leader plus the offset, (8, 3, 9), and this is midway from (8, 1, 5). The
    // goal is read anew as the leader moves, so the end lies at 45.
    EXPECT_EQ(place.Position(), Vec3(8, 2, 7));
    leader->transform.SetPosition({8, 1, 45});
    app.Step(0.5);
    EXPECT_EQ(place.Position(), Vec3(8, 3, 45));

    place.SetLocalEuler({0, 0, 350});
    Tween::RotateLocal(object, {0, 0, 30}, 1).Ease(Ease::Linear);
    app.Step(0.5);
    // Takes the short way: from 350 to 30 is 40 degrees forward, not 320 back, so the middle is
    // 370.
    EXPECT_FLOAT_EQ(place.LocalEuler().z, 370);
    app.Step(0.5);

    std::function<TweenHandle()> around[] = {[&] { return Tween::PunchScale(object, Vec3(0.5f), 1, 1); },
                                             [&] { return Tween::ShakeScale(object, Vec3(0.5f), 1); }};
    for (auto& start : around) {
        auto tween = start();
        app.Step(0.23);
        EXPECT_NE(place.LocalScale(), Vec3(1));
        tween.Complete();
        // Punching and shaking swing around the first value and must give it back, also when cut
        // short.
        EXPECT_EQ(place.LocalScale(), Vec3(1));
    }
}

TEST(Sequence, PlaysItsStepsInTheirPlaces) {
    TestApp app;
    // Each name carries the time at which the step should end, counted from the start of the
    // sequence.
    auto step = [&](std::string name, double seconds) { return Tween::Pass(seconds).OnComplete(Teller(name)); };
    auto whole = TweenSequence()
                     .Append(step("a1", 1))
                     .Join(step("b2", 2))
                     .AppendInterval(1)
                     .Append(TweenSequence().Append(step("c4", 0.5).Delay(0.5)).AppendCall(Teller("inner")))
                     .Insert(0.5, step("d1.5", 1))
                     .InsertCall(2.5, Teller("call2.5"))
                     .AppendCall(Teller("last"));
    TellingAll(whole, "whole");
    app.Step(0.9);
    EXPECT_EQ(Told(), "whole:start");
    app.Step(0.1);
    EXPECT_EQ(Told(), "a1");
    app.Step(0.5);
    EXPECT_EQ(Told(), "d1.5");
    app.Run(0.5);
    EXPECT_EQ(Told(), "b2");
    // A single long frame passes the rest; the words must still come in order of their times, with
    // the inner calls before the outer ones.
    app.Step(7);
    EXPECT_EQ(Told(), "call2.5 c4 inner last whole:step whole:complete whole:kill");
}

TEST(Sequence, StepsOnOneTargetFollowOneAnotherInAnyFrame) {
    TestApp app;
    auto dial = MakeDial();
    auto play = [&] {
        // Up from 0 to 4, then down from there to 2. The second step must start at the end of the
        // first even if no frame falls on the seam.
        return TweenSequence()
            .Append(Tween::To(dial, &Dial::level, 4, 1).Ease(Ease::Linear))
            .Append(Tween::To(dial, &Dial::level, 2, 1).Ease(Ease::Linear))
            .AppendCall(Teller("end"));
    };
    auto pulse = play().Loop();
    app.Step(0.5);
    // A round lasts 2 seconds, so steps of 1 from 0.5 alternate between 2 on the way up and 3 on
    // the way down. Each round starts from 0 again, not from the 2 where the last one ended.
    for (float expected : {2.0f, 3.0f, 2.0f, 3.0f}) {
        EXPECT_FLOAT_EQ(dial->level, expected);
        app.Step(1);
    }
    pulse.Kill();
    Told();

    dial->level = 0;
    auto swing = play().BackAndForth(2);
    app.Step(1.5);
    EXPECT_FLOAT_EQ(dial->level, 3);
    // At 2.5 seconds the way back has run for 0.5, which mirrors second 1.5 and gives 3 again.
    app.Step(1);
    EXPECT_FLOAT_EQ(dial->level, 3);
    app.Step(1);
    EXPECT_FLOAT_EQ(dial->level, 2);
    app.Step(1);
    EXPECT_EQ(dial->level, 0);
    EXPECT_FALSE(swing);
    // The call is told on the way forward but not again on the way back.
    EXPECT_EQ(Told(), "end");

    play().Complete();
    EXPECT_EQ(dial->level, 2);
    EXPECT_EQ(Told(), "end");
}

TEST(Sequence, GoesOnWithoutAStepWhoseTargetIsGone) {
    TestApp app;
    auto gone = MakeDial();
    auto kept = MakeDial();
    auto whole = TweenSequence()
                     .Append(Tween::To(gone, &Dial::level, 1, 1).OnComplete(Teller("gone")))
                     .Append(Tween::To(kept, &Dial::level, 1, 1).OnComplete(Teller("kept")))
                     .Ease(Ease::InQuad);
    // Steps belong to their sequence, so killing by target does not take one out, and "kept" is
    // still told.
    Tween::Kill(kept);
    app.Step(0.5);
    Destroy(Ref(&gone->Owner()));
    app.Run(1.5);
    EXPECT_EQ(Told(), "kept");
    EXPECT_FALSE(whole);
}

TEST(Tween, ACurveMayEndWhereItBegan) {
    TestApp app;
    auto object = SceneObject::Make();
    Tween::Scale(object, 3, 1).Ease(Curve({{0, 0}, {0.5f, 1}, {1, 0}}));
    app.Step(0.5);
    // The curve decides where the tween ends: 1 at half time gives the full scale of 3, and 0 at
    // the end leads back to 1. Forcing the target at the end would break such pulses.
    EXPECT_EQ(object->transform.LocalScale(), Vec3(3));
    app.Step(0.5);
    EXPECT_EQ(object->transform.LocalScale(), Vec3(1));
}
