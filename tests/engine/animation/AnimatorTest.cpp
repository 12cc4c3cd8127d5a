/*
 * Checks how an Animator plays its clips, follows triggers and transitions and calls the game
 * through events. MakeChest builds an object with the animator and a Chest, whose handlers write
 * into the shared list `told`. Told joins that list and empties it, so each check sees only what
 * has happened since the one before. The animator has to be on the object before the Chest, which
 * looks it up in OnCreated.
 */
#include "engine/animation/Animator.h"

#include "tests/support/Test.h"

using namespace engine;

namespace {

Global<std::vector<std::string>> told;
void Tell(std::string line) { told->push_back(std::move(line)); }
std::string Told() { return fmt::format("{}", fmt::join(std::exchange(*told, {}), " ")); }

class Chest : public Component {
public:
    Ref<Animator> animator;

    void OnCreated() override {
        animator = Get<Animator>();
        for (auto name : {"one", "two", "three"}) animator->On(name, this, &Chest::Count);
        animator->On("OpenComplete", this, &Chest::OpenComplete);
        animator->On("Close", this, &Chest::Close);
        animator->On("Hide", this, &Chest::Hide);
    }
    void Count(const std::string& text) { Tell(text); }
    void OpenComplete() { Tell("opened"); }
    void Close() {
        Tell("close");
        animator->Play("closed");
    }
    void Hide() {
        Tell("hide");
        Owner().SetActive(false);
    }
};

Ref<Animator> MakeChest(AnimatorController controller) {
    auto object = SceneObject::Make("chest");
    auto animator = object->Add<Animator>(
        [&](Animator& made) { made.controller = std::make_shared<AnimatorController>(std::move(controller)); });
    object->Add<Chest>();
    return animator;
}

// The animator begins in "closed", the first clip. "open" lasts 2 seconds, has its event at the
// very end and leads to "waiting", which is the state name of the clip "Chest Idle".
AnimatorController ChestTable() {
    return {.clips = {{.name = "closed"},
                      {.name = "open", .length = 2, .events = {{2, "OpenComplete"}}, .next = "waiting"},
                      {.name = "Chest Idle", .length = 0.5f, .loop = true, .state = "waiting"}}};
}

}

TEST(Animator, ATriggerPlaysItsClipWhoseEventsCallTheGame) {
    TestApp app;
    auto animator = MakeChest(ChestTable());
    app.Step(1);
    animator->SetTrigger("open");
    EXPECT_TRUE(animator->GetBool("open"));
    // After 1.95 of 2 seconds the trigger is used up, but the event at 2 is still ahead.
    app.Run(1.95);
    EXPECT_FALSE(animator->GetBool("open"));
    EXPECT_EQ(animator->Clip()->name, "open");
    EXPECT_EQ(Told(), "");
    app.Run(0.05);
    EXPECT_EQ(Told(), "opened");
    // 1.25 seconds in a loop of 0.5 give 1.25 / 0.5 = 2.5: the normalized time counts the whole
    // passes too.
    app.Run(1.25);
    EXPECT_EQ(animator->Clip()->State(), "waiting");
    EXPECT_NEAR(animator->NormalizedTime(), 2.5, 1e-4);
    EXPECT_EQ(Told(), "");
}

TEST(Animator, CallsEachEventOnceAPassInOrder) {
    // The events are listed out of order but called by their time. 2.5 seconds hold two full
    // passes, "a b c" twice, and half of a third, in which a at 0 and b at 0.5 are due. The
    // largest frame covers all of it in a single step.
    AnimatorController table{.clips = {{.name = "steps",
                                        .length = 1,
                                        .loop = true,
                                        .events = {{0.5f, "two", "b"}, {1, "three", "c"}, {0, "one", "a"}}}}};
    for (double frame : {1.0 / 60, 0.25, 2.5}) {
        TestApp app;
        MakeChest(table);
        app.Run(2.5, frame);
        EXPECT_EQ(Told(), "a b c a b c a b") << frame;
    }
}

TEST(Animator, AnEventMayBeginAnotherStateOrEndItAll) {
    TestApp app;
    auto animator = MakeChest({.clips = {{.name = "open", .events = {{0.1f, "Close"}, {0.2f, "OpenComplete"}}},
                                         {.name = "closed", .events = {{0.5f, "Hide"}, {0.5f, "OpenComplete"}}}}});
    // The event at 0.1 plays "closed", so the one at 0.2 of the clip left behind is dropped. The
    // rest of the long step doesn't reach the events of the new state either.
    app.Step(10);
    EXPECT_EQ(Told(), "close");
    EXPECT_EQ(animator->Clip()->name, "closed");
    // Hide switches the object off, which drops even the event that is due at the same moment.
    app.Step(10);
    EXPECT_EQ(Told(), "hide");
    app.Step(10);
    EXPECT_EQ(Told(), "");
}

TEST(Animator, StatesWithoutLengthOrNameDontHoldTheFrame) {
    TestApp app;
    // "a" and "b" have no length and lead to each other, so following them until time is used up
    // would never end the frame.
    auto animator = MakeChest({.clips = {{.name = "a", .length = 0, .next = "b"},
                                         {.name = "b", .length = 0, .next = "a"},
                                         {.name = "c", .next = "unknown"}}});
    app.Run(0.1);
    animator->Play("c");
    app.Run(2);
    // A next state that doesn't exist is logged, and the clip stays the current one.
    EXPECT_EQ(animator->Clip()->name, "c");
    EXPECT_TRUE(app.Logged("no state \"unknown\""));
}

TEST(Animator, FollowsItsTransitions) {
    TestApp app;
    auto animator = MakeChest({.clips = {{"idle"}, {"run"}, {"hit"}},
                               .transitions = {{.parameter = "Moving", .to = "run", .from = "idle"},
                                               {.parameter = "Moving", .to = "idle", .when = false, .from = "run"},
                                               {.parameter = "Forehand", .to = "hit", .from = "run"}}});
    auto state = [&] {
        app.Step(0.01);
        return animator->Clip()->name;
    };
    // The only transition for this trigger starts from "run", so it stays set while the animator
    // is idle.
    animator->SetTrigger("Forehand");
    EXPECT_EQ(state(), "idle");
    animator->SetBool("Moving", true);
    // One transition is followed in each step: first Moving leads to "run", then the waiting
    // trigger leads on to "hit" and is used up.
    EXPECT_EQ(state(), "run");
    EXPECT_EQ(state(), "hit");
    EXPECT_FALSE(animator->GetBool("Forehand"));

    // A state may be named with its layer in front. The trigger is taken back before a step can
    // use it, so the state stays "run".
    animator->Play("Base Layer.run", 0.5f);
    animator->SetTrigger("Forehand");
    animator->ResetTrigger("Forehand");
    animator->SetTrigger("");
    EXPECT_EQ(state(), "run");
    using Call = Animator::TriggerCall;
    // Setting and resetting are both recorded in order, with true for a set, and a trigger that
    // has been used up stays in the record.
    EXPECT_EQ(animator->TriggerCalls(),
              (std::vector<Call>{{"Forehand", true}, {"Forehand", true}, {"Forehand", false}}));
}

TEST(Animator, ShowsAnyMomentWhileItIsHeld) {
    TestApp app;
    auto animator = MakeChest(ChestTable());
    // At speed 0 the time stays where Play has put it, however long the step, and no event is
    // called, not even at 1.0 where "open" has one.
    animator->speed = 0;
    for (float at : {0.25f, 1.0f, 0.0f}) {
        animator->Play(Animator::Hash("open"), at);
        app.Step(5);
        EXPECT_EQ(animator->StateHash(), Animator::Hash("Base Layer.open"));
        EXPECT_FLOAT_EQ(animator->NormalizedTime(), at);
    }
    EXPECT_EQ(Told(), "");
    animator->speed = 2;
    // From 0 at speed 2, one second covers the 2 seconds of the clip and so reaches its event.
    app.Step(1);
    EXPECT_EQ(Told(), "opened");
}

TEST(Animator, BeginsAnewWithItsObjectOrAnotherController) {
    TestApp app;
    auto animator = MakeChest(ChestTable());
    animator->SetInt("count", 3);
    animator->SetTrigger("open");
    app.Step(1);
    // Switching the component off and on keeps the state and the parameters; doing so with the
    // whole object begins anew, in the first clip and with the count at 0.
    animator->SetEnabled(false);
    animator->SetEnabled(true);
    EXPECT_EQ(animator->Clip()->name, "open");
    EXPECT_EQ(animator->GetInt("count"), 3);
    animator->Owner().SetActive(false);
    animator->Owner().SetActive(true);
    EXPECT_EQ(animator->Clip()->name, "closed");
    EXPECT_EQ(animator->GetInt("count"), 0);

    animator->Play("open");
    auto dance = std::make_shared<AnimatorController>();
    dance->clips = {{.name = "dance", .length = 3, .events = {{1, "OpenComplete"}}}};
    // Another controller takes effect without a step and begins in its own first clip.
    animator->controller = dance;
    EXPECT_EQ(animator->Clip()->name, "dance");
    EXPECT_EQ(animator->ClipLength("dance", 10), 3);
    // The second argument is the answer for a clip that the controller doesn't have.
    EXPECT_EQ(animator->ClipLength("open", 10), 10);
    app.Step(1);
    EXPECT_EQ(Told(), "opened");

    animator->controller = nullptr;
    animator->SetTrigger("open");
    app.Step(1);
    EXPECT_EQ(animator->NormalizedTime(), 0);
}

TEST(Animator, ACopyAnswersForItself) {
    TestApp app;
    auto animator = MakeChest(ChestTable());
    animator->SetTrigger("open");
    auto copy = Clone(animator);
    EXPECT_TRUE(copy->TriggerCalls().empty());
    copy->Play("open");
    // With the original gone, the single "opened" can only come from the copy.
    Destroy(Ref(&animator->Owner()));
    app.Run(2);
    EXPECT_EQ(Told(), "opened");
}
