// How robots play. Each reads this when it is made, so a change counts from the next level on.
#pragma once

#include <algorithm>
#include <cmath>

#include "game/core/singletons.h"

namespace cooking {

class RobotSettings : public Singleton<RobotSettings> {
public:
    static constexpr float Clumsiest = 0, Best = 1;  // skills
    static constexpr float ClumsiestDelay = 1, OrdinaryDelay = 0.5f, BestDelay = 0.2f;

    // Seconds of the level between two decisions, and between two taps.
    float ThinkDelay = BestDelay, ActionDelay = BestDelay;
    // It runs from the level's start, and with a finger on the screen: its taps go the whole way of a player's.
    bool StandsInForPlayer = false;
    // Nobody is a clockwork, but at his best. How often a minute and how long something holds him up, be it a search, a
    // mistake or a call, and by how much his tempo differs from try to try, as a logarithm.
    float LapsesAMinute = 0, LongestLapse = 0, TempoSpread = 0;

    void StandIn(float skill) {
        StandsInForPlayer = true;
        ThinkDelay = ActionDelay = std::lerp(ClumsiestDelay, BestDelay, skill);
        // Whoever is quicker than most is also held up less.
        float unsteadiness = skill < Best ? std::min(std::sqrt(ActionDelay / OrdinaryDelay), 1.0f) : 0;
        LapsesAMinute = unsteadiness;
        LongestLapse = 35 * unsteadiness;
        TempoSpread = 0.5f * unsteadiness;
    }
};

}  // namespace cooking
