/*
 * Gives time stamps and writes dates and durations, leaving the clock itself to Utils and the
 * engine's wall clock. GetTimeStamp means seconds here but milliseconds in Utils, so the two names
 * can't be swapped for each other.
 */
#include "game/core/utils/time_utils.h"

#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/core/utils/utils.h"

namespace core::TimeUtils {

int64_t GetTimeStampMilliseconds() { return Utils::GetTimeStamp(); }
int64_t GetTimeStamp() { return Utils::GetTimeStampSeconds(); }

DateTime GetDateTime(uint64_t timeStamp) { return {static_cast<int64_t>(timeStamp)}; }
DateTime GetUTCDateTime(uint64_t timeStamp) { return GetDateTime(timeStamp); }

Text GetDateTimeString(DateTime utc) {
    return ToText(Engine::Current().wallClock.LocalAt(utc.ms), "yyyy-MM-dd  HH:mm:ss");
}

Text GetDateByTimeStamp(uint64_t timeStamp) { return GetDateTimeString(GetUTCDateTime(timeStamp)); }

// Shows the largest unit that isn't 0 and, when long, the next smaller one. 97500 seconds are 1625
// minutes, 27 hours and 1 day, so the long text is "1d03h".
Text GetTimeString(int64_t second, bool shortStr, const TimeUnits& units) {
    int64_t minutes = second / 60, hours = minutes / 60, days = hours / 24;
    auto write = [&](int64_t count, const Text& unit, int64_t rest, const Text& smallerUnit) {
        return shortStr ? ToText(count) + unit : Format("{0}{1}{2:D2}{3}", count, unit, rest, smallerUnit);
    };
    if (days > 0) return write(days, units.day, hours % 24, units.hour);
    if (hours != 0) return write(hours, units.hour, minutes % 60, units.minute);
    return write(minutes, units.minute, second % 60, units.second);
}

}  // namespace core::TimeUtils
