// How robots play. Each reads this when it is made, so a change counts from the next level on.
#pragma once

#include <cmath>

#include "game/core/singletons.h"

namespace cooking {

class RobotSettings : public Singleton<RobotSettings> {
public:
    static constexpr float Clumsiest = 0, Best = 1;  // skills
    static constexpr float ClumsiestDelay = 1, BestDelay = 0.2f;

    // Seconds of the level between two decisions, and between two taps.
    float ThinkDelay = BestDelay, ActionDelay = BestDelay;
    // It runs from the level's start, and with a finger on the screen: its taps go the whole way of a player's.
    bool StandsInForPlayer = false;

    void StandIn(float skill) {
        StandsInForPlayer = true;
        ThinkDelay = ActionDelay = std::lerp(ClumsiestDelay, BestDelay, skill);
    }
};

}  // namespace cooking
