// What hooks and routines do to the scene while parts of it are ending.

#include "tests/support/Test.h"

using namespace engine;

namespace {

// Lets each test put its own code into the hooks. The functions get the component they run on, so
// one lambda needs no reference to it.
struct Hooks : Component {
    std::function<void(Hooks&)> onDisabled, onDestroyed;
    int frames = 0;

    void OnFrame() override { ++frames; }
    void OnDisabled() override {
        if (onDisabled) onDisabled(*this);
    }
    void OnDestroyed() override {
        if (onDestroyed) onDestroyed(*this);
    }

    // frames never falls below 0, so this holds its argument until the routine is ended from
    // outside. The argument lives in the coroutine's frame and is released with it.
    Routine Hold(std::shared_ptr<void>) {
        co_await Until([this] { return frames < 0; });
    }
    Routine Count(std::shared_ptr<int> count, bool hides) {
        if (hides) Owner().SetActive(false);
        // Counts after each wait, so a routine that ends at its first wait leaves 0.
        for (;; ++*count) co_await NextFrame();
    }
};

struct Ending : testing::Test {
    // The members are complete by now, so each component starts a test with one frame counted.
    Ending() { app.Step(0.1); }

    // Declared before app and thus destroyed after it: a hook run while the app is taken down
    // still finds its counter.
    int otherEnded = 0;
    TestApp app;
    Ref<SceneObject> parent = SceneObject::Make("parent"), object = SceneObject::Make("object", parent);
    Ref<Hooks> hooks = object->Add<Hooks>(), sibling = object->Add<Hooks>();
    Ref<Hooks> other = SceneObject::Make("other", parent)->Add<Hooks>([this](Hooks& made) {
        made.onDestroyed = [this](Hooks&) { ++otherEnded; };
    });
};

}

TEST_F(Ending, WhatIsBeingDestroyedCannotBeWoken) {
    // Tries to undo the ending from inside. The next hook goes further, showing its object and
    // destroying it a second time.
    sibling->onDisabled = [](Hooks& self) { self.SetEnabled(true); };
    Destroy(sibling);
    hooks->onDisabled = [](Hooks& self) {
        self.Owner().SetActive(true);
        Destroy(&self.Owner());
    };
    Destroy(object);
    // other is left, and neither attempt may bring the object back or take it away twice.
    EXPECT_EQ(parent->ChildCount(), 1);
    app.Run(0.1);
    EXPECT_EQ(parent->ChildCount(), 1);
}

TEST_F(Ending, AnObjectThatShowsItselfAgainKeepsAllItsComponentsRunning) {
    hooks->onDisabled = [](Hooks& self) { self.Owner().SetActive(true); };
    object->SetActive(false);
    app.Step(0.1);
    // One frame from the setup and one from here: sibling must not be left disabled because hooks
    // turned the object on again halfway.
    EXPECT_EQ(sibling->frames, 2);
}

TEST_F(Ending, WhatADestroyHookDestroysGetsItsOwn) {
    StartPersistent(other->Hold(nullptr));
    // Destroys another object, one with a routine still running on it, in the middle of an ending.
    // Its hook has to come exactly once.
    hooks->onDestroyed = [&](Hooks&) { Destroy(&other->Owner()); };
    Destroy(hooks);
    app.Run(0.1);
    EXPECT_EQ(otherEnded, 1);
}

TEST_F(Ending, WhatAScopeGuardDestroysGetsItsHook) {
    StartPersistent(other->Hold(nullptr));
    // A shared pointer calls its deleter even for null. The routine's frame has the last copy, so
    // other is destroyed while this routine is being taken down.
    StartPersistent(hooks->Hold({nullptr, [&](void*) { Destroy(&other->Owner()); }}));
    Destroy(object);
    app.Run(0.1);
    EXPECT_EQ(otherEnded, 1);
}

TEST_F(Ending, ARoutineEndsWhenItsHandleGetsAnotherOrItHidesItsObject) {
    auto first = std::make_shared<int>(), second = std::make_shared<int>(), hidden = std::make_shared<int>();
    Running handle;
    hooks->StartRoutine(handle, hooks->Count(first, false));
    // Filling the handle again ends the first routine before its wait is over, so it counts 0 and
    // this one 1.
    hooks->StartRoutine(handle, hooks->Count(second, false));
    // Hides its own object from inside its start and ends at the first wait, also with 0.
    other->StartRoutine(other->Count(hidden, true));
    app.Step(0.1);
    EXPECT_EQ(std::tuple(*first, *second, *hidden), std::tuple(0, 1, 0));
}
