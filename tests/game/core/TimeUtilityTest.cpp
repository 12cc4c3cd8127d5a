/*
 * Checks the clock behind GetServerTime and the helpers that turn seconds into text. The clock
 * tests set app.clock.analytics, in milliseconds, as the answer of the time source and move the
 * app's own time with Step, so the two can be told apart. Plain formatting runs through tables of
 * cases without a TestApp, several formatters per case, which shows where they differ in rounding
 * and in dropping zero parts.
 */
#include "game/core/time/TimeUtility.h"

#include "game/core/device/DeviceBackManager.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace core;

TEST(TimeUtility, AsksForTheTimeNowAndThenAndCountsOnInBetween) {
    TestApp app;
    app.clock.analytics = 1'700'000'000'500;
    EXPECT_EQ(TimeUtility::GetServerTime(), 1'700'000'000);
    app.Step(12.3);
    app.clock.analytics = 1'800'000'000'000;
    // 12.3 s after the first answer the new one is not used yet: the time is counted on,
    // 1'700'000'000 + 12, with the fraction cut off.
    EXPECT_EQ(TimeUtility::GetServerTime(), 1'700'000'012);
    app.Step(8);
    // By now the old answer has aged enough to be replaced, but this call still returns the
    // counted 20 s. The next call has the fresh answer, 1'800'000'000 plus the 8 s of the last
    // step.
    EXPECT_EQ(TimeUtility::GetServerTime(), 1'700'000'020);
    EXPECT_EQ(TimeUtility::GetServerTime(), 1'800'000'008);
}

TEST(TimeUtility, AsksAgainAfterAPause) {
    TestApp app;
    app.clock.analytics = 1'700'000'000'000;
    TimeUtility::GetServerTime();
    (*DeviceBackManager::OnApplicationPauseEvent)(true);
    EXPECT_EQ(TimeUtility::GetServerTime(), 1'700'000'000) << "in a last frame before the phone sleeps";
    app.clock.analytics = 1'800'000'000'000;
    (*DeviceBackManager::OnApplicationPauseEvent)(false);
    EXPECT_EQ(TimeUtility::GetServerTime(), 1'800'000'000);
    app.clock.analytics = 1'900'000'000'000;
    // The first call after the pause has already fetched its answer, so a later jump of the source
    // goes unnoticed for now.
    EXPECT_EQ(TimeUtility::GetServerTime(), 1'800'000'000);
}

TEST(TimeUtility, FollowsTheDeviceWhileNobodyKnowsTheTime) {
    TestApp app;
    EXPECT_EQ(TimeUtility::GetServerTime(), 1768478400);
    // 1768478400 falls on noon UTC, hence the half day that is left.
    EXPECT_EQ(TimeUtility::GetSecondsToMidNight(), 12 * 3600);
}

TEST(TimeUtility, RemainingTimeInItsLargestUnits) {
    struct Case {
        int seconds;
        bool showSeconds, useDays, preventZeros;
        std::string largest, all;
    };
    // Without seconds the minutes are rounded up: 59 s give 01m, 3599 s give 60m and not an hour,
    // 172799 s give a full 2d. With preventZeros a zero becomes one of the smallest unit shown. A
    // negative time reads 00m 00s in the short form and is empty in the long one.
    for (const Case& one :
         {Case{93784, true, true, false, "1d", "1d 02h 03m 04s"},
          Case{86400, true, true, false, "1d", "1d 00h 00m 00s"}, Case{86400, false, true, false, "1d", "1d 00h 00m"},
          Case{90000, true, false, false, "25h 00m", "25h 00m 00s"},
          Case{3661, true, true, false, "01h 01m", "01h 01m 01s"}, Case{3599, false, true, false, "60m", "60m"},
          Case{172799, false, true, false, "2d", "2d 00h 00m"}, Case{65, true, true, false, "01m 05s", "01m 05s"},
          Case{5, true, true, false, "00m 05s", "05s"}, Case{59, false, true, false, "01m", "01m"},
          Case{0, true, true, true, "00m 01s", "01s"}, Case{0, false, true, true, "01m", "01m"},
          Case{-7, true, true, false, "00m 00s", ""}}) {
        EXPECT_EQ(TimeUtility::ConvertSecondsToConditionalDayHrMinFormat(one.seconds, one.showSeconds, one.useDays,
                                                                         one.preventZeros),
                  one.largest);
        EXPECT_EQ(
            TimeUtility::ConvertSecondsToDayHrMinFormat(one.seconds, one.showSeconds, one.useDays, one.preventZeros),
            one.all);
    }
}

TEST(TimeUtility, TimeUntilAnEnd) {
    TestApp app;
    app.clock.analytics = 1'700'000'000'000;
    for (auto [seconds, text] : std::initializer_list<std::pair<int, std::string>>{{93784, "1d 2h 3m"},
                                                                                   {3600, "1h 0m 0s"},
                                                                                   {60, "1m 0s"},
                                                                                   {59, "59s"},
                                                                                   {0, "COMPLETED"},
                                                                                   {-5, "COMPLETED"}}) {
        // Neither clock moves in this test. With false the end is measured against the server's
        // time, with true against the device's, so the same distance from either must read the
        // same.
        EXPECT_EQ(TimeUtility::GetShortEndTimeString(DateTime::FromUnixSeconds(1'700'000'000 + seconds), false), text);
        EXPECT_EQ(TimeUtility::GetShortEndTimeString(DateTime::FromUnixSeconds(1768478400 + seconds), true), text);
    }
}

TEST(TimeUtility, ShortTexts) {
    struct Case {
        int seconds;
        std::string clock, minOrHr, withSpace, words;
    };
    // 93784 s are 1 day, 2 h, 3 min and 4 s; these four formatters drop the day. A lone 7 s has no
    // minutes in the clock form, while zero is written as 00:00.
    for (const Case& one :
         {Case{0, "00:00", "0min", "0 sec", "0minutes"}, Case{7, "07", "0min", "7 sec", "0minutes"},
          Case{187, "03:07", "3min", "3 min 7 sec", "3minutes"}, Case{7200, "02:00:00", "2hr", "2 hr", "2hours"},
          Case{93784, "02:03:04", "2hr 3min", "2 hr 3 min", "2hours:3minutes"}}) {
        EXPECT_EQ(TimeUtility::FormatIntoHHMMSS(Duration::FromSeconds(one.seconds)), one.clock);
        EXPECT_EQ(TimeUtility::SecondToMinOrHrString(one.seconds), one.minOrHr);
        EXPECT_EQ(TimeUtility::SecondToSecOrMinOrHrStringWithSpace(one.seconds), one.withSpace);
        EXPECT_EQ(TimeUtility::SecondToMinutesOrHoursString(one.seconds), one.words);
    }
}
