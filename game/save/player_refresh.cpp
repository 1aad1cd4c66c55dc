/*
 * Brings StorageCommon up to date in one pass of UpdateStorageCommon. Platform and application
 * version are overwritten on each call, while device type, model and memory go through FillOnce
 * and keep the first value they got. A change of version is announced, with the old and the new
 * value, before the new one is stored.
 */
#include "game/save/player_refresh.h"

#include "game/core/device/device_helper.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/events/sdk_events.h"
#include "game/save/save_news.h"
#include "game/save/storage_common.h"

namespace save {

static void RefreshNativeVersion(StorageCommon& common) {
    Text before = common.NaviveVersion, now = std::to_string(VelmoraNativeBridge::GetVersionCode());
    // A save without a version yet has nothing to compare, so its first one is stored silently.
    if (!before.IsEmpty() && before != now) {
        EventManager::Instance().Trigger<NativeVersionChanged>().Data(before, now).Trigger();
        SaveNews::StepTaken(SaveStep::NativeVersionChanged, {before, now});
    }
    common.NaviveVersion = now;
}

void UpdateStorageCommon(StorageCommon& common) {
    common.Platform = static_cast<int>(DeviceHelper::GetPlatform());
    SaveNews::RefreshAttribution(common);
    FillOnce(common.DeviceType, DeviceHelper::GetDeviceType());
    FillOnce(common.DeviceModel, DeviceHelper::GetDeviceModel());
    FillOnce(common.DeviceMemory, std::to_string(DeviceHelper::GetTotalMemory()));
    RefreshNativeVersion(common);
}

}  // namespace save
