// Fires once a period, and keeps what a tick had left over for the next.
#pragma once

#include "game/rooms.h"

namespace cooking {

class CountDownTimer {
public:
    explicit CountDownTimer(float timeout) : timeout(timeout) {}

    // True when more than the period has passed: once a call, however long the tick was.
    bool Tick(float deltaTime) {
        time += deltaTime;
        if (time <= timeout) return false;
        time -= timeout;
        return true;
    }

private:
    float timeout;
    float time = 0;
};

}  // namespace cooking
