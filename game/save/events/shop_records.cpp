/*
 * Applies RECORD to the structs for bundles, decorations and dice, with the task data ahead of the
 * record holding it.
 */
#include "game/save/events/shop_records.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageCookSpecialBundleActivity)
RECORD(StorageCookStepBundleActivity)
RECORD(StorageCookUpgradeBundleActivity)
RECORD(StorageCookDecorationShopActivity)
RECORD(StorageCookExclusiveDecorationActivityTaskData)
RECORD(StorageCookExclusiveDecorationActivity)
RECORD(StorageCookFoodAdventureActivity)

}  // namespace save
