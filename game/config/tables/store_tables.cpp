/*
 * Applies RECORD once to each row struct of the shop, its bundles and its sales in the header.
 */
#include "game/config/tables/store_tables.h"

#include "engine/base/record.h"

namespace config {

RECORD(TableShop)
RECORD(TableBundle)
RECORD(TableStarterPack)
RECORD(TableSpecialSaleGroup)
RECORD(TableSpecialSaleConfig)
RECORD(TableLevelFailedBundle)
RECORD(TableLuckyBundleConfig)
RECORD(TableLuckyBundleShopConfig)

}  // namespace config
