/*
 * Tells how far the player has come by setting the saved results against the level tables. Results
 * are saved per restaurant under the level id as text, and the checks for passed, unlocked, behind
 * and reached levels build on one another from there. MaxLevel, the saved highest level, also
 * covers levels that have no result of their own. Apart from claiming a world's reward, everything
 * here only reads.
 */
#include "game/config/cooking/level_progress.h"

#include "engine/base/numbers.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace CommonUtils {

static const StorageCookLevelResult* SavedResultOf(int levelId) {
    const StorageCookUpgradeData* map = GetStorage<StorageCook>().FindMap(GetMapIdByLevelId(levelId));
    return map ? map->LevelResults.Find(ToText(levelId)) : nullptr;
}

// A result alone is not enough, since one can exist without success; HasLevelResult asks just for
// its existence.
bool IsPassedLevel(int levelId) {
    const StorageCookLevelResult* result = SavedResultOf(levelId);
    return result && result->Success;
}

bool HasLevelResult(int levelId) { return SavedResultOf(levelId); }

// Looks at the first sub-level of the level before, not at the sub-level before: within a round,
// 2053 opens once 2041 is passed, whatever became of 2052.
bool IsLevelUnlocked(int levelId) { return IsPassedLevel(levelId) || IsPassedLevel(GetLastLevel(levelId)); }

// MaxLevel itself is not behind until it is passed, because the comparison is strict.
bool IsLevelBehind(int levelId) { return IsPassedLevel(levelId) || GetStorage<StorageCook>().MaxLevel > levelId; }

bool IsLevelReached(int levelId) { return IsLevelUnlocked(levelId) || IsLevelBehind(levelId); }

int GetCurrentLevelId() {
    int highest = GetStorage<StorageCook>().MaxLevel;
    // With a highest level of 2053 this is 2061, if there is one. After the last level the highest
    // itself stays current.
    int next = GetNextOneStarLevel(highest);
    return next < 0 ? highest : next;
}

bool IsCompletedMap(int mapId) {
    const StorageCookUpgradeData* saved = GetStorage<StorageCook>().FindMap(mapId);
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(mapId);
    if (!saved || !map) return false;

    int decidedLevel = 0;  // only the first sub-level with a key counts
    for (const CopyConfig& subLevel : map->CopyConfigs()) {
        // If 2052 and 2053 both have a key, 2052 decides and 2053 is skipped, as both give 205.
        // This needs the sub-levels of one level to stand next to each other in the table.
        if (subLevel.UnlockFragment < 1 || subLevel.LevelId / 10 == decidedLevel) continue;
        // Any saved result will do here; Success is not asked for.
        if (!saved->LevelResults.contains(ToText(subLevel.LevelId))) return false;
        decidedLevel = subLevel.LevelId / 10;
    }
    return true;
}

bool IsReunlockLevel(int levelId) { return GetStorage<StorageCook>().ReunlockLevelIds.Contains(ToText(levelId)); }

int GetFirstReunlockLevel(int worldId) {
    const WorldConfig* world = WorldConfigManager::Instance().GetWorldConfig(worldId);
    if (!world) return -1;
    for (const Text& entry : GetStorage<StorageCook>().ReunlockLevelIds) {
        // Text that is no number becomes level 0, and thus restaurant 0, instead of stopping the
        // search. The first match in saved order is returned, not the lowest id.
        int levelId = ParseInt(entry).value_or(0);
        if (world->MapConfigMap.contains(GetMapIdByLevelId(levelId))) return levelId;
    }
    return -1;
}

bool HasClaimedWorldProgressReward(int worldId, int starIndex) {
    const int* claimed = GetStorage<StorageCook>().WorldProgressReward.Find(ToText(worldId));
    // One number per world stands for all steps up to it: a saved 2 means that 1 and 2 are claimed
    // and 3 is not.
    return claimed && *claimed >= starIndex;
}

void ClaimWorldProgressReward(int worldId, int starIndex) {
    GetStorage<StorageCook>().WorldProgressReward.Set(ToText(worldId), starIndex);
}

}  // namespace CommonUtils
