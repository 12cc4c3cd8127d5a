/*
 * Runs coroutines frame by frame and compares the order of what they tell. Routines and guards add
 * lines to one shared list, and Told joins and empties it, so each check covers what happened
 * since the last one. Routines started on a component are bound to its object's activity, while
 * those from StartPersistent outlast it. Step moves a single frame by a given time, and Run lets
 * some time pass.
 */
#include "tests/support/Test.h"

using namespace engine;

namespace {

Global<std::vector<std::string>> told;
void Tell(std::string line) { told->push_back(std::move(line)); }
std::string Told() { return fmt::format("{}", fmt::join(std::exchange(*told, {}), " ")); }

// Tells its line when the coroutine's frame is destroyed, so the trace shows the end of a routine
// whether it ran through or was stopped halfway.
struct Guard {
    std::string line;
    ~Guard() { Tell(line); }
};

class Worker : public Component {
public:
    // StopsItself needs its own handle here while it is still inside the start, so StartRoutine
    // has to fill it before the body runs.
    Running work;

    Routine Steps(std::string label) {
        Guard guard{label + ":end"};
        Tell(label + ":0");
        for (int i = 1; i <= 3; ++i) {
            co_await NextFrame();
            Tell(label + ":" + std::to_string(i));
        }
    }
    Task<int> Sum(int a, int b) {
        co_await NextFrame();
        co_return a + b;
    }
    Routine Outer() {
        // Stands before the first wait, so it is told last: the inner routine is taken down before
        // the outer one.
        Guard guard{"outer:end"};
        Tell(std::to_string(co_await Sum(2, 3)));
        co_await Steps("inner");
        Tell("outer:last");
    }
    Routine StopsItself() {
        Guard guard{"self:end"};
        // Stopping doesn't cut off a running body. It goes on to the next co_await and is
        // destroyed there.
        work.Stop();
        Tell("still here");
        co_await NextFrame();
        Tell("never");
    }
    Routine StartsAnother() {
        // Started and not awaited, so this one has a life of its own beside the caller.
        StartRoutine(Steps("inner"));
        co_await NextFrame();
        Tell("never");
    }
    Routine Fails() {
        co_await NextFrame();
        throw std::runtime_error("routine broke");
    }
    Routine Catches() {
        try {
            // The error arrives both through the handle of a started routine and, below, straight
            // from an awaited one.
            co_await StartRoutine(Fails());
        } catch (const std::runtime_error& error) {
            Tell(error.what());
        }
        try {
            co_await Fails();
        } catch (const std::runtime_error& error) {
            Tell("inner " + std::string(error.what()));
        }
    }
};

class Plain : public Object {
public:
    // Shows when the last holder lets go of the object.
    ~Plain() { Tell("plain gone"); }
    Routine Fire() {
        co_await Seconds(1);
        Tell("fired");
    }
};

Routine WaitFor(Running other) {
    co_await other;
    Tell("joined");
}

Routine Waits() {
    co_await Seconds(0);
    Tell("zero");
    co_await Seconds(0.5);
    Tell("half");
    co_await EndOfFrame();
    Tell("eof");
    co_await EndOfFrame();
    Tell("eof2");
}

}

TEST(Routine, RunsToItsFirstWaitInsideTheStart) {
    TestApp app;
    auto worker = SceneObject::Make()->Add<Worker>();
    worker->StartRoutine(worker->Steps("a"));
    EXPECT_EQ(Told(), "a:0");
    // NextFrame counts frames, not time: a step of 0 seconds is enough.
    app.Step(0);
    EXPECT_EQ(Told(), "a:1");
    app.Run(0.1);
    EXPECT_EQ(Told(), "a:2 a:3 a:end");
}

TEST(Routine, AwaitedOnesArePartOfTheirCaller) {
    TestApp app;
    auto worker = SceneObject::Make()->Add<Worker>();
    auto running = worker->StartRoutine(worker->Outer());
    app.Step(0);
    // 2 + 3 arrives after one frame, and the next routine begins in that same frame without a
    // further wait.
    EXPECT_EQ(Told(), "5 inner:0");
    running.Stop();
    EXPECT_EQ(Told(), "inner:end outer:end");
    // Stopping again, or stopping an empty handle, does nothing.
    running.Stop();
    Running().Stop();
}

TEST(Routine, StoppingItselfTakesEffectAtTheNextWait) {
    TestApp app;
    auto worker = SceneObject::Make()->Add<Worker>();
    worker->StartRoutine(worker->work, worker->StopsItself());
    EXPECT_EQ(Told(), "still here self:end");
}

TEST(Routine, EndsWithTheObjectsActivityButNotWithTheComponents) {
    TestApp app;
    auto worker = SceneObject::Make()->Add<Worker>();
    worker->StartRoutine(worker->Steps("a"));
    worker->SetEnabled(false);
    app.Step(0);
    // Disabling the component doesn't stop it; hiding the object does, and at once.
    EXPECT_EQ(Told(), "a:0 a:1");
    worker->Owner().SetActive(false);
    EXPECT_EQ(Told(), "a:end");
    // The start is refused with an empty handle and a line in the log. The body doesn't begin, so
    // there is neither b:0 nor b:end.
    EXPECT_FALSE(worker->StartRoutine(worker->Steps("b")));
    EXPECT_EQ(Told(), "");
    EXPECT_TRUE(app.Logged("inactive object"));
}

TEST(Routine, OneThatStartsAnotherAtOnceHidesItFromNobody) {
    TestApp app;
    auto worker = SceneObject::Make()->Add<Worker>();
    worker->StartRoutine(worker->StartsAnother());
    // inner was started while the outer one was still in its own start. Both have to be known by
    // now, or inner would run on and tell 1 to 3.
    worker->StopAllRoutines();
    app.Run(0.1);
    EXPECT_EQ(Told(), "inner:0 inner:end");
}

TEST(Routine, APersistentMethodEndsWithItsObjectBeforeTheMemoryGoes) {
    TestApp app;
    auto worker = SceneObject::Make()->Add<Worker>();
    StartPersistent(worker->Steps("a"));
    worker->Owner().SetActive(false);
    app.Step(0);
    EXPECT_EQ(Told(), "a:0 a:1");
    // Hiding the object left the routine alone, but its body uses the component, so it must end
    // before that is freed.
    Destroy(Ref(&worker->Owner()));
    app.Step(0);
    EXPECT_EQ(Told(), "a:end");
}

TEST(Routine, HoldsAPlainObject) {
    TestApp app;
    {
        auto plain = std::make_shared<Plain>();
        // After this block the routine is the sole holder. The object lives until the routine is
        // through, hence "fired" before "plain gone".
        StartPersistent(plain->Fire());
    }
    app.Run(1.1);
    EXPECT_EQ(Told(), "fired plain gone");
}

TEST(Routine, FailuresReachTheWaiterOrTheLog) {
    TestApp app;
    auto worker = SceneObject::Make()->Add<Worker>();
    worker->StartRoutine(worker->Catches());
    app.Run(0.1);
    EXPECT_EQ(Told(), "routine broke inner routine broke");
    // An error that a waiter caught isn't logged as well.
    EXPECT_FALSE(app.Logged("routine broke"));

    app.Expect("routine broke");
    // Nobody awaits this one, so its error goes to the log.
    worker->StartRoutine(worker->Fails());
    app.Run(0.1);
    EXPECT_TRUE(app.Logged("routine broke"));
}

TEST(Routine, WaitsForTimeFramesAndOthers) {
    TestApp app;
    auto running = StartPersistent(Waits());
    StartPersistent(WaitFor(running));
    // Even a wait of 0 seconds lasts until the next frame.
    EXPECT_EQ(Told(), "");
    app.Step(0);
    EXPECT_EQ(Told(), "zero");
    // 0.4 seconds, just short of the half. The fifth step reaches it, and the end of that same
    // frame follows.
    for (int i = 0; i < 4; ++i) app.Step(0.1);
    EXPECT_EQ(Told(), "");
    app.Step(0.1);
    EXPECT_EQ(Told(), "half eof");
    // A wait begun at the end of a frame lasts until the end of the next. The waiter joins in the
    // frame in which the other one ends.
    app.Step(0);
    EXPECT_EQ(Told(), "eof2 joined");
    // Waiting for an empty handle is over at once, without a frame.
    StartPersistent(WaitFor(Running()));
    EXPECT_EQ(Told(), "joined");
}

TEST(Routine, GameTimeStandsStillWhereRealTimeGoesOn) {
    struct Two : Component {
        Routine Game() {
            co_await Seconds(1);
            Tell("game");
        }
        Routine Real() {
            co_await RealSeconds(1);
            Tell("real");
        }
        Routine Condition(bool holds) {
            co_await Until([holds] { return holds; });
            Tell("condition");
        }
    };
    TestApp app;
    auto two = SceneObject::Make()->Add<Two>();
    two->StartRoutine(two->Game());
    two->StartRoutine(two->Real());
    two->StartRoutine(two->Condition(true));
    // Until waits even if its condition already holds.
    EXPECT_EQ(Told(), "");
    app.clock.timeScale = 0;
    app.Run(2);
    EXPECT_EQ(Told(), "condition real");
    app.clock.timeScale = 2;
    // Half a second at double speed is the one second of game time.
    app.Run(0.5);
    EXPECT_EQ(Told(), "game");
}

TEST(Operation, IsAwaitedAndEndsOnce) {
    struct Loader : Component {
        Routine Load(std::shared_ptr<Operation> operation) {
            co_await operation;
            Tell(operation->Succeeded() ? "loaded" : operation->Error());
        }
    };
    TestApp app;
    auto loader = SceneObject::Make()->Add<Loader>();
    auto operation = std::make_shared<Operation>();
    loader->StartRoutine(loader->Load(operation));
    operation->WhenDone([] { Tell("callback"); });
    app.Step(0);
    EXPECT_EQ(Told(), "");
    operation->Fail("no network");
    // The first outcome counts, so this is ignored. The callback is told before the waiting
    // routine.
    operation->Succeed();
    app.Step(0);
    EXPECT_EQ(Told(), "callback no network");
}
