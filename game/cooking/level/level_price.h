// What an attempt at a level costs: a life, a life or ticket of its event, or a use of the challenge mode. Whoever
// starts the level has seen that the player can pay.
#pragma once

#include "game/rooms.h"

namespace cooking {

class LevelCollection;

class LevelPrice {
public:
    // Both also put the player's streaks at stake, but for the entry to an event's own level.
    static void PayEntry(const LevelCollection& level);
    static void PayRetry(const LevelCollection& level);
    // A won level costs no life.
    static void SettleWin(const LevelCollection& level);
};

}  // namespace cooking
