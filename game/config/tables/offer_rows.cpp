/*
 * Applies RECORD to the offers' row structs, one line for each struct.
 */
#include "game/config/tables/offer_rows.h"

#include "engine/base/record.h"

namespace config {

RECORD(NewChefConfig)
RECORD(MoreguestBundleConfig)
RECORD(BuyEnergyBundleConfig)
RECORD(StoreSaleBuyGetSpinSpinConfig)

}  // namespace config
