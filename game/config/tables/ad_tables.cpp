/*
 * Applies RECORD to the ad rows. Type names decide file names: TableIntersitialAdConfig is read
 * from intersitialadconfig.
 */
#include "game/config/tables/ad_tables.h"

#include "engine/base/record.h"

namespace config {

RECORD(TableIntersitialAdConfig)
RECORD(TableConfigRewardAd)
RECORD(TableBonus)
RECORD(TableCountryIntervention)
RECORD(TableConfigMysteriousGift)
RECORD(TableMysteriousGiftAd)

}  // namespace config
