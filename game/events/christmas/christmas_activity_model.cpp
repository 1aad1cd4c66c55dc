#include "game/events/christmas/christmas_activity_model.h"

#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events {

StorageCookChristmasActivity& ChristmasActivityModel::Storage() {
    return GetStorage<StorageActivity>().ActivityChristmas.GetOrAdd("Activity_" + ActivityId);
}

}  // namespace events
