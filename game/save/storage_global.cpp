/*
 * Makes StorageGlobal known as a record, so that the save can hold it.
 */
#include "game/save/storage_global.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageGlobal)

}  // namespace save
