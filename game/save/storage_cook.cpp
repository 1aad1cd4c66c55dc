/*
 * Applies RECORD to the structs of the restaurant save, inner ones before those that hold them.
 * FindMap looks up a map's data by its id in digits, as the keys are texts: 12 becomes "12".
 */
#include "game/save/storage_cook.h"

#include "engine/base/format.h"
#include "engine/base/record.h"

namespace save {

RECORD(StorageRestaurantStory)
RECORD(StorageTimelineState)
RECORD(StorageTimelineLevelData)
RECORD(StorageTimeline)
RECORD(StorageFailedLevelInfo)
RECORD(StorageCookAdjustLevel)
RECORD(StorageCookLevelResult)
RECORD(StorageCookUpgradeData)
RECORD(StorageCookUpgrade)
RECORD(StorageCookUpgradeShopItem)
RECORD(StorageCookUpgradeShop)
RECORD(StorageRestaurantData)
RECORD(StorageExtraModeLevelData)
RECORD(StorageExtraMode)
RECORD(StorageCook)

StorageCookUpgradeData* StorageCook::FindMap(int mapId) const { return UpgradeData.MapUpgradeData.Find(ToText(mapId)); }

}  // namespace save
