/*
 * Answers questions about level ids by combining arithmetic on the id with searches in the tables
 * of rounds, restaurants and worlds. Rounds are found by the range of level ids they cover, levels
 * through the restaurant number in their id. Nothing is cached or changed here, so the config
 * managers must be filled before the first call.
 */
#include "game/config/cooking/level_ids.h"

#include <algorithm>

#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/core/debug_util.h"

namespace CommonUtils {

// Whole-number division drops the last digit: 2053 becomes 205, then 2050, then 2051.
static int FirstSubLevelOf(int levelId) { return levelId / 10 * 10 + 1; }

const RoundConfig* GetRoundIdAndConfigByLevelId(int levelId) {
    for (const RoundConfig& round : GameConfigManager::Instance().RoundConfigs)
        if (round.Levels().Contains(levelId)) return &round;
    return nullptr;
}

int GetRoundIdByLevelId(int levelId) {
    const RoundConfig* round = GetRoundIdAndConfigByLevelId(levelId);
    return round ? round->Id : 0;
}

// Unlike GetRoundIdByLevelId it ignores where a round ends, so a level in a gap between two rounds
// gets the earlier one. The last fitting row wins, which relies on main rounds standing in
// ascending order in the table.
int DebugGetRoundIdByLevelId(int levelId) {
    int roundId = 0;
    for (const RoundConfig& round : GameConfigManager::Instance().RoundConfigs)
        if (round.IsMain() && round.Levels().start <= levelId) roundId = round.Id;
    return roundId;
}

int GetWorldIdByRoundId(int roundId) {
    const RoundConfig* round = GameConfigManager::Instance().GetRoundConfigById(roundId);
    return round ? round->WorldId : 0;
}

int GetMapIdByRoundId(int roundId) {
    const RoundConfig* round = GameConfigManager::Instance().GetRoundConfigById(roundId);
    return round ? round->MapId : 1;
}

// A negative answer for the restaurant's world is raised to 0.
int GetWorldIdByMapId(int mapId) { return std::max(MapConfigManager::Instance().GetOwnWorld(mapId), 0); }

int GetFirstLevelIdInRound(int roundId) {
    const RoundConfig* round = GameConfigManager::Instance().GetRoundConfigById(roundId);
    return round ? round->Levels().start : 0;
}

// Compares ids instead of taking the first fitting row, so the order of the table does not matter.
int GetFirstRoundIdInWorld(int worldId) {
    const RoundConfig* first = nullptr;
    for (const RoundConfig& round : GameConfigManager::Instance().RoundConfigs)
        if (round.WorldId == worldId && (!first || round.Id < first->Id)) first = &round;
    return first ? first->Id : 0;
}

// Within a round the level before is 10 lower: 2053 gives 2051, then 2041. At the start of a round
// it is the last level of the round whose id is one lower: if that ends at 1103, the answer is
// 1101.
int GetLastLevel(int levelId) {
    int level = FirstSubLevelOf(levelId);
    const RoundConfig* round = GetRoundIdAndConfigByLevelId(levelId);
    // The comparison works only if a round's range starts with a first sub-level, such as 2011. A
    // level that no round holds also just goes down by 10.
    if (!round || level != round->Levels().start) return level - 10;
    const RoundConfig* before = GameConfigManager::Instance().GetRoundConfigById(round->Id - 1);
    return before ? FirstSubLevelOf(before->Levels().end) : level;
}

// Looks through all restaurants and keeps the lowest id that fits, so neither maps nor levels need
// to be sorted. For 2053 the level's own 2051 is not later, so 2061 is the answer if it exists.
int GetNextOneStarLevel(int levelId) {
    int next = -1;
    for (const auto& map : MapConfigManager::Instance().MapConfigSets) {
        const WorldMapConfig* row = WorldConfigManager::Instance().GetWorldMapConfig(map->MapID);
        // A restaurant without a row in the world tables is not skipped; it counts as a normal
        // one.
        if (row && row->ERestaurantType() != eRestaurantType::Normal) continue;
        for (const CopyConfig& level : map->CopyConfigs()) {
            bool isLater = GetSubLevelFromLevelId(level.LevelId) == 1 && level.LevelId > levelId;
            if (isLater && (next < 0 || level.LevelId < next)) next = level.LevelId;
        }
    }
    return next;
}

const CopyConfig* GetLevelCfgByLevelId(int levelId) {
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(GetMapIdByLevelId(levelId));
    return map ? map->GetCopyConfig(levelId) : nullptr;
}

Text GetDisplayIDByLevelId(int levelId) {
    const CopyConfig* level = GetLevelCfgByLevelId(std::max(levelId, FirstLevelId));
    return level ? level->DisplayID : Text();
}

int GetUnlockLevelIdByFoodId(int foodId, int mapId) {
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(mapId);
    // An unknown restaurant ends up here as a null food too, and so takes the same logged way out.
    if (const FoodConfig* food = map ? map->GetFoodConfigByFoodId(foodId) : nullptr) return food->UnlockLevel;
    DebugUtil::LogError("### GetUnlockLevelIdByFoodId Errorr ###{0}", foodId);
    return FirstLevelId;
}

}  // namespace CommonUtils
