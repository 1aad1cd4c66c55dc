/*
 * Applies RECORD once to each row struct of its header.
 */
#include "game/config/spare/unread_tables.h"

#include "engine/base/record.h"

namespace config {

RECORD(TableCommon)
RECORD(TableConfigInterstitialAd)
RECORD(TableCountry)
RECORD(TableGMEditConfig)
RECORD(TableHourlyBonus)
RECORD(TableHourlyBonusPrice)
RECORD(TablePopupOrder)
RECORD(TableTaskBonus)

}  // namespace config
