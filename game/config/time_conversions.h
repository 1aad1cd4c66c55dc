// What daily rules and countdowns need: stamps of days, and the texts of time that is left. All are milliseconds.
#pragma once

#include "engine/base/calendar.h"
#include "engine/base/saved.h"
#include "game/rooms.h"

namespace CommonUtils {

// The device's time in UTC, so that no change of the zone or of daylight saving gives or takes an hour: now, and at the
// local midnight that begins a day some days after a time.
int64_t GetTimeStamp();
int64_t GetTimeStamp(int64_t startTime, int dayOffset);
// When a wait began, by the save. A time that lies ahead was noted while the clock was: the wait begins anew.
int64_t WaitingSince(Saved<int64_t>& noted);
// Whether that time lies in the present day, which begins for all at midnight UTC.
inline bool IsToday(int64_t timeStamp) { return timeStamp / DayMs == GetTimeStamp() / DayMs; }

// Between a date and its distance from 1970-01-01 00:00 on the same calendar, whatever the zone.
inline DateTime ConvertFromUnixTimestamp(uint64_t timeStamp) { return {static_cast<int64_t>(timeStamp)}; }
inline int64_t ConvertDateTimeToTimeStamp(DateTime date) { return date.ms; }
// Today's midnight on the local calendar; to be compared only with its like.
int64_t GetZeroTimeStamp();

// A duration in days, rounded up.
int GetDay(uint64_t duration);
// "12-24", in UTC.
Text GetMonthAndDay(uint64_t timeStamp);
// "05"
Text ConvertDateNumber(int number);
// Full "2d3h4m" or "03:04:05"; else the two largest units, "2d 3h" or "4m 5s". Units are in the player's language.
Text FormatLongToTimeStr(int64_t duration, bool isFull);

// Whether a list that was fetched from the server at this time, in seconds, may still be used.
bool IsLocalConfigValid(TextView fetchTime);

}  // namespace CommonUtils
