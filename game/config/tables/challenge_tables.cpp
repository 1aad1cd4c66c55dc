/*
 * Applies RECORD to the extra-level rows and the puzzle's revive prices.
 */
#include "game/config/tables/challenge_tables.h"

#include "engine/base/record.h"

namespace config {

RECORD(TableCreate)
RECORD(TableDifficulty)
RECORD(TableLPReviveConfig)

}  // namespace config
