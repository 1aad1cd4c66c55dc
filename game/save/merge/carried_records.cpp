/*
 * One RECORD for each carried struct; nodes come before rooms, cards before themes.
 */
#include "game/save/merge/carried_records.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageRateUsData)
RECORD(StorageKD4Node)
RECORD(StorageKD4Room)
RECORD(StorageGameTask)
RECORD(StorageCard)
RECORD(StorageTheme)
RECORD(StorageRedPoint)

}  // namespace save
