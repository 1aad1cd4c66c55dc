/*
 * Checks how points in time turn into text and back, then how clocks place them in a time zone.
 * Times are milliseconds since 1970 in UTC, and a DateTime carries the same count for a date on
 * the calendar. ManualClock gets its time and zone from the test, while SystemClock reads them
 * from the device, so only the latter needs the process's TZ variable.
 */
#include "engine/base/calendar.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/base/wall_clock.h"

using namespace engine;

TEST(Calendar, DatesAndTheirTexts) {
    // Small hh and h count twelve hours, so 15 gives 03 and 0 gives 12. Adding 7 adds
    // milliseconds, -1 falls into 1969, and 29 February 2023 rolls over to 1 March.
    struct {
        DateTime time;
        TextView format, text;
    } cases[] = {
        {DateTime::Of(2024, 2, 29, 15, 4, 5), "yyyy-MM-dd HH:mm:ss", "2024-02-29 15:04:05"},
        {DateTime::Of(2024, 2, 29, 15, 4, 5), "yyyy-MM-dd  hh:mm", "2024-02-29  03:04"},
        {DateTime::Of(2024, 2, 29, 0, 4, 5), "h", "12"},
        {DateTime::Of(2024, 2, 9) + 7, "yyyyMMdd HH:mm:ss.fff", "20240209 00:00:00.007"},
        {DateTime::Of(2024, 2, 9), "MM-dd", "02-09"},
        {DateTime::Of(2024, 2, 9), "yyyy/M/d", "2024/2/9"},
        {DateTime{-1}, "yyyy-MM-dd HH:mm:ss.fff", "1969-12-31 23:59:59.999"},
        {DateTime::Of(2023, 2, 29), "yyyy-MM-dd", "2023-03-01"},
    };
    for (auto& c : cases) EXPECT_EQ(ToText(c.time, c.format), c.text);
}

TEST(Calendar, DatesFromText) {
    EXPECT_EQ(ParseDateTime("2024-02-29 15:04:05"), DateTime::Of(2024, 2, 29, 15, 4, 5));
    EXPECT_EQ(ParseDateTime("20240229", "yyyyMMdd"), DateTime::Of(2024, 2, 29));
    EXPECT_EQ(ParseDateTime("2024/2/9 8:30", "yyyy/M/d H:mm"), DateTime::Of(2024, 2, 9, 8, 30));
    // With hh, 12 is the hour 0, and a format without a date yields 1 January 1970.
    EXPECT_EQ(ParseDateTime("12:30:01.250", "hh:mm:ss.fff"), DateTime::Of(1970, 1, 1, 0, 30, 1) + 250);
    // The text must match the whole format, two digits for MM included, and name a real date: 2023
    // has no 29 February, and hour 24 is refused.
    for (const char* text : {"", "2024-02-29", "2023-02-29 00:00:00", "2024-13-01 00:00:00", "2024-01-01 24:00:00",
                             "2024-01-01 00:00:00 ", "2024-1-01 00:00:00", "2024-01-01T00:00:00"})
        EXPECT_EQ(ParseDateTime(text), std::nullopt) << text;
}

TEST(Calendar, DaysOfWeekAndYear) {
    EXPECT_EQ(DateTime{0}.DayOfWeek(), 4);
    EXPECT_EQ(DateTime::Of(2024, 12, 31, 23).DayOfYear(), 366);
    EXPECT_EQ(DateTime::Of(2023, 12, 31, 23).DayOfYear(), 365);
    // Before 1970 the count is negative, so midnight must round down; rounding towards zero would
    // give 1 January 1970.
    EXPECT_EQ(DateTime::Of(1969, 12, 31, 23).Midnight(), DateTime::Of(1969, 12, 31));
    DateTime{INT64_MAX}.Year();
}

TEST(Calendar, DurationsDoNotWrap) {
    struct {
        int64_t ms;
        // The largest unit in the format takes the whole rest: 90061 s are 25:01:01, or 1 day and
        // 01:01, or 1501 minutes and 1 second.
        TextView format, text;
    } cases[] = {
        {90061 * SecondMs, "hh:mm:ss", "25:01:01"},   {90061 * SecondMs, "d hh:mm", "1 01:01"},
        {90061 * SecondMs, "mm:ss", "1501:01"},       {1234, "hh:mm:ss.fff", "00:00:01.234"},
        {-90061 * SecondMs, "hh:mm:ss", "-25:01:01"},
    };
    for (auto& c : cases) EXPECT_EQ(DurationText(c.ms, c.format), c.text);
    EXPECT_EQ(ParseDuration("125:01:01"), 125 * HourMs + 61 * SecondMs);
    EXPECT_EQ(ParseDuration("-00:00:01.234", "hh:mm:ss.fff"), -1234);
    for (const char* text : {"", "1:00:00", "01:60:00", "01:00", "99999999999999999:00:00"})
        EXPECT_EQ(ParseDuration(text), std::nullopt) << text;
}

TEST(WallClock, LocalTimeFollowsTheZone) {
    ManualClock clock;
    clock.zoneMinutes = 60;
    clock.summerTime = true;
    clock.utcMs = DateTime::Of(2024, 7, 10, 22, 30).ms;
    EXPECT_EQ(clock.Local(), DateTime::Of(2024, 7, 11, 0, 30));
    EXPECT_EQ(clock.ZoneOffsetMs(), 2 * HourMs);
    // Moment 0 lies in January, so only the zone's one hour counts; in July summer time adds
    // another.
    EXPECT_EQ(clock.ZoneOffsetMs(0), HourMs);
    EXPECT_EQ(clock.BaseZoneOffsetMs(), HourMs);
    EXPECT_EQ(clock.LocalMidnightMs(), DateTime::Of(2024, 7, 10, 22).ms);
    EXPECT_EQ(clock.UtcMsOf(DateTime::Of(2024, 1, 1)), DateTime::Of(2023, 12, 31, 23).ms);
    clock.Advance(-3600);
    EXPECT_EQ(clock.Local(), DateTime::Of(2024, 7, 10, 23, 30));
}

TEST(WallClock, ADayThatSkipsMidnightBeginsAfterTheGap) {
    ManualClock clock;
    clock.summerTime = true;
    clock.utcMs = DateTime::Of(2024, 4, 1, 12).ms;
    int64_t midnight = clock.LocalMidnightMs();
    // The clocks jump from 00:00 to 01:00, so the day's first moment reads 01:00 and the
    // millisecond before it is still 31 March.
    EXPECT_EQ(clock.LocalAt(midnight), DateTime::Of(2024, 4, 1, 1));
    EXPECT_EQ(clock.LocalAt(midnight - 1).Day(), 31);
}

TEST(WallClock, TheDeviceTellsItsZone) {
    // In a POSIX zone text -12 means twelve hours ahead of UTC. Summer time runs from the last
    // Sunday of September to the first of April, so January has 13 hours.
    setenv("TZ", "NZST-12NZDT,M9.5.0,M4.1.0/3", 1);
    SystemClock clock;
    EXPECT_EQ(clock.BaseZoneOffsetMs(), 12 * HourMs);
    EXPECT_EQ(clock.ZoneOffsetMs(DateTime::Of(2024, 1, 1).ms), 13 * HourMs);
    EXPECT_EQ(clock.ZoneName(), "NZST");
    EXPECT_GT(clock.UtcMs(), DateTime::Of(2024, 1, 1).ms);
    double before = clock.RealSeconds();
    EXPECT_GE(clock.RealSeconds(), before);
    unsetenv("TZ");
}
