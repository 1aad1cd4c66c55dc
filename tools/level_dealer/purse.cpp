#include "tools/level_dealer/purse.h"

#include "game/progress/upgrade_queries.h"

namespace cooking {

void Purse::Spend(const MapConfigSet& map, int levelId) {
    for (;;) {
        const UpgradeConfig* cheapest = nullptr;
        for (const UpgradeConfig& row : map.UpgradeConfigs()) {
            bool isNext = row.Level == upgrades.Get(row.Id) && row.Level < UpgradeConfig::MaxLevel;
            if (!isNext || CommonUtils::GetUnlockLevelId(row, map.MapID) > levelId) continue;
            if (!cheapest || row.Cash < cheapest->Cash) cheapest = &row;
        }
        if (!cheapest || cheapest->Cash > coins) return;
        coins -= cheapest->Cash;
        ++upgrades[cheapest->Id];
    }
}

}  // namespace cooking
