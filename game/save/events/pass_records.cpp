/*
 * Applies RECORD to the structs for passes and missions; the enum of day states gets no line.
 */
#include "game/save/events/pass_records.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageCookBattlePassRewardData)
RECORD(StorageCookBattlePassActivity)
RECORD(StorageCookEasterDayRewardData)
RECORD(StorageCookEasterDayActivity)
RECORD(StorageCookContinuousPassActivity)
RECORD(StorageCookDailyLoginMissionActivity)

}  // namespace save
