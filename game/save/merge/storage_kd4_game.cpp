/*
 * One RECORD for each board-side struct, from the single item up to StorageKD4Game, which holds
 * the rest.
 */
#include "game/save/merge/storage_kd4_game.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageMergeItem)
RECORD(StorageMergeBoard)
RECORD(StorageMergeUnlockItem)
RECORD(StorageTaskItem)
RECORD(StorageTaskGroup)
RECORD(StorageMergeDailyTask)
RECORD(StorageHappyGo)
RECORD(StorageKD4Game)

}  // namespace save
