// What the save says of levels: which are passed, open or open for a replay, and which rewards of a world are claimed.
#pragma once

#include "game/rooms.h"

namespace CommonUtils {

bool IsPassedLevel(int levelId);
// Whatever it says. Keys are counted by this.
bool HasLevelResult(int levelId);
// Passed, or the level before it is.
bool IsLevelUnlocked(int levelId);
// Passed, or a later one is: a save may be older than the level. What its win opens asks this.
bool IsLevelBehind(int levelId);
// Unlocked or behind: for what opens as soon as the level can be played.
bool IsLevelReached(int levelId);
// The level that comes after the highest passed one; behind the last, that one.
int GetCurrentLevelId();
// Whether the sub-levels that hold the keys all have a result.
bool IsCompletedMap(int mapId);

bool IsReunlockLevel(int levelId);
// Or -1.
int GetFirstReunlockLevel(int worldId);

bool HasClaimedWorldProgressReward(int worldId, int starIndex);
// Stores this star as the highest claimed, also where a higher one was.
void ClaimWorldProgressReward(int worldId, int starIndex);

}  // namespace CommonUtils
