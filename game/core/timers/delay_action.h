// Makes one run of a burst of calls with the same key. Times are real milliseconds, exact to a frame and whatever the
// time scale is. Any thread may call, once the main thread has.
#pragma once

#include "engine/base/function.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace core {

class DelayAction {
public:
    // Runs in the main thread when the burst is over. Action and time are those of the call that began the burst; for
    // the last call's, see DelayActionManager.
    static void Debounce(TextView key, int timeMs, Function<void()> action);
    // Runs within the call; further calls are dropped for so long.
    static void Throttle(TextView key, int timeMs, Function<void()> action);
};

}  // namespace core
