/*
 * Applies RECORD to the decoration structs, from item up to root.
 */
#include "game/save/deco/storage_decoration.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageItem)
RECORD(StorageNode)
RECORD(StorageStage)
RECORD(StorageArea)
RECORD(StorageWorld)
RECORD(StorageDecoration)

}  // namespace save
