// Makes an entry of the list of live events from the files in server/data/events/, one for each kind by its number.
// A file may begin with "like": 31, and then holds only the tables that differ from that kind's.
#pragma once

#include "engine/base/function.h"
#include "game/net/messages/activity.h"

namespace net {

struct EventRun {
    int kind{};
    int64_t start{}, end{}, rewardEnd{};  // milliseconds since 1970
    bool manualEnd{};
};

// `read` answers a file of server/data/, or none. None for a kind without a file.
Maybe<ResActivity> EntryOfRun(const EventRun& run, const Function<Text(TextView path)>& read);

}  // namespace net
