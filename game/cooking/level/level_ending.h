// What the end of an attempt changes in the save, and the ways on from there. The windows of the end call these.
#pragma once

#include "game/rooms.h"

namespace cooking {

class LevelCollection;

struct WinRewards {
    int coins = 0, keys = 0;
    bool hasBox = false;  // the restaurant's next box was reached; what it held comes on top
};

// Books the win and pays it. Keys and boxes are given for the first win only. With the last key of a round, the
// next round is unlocked.
WinRewards SaveWin(LevelCollection& level);
// Counts the loss, which ends all streaks.
void SaveLoss(const LevelCollection& level);

// Starts it again in place, behind the curtain. The caller has seen to the lives.
void RetryLevel(LevelCollection& level);
// Gives it up from the pause window, which is a loss.
void QuitLevel(LevelCollection& level);
void LeaveLostLevel(LevelCollection& level);
// Only changes the state.
void GoHome(const LevelCollection& level, bool success);

}  // namespace cooking
