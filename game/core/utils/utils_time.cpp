/*
 * Reads the engine's wall clock and converts between dates, time stamps and the texts of
 * durations. Two kinds of stamp exist side by side: TotalSeconds and the countdowns go by UTC,
 * while GetTimeStamp without a date goes by the local clock, so the two shouldn't be compared. The
 * countdown texts come from GetTimeString, which fills in its units from the largest to the
 * smallest.
 */
#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/core/utils/utils.h"

namespace core::Utils {

constexpr int SecondsOfMinute = 60, SecondsOfHour = 3600, SecondsOfDay = 86400;

static const WallClock& Clock() { return Engine::Current().wallClock; }
static double InSeconds(int64_t milliseconds) { return static_cast<double>(milliseconds) / SecondMs; }

// Rounds, where GetTimeStampSeconds cuts off: 1600 milliseconds are 2 seconds here and 1 there.
int64_t TotalSeconds() { return RoundToLong(InSeconds(TotalMilliseconds())); }
int64_t TotalMilliseconds() { return Clock().UtcMs(); }
DateTime Now() { return Clock().Utc(); }

int64_t GetTimeStamp() { return GetLocalTimeStamp(Clock().Local()); }
int64_t GetTimeStampSeconds() { return GetTimeStamp() / SecondMs; }
int64_t GetTimeStamp(DateTime date) { return date.ms; }
// Subtracting what the local clock showed at the epoch cancels the zone's offset of that time. In
// a zone one hour ahead then and two hours ahead now, one hour remains.
int64_t GetLocalTimeStamp(DateTime localDate) { return localDate - Clock().LocalAt(0); }

DateTime ParseTime(int64_t seconds) { return {seconds * SecondMs}; }
DateTime ParseTimeMilliSecond(int64_t milliseconds) { return {milliseconds}; }
DateTime ParseTimeFromNow(int64_t countdown) { return Now() + countdown * SecondMs; }

double Countdown(DateTime date) { return InSeconds(date - Now()); }
double Countdown(int64_t seconds) { return Countdown(ParseTime(seconds)); }
double PastTime(DateTime pastTime) { return InSeconds(Now() - pastTime); }

int GetDayBySeconds(int64_t seconds) { return static_cast<int>(seconds / SecondsOfDay); }
int GetDayInterval(int64_t seconds1, int64_t seconds2) {
    // Counts changes of the UTC day and not spans of 24 hours: 86399 and 86400 are a second apart,
    // yet one day.
    return std::abs(GetDayBySeconds(seconds1) - GetDayBySeconds(seconds2));
}
bool IsSameDay(int64_t seconds1, int64_t seconds2) { return GetDayInterval(seconds1, seconds2) == 0; }
int64_t GetTomorrowTimestamp() { return (Now().Midnight() + DayMs).ms / SecondMs; }

Text GetDateString() { return ToText(Clock().Local()); }

Text GetTimeStampDateString(double timeStamp, TextView format) {
    return ToText(DateTime{Clock().ZoneOffsetMs() + RoundToLong(timeStamp)}, format);
}

// Writes a unit where the text asks for it with two digits, or else with one; false when it does neither.
static bool FillUnit(Text& text, TextView twoDigits, int value) {
    bool isPadded = Contains(text, twoDigits);
    // Cuts "%hh" down to "%h", which is tried only if the text lacks the longer form.
    TextView token = isPadded ? twoDigits : twoDigits.substr(0, 2);
    if (!Contains(text, token)) return false;
    text = Replace(text, token, (isPadded && value <= 9 ? "0" : "") + ToText(value));
    return true;
}

// A unit is reduced only when the next larger one was written. For 3725 seconds "%h:%mm:%ss" shows
// the hour, so 62 minutes become 2 and the text is "1:02:05"; "%m:%ss" keeps them all and gives
// "62:05".
Text GetTimeString(TextView format, int seconds) {
    Text text = format;
    int hours = seconds / SecondsOfHour, minutes = seconds / SecondsOfMinute;
    int64_t milliseconds = seconds * SecondMs;
    if (FillUnit(text, "%dd", seconds / SecondsOfDay)) hours %= 24;
    if (FillUnit(text, "%hh", hours)) minutes %= 60;
    // When "%mm" is in the text, "%m" alone isn't looked for, which leaves "%ms" intact for the
    // last step.
    if (FillUnit(text, "%mm", minutes)) seconds %= 60;
    if (FillUnit(text, "%ss", seconds)) milliseconds %= SecondMs;
    return Replace(text, "%ms", ToText(milliseconds));
}

Text ClockText(int64_t seconds) {
    // Time that has run out shows as "0:00". Days are never asked for, so hours go on past 24.
    return GetTimeString(seconds < SecondsOfHour ? "%m:%ss" : "%h:%mm:%ss", int(std::max<int64_t>(seconds, 0)));
}

}  // namespace core::Utils
