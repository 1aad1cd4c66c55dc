#pragma once

#include "game/config/global_defines.h"
#include "game/config/time_conversions.h"

namespace home {

// Days since 1970 on the device's calendar: it changes at local midnight, and with the device's clock and zone.
inline int LocalDay() { return int(CommonUtils::GetZeroTimeStamp() / GlobalDefines::OneDayMillSecond); }

// The day of a present, by the save. One that has begun nowhere on earth was noted while the clock was ahead: it counts
// as today.
template <bool now>
int DayOfPresent(SavedValue<int, now>& noted) {
    constexpr int64_t EasternmostZone = 14 * HourMs;
    if (noted > (CommonUtils::GetTimeStamp() + EasternmostZone) / DayMs) noted = LocalDay();
    return noted;
}

}  // namespace home
