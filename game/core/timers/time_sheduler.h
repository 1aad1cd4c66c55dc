// Something to do a little later, as when an animation has played.
#pragma once

#include "engine/base/function.h"
#include "game/rooms.h"

namespace core {

class TimeSheduler {
public:
    // Once, after game seconds, in a later frame. Nothing cancels it: the task asks whether its window is still there.
    static void Schedule(float delay, Function<void()> task);
};

}  // namespace core
