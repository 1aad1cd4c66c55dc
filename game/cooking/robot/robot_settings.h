// How robots play. Each reads this when it is made, so a change counts from the next level on.
#pragma once

#include <cmath>

#include "game/core/singletons.h"

namespace cooking {

class RobotSettings : public Singleton<RobotSettings> {
public:
    static constexpr float Clumsiest = 0, Best = 1;  // skills
    static constexpr float ClumsiestDelay = 1, BestDelay = 0.2f;
    static constexpr float MostLapses = 3;

    // Seconds of the level between two decisions, and between two taps.
    float ThinkDelay = BestDelay, ActionDelay = BestDelay;
    // It runs from the level's start, and with a finger on the screen: its taps go the whole way of a player's.
    bool StandsInForPlayer = false;
    // Of a player's finger: how often a minute he looks away from the kitchen, for some seconds.
    float LapsesAMinute = 0;

    void StandIn(float skill) {
        StandsInForPlayer = true;
        ThinkDelay = ActionDelay = std::lerp(ClumsiestDelay, BestDelay, skill);
        LapsesAMinute = MostLapses * (1 - std::pow(skill, 5.0f));  // only the quickest keep their eyes on the kitchen
    }
};

}  // namespace cooking
