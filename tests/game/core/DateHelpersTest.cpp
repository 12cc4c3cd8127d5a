/*
 * Checks how ages, relative times and cron windows are worked out from a given moment. TestApp
 * supplies the current time and the zone, so a test can move the local date across midnight by
 * changing the zone alone, while the window functions take their moment as an argument.
 */
#include "engine/date/Cron.h"
#include "game/core/time/CronStringParser.h"
#include "game/core/time/DateTimeExtensions.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace core;

TEST(DateTimeExtensions, HowLongAgo) {
    struct Case {
        int64_t milliseconds;
        int index;
        std::string text;
    };
    // Several values sit on the borders: 59,999 ms is still seconds, 60,000 is the first minute,
    // and 2,591,999,999 is one millisecond short of 30 days and so still weeks.
    for (const Case& one :
         {Case{59'999, 0, "59 secs ago"}, Case{60'000, 1, "1 mins ago"}, Case{3'600'000, 2, "1 hrs ago"},
          Case{86'400'000, 3, "1 days ago"}, Case{2'591'999'999, 4, "4 weeks ago"},
          Case{2'592'000'000, 5, "1 months ago"}, Case{30'758'400'000, 6, "1 years ago"}}) {
        EXPECT_EQ(DateTimeExtensions::GetTimeDiffIndex(one.milliseconds), one.index);
        EXPECT_EQ(DateTimeExtensions::GetRelativeTimeString(one.index, one.milliseconds), one.text);
    }
    EXPECT_EQ(DateTimeExtensions::GetRelativeTimeString(7, 1), "");
}

TEST(DateTimeExtensions, CountsInTheZoneOfTheDevice) {
    TestApp app;
    app.clock.zone = std::chrono::minutes(330);
    DateTime noon(2024, 3, 7, 12);
    EXPECT_EQ(DateTimeExtensions::ToUnixTimeSeconds(noon), noon.UnixSeconds() - 330 * 60);
    // A date made from a timestamp knows that it is UTC, so turning it back subtracts nothing,
    // unlike noon, which counts as local.
    DateTime utc = DateTimeExtensions::GetDateTimeFromUnixTimestamp(noon.UnixSeconds());
    EXPECT_EQ(DateTimeExtensions::ToUnixTimeSeconds(utc), noon.UnixSeconds());
    EXPECT_EQ(DateTimeExtensions::PreferredDateAndTimeFormat(DateTimeExtensions::UTC_TO_Local(utc)),
              "03/07/2024, 05:30PM");
}

TEST(DateTimeExtensions, AgeGrowsOnTheBirthday) {
    TestApp app; // 15 January 2026, 12:00 UTC
    EXPECT_EQ(DateTimeExtensions::GetAge(DateTime(2008, 1, 15)), 18);
    EXPECT_EQ(DateTimeExtensions::GetAge(DateTime(2008, 1, 16)), 17);
    // 13 hours ahead it is already 01:00 on the 16th, so the birthday has come.
    app.clock.zone = std::chrono::hours(13);
    EXPECT_EQ(DateTimeExtensions::GetAge(DateTime(2008, 1, 16)), 18);
}

TEST(CronStringParser, FindsTheWindowThatIsOpen) {
    constexpr int64_t Midnight = 1'768'435'200, Hour = 3600;
    struct Case {
        int64_t now;
        std::string cron;
        int id;
        int64_t active;
    };
    TestApp app;
    // Windows of half an hour, every two hours from 00:00 to 08:00.
    for (const Case& one :
         {Case{Midnight, "0 */2 * * *", -1, Midnight}, Case{Midnight + 1800, "0 */2 * * *", 0, Midnight + 2 * Hour},
          Case{Midnight + 1801, "0 */2 * * *", -1, Midnight + 2 * Hour},
          Case{Midnight + 4 * Hour, "0 */2 * * *", 2, Midnight + 4 * Hour},
          Case{Midnight + 8 * Hour, "0 */2 * * *", -1, Midnight + 8 * Hour}, Case{Midnight + 8 * Hour, "", 0, Midnight},
          Case{Midnight + 8 * Hour + 1, "", -1, Midnight}, Case{Midnight + Hour, "0 0 30 2 *", -1, -1},
          // The clock was put back.
          Case{Midnight + 1800, "0 */2 * * *", 0, Midnight + 2 * Hour}}) {
        // A window of 1800 seconds still holds its last second: id 0 at 1800, -1 at 1801. With a
        // cron text, the active epoch is the first start not before now, hence 2:00 at 0:30 but
        // 4:00 at 4:00. 30 February never comes, so both answers are -1.
        EXPECT_EQ(CronStringParser::GetOccurenceIdAt(one.now, Midnight, Midnight + 8 * Hour, 1800, one.cron), one.id)
            << one.now;
        EXPECT_EQ(CronStringParser::GetActiveOccurenceEpoch(Midnight, one.now, one.cron, 1800), one.active) << one.now;
    }
    EXPECT_THROW(CronStringParser::GetActiveOccurenceEpoch(0, 0, "every day", 0), CronError);
}
