/*
 * Applies RECORD to the rows of themes, models, machines and draws.
 */
#include "game/config/tables/collection_tables.h"

#include "engine/base/record.h"

namespace config {

RECORD(TableTheme)
RECORD(TableModel)
RECORD(TableGachaConfig)
RECORD(TableLottery)
RECORD(TableLotteryReward)

}  // namespace config
