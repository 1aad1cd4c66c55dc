// The second game's days, which are those of UTC, and how it writes spans of time.
#pragma once

#include "engine/base/calendar.h"
#include "game/rooms.h"

namespace second_game {

struct BrenvikTime {
    static constexpr int64_t DaySeconds = DayMs / SecondMs;

    // Takes milliseconds and answers seconds: of that day's start, or the next one's.
    static int64_t GetDayStartTimestamp(int64_t timestampMs, bool isToday) {
        return (timestampMs / DayMs + (isToday ? 0 : 1)) * DaySeconds;
    }
    static int64_t GetServerDayStartTimestamp(bool isToday);
    static bool IsSameDay(int64_t seconds1, int64_t seconds2) { return seconds1 / DaySeconds == seconds2 / DaySeconds; }
    static int GetTotalDays(int64_t milliseconds) { return int(milliseconds / DayMs); }
    static int64_t CalculateNextDayZeroTime(int64_t timestampMs) {
        return GetDayStartTimestamp(timestampMs, false) * SecondMs;
    }
};

// All take seconds, unless their name says otherwise. Less than 0 counts as 0.
namespace Brenvik::Utils {

// "1d 2h", "4m 0s"; in full "1d2h3m", and below a day "02:03:04".
Text FormatTimeStampToStr(int64_t l, bool usingFullFormat = false);
Text FormatTimeStampMillisecondsToStr(int64_t l, bool usingFullFormat = false);
// The short form without a part that is 0: "1h", "30m".
Text FormatItemTimeStamp(int64_t l);
// Whole hours, or else minutes: "2h", "90m".
Text FormatInfiniteItemTimeStamp(int64_t l);
// "75:05"
Text FormatWeeklyTimeStamp(int64_t l);

}  // namespace Brenvik::Utils

}  // namespace second_game
