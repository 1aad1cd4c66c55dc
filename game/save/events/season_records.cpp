/*
 * Applies RECORD to the seasonal structs; the ticket data has one line, though spring and summer
 * both use it.
 */
#include "game/save/events/season_records.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageCookChristmasActivity)
RECORD(StorageCookHalloweenActivity)
RECORD(StorageCookHalloweenCandyActivity)
RECORD(StorageCookSpringDayTicketData)
RECORD(StorageCookSpringDayActivity)
RECORD(StorageCookSummerDayActivity)
RECORD(StorageCookThanksGivingActivity)

}  // namespace save
