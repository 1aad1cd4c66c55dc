/*
 * Spends a purse's coins on upgrades, again and again the cheapest one on offer, and gives each
 * level a key by which levels can be sorted into playing order.
 */
#include "tools/level_dealer/purse.h"

#include <algorithm>

#include "game/config/cooking/level_ids.h"
#include "game/progress/upgrade_queries.h"

namespace cooking {

void Purse::SpendBefore(int levelId, const MapConfigSet& map) {
    farthestLevel = std::max(farthestLevel, levelId);
    for (;;) {
        const UpgradeConfig* cheapest = nullptr;
        for (const UpgradeConfig& row : map.UpgradeConfigs()) {
            // A row's Level is the one it is bought from: at level 0 the row with 0 is next, and
            // buying it leads to 1.
            bool isNext = row.Level == upgrades.Get(row.Id) && row.Level < UpgradeConfig::MaxLevel;
            if (!isNext || CommonUtils::GetUnlockLevelId(row, map.MapID) > farthestLevel) continue;
            if (!cheapest || row.Cash < cheapest->Cash) cheapest = &row;
        }
        // If even the cheapest costs too much, so do all others on offer.
        if (!cheapest || cheapest->Cash > coins) return;
        coins -= cheapest->Cash;
        ++upgrades[cheapest->Id];
    }
}

std::tuple<bool, int, bool, int> TurnOnTheRoad(const CopyConfig& level) {
    bool isFirst = CommonUtils::GetSubLevelFromLevelId(level.LevelId) == 1;
    // false sorts before true, so these come after all that have a round.
    if (!isFirst && level.UnlockFragment == 0) return {true, 0, false, level.LevelId};
    return {false, CommonUtils::GetRoundIdByLevelId(level.LevelId), !isFirst, level.LevelId};
}

}  // namespace cooking
