// Seconds as text; a negative number of them counts as 0.
#pragma once

#include "game/rooms.h"

namespace core::TimeSpanExtensions {

// "25:01:01" and "1D:01:01:01".
Text GetTimeStringByHourMinSec(int64_t seconds);
Text GetTimeStringBy_DHMS(int64_t seconds);
// The UTC date so long after the epoch: "1970/1/1 00:00:00".
Text GetDateTimeString(int64_t seconds);

}  // namespace core::TimeSpanExtensions
