/*
 * Turns stamps in milliseconds into days, dates and texts for countdowns. The current time comes
 * from the engine's wall clock, and the day functions go through its local calendar.
 * FormatLongToTimeStr splits a duration and lets WithTimeUnit add the translated units. Stamps in
 * UTC and stamps on the local calendar are both int64_t, so the compiler won't stop anyone from
 * mixing them.
 */
#include "game/config/time_conversions.h"

#include "engine/base/numbers.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"

namespace CommonUtils {

int64_t GetTimeStamp() { return Engine::Current().wallClock.UtcMs(); }

int64_t WaitingSince(Saved<int64_t>& noted) {
    // The save is written only if the noted time lies ahead; otherwise a wait would begin anew at
    // each call.
    if (noted > GetTimeStamp()) noted = GetTimeStamp();
    return noted;
}

int64_t GetTimeStamp(int64_t startTime, int dayOffset) {
    const WallClock& clock = Engine::Current().wallClock;
    // The days are added on the local calendar and only then turned into UTC, so a day of 23 or 25
    // hours still ends at midnight. An offset of 1 gives the next local midnight.
    return clock.UtcMsOf(clock.LocalAt(startTime).Midnight() + dayOffset * DayMs);
}

int64_t GetZeroTimeStamp() { return Engine::Current().wallClock.Local().Midnight().ms; }

// 90000000 ms are 1.04 days and give 2; 0 gives 0.
int GetDay(uint64_t duration) { return ToInt(std::ceil(static_cast<float>(duration) / DayMs)); }

Text GetMonthAndDay(uint64_t timeStamp) { return ToText(ConvertFromUnixTimestamp(timeStamp), "MM-dd"); }

Text ConvertDateNumber(int number) { return (number <= 9 ? "0" : "") + ToText(number); }

static Text WithTimeUnit(int64_t count, const char* unit) {
    return ToText(count) + LocalizationManager::Instance().GetLocalizedString(Text("&key.UI_common_time_") + unit);
}

Text FormatLongToTimeStr(int64_t duration, bool isFull) {
    // A duration that has run out counts as zero. 93784000 ms are 1 day, 2 hours, 3 minutes and 4
    // seconds: "1d2h3m" in full, else "1d 2h".
    int64_t left = std::max<int64_t>(duration, 0);
    int64_t days = left / DayMs, hours = left / HourMs % 24, minutes = left / MinuteMs % 60;
    if (isFull && days == 0) return DurationText(left);
    if (isFull) return WithTimeUnit(days, "d") + WithTimeUnit(hours, "h") + WithTimeUnit(minutes, "m");
    if (days > 0) {
        // Beside days, zero hours are left out below 30 minutes and shown as 1h from there on: 2
        // days and 29 minutes give "2d", 2 days and 40 minutes "2d 1h".
        if (hours == 0 && minutes < 30) return WithTimeUnit(days, "d");
        return WithTimeUnit(days, "d") + " " + WithTimeUnit(std::max<int64_t>(hours, 1), "h");
    }
    if (hours > 0) return WithTimeUnit(hours, "h") + " " + WithTimeUnit(minutes, "m");
    return WithTimeUnit(minutes, "m") + " " + WithTimeUnit(left / SecondMs % 60, "s");
}

bool IsLocalConfigValid(TextView fetchTime) {
    std::optional<int64_t> fetched = ParseLong(fetchTime);
    int freshSeconds = GameConfigManager::Instance().GlobalConfig.SeverActivityDataFetchCD;
    // A text that is no number counts as stale. With 600 fresh seconds, a list fetched at 1000
    // holds until 1599; at 1600 the comparison is 1000 < 1000 and fails.
    return fetched && Utils::TotalSeconds() - freshSeconds < *fetched;
}

}  // namespace CommonUtils
