#include "game/save/player_refresh.h"

#include "game/analytics/bi_manager.h"
#include "game/analytics/sdk.h"
#include "game/core/device/device_helper.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/events/sdk_events.h"
#include "game/save/storage_common.h"

namespace save {

template <class SavedText>
static void FillOnce(SavedText& member, const Text& value) {
    if (member->IsEmpty() && !value.IsEmpty()) member = value;
}

static void RefreshMarketing(StorageMarketing& marketing, const InstallOrigin& origin) {
    FillOnce(marketing.Tracker, origin.trackerName);
    FillOnce(marketing.Network, origin.network);
    FillOnce(marketing.Campaign, origin.campaign);
    FillOnce(marketing.AdGroup, origin.adGroup);
    FillOnce(marketing.Creative, origin.creative);
    FillOnce(marketing.ClickLabel, origin.clickLabel);
    FillOnce(marketing.FbInstallReferrer, origin.installReferrer);
}

static void RefreshAttribution(StorageCommon& common, analytics::AdjustPlugin& plugin) {
    FillOnce(common.AdjustId, plugin.GetTrackeeID());
    FillOnce(common.InviteCode, plugin.GetInviteCode());
    FillOnce(common.Idfa, plugin.GetIdfa());
    if (common.PlayerId != 0) plugin.SetSessionParameter("playerId", std::to_string(common.PlayerId));
    plugin.SetPushToken(common.FirebaseInstanceId);
    if (const auto& origin = plugin.GetAdjustAttribution()) RefreshMarketing(common.Marketing, *origin);
}

static void RefreshNativeVersion(StorageCommon& common) {
    Text before = common.NaviveVersion, now = std::to_string(VelmoraNativeBridge::GetVersionCode());
    if (!before.IsEmpty() && before != now) {
        EventManager::Instance().Trigger<NativeVersionChanged>().Data(before, now).Trigger();
        analytics::BIManager::Instance().SendCommonGameEvent(analytics::CommonGameEventType::NativeVersionChanged,
                                                             {before, now});
    }
    common.NaviveVersion = now;
}

void UpdateStorageCommon(StorageCommon& common) {
    common.Platform = static_cast<int>(DeviceHelper::GetPlatform());
    if (auto& plugin = analytics::SDK::GetInstance().adjustPlugin) RefreshAttribution(common, *plugin);
    FillOnce(common.DeviceType, DeviceHelper::GetDeviceType());
    FillOnce(common.DeviceModel, DeviceHelper::GetDeviceModel());
    FillOnce(common.DeviceMemory, std::to_string(DeviceHelper::GetTotalMemory()));
    RefreshNativeVersion(common);
}

}  // namespace save
