/*
 * One RECORD for each struct of the header; StorageHGFlashSale and StorageBlendPack are aliases,
 * so they have none.
 */
#include "game/save/merge/store_records.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageKD4Shop)
RECORD(StorageKD4StoreItem)
RECORD(StorageFlashSale)
RECORD(StorageBeginnerPack)
RECORD(StorageIceBreakPack)
RECORD(StorageMaterialPack)
RECORD(StorageMasterCard)
RECORD(StorageGiftBagLink)
RECORD(StorageBuyResource)

}  // namespace save
