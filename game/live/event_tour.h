// For the tour's stops, which have no server: the event of that kind is listed with its config from server/data/.
//
//     tour.Home({.pastLevel = PastAllEventConditions,
//                .before = [] { ListEvent(EActivityType::OPS_EVENT_TYPE_MERGE); }});
#pragma once

#include "engine/base/calendar.h"

namespace live {
enum class EActivityType;

// Whoever has won this level may enter every event of the calendar.
constexpr int PastAllEventConditions = 3013;

// It began so long ago, lasts so long, and has a day to claim. An Error for a kind without a config.
void ListEvent(EActivityType kind, int64_t beganMsAgo = HourMs, int64_t lastsMs = 3 * DayMs);

}  // namespace live
