/*
 * Applies RECORD once to each row struct of the bonuses, calendars and level gifts in the header.
 */
#include "game/config/tables/reward_tables.h"

#include "engine/base/record.h"

namespace config {

RECORD(TableDailyBonus)
RECORD(TableBeginnerSignIn)
RECORD(TableBeginnerHelp)
RECORD(TableUserReturn)
RECORD(TableBackRewardConfig)
RECORD(TableBackRewardSign_In)
RECORD(TableBackRewardHelp)
RECORD(TableBackRewardBundle)

}  // namespace config
