/*
 * Makes StorageCurrency known as a record, so that the save can hold it.
 */
#include "game/save/storage_currency.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageCurrency)

}  // namespace save
