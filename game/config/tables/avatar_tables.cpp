/*
 * Applies RECORD to the wardrobe rows. Renaming a type changes the file it is read from:
 * TableShopSetUpconfig means shopsetupconfig.
 */
#include "game/config/tables/avatar_tables.h"

#include "engine/base/record.h"

namespace config {

RECORD(TableDressConstConfig)
RECORD(TableSkeletonConfig)
RECORD(TableBodySlotConfig)
RECORD(TableCorrespondConfig)
RECORD(TableExtensionConfig)
RECORD(TableConflictConfig)
RECORD(TableColourConfig)
RECORD(TableSetConfig)
RECORD(TableShopSetUpconfig)
RECORD(TableDressShopConfig)

}  // namespace config
