// When a level is over. The screen asks in every frame of play.
#pragma once

#include "game/rooms.h"

namespace cooking {

struct LevelStanding {
    int remaining = 0;       // whole seconds, or customers
    bool isSuccess = false;  // the target is reached, and no limit broken
    bool isFoodFlying = false;
    bool isBarMoving = false, isBarFull = false;
};

enum class LevelVerdict {
    GoesOn,
    Closing,  // it is won, and waits for the target bar to show that
    Accomplished,
    RanOut
};

constexpr LevelVerdict JudgeLevel(const LevelStanding& level) {
    bool hasRunOut = level.remaining <= 0;
    if (level.isFoodFlying) return LevelVerdict::GoesOn;
    if (!level.isSuccess) return hasRunOut ? LevelVerdict::RanOut : LevelVerdict::GoesOn;
    // A level with stars is won long before its bar is full, and is played to its end for more of them.
    bool isShown = !level.isBarMoving && (level.isBarFull || hasRunOut);
    return isShown ? LevelVerdict::Accomplished : LevelVerdict::Closing;
}

}  // namespace cooking
