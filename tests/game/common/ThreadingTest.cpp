/*
 * Runs the main-thread job queue, the observable value and the timer inside a TestApp, whose clock
 * and frames the tests move by hand with Step and Run, and checks the time helpers beside them.
 * Jobs and announced values wait for the next frame, so a test first queues or sets, then steps,
 * then looks at what arrived.
 */
#include <thread>

#include "game/common/threading/Observable.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/common/threading/TimeUtils.h"
#include "game/common/threading/Timer.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace common;

TEST(MainThreadDispatcher, AFailingJobLeavesTheRestForTheNextFrame) {
    TestApp app;
    app.Expect("job broke");
    std::string order;
    // The first frame gives a and b, then the throw ends it with c still queued. Job d was added
    // while a ran, so it stands behind c, and the second frame completes abcd.
    MainThreadDispatcher::AddJob([&] {
        order += "a";
        MainThreadDispatcher::AddJob([&] { order += "d"; });
    });
    MainThreadDispatcher::AddJob([&] {
        order += "b";
        throw std::runtime_error("job broke");
    });
    MainThreadDispatcher::AddJob([&] { order += "c"; });
    app.Step(0);
    EXPECT_EQ(order, "ab");
    app.Step(0);
    EXPECT_EQ(order, "abcd");
}

TEST(MainThreadDispatcher, GoesOnAfterTheAppStartedOver) {
    TestApp app;
    bool ran = false;
    MainThreadDispatcher::AddJob([] {});
    PersistentObjectManager::DestroyAll();
    // The join makes sure the job is queued before the frames run. The queue has to work again
    // after its objects were destroyed, even for a call from another thread.
    app.StartThread([&](std::stop_token) { MainThreadDispatcher::AddJob([&] { ran = true; }); }).join();
    app.Run(0.1);
    EXPECT_TRUE(ran);
}

TEST(Observable, AnnouncesEverySetInOrder) {
    TestApp app;
    Observable<int> observable(1);
    std::vector<int> heard;
    auto listening = observable.OnChangedEvent().Add([&](int value) { heard.push_back(value); });
    observable.SetValue(3);
    observable.SetValue(5);
    EXPECT_EQ(observable.Value(), 5);
    EXPECT_TRUE(heard.empty());
    app.Step(0);
    EXPECT_EQ(heard, (std::vector{1, 3, 5}));
}

TEST(Observable, ValuesOfEightThreadsArriveInOrder) {
    TestApp app;
    Observable<std::pair<int, int>> observable;
    std::vector<int> last(8, 0);
    int heard = 0, wrong = 0;
    auto listening = observable.OnChangedEvent().Add([&](std::pair<int, int> value) {
        // Order is checked within one thread's numbers, as the eight threads may mix freely. The
        // starting value {0, 0} counts for thread 0 and is not below its 0.
        auto& previous = last[static_cast<size_t>(value.first)];
        wrong += value.second < previous;
        previous = value.second;
        ++heard;
    });
    {
        // Leaving this block joins the threads, so the last Step finds all values set: 8 * 500 and
        // the starting one make 4001.
        std::vector<std::jthread> threads;
        for (int thread = 0; thread < 8; ++thread)
            threads.push_back(app.StartThread([&observable, thread](std::stop_token) {
                for (int i = 1; i <= 500; ++i) observable.SetValue({thread, i});
            }));
        for (int i = 0; i < 50; ++i) app.Step(0);
    }
    app.Step(0);
    EXPECT_EQ(heard, 4001);
    EXPECT_EQ(wrong, 0);
}

TEST(Timer, CountsDownInRealTime) {
    TestApp app;
    // A stopped game clock must not hold the timer. Elapsed time goes 1, 1.9, 2.1, 4.1: completion
    // is due in the third step, and the fourth may add neither a tick nor a second completion.
    app.clock.timeScale = 0;
    int ticks = 0, done = 0;
    auto timer = Timer::Get()->StartTimer(2, false, [&] { ++ticks; }, [&] { ++done; });
    EXPECT_EQ(ticks, 1);
    app.Step(1);
    app.Step(0.9);
    EXPECT_EQ(done, 0);
    app.Step(0.2);
    app.Step(2);
    EXPECT_EQ(ticks, 3);
    EXPECT_EQ(done, 1);
}

TEST(Timer, WithoutTimeItCompletesInsideTheCall) {
    TestApp app;
    std::string heard;
    Timer::Get()->StartTimer(0, false, [] { FAIL(); }, [&](const std::string& id) { heard = id; }, "season");
    EXPECT_EQ(heard, "season");
}

TEST(Timer, RepeatsUntilEndedInItsOwnCallback) {
    for (float time : {1.0f, 0.0f}) {
        TestApp app;
        int done = 0;
        auto timer = Timer::Get();
        // EndTimer is called from within the callback and has to stop the rounds at three,
        // although ten frames follow, with a time of 0 as well.
        timer->StartTimer(time, true, nullptr, [&] {
            if (++done == 3) timer->EndTimer();
        });
        for (int i = 0; i < 10; ++i) app.Step(1);
        EXPECT_EQ(done, 3) << time;
    }
}

TEST(Timer, ACallbackThatFailsEndsNeitherTheCountdownNorItsRounds) {
    TestApp app;
    app.Expect("callback broke");
    auto fail = [] { throw std::runtime_error("callback broke"); };
    int done = 0;
    auto timer = Timer::Get();
    timer->StartTimer(1, true, fail, [&] { ++done, fail(); });
    for (int i = 0; i < 3; ++i) app.Step(1);
    EXPECT_EQ(done, 3);
}

TEST(Timer, ADelayedCallReplacesThePendingOne) {
    TestApp app;
    std::string called;
    auto timer = Timer::Get();
    timer->DelayedExecute(1, [&] { called += "first"; });
    timer->DelayedExecute(1, [&] { called += "second"; });
    app.Run(1.1);
    EXPECT_EQ(called, "second");
}

TEST(TimeUtils, CompactDurations) {
    using enum TimeStringConfigs;
    struct Case {
        int64_t seconds;
        TimeStringConfigs config;
        std::string text;
    };
    // 90061 s is 1 d 1 h 1 min 1 s, yet the text stops after two parts; 330 s becomes 6m when
    // seconds are not shown; 3605 s skips its zero minutes.
    for (const Case& one : {Case{90061, ShowDays | ShowHours | ShowMinutes, "1d:1h"},
                            {330, ShowMinutes, "6m"},
                            {330, ShowMinutes | ShowSeconds, "5m:30s"},
                            {3605, ShowHours | ShowMinutes | ShowSeconds | AddLeadingZero, "01h:05s"},
                            {0, ShowDays | ShowSeconds, ""}})
        EXPECT_EQ(TimeUtils::SecondsToCompactDayHrMin(one.seconds, one.config), one.text);
}

TEST(TimeUtils, UnixTimesBecomeLocalDates) {
    TestApp app;
    app.clock.zone = std::chrono::minutes(330);
    EXPECT_EQ(TimeUtils::UnixTimeStampToDateTime(0).ToString("yyyy-MM-dd HH:mm"), "1970-01-01 05:30");
    EXPECT_EQ(TimeUtils::CurrentTimeMillis(), 1768478400000);
}
