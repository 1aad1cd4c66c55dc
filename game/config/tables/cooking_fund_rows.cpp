/*
 * Applies RECORD to the four row types of the cooking fund.
 */
#include "game/config/tables/cooking_fund_rows.h"

#include "engine/base/record.h"

namespace config {

RECORD(CFNormalConfig)
RECORD(CFSaleScoreConfig)
RECORD(CFStageRewardsConfig)
RECORD(CFTabConfig)

}  // namespace config
