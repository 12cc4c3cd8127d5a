/*
 * Checks that a cron schedule finds its next minute, walks and counts a span of time, and refuses
 * malformed texts. The helpers turn date texts into Unix seconds and back, so the cases can be
 * read as dates. NextAfter is strict while NextFrom may return its start, which is why a walk
 * begins with one and goes on with the other.
 */
#include "engine/date/Cron.h"
#include "engine/date/DateTime.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

int64_t At(std::string_view date) { return DateTime::Parse(date)->UnixSeconds(); }

// Gives "none" where the schedule has no time left to find, as for 30 February.
std::string Next(std::string_view schedule, std::string_view after) {
    auto time = Cron(schedule).NextAfter(At(after));
    return time ? DateTime::FromUnixSeconds(*time).ToString("yyyy-MM-dd HH:mm") : "none";
}

TEST(Cron, FindsTheNextTime) {
    // A step after a single number runs on from it: 5/25 means minutes 5, 30 and 55. The 29
    // February case jumps from 2096 to 2104 because 2100 is no leap year.
    struct {
        std::string_view schedule, after, expected;
    } cases[] = {
        {"* * * * *", "2024-03-07 10:00:30", "2024-03-07 10:01"},
        {"0 10 * * *", "2024-03-07 10:00", "2024-03-08 10:00"},
        {"0 10 * * *", "2024-03-07 09:59:59", "2024-03-07 10:00"},
        {"*/20 8-10 * * *", "2024-03-07 10:40", "2024-03-08 08:00"},
        {"5/25 * * * *", "2024-03-07 10:05", "2024-03-07 10:30"},
        {"10-30/10,45 * * * *", "2024-03-07 10:30", "2024-03-07 10:45"},
        {"0 0 31 * *", "2024-03-31", "2024-05-31 00:00"},
        {"0 0 29 2 *", "2096-02-29", "2104-02-29 00:00"},
        {"59 23 31 12 *", "2024-12-31 23:59", "2025-12-31 23:59"},
        {"0 0 * * 7", "2024-03-07", "2024-03-10 00:00"},
        {"0 0 * * sun", "2024-03-07", "2024-03-10 00:00"},
        {"0 0 * * 5-7", "2024-03-09", "2024-03-10 00:00"},
        {"0 0 * JAN,jul Mon-Fri", "2024-03-07", "2024-07-01 00:00"},
        {"0 0 15 * 5", "2024-03-07", "2024-03-08 00:00"}, // either day: the Friday comes first
        {"0 0 15 * 5", "2024-03-08", "2024-03-15 00:00"},
        {"0 0 */2 * 1", "2024-03-07", "2024-03-11 00:00"}, // both days: the first odd Monday
        {"0 0 */31 2 1", "2024-02-01", "2027-02-01 00:00"},
        {"0 0 30 2 *", "2024-03-07", "none"},
        {"0 0 31 4,6,9,11 *", "2024-03-07", "none"},
        {"  0\t0  1 1 * ", "1969-12-31 23:59:59", "1970-01-01 00:00"},
    };
    for (const auto& [schedule, after, expected] : cases) EXPECT_EQ(Next(schedule, after), expected) << schedule;
    // Nothing can follow the largest second, so the search has to end without overflowing.
    EXPECT_EQ(Cron("* * * * *").NextAfter(INT64_MAX), std::nullopt);
}

TEST(Cron, WalksFromTheStartIncluded) {
    Cron cron("0 */12 * * *");
    std::vector<int64_t> times;
    int64_t start = At("2024-02-28 12:00"), end = At("2024-03-01");
    // The walk finds 12:00, midnight and 12:00 again; the midnight of 1 March equals end and is
    // left out.
    for (auto time = cron.NextFrom(start); time && *time < end; time = cron.NextAfter(*time)) times.push_back(*time);
    EXPECT_THAT(times, testing::ElementsAre(start, start + 43'200, start + 86'400));
}

TEST(Cron, CountsAsManyTimesAsItWalks) {
    // The spans start before 1970, last a single second at 23:59, or start one second past a full
    // minute, so both edges of the count are tried: from is included, before is not.
    for (const char* schedule : {"*/7 3-9,23 * * *", "0 0 1,15 * MON", "59 23 28 2 *"})
        for (auto [from, before] :
             {std::pair<int64_t, int64_t>{-200'000, 100'000'000}, {86'340, 86'341}, {1, 90'000}}) {
            Cron cron(schedule);
            int walked = 0;
            for (auto time = cron.NextFrom(from); time && *time < before; time = cron.NextAfter(*time)) ++walked;
            EXPECT_EQ(cron.Count(from, before), walked) << schedule << " " << from;
        }
}

TEST(Cron, RefusesWrongTexts) {
    for (auto text : {"", "* * * *", "* * * * * *", "60 * * * *", "* 24 * * *", "* * 0 * *", "* * * 13 *", "* * * * 8",
                      "*/0 * * * *", "*/x * * * *", "5-1 * * * *", "1,,2 * * * *", "1- * * * *", "-1 * * * *",
                      "* * * sun *", "@daily"}) {
        EXPECT_THROW(Cron cron(text), CronError) << text;
    }
}

}
