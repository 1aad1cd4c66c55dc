// Marks in code whose time is of interest. They take no time and write nothing.
#pragma once

#include "game/rooms.h"

namespace core {

struct WatchUtils {
    static WatchUtils StartNewWatch() { return {}; }
    void LogWatchDelta(TextView /*prefix*/) {}
    void StopWatch(TextView /*prefix*/) {}
};

}  // namespace core
