/*
 * Applies RECORD to the outer struct alone, not to its members' types.
 */
#include "game/save/events/merge_records.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageCookMergeActivity)

}  // namespace save
