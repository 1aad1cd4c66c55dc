/*
 * Applies RECORD to the root, whose maps hold the events' records.
 */
#include "game/save/events/storage_activity.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageActivity)

}  // namespace save
