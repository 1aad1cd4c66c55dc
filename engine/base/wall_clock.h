// What time it is where the player is. Passed in wherever it is asked, so that tests can set it.
#pragma once

#include "engine/base/calendar.h"

namespace engine {

class WallClock {
public:
    virtual ~WallClock() = default;

    // The device's time, in ms since 1970-01-01 00:00 UTC. Players change it, so it may jump back.
    virtual int64_t UtcMs() const = 0;
    // Since the program's start. Runs on in the background, and nobody can set it.
    virtual double RealSeconds() const = 0;
    // How far local time is ahead of UTC at an instant, daylight saving included.
    virtual int64_t ZoneOffsetMs(int64_t utcMs) const = 0;
    // As it is called outside of daylight saving.
    virtual Text ZoneName() const = 0;

    DateTime Utc() const { return {UtcMs()}; }
    DateTime Local() const { return LocalAt(UtcMs()); }
    DateTime LocalAt(int64_t utcMs) const { return {utcMs + ZoneOffsetMs(utcMs)}; }
    // The instant at which local clocks show a time; one that they skip in spring counts as if they had not been put
    // forward yet.
    int64_t UtcMsOf(DateTime local) const;
    int64_t ZoneOffsetMs() const { return ZoneOffsetMs(UtcMs()); }
    int64_t BaseZoneOffsetMs() const;                                        // without daylight saving
    int64_t LocalMidnightMs() const { return UtcMsOf(Local().Midnight()); }  // when today began, as UtcMs
};

// The device's own clock and zone.
class SystemClock : public WallClock {
public:
    SystemClock();
    int64_t UtcMs() const override;
    double RealSeconds() const override;
    using WallClock::ZoneOffsetMs;
    int64_t ZoneOffsetMs(int64_t utcMs) const override;
    Text ZoneName() const override;

private:
    double start;
};

// A clock that stands still until told otherwise; everything may be set, also back.
class ManualClock : public WallClock {
public:
    int64_t utcMs = 0;
    double realSeconds = 0;
    int zoneMinutes = 0;
    bool summerTime = false;  // an hour ahead from 1 April to 1 October, 00:00 UTC, in every year since 1980
    Text zoneName = "UTC";

    void Advance(double seconds);
    int64_t UtcMs() const override { return utcMs; }
    double RealSeconds() const override { return realSeconds; }
    using WallClock::ZoneOffsetMs;
    int64_t ZoneOffsetMs(int64_t utcMs) const override;
    Text ZoneName() const override { return zoneName; }
};

}  // namespace engine
