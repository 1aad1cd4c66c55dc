/*
 * Applies RECORD to the common save root, after the structs it holds.
 */
#include "game/save/storage_common.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageMarketing)
RECORD(StorageActiveData)
RECORD(StorageConfigHub)
RECORD(StorageCommon)

}  // namespace save
