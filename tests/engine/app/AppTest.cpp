/*
 * Checks that each App has its own globals, objects, clock and jobs, so that several can live in
 * one process. Calling an app with a function runs that function with the app as the current one,
 * to which Global and the scene calls then refer. Further tests cover work on other threads, the
 * order in which things end, and that neither scene changes nor a closing app leave anything
 * behind.
 */
#include <thread>

#include "engine/app/Background.h"
#include "engine/app/SystemClock.h"
#include "engine/device/Device.h"
#include "engine/web/CurlWebClient.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

class PanelManager : public Component {
public:
    static inline Global<Ref<PanelManager>> Instance;
    int shown = 0;

    void OnCreated() override { Instance = this; }
};

Global<int> goals;
// The function makes the value with which each app begins; `goals` has none and begins at 0.
Global<float> volume{[] { return 0.5f; }};

struct Ending {
    std::string name;
    ~Ending();
};
// Not a Global, because it has to outlive the app whose end it records. A test that reads it must
// clear it first.
std::vector<std::string> ended;
Ending::~Ending() {
    // Objects without a name end silently, so only those a test has named appear in the list.
    if (!name.empty()) ended.push_back(name);
}

Global<Ending> firstMade{[] { return Ending(); }};
Global<Ending> secondMade{[] { return Ending(); }};

class Courier : public Component {
public:
    // Reads a Global while the app is ending, which works only as long as globals outlive the
    // objects.
    void OnDestroyed() override { ended.push_back("object, goals " + std::to_string(*goals)); }
};

class Crowd : public Component {
public:
    Event<>* event = nullptr;
    // Each object adds a listener and a routine that never finishes. Nothing here removes them, so
    // they must go with the object.
    void OnEnabled() override {
        event->Add(this, &Crowd::Cheer);
        StartRoutine(Wave());
    }
    void Cheer() {}
    Routine Wave() {
        while (true) co_await Seconds(1);
    }
};

}

TEST(App, SeveralInOneProcessShareNothing) {
    TestApp server, first, second;
    first([&] {
        goals = 3;
        SceneObject::Make("manager")->Add<PanelManager>();
        PanelManager::Instance->shown = 2;
    });
    for (App* other : {static_cast<App*>(&server), static_cast<App*>(&second)})
        (*other)([&] {
            EXPECT_EQ(*goals, 0);
            EXPECT_FALSE(PanelManager::Instance);
            EXPECT_FALSE(FindObject("manager"));
        });
    first([&] {
        EXPECT_EQ(PanelManager::Instance->shown, 2);
        EXPECT_EQ(*volume, 0.5f);
    });
    first.Step(1);
    EXPECT_EQ(second.clock.Frame(), 0);
}

TEST(App, WithoutOneGlobalsThrow) { EXPECT_THROW(*goals, std::logic_error); }

TEST(App, GlobalsEndAfterTheObjectsNewestFirst) {
    ended.clear();
    {
        TestApp app;
        goals = 7;
        // A global is made on first use, so "first" is older than "second" and ends after it. Both
        // end after the Courier, which still reads 7 goals.
        firstMade->name = "first";
        secondMade->name = "second";
        SceneObject::Make()->Add<Courier>();
    }
    EXPECT_EQ(ended, (std::vector<std::string>{"object, goals 7", "second", "first"}));
}

TEST(App, JobsOfManyThreadsRunInOrderOnTheMainThread) {
    TestApp app;
    std::vector<int> last(8, -1);
    int wrong = 0, ran = 0;
    {
        std::vector<std::jthread> threads;
        for (int thread = 0; thread < 8; ++thread)
            threads.push_back(app.StartThread([&, thread](std::stop_token) {
                // The loop doesn't look at its stop token, so all 1000 jobs are posted even when
                // the thread is asked to stop early.
                for (int i = 0; i < 1000; ++i)
                    App::Current().jobs.Post([&, thread, i] {
                        // Counts each job that doesn't directly follow the one before it from the
                        // same thread; `last` starts at -1 so that job 0 fits too. The counters
                        // are plain integers because the jobs all run on the main thread.
                        wrong += last[static_cast<size_t>(thread)] != i - 1;
                        last[static_cast<size_t>(thread)] = i;
                        ++ran;
                    });
            }));
        for (int i = 0; i < 100; ++i) app.Step(0);
    }
    // Leaving the block has joined the threads, so this step finds whatever is still waiting and
    // completes the 8 * 1000 jobs.
    app.Step(0);
    EXPECT_EQ(ran, 8000);
    EXPECT_EQ(wrong, 0);
}

TEST(App, AJobMayPostMoreAndAFailingOneDoesNotStopTheRest) {
    TestApp app;
    app.Expect("job broke");
    std::string order;
    app.jobs.Post([&] {
        order += "a";
        // Posted while the jobs run, this one still has its turn in the same step, but after "b",
        // which was already waiting.
        app.jobs.Post([&] { order += "c"; });
        throw std::runtime_error("job broke");
    });
    app.jobs.Post([&] { order += "b"; });
    app.Step(0);
    EXPECT_EQ(order, "abc");
}

TEST(App, OtherThreadsCantMakeOrFollowObjects) {
    TestApp app;
    auto manager = SceneObject::Make()->Add<PanelManager>();
    int refused = 0;
    app.StartThread([&](std::stop_token) {
           // Another thread may copy a Ref, but following it throws, as does making an object.
           Ref<PanelManager> copy = manager;
           try {
               copy->shown = 1;
           } catch (const WrongThread&) {
               ++refused;
           }
           try {
               SceneObject::Make();
           } catch (const WrongThread&) {
               ++refused;
           }
       })
        .join();
    EXPECT_EQ(refused, 2);
}

TEST(App, TimeReadingsMoveTogetherAndApart) {
    TestApp app;
    auto utc = app.clock.utc;
    app.clock.analytics = 1000;
    // Half speed affects only game and frame time, which advance by 1. Real time and UTC take the
    // full 2 seconds, and analytics counts milliseconds: 1000 + 2000 = 3000.
    app.clock.timeScale = 0.5f;
    app.Step(2);
    EXPECT_EQ(app.clock.realTime, 2);
    EXPECT_EQ(app.clock.GameTime(), 1);
    EXPECT_EQ(app.clock.FrameTime(), 1);
    EXPECT_EQ(app.clock.analytics, 3000);
    EXPECT_EQ(app.clock.utc - utc, std::chrono::seconds(2));
    EXPECT_NEAR(app.clock.FixedTime(), 1, 1e-6);
    // Sixty frames must add up to a second without losing fractions: cutting each 16.67 ms to 16
    // would end at 3960 instead of 4000.
    for (int frame = 0; frame < 60; ++frame) app.Step(1 / 60.0);
    EXPECT_NEAR(*app.clock.analytics, 4000, 1);
}

TEST(App, ItsClockIsRightAfterTheMachineHasSlept) {
    App app;
    app([] { FollowSystemClock(); });
    // Setting the clock back stands for 8 hours of sleep. The next step has to catch up with the
    // system clock and move analytics on by as many milliseconds.
    app.clock.utc -= std::chrono::hours(8);
    app.clock.analytics = 0;
    app.Step(0.1);
    EXPECT_LT(std::chrono::system_clock::now() - app.clock.utc, std::chrono::minutes(1));
    EXPECT_GE(app.clock.analytics, 8 * 3'600'000);
}

TEST(App, KnowsTheMachinesZone) {
    const char* before = std::getenv("TZ");
    // Copied because setenv may invalidate the text that getenv points to; later `before` only
    // tells whether there was a value.
    std::string kept = before ? before : "";
    // In a POSIX zone the offset is what leads from local time to UTC, so the sign is turned
    // round: "ABC-5:30" is 330 minutes ahead.
    for (auto [zone, minutes] : {std::pair("ABC-5:30", 330), {"ABC+11", -660}, {"ABC-14", 840}}) {
        setenv("TZ", zone, 1), tzset();
        EXPECT_EQ(SystemZone(), std::chrono::minutes(minutes));
    }
    before ? setenv("TZ", kept.c_str(), 1) : unsetenv("TZ");
    tzset();
}

TEST(App, TheSameSeedGivesTheSameChance) {
    SeededRandom a(5), b(5);
    for (int i = 0; i < 100; ++i) {
        int roll = a.Range(5, 20);
        EXPECT_EQ(roll, b.Range(5, 20));
        EXPECT_TRUE(roll >= 5 && roll < 20);
    }
    // The two scripted values are used in turn. Floats can reach both ends, but whole numbers
    // leave out the upper one, so 1.0 in the range 0 to 3 gives 2. An empty range gives its start.
    ScriptedRandom ends({0.0, 1.0});
    EXPECT_EQ(ends.Range(1.0f, 2.0f), 1.0f);
    EXPECT_EQ(ends.Range(1.0f, 2.0f), 2.0f);
    EXPECT_EQ(ends.Range(0, 3), 0);
    EXPECT_EQ(ends.Range(0, 3), 2);
    EXPECT_EQ(ends.Range(4, 4), 4);
}

TEST(App, NothingLeaksOverAThousandSceneChanges) {
    TestApp app;
    Event<> event;
    Scenes::Register("Match", [&] {
        for (int i = 0; i < 5; ++i) SceneObject::Make()->Add<Crowd>([&](Crowd& crowd) { crowd.event = &event; });
    });
    size_t objects = 0, routines = 0;
    for (int i = 0; i < 1000; ++i) {
        Scenes::Load("Match");
        app.Step(0.02);
        // Measured with the first scene in place, so the numbers must be the same again after the
        // last load.
        if (i == 0) {
            objects = Object::LiveCount();
            routines = app.Persistent().Count();
        }
    }
    app.Step(0);
    EXPECT_EQ(Object::LiveCount(), objects);
    EXPECT_EQ(app.Persistent().Count(), routines);
    // 5000 objects have added themselves by now, but only the 5 of the last scene may still
    // listen.
    EXPECT_EQ(event.ListenerCount(), 5u);
}

TEST(App, WhatStillWaitsAtTheEndMayAskForTheApp) {
    static Global<int> farewells;
    int ended = 0;
    // A shared_ptr runs its deleter even for a null pointer, so the count rises when the last
    // owner goes. The deleter uses a Global, which would throw if there were no current app by
    // then.
    auto guard = [&] { return std::shared_ptr<void>(nullptr, [&](void*) { ended += ++*farewells > 0; }); };
    {
        TestApp app;
        app.jobs.Post([owned = guard()] {});
        Device::Current->SetWeb(std::make_unique<CurlWebClient>());
        // No step follows, so the job and the request are both still waiting when the block ends.
        Web().Send({.url = "http://127.0.0.1:9/"}, [owned = guard()](const WebResponse&) {});
    }
    EXPECT_EQ(ended, 2);
}

TEST(App, AListenerOfTheLogThatFailsHearsTheNextLineAndEndsNothing) {
    App app;
    app.log.echo = false;
    int heard = 0, heardByOthers = 0;
    // Throws on every line, yet it must hear the second one as well, and the other listener must
    // miss none.
    Subscription failing = app.log.OnEntry.Add([&](const LogEntry&) {
        ++heard;
        throw std::runtime_error("no room for the line");
    });
    Subscription other = app.log.OnEntry.Add([&](const LogEntry&) { ++heardByOthers; });
    app([] { LogLine("one"), LogLine("two"); });
    EXPECT_EQ(heard, 2);
    EXPECT_EQ(heardByOthers, 2);
}

TEST(App, AWorkerLogsWhileTheClockRuns) {
    App app;
    app.log.echo = false;
    std::atomic<int> lines = 0;
    Subscription counting = app([&] { return app.log.OnEntry.Add([&](const LogEntry&) { ++lines; }); });
    // Declared last and so destroyed first: its destructor asks for the stop and joins before the
    // subscription and the app go away.
    std::jthread worker = app.StartThread([](std::stop_token stop) {
        while (!stop.stop_requested()) LogLine("busy");
    });
    while (lines < 200) app.Step(0.01);
}

TEST(App, BackgroundWorkIsDeliveredInOrderOnTheMainThreadAndEndsWithTheApp) {
    // These live outside the block because background work refers to them until the app has ended.
    std::vector<int> done;
    std::atomic<bool> isBegun = false;
    auto main = std::this_thread::get_id();
    {
        App app;
        app.log.echo = false;
        app([&] {
            for (int i = 0; i < 100; ++i)
                Background::Current->Do(
                    [=] {
                        EXPECT_NE(std::this_thread::get_id(), main);
                        // A failing job still gets its delivery: 50 is among the 100 numbers in
                        // `done`.
                        if (i == 50) throw std::runtime_error("is logged");
                    },
                    [&, i] {
                        EXPECT_EQ(std::this_thread::get_id(), main);
                        done.push_back(i);
                    });
            // Deliveries need a step, so there are none yet, even if some of the work is already
            // finished.
            EXPECT_TRUE(done.empty());
            while (Background::Current->IsBusy()) app.Step(0.01);
            // These are never followed by a step, so their deliveries must be dropped with the
            // app; a -1 at the end would spoil both the size and the order.
            for (int i = 0; i < 2; ++i) Background::Current->Do([&] { isBegun = true; }, [&] { done.push_back(-1); });
            while (!isBegun) std::this_thread::yield();
        });
    }
    EXPECT_EQ(done.size(), 100);
    EXPECT_TRUE(std::ranges::is_sorted(done));
}
