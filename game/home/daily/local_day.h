#pragma once

#include "game/config/global_defines.h"
#include "game/config/time_conversions.h"

namespace home {

// Days since 1970 on the device's calendar: it changes at local midnight, and with the device's clock and zone.
inline int LocalDay() { return int(CommonUtils::GetZeroTimeStamp() / GlobalDefines::OneDayMillSecond); }

}  // namespace home
