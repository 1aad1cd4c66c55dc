/*
 * Finds the saved record of the summer-day event by its ActivityId, making one where there is
 * none.
 */
#include "game/events/summer_day_activity_model.h"

#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events {

StorageCookSummerDayActivity& SummerDayActivityModel::GetStorageActivityData() {
    return GetStorage<StorageActivity>().ActivitySummerDay.GetOrAdd("Activity_" + ActivityId);
}

}  // namespace events
