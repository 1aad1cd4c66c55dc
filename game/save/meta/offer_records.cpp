/*
 * One RECORD for each offer struct. StorageLuckyBundle alone passes a pair of names, for a member
 * spelled with a different first letter case.
 */
#include "game/save/meta/offer_records.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageCookSale)
RECORD(StorageStoreSaleItem)
RECORD(StorageStoreSale)
RECORD(StorageSpecialSale)
RECORD(StorageStarterPack)
RECORD(StorageLevelFailedBundle)
RECORD(StorageLuckyBundle, {"CDStartTimeDict", "cdStartTimeDict"})
RECORD(StorageNewChef)
RECORD(StoragePremiumItem)
RECORD(StorageJob)

}  // namespace save
