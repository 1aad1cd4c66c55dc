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

Text GetTimeString(int64_t second, bool shortStr) {
    int64_t minutes = second / 60, hours = minutes / 60, days = hours / 24;
    if (days > 0) return shortStr ? Format("{0}d", days) : Format("{0}d{1:D2}h", days, hours % 24);
    if (hours != 0) return shortStr ? Format("{0}h", hours) : Format("{0}h{1:D2}m", hours, minutes % 60);
    return shortStr ? Format("{0}m", minutes) : Format("{0}m{1:D2}s", minutes, second % 60);
}

}  // namespace core::TimeUtils
