/*
 * Turns UTC instants into local time and back, with the device's clocks and zone read through the
 * C library. The conversions need just two answers from a clock, UtcMs and ZoneOffsetMs, so the
 * device's clock and the manual one share them. Running time comes from a source of its own, so a
 * changed date leaves it alone.
 */
#include "engine/base/wall_clock.h"

#include <time.h>

#include "engine/base/numbers.h"

namespace engine {

namespace {

double SecondsOf(clockid_t clock) {
    timespec now;
    clock_gettime(clock, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}

tm LocalTimeAt(int64_t utcMs) {
    tzset();  // the player may have travelled
    time_t seconds = utcMs / SecondMs;
    tm local{};
    localtime_r(&seconds, &local);
    return local;
}

// Two moments of a year, one of which lies outside of daylight saving on either half of the earth.
int64_t January(const WallClock& clock) { return DateTime::Of(clock.Utc().Year(), 1, 1).ms; }
int64_t July(const WallClock& clock) { return DateTime::Of(clock.Utc().Year(), 7, 1).ms; }

}  // namespace

int64_t WallClock::UtcMsOf(DateTime local) const {
    int64_t guess = local.ms - ZoneOffsetMs(local.ms);
    int64_t utcMs = local.ms - ZoneOffsetMs(guess);
    // No match means that local clocks skip this time. If +1 h becomes +2 h at 01:00 UTC, 02:30
    // gives the guess 00:30, then 01:30, which shows as 03:30. The later one wins: 02:30 less the
    // old hour.
    return LocalAt(utcMs) == local ? utcMs : std::max(guess, utcMs);
}

int64_t WallClock::BaseZoneOffsetMs() const {
    // Daylight saving adds to the offset, so the smaller one is without it, on either half of the
    // earth.
    return std::min(ZoneOffsetMs(January(*this)), ZoneOffsetMs(July(*this)));
}

// The clock that also counts while the device sleeps.
SystemClock::SystemClock() : start(SecondsOf(CLOCK_BOOTTIME)) {}
double SystemClock::RealSeconds() const { return SecondsOf(CLOCK_BOOTTIME) - start; }

int64_t SystemClock::UtcMs() const {
    timespec now;
    clock_gettime(CLOCK_REALTIME, &now);
    return now.tv_sec * SecondMs + now.tv_nsec / 1'000'000;
}

int64_t SystemClock::ZoneOffsetMs(int64_t utcMs) const { return LocalTimeAt(utcMs).tm_gmtoff * SecondMs; }

Text SystemClock::ZoneName() const {
    int64_t january = January(*this), july = July(*this);
    return LocalTimeAt(ZoneOffsetMs(january) <= ZoneOffsetMs(july) ? january : july).tm_zone;
}

void ManualClock::Advance(double seconds) {
    realSeconds += seconds;
    utcMs += RoundToLong(seconds * SecondMs);
}

int64_t ManualClock::ZoneOffsetMs(int64_t utcMs) const {
    DateTime utc{utcMs};
    bool summer = summerTime && utc.Year() >= 1980 && utc.Month() >= 4 && utc.Month() < 10;
    return zoneMinutes * MinuteMs + (summer ? HourMs : 0);
}

}  // namespace engine
