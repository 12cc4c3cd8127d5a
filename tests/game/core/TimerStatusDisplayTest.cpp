/*
 * Drives a countdown label through its whole life: start, calmer texts for long times, the last
 * hour, the end and a restart from a listener. The fixture fixes the server's time at Now, hangs a
 * label under a status object and hands both to the display. Tests then move time with Step, in
 * one jump, or with Run, in frames, and read the text and whether the status object is active.
 */
#include "game/core/time/TimerStatusDisplay.h"

#include "engine/ui/Label.h"
#include "game/core/time/TimeUtility.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace core;

namespace {

constexpr int64_t Now = 1'700'000'000;

class TimerStatusDisplayTest : public testing::Test {
protected:
    TimerStatusDisplayTest() {
        app.clock.analytics = Now * 1000;
        display->timerStatusParent = SceneObject::Make("status");
        display->timerStatusText = display->timerStatusParent->Add<Label>();
    }
    /// With two seconds more, which the display leaves out.
    void ShowEndIn(int64_t seconds) {
        // The first argument is an end as a point in time, the second the seconds until a start.
        // The 60 works out as minutes: OnTimerEndingSoon is silent at 3601 s and has been raised
        // at 3599 s.
        display->UpdateTimerUI(TimeUtility::GetServerTime() + seconds + 2, 0, 0, "Starts in {0}", "Ends in {0}", 60);
    }
    const std::string& Shown() const { return display->timerStatusText->text; }
    bool Visible() const { return display->timerStatusParent->ActiveSelf(); }

    TestApp app;
    Ref<TimerStatusDisplay> display = SceneObject::Make("display")->Add<TimerStatusDisplay>();
};

}

TEST_F(TimerStatusDisplayTest, CountsDownToTheEnd) {
    int endingSoon = 0, ended = 0;
    auto soon = display->OnTimerEndingSoon.Add([&] { ++endingSoon; });
    auto end = display->OnTimerEnded.Add([&] { ++ended; });
    ShowEndIn(3601);
    EXPECT_EQ(Shown(), "Ends in 01h 00m");
    EXPECT_EQ(endingSoon, 0);
    app.Step(1);
    app.Step(1);
    EXPECT_EQ(Shown(), "Ends in 59m 59s");
    EXPECT_EQ(endingSoon, 1);
    // 3599 s are left before the loop and 1 s after it, so the next step reaches zero, hides the
    // status and raises OnTimerEnded once.
    for (int i = 0; i < 3598; ++i) app.Step(1);
    EXPECT_EQ(Shown(), "Ends in 00m 01s");
    EXPECT_TRUE(Visible());
    app.Step(1);
    EXPECT_FALSE(Visible());
    EXPECT_EQ(endingSoon, 1);
    EXPECT_EQ(ended, 1);
}

TEST_F(TimerStatusDisplayTest, ShowsLongTimesMoreCalmly) {
    ShowEndIn(100'000);
    app.Step(7200);
    EXPECT_EQ(Shown(), "Ends in 1d");
    ShowEndIn(7200);
    app.Step(59);
    // 7141 s are left, which would read 01h 59m, but a text in hours stands until its minute is
    // over.
    EXPECT_EQ(Shown(), "Ends in 02h 00m");
    app.Step(1);
    EXPECT_EQ(Shown(), "Ends in 01h 59m");
}

TEST_F(TimerStatusDisplayTest, KeepsUpWithTheTimeTheAppSlept) {
    ShowEndIn(3000);
    app.Step(600);
    EXPECT_EQ(Shown(), "Ends in 40m 00s");
    // One step far beyond the end, 6000 s with 2400 s left, must still finish the countdown.
    app.Step(6000);
    EXPECT_FALSE(Visible());
}

TEST_F(TimerStatusDisplayTest, IsRightAsSoonAsThePhoneHasSlept) {
    int ended = 0;
    auto end = display->OnTimerEnded.Add([&] { ++ended; });
    ShowEndIn(8 * 3600);
    app.Run(1);
    *app.clock.analytics += (8 * 3600 - 30) * 1000;
    // Only the time source has moved, not the app's own time. OnClockSet makes the display take
    // the new time: 28800 - 1 - 28770 leaves 29 s, and about 27 s after the next run.
    TimeUtility::OnClockSet();
    app.Run(2);
    EXPECT_THAT(Shown(), testing::StartsWith("Ends in 00m 2"));
    app.Run(30);
    EXPECT_EQ(ended, 1);
}

TEST_F(TimerStatusDisplayTest, ShowsTheStartFirstAndTheIconOnRequest) {
    display->showWithTimerIcon = true;
    // The start wins although the end lies nearer: 90'000 s are 25 h and read as 1d.
    display->UpdateTimerUI(Now + 500, 90'000, 0, "Starts in {0}", "Ends in {0}", 60);
    EXPECT_THAT(Shown(), testing::AllOf(testing::HasSubstr("clock"), testing::EndsWith("> Starts in 1d")));
}

TEST_F(TimerStatusDisplayTest, AListenerMayBeginTheNextCountdown) {
    // This runs inside the event of the ending countdown, so the display must not hide itself
    // after its listeners have set a new one.
    auto end = display->OnTimerEnded.Add([this] { display->UpdateTimerUI(0, 30, 0, "Next in {0}", "", 60); });
    ShowEndIn(1);
    app.Step(1);
    EXPECT_TRUE(Visible());
    app.Step(1);
    // A start is counted without the two seconds that are taken off an end: 30 - 1 = 29.
    EXPECT_EQ(Shown(), "Next in 00m 29s");
}

TEST_F(TimerStatusDisplayTest, StaysHiddenForWhatIsOver) {
    ShowEndIn(-5);
    EXPECT_FALSE(Visible());
    display->UpdateTimerUI(0, 0, Now + 10, "", "", 60);
    EXPECT_EQ(Shown(), "Season Ended");
    EXPECT_FALSE(Visible());
}
