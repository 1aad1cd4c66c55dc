// Time stamps, dates and the short texts of timers.
#pragma once

#include "engine/base/calendar.h"
#include "game/rooms.h"

namespace core::TimeUtils {

// Now, as the local clock counts since the epoch: an hour ahead in summer. The second is in seconds.
int64_t GetTimeStampMilliseconds();
int64_t GetTimeStamp();

// The date that lies so many milliseconds after 1970-01-01 00:00, on whichever calendar the stamp was taken.
DateTime GetDateTime(uint64_t timeStamp);
DateTime GetUTCDateTime(uint64_t timeStamp);

// What the player's clock shows at a UTC date or a time stamp in milliseconds: "2024-03-01  08:00:00".
Text GetDateTimeString(DateTime utc);
Text GetDateByTimeStamp(uint64_t timeStamp);

struct TimeUnits {
    Text day = "d", hour = "h", minute = "m", second = "s";
};

// Short "1d", "2h" or "0m"; long "1d03h", "2h05m" or "0m45s".
Text GetTimeString(int64_t second, bool shortStr = true, const TimeUnits& units = {});

}  // namespace core::TimeUtils
