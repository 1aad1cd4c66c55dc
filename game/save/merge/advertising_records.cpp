/*
 * One RECORD for each struct of the header, contained types before their holders.
 */
#include "game/save/merge/advertising_records.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageAdPlayRecord)
RECORD(StorageKD4AdData)
RECORD(StorageConsumeExtendRecord)
RECORD(StorageConsumeExtend)

}  // namespace save
