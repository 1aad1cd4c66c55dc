/*
 * One RECORD for each reward struct; only StorageTaskModel contains another, StorageDailyTask,
 * which comes just before it.
 */
#include "game/save/meta/reward_records.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageDailyBonus)
RECORD(StorageBeginnerSignIn)
RECORD(StorageBeginnerHelp)
RECORD(StorageBackReward)
RECORD(StorageUserReturn)
RECORD(StorageUpgradeReward)
RECORD(StorageNewWorld)
RECORD(StorageDailyTask)
RECORD(StorageTaskModel)

}  // namespace save
