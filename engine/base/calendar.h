// Dates, times of day and durations, as numbers and as text. Nothing here knows a time zone: a DateTime is what a
// calendar and a clock on some wall show. What the wall clock of the player shows is asked of WallClock.
//
// Formats: yyyy MM dd HH mm ss fff, hh for the 12-hour clock; one letter writes no leading zero; all else stands as it
// is.
#pragma once

#include <compare>
#include <cstdint>
#include <optional>

#include "engine/base/text.h"

namespace engine {

constexpr int64_t SecondMs = 1000, MinuteMs = 60 * SecondMs, HourMs = 60 * MinuteMs, DayMs = 24 * HourMs;

struct DateTime {
    int64_t ms = 0;  // since 1970-01-01 00:00 on the same calendar

    static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    int Year() const;
    int Month() const;  // from 1
    int Day() const;    // from 1
    int Hour() const;
    int Minute() const;
    int Second() const;
    int Millisecond() const;
    int DayOfWeek() const;      // from 0, Sunday
    int DayOfYear() const;      // from 1
    DateTime Midnight() const;  // at which the day began

    DateTime operator+(int64_t addedMs) const { return {ms + addedMs}; }
    DateTime operator-(int64_t takenMs) const { return {ms - takenMs}; }
    int64_t operator-(DateTime earlier) const { return ms - earlier.ms; }  // in ms
    friend auto operator<=>(const DateTime&, const DateTime&) = default;
};

Text ToText(DateTime time, TextView format = "yyyy-MM-dd HH:mm:ss");
// None unless the text is written exactly so and names a time that exists. What the format leaves out is 1970-01-01
// 00:00.
std::optional<DateTime> ParseDateTime(TextView text, TextView format = "yyyy-MM-dd HH:mm:ss");

// The text of a duration: d, hh, mm, ss and fff. The largest unit of the format takes all that is above it, so that
// 25 hours are "25:00:00" and not "01:00:00".
Text DurationText(int64_t ms, TextView format = "hh:mm:ss");
std::optional<int64_t> ParseDuration(TextView text, TextView format = "hh:mm:ss");

}  // namespace engine
