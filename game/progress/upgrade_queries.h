// What the player can upgrade in a restaurant's kitchen, and has. "Cooker" in these names means dishes too.
#pragma once

#include "game/config/cooking/kitchen_rows.h"

namespace CommonUtils {

// The level that must be passed before the row is on offer.
int GetUnlockLevelId(const UpgradeConfig& upgrade, int mapId);

// The upgrades whose next level is on offer and within the player's coins.
List<int> GetCanLevelUpCookers(int mapId);
// The upgrade that has been recommended for longest, or 0.
int GetRecommendCookerId(int mapId);

struct UpgradeTotals {
    int dishes = 0;
    int cookers = 0;
};
// The levels that were bought, summed up.
UpgradeTotals GetUpgradeTotalLevelInMap(int mapId);

}  // namespace CommonUtils
