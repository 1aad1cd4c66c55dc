// From levels to maps, rounds and worlds, as the tables have them. A level id is map * 1000 + level * 10 + sub-level:
// 2053 is the third sub-level of the fifth level in restaurant 2. The id of a first sub-level stands for the whole
// level.
#pragma once

#include "game/config/cooking/level_rows.h"
#include "game/config/cooking/play_rows.h"

namespace CommonUtils {

constexpr int FirstLevelId = 1011;

constexpr int GetMapIdByLevelId(int levelId) { return levelId / 1000; }
constexpr int GetSubLevelFromLevelId(int levelId) { return levelId % 10; }

// The first and last level id of a round's LevelRegion. Raises an error if the text is no such range.
inline NumberRange GetStartAndEndValue(TextView region) { return NumberRange::Parse(region); }

// The first round that holds the level, or null; its id, or 0, which is also the id of the game's first round.
const RoundConfig* GetRoundIdAndConfigByLevelId(int levelId);
int GetRoundIdByLevelId(int levelId);
inline int GetRoundIdWithLevelId(int levelId) { return GetRoundIdByLevelId(levelId); }
// The last main round that begins at or before the level, or 0.
int DebugGetRoundIdByLevelId(int levelId);

// For an unknown id these answer 0, but GetMapIdByRoundId answers 1.
int GetWorldIdByRoundId(int roundId);
int GetMapIdByRoundId(int roundId);
int GetWorldIdByMapId(int mapId);
int GetFirstLevelIdInRound(int roundId);
int GetFirstRoundIdInWorld(int worldId);

// The level before, as the id of its first sub-level. The game's first level has none and answers its own.
int GetLastLevel(int levelId);
// The next first sub-level of any restaurant but those of events, or -1.
int GetNextOneStarLevel(int levelId);

// Null for an unknown level.
const CopyConfig* GetLevelCfgByLevelId(int levelId);
// Such as "5-3"; what lies before the first level counts as that one. None for an unknown level.
Text GetDisplayIDByLevelId(int levelId);
// An unknown food is logged and answers the first level.
int GetUnlockLevelIdByFoodId(int foodId, int mapId);

// Keys are counted by rounds: no world adds any.
constexpr int KeysProducedInWorld(int /*worldIndex*/) { return 0; }
constexpr int KeysProducedBeforeWorld(int /*worldIndex*/) { return 0; }

}  // namespace CommonUtils
