/*
 * Formats seconds by way of milliseconds, with InMs lifting negative input to 0 for all three
 * functions.
 */
#include "game/core/spare/time_span_extensions.h"

#include "engine/base/calendar.h"

namespace core::TimeSpanExtensions {

static int64_t InMs(int64_t seconds) { return std::max<int64_t>(seconds, 0) * SecondMs; }

Text GetTimeStringByHourMinSec(int64_t seconds) { return DurationText(InMs(seconds)); }

Text GetTimeStringBy_DHMS(int64_t seconds) {
    // 90061 seconds are one day and 3661 seconds, hence "1D:01:01:01".
    return Format("{0}D:{1}", InMs(seconds) / DayMs, DurationText(InMs(seconds) % DayMs));
}

Text GetDateTimeString(int64_t seconds) { return ToText(DateTime{InMs(seconds)}, "yyyy/M/d HH:mm:ss"); }

}  // namespace core::TimeSpanExtensions
