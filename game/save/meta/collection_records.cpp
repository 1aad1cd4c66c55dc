/*
 * One RECORD for each collection struct, parts before wholes: StorageModel, then
 * StorageGachaTheme, then StorageGacha.
 */
#include "game/save/meta/collection_records.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageDollPart)
RECORD(StorageRole)
RECORD(StorageModel)
RECORD(StorageGachaTheme)
RECORD(StorageGacha)
RECORD(StorageSpecialCustomer)
RECORD(StorageGalleryCard)
RECORD(StorageGalleryReward)
RECORD(StorageGallery)

}  // namespace save
