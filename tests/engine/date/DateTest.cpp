/*
 * Checks dates and durations as texts, in arithmetic and against Unix time. Several checks share
 * one afternoon whose fraction has six digits, so a pattern with six fractional digits loses
 * nothing and the written date must read back equal. ParseExact takes one pattern to the letter,
 * while Parse accepts the usual forms and shifts a given offset to UTC. Unreadable text gives
 * nullopt, whereas arithmetic and Unix conversions that leave the years 1 to 9999 throw.
 */
#include "engine/date/DateTime.h"
#include "engine/text/ToText.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

// A second has 10,000,000 ticks, so 1,234,560 ticks are 0.123456 seconds.
const DateTime afternoon = DateTime(2024, 3, 7, 17, 9, 5) + Duration::FromTicks(1'234'560);

TEST(DateTime, WritesPatterns) {
    // The offset of 330 minutes shows up as +05:30. FFFFFFF drops the trailing zero of .1234560,
    // and K writes nothing for a date built from plain numbers.
    struct {
        std::string_view pattern, expected;
    } cases[] = {
        {"MM-dd-yyyy.HHmmss", "03-07-2024.170905"},
        {"hh:mm:ss.fff", "05:09:05.123"},
        {"hh.mm.ss.ffffff", "05.09.05.123456"},
        {"yyyy-MM-dd HH:mm:sszzz", "2024-03-07 17:09:05+05:30"},
        {"dd-MM-yyyy", "07-03-2024"},
        {"MM/dd/yyyy, hh:mmtt", "03/07/2024, 05:09PM"},
        {"dd MMMM yyyy", "07 March 2024"},
        {"yyyy-M-d", "2024-3-7"},
        {"ddd dddd d MMM yy H h m s t", "Thu Thursday 7 Mar 24 17 5 9 5 P"},
        {"yyyy-MM-ddTHH:mm:ss.FFFFFFFK", "2024-03-07T17:09:05.123456"},
    };
    for (const auto& [pattern, expected] : cases) EXPECT_EQ(afternoon.ToString(pattern, 330), expected);
    EXPECT_EQ(afternoon.ToString("zzz z", -90), "-01:30 -1");
    // 17:09 less 5:30 is 11:39. A UTC date writes Z and +00:00 whatever offset is passed.
    EXPECT_EQ(afternoon.ToUtc(330).ToString("HH:mm K zzz", 330), "11:39 Z +00:00");
    EXPECT_EQ(DateTime(2024, 1, 1).ToString("hhtt"), "12AM");
    EXPECT_EQ(DateTime(2024, 1, 1, 12).ToString("htt"), "12PM");
    EXPECT_EQ(ToText(DateTime()), "01/01/0001 00:00:00");
}

TEST(DateTime, ParsesExactly) {
    for (auto pattern : {"yyyy-MM-dd HH:mm:ss.ffffff", "MM/dd/yyyy, hh:mm:ss.ffffffftt", "d MMMM yy h.m.s.FFFFFFF tt",
                         "dddd dMMMyyyy HHmmssffffff"}) {
        EXPECT_EQ(DateTime::ParseExact(afternoon.ToString(pattern), pattern), afternoon) << pattern;
    }
    EXPECT_EQ(DateTime::ParseExact("2024-02-29", "yyyy-MM-dd"), DateTime(2024, 2, 29));
    for (auto text : {"", "2023-02-29", "2024-2-9", "2024-02-29 ", "24-02-29", "0000-01-01", "2024-13-01"}) {
        EXPECT_EQ(DateTime::ParseExact(text, "yyyy-MM-dd"), std::nullopt) << text;
    }
    EXPECT_EQ(DateTime::ParseExact("13 PM", "h tt"), std::nullopt);
}

TEST(DateTime, ParsesTheUsualForms) {
    DateTime day(2024, 3, 7), minute(2024, 3, 7, 17, 9), second(2024, 3, 7, 17, 9, 5);
    // Texts with an offset come out in UTC: 22:39:05 at +05:30 and 17:09:05 are the same second,
    // and 14:09 at -03 is 17:09.
    struct {
        std::string_view text;
        DateTime expected;
    } cases[] = {
        {"2024-03-07", day},
        {" 3/7/2024 ", day},
        {"March 7, 2024", day},
        {"7 mar 2024", day},
        {"Thursday, March 7, 2024 5:09 PM", minute},
        {"3/7/2024 5:09:05 PM", second},
        {"03/07/2024, 05:09PM", minute},
        {"2024-03-07 17:09", minute},
        {"2024-03-07T17:09:05", second},
        {"2024-03-07T17:09:05.123456Z", afternoon},
        {"2024-03-07T22:39:05+05:30", second},
        {"2024-03-07 22:39:05+0530", second},
        {"2024-03-07T14:09-03", minute},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(DateTime::Parse(text), expected) << text;
    EXPECT_EQ(DateTime::Parse("2024-03-07T17:09Z")->Kind(), DateKind::Utc);
    // The last text names a real hour, but in UTC it would fall before year 1.
    for (auto text : {"", "soon", "13/7/2024", "2024-03-07T", "2024-03-07T25:00", "2024-03-07T17:09:05+05:", "7",
                      "2024-03-07x17:09", "0001-01-01T00:00+01:00"}) {
        EXPECT_EQ(DateTime::Parse(text), std::nullopt) << text;
    }
}

TEST(DateTime, ConvertsUnixTimesAndZones) {
    DateTime date = DateTime::FromUnixMilliseconds(1'709'831'345'999);
    EXPECT_EQ(date.ToString("yyyy-MM-dd HH:mm:ss.fffK"), "2024-03-07 17:09:05.999Z");
    EXPECT_EQ(date.UnixSeconds(), 1'709'831'345);
    EXPECT_EQ(DateTime::FromUnixMilliseconds(-1).UnixMilliseconds(), -1);
    // Seconds round down, not towards zero: one millisecond before 1970 belongs to second -1.
    EXPECT_EQ(DateTime::FromUnixMilliseconds(-1).UnixSeconds(), -1);
    EXPECT_EQ(DateTime(1970, 1, 1).UnixSeconds(), 0);
    EXPECT_EQ(date.ToLocal(330).ToString("HH:mm"), "22:39");
    // A second ToLocal must change nothing, or the way back would end 330 minutes off.
    EXPECT_EQ(date.ToLocal(330).ToLocal(330).ToUtc(330), date);
    EXPECT_EQ(DateTime::FromUnixSeconds(253'402'300'799).ToString("yyyy-MM-dd"), "9999-12-31");
    for (int64_t seconds : {INT64_MIN, INT64_MAX, 253'402'300'800}) {
        EXPECT_THROW(DateTime::FromUnixSeconds(seconds), std::out_of_range);
    }
}

TEST(DateTime, AddsAndCompares) {
    // A day the target month lacks becomes its last day, so 31 January plus a month is 29
    // February.
    EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(1), DateTime(2024, 2, 29));
    EXPECT_EQ(DateTime(2024, 2, 29, 8).AddYears(-1), DateTime(2023, 2, 28, 8));
    EXPECT_EQ(DateTime(2023, 12, 31, 23).AddDays(1), DateTime(2024, 1, 1, 23));
    EXPECT_EQ(afternoon.Date(), DateTime(2024, 3, 7));
    EXPECT_EQ((DateTime(2024, 3, 1) - DateTime(2024, 2, 1)).Days(), 29);
    EXPECT_EQ(DateTime(2024, 3, 10).DayOfWeek(), 0);
    EXPECT_LT(DateTime(), afternoon);
    EXPECT_THROW(DateTime().AddDays(-1), std::out_of_range);
    EXPECT_THROW(afternoon + Duration::FromTicks(INT64_MAX), std::out_of_range);
    EXPECT_THROW(DateTime(2023, 2, 29), std::out_of_range);
}

TEST(Duration, WritesAndReads) {
    // The fraction is written with seven digits when there is one, a tick being its last digit:
    // 864,000,000,001 ticks are one day and one tick.
    struct {
        int64_t ticks;
        std::string_view text;
    } cases[] = {
        {0, "00:00:00"},
        {3'123'456'789, "00:05:12.3456789"},
        {-864'000'000'001, "-1.00:00:00.0000001"},
        {12 * Duration::TicksPerDay + Duration::TicksPerHour, "12.01:00:00"},
    };
    for (const auto& [ticks, text] : cases) {
        EXPECT_EQ(Duration::FromTicks(ticks).ToString(), text);
        EXPECT_EQ(Duration::Parse(text), Duration::FromTicks(ticks));
    }
    for (auto text : {"", "5", "00:05", "24:00:00", "00:60:00", "00:00:00.", "1.2.00:00:00", "00:00:00 "}) {
        EXPECT_EQ(Duration::Parse(text), std::nullopt) << text;
    }
}

TEST(Duration, SplitsIntoParts) {
    // 93,784.5 seconds are 86,400 + 7,200 + 180 + 4.5, so one day, 2 hours, 3 minutes and 4.5
    // seconds; Hours gives just its own part, TotalMinutes the whole span.
    Duration span = Duration::FromSeconds(93'784.5);
    EXPECT_EQ(ToText(span), "1.02:03:04.5000000");
    EXPECT_EQ(span.Hours(), 2);
    EXPECT_EQ(span.Milliseconds(), 500);
    EXPECT_EQ((-span).Minutes(), -3);
    EXPECT_DOUBLE_EQ(span.TotalMinutes(), 93'784.5 / 60);
    // A billion days are 8.64e20 ticks, more than 64 bits can hold.
    EXPECT_THROW(Duration::FromDays(1e9), std::out_of_range);
}

}
