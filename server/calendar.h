// Which live events run when: server/data/calendar.json, as its README tells.
#pragma once

#include "game/net/wire/event_entries.h"
#include "server/data_files.h"

namespace server {

// Those that run at that time, or whose rewards can still be claimed.
List<EventRun> RunsAt(const DataFiles& data, int64_t now);

enum class EventPhase { Running, Claim };

// A run of that kind, as long as the calendar makes it, that began or ended an hour ago.
EventRun RunInPhase(const DataFiles& data, int kind, EventPhase phase, int64_t now);
// From now on the calendar has these and no others.
void ListOnly(DataFiles& data, const List<EventRun>& runs);

}  // namespace server
