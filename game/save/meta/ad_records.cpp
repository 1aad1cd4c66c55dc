/*
 * One RECORD for each advertising struct; none of them contains another.
 */
#include "game/save/meta/ad_records.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageAd)
RECORD(StorageRemoveAd)
RECORD(StorageMysteriousGiftAd)
RECORD(StorageCookPromotion)

}  // namespace save
