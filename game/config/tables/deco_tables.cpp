/*
 * Applies RECORD to the rows of the town.
 */
#include "game/config/tables/deco_tables.h"

#include "engine/base/record.h"

namespace config {

// DecoItemPosConfig has no column id, so GetID gives 0 for it.
RECORD(TableWorlds)
RECORD(TableAreas)
RECORD(TableStages)
RECORD(TableNodes)
RECORD(TableItem)
RECORD(DecoItemPosConfig)
RECORD(TableSpecial)
RECORD(TableActivityAreaStage)
RECORD(TableFestivalTheme)

}  // namespace config
