// How a level went, for whoever lets the robot play it.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace cooking {

class MyTinyGame;

// Its members are the keys of the line that `./play --robot` prints.
struct LevelReport {
    int level{};
    Text result;  // "won", "lost" or "unfinished"
    int score{};
    int target{};
    int bestCombo{};
    int customersServed{};
    int customersLost{};
    float secondsPlayed{};  // by the level's clock
    float realSeconds{};    // from when the level was built
};

// Of the level that stands.
LevelReport ReportOf(const MyTinyGame& play, double realSeconds = 0);

}  // namespace cooking
