/*
 * Builds the header that tells the server who sent an event, from which device and over what
 * connection. getCommon gathers the player from the save, then the device and the connection, and
 * gives each header the next sequence number. AddHeader attaches such a header to an event that
 * has none and adds the test groups. Without a loaded save there is no header, and the event stays
 * as it is.
 */
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/analytics/bi_manager.h"
#include "game/analytics/loaded_save.h"
#include "game/config/changeable_config.h"
#include "game/config/hub/config_hub_manager.h"
#include "game/core/device/device_helper.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/net/api_manager.h"
#include "game/net/login_state.h"
#include "game/save/storage_common.h"

namespace analytics {

// Facebook wins: a player with both a Facebook id and an email is a Facebook player, one with
// neither a guest.
static PlayerType TypeOfPlayer(const StorageCommon& player) {
    if (!player.FacebookId->IsEmpty()) return PlayerType::Facebook;
    return player.Email->IsEmpty() ? PlayerType::Guest : PlayerType::Email;
}

static void WritePlayer(BiEvent::Common& header, const StorageCommon& player) {
    header.playerId = player.PlayerId;
    header.playerType = TypeOfPlayer(player);
    header.playerName = player.Name;
    header.playerEmail = player.Email;
    header.facebookId = player.FacebookId;
    header.facebookEmail = player.FacebookEmail;
    header.facebookName = player.FacebookName;
    header.revenueUsdCents = player.RevenueUSDCents;
    header.resourceVersion = player.ResVersion;
    header.installedAt = player.InstalledAt;
    header.adjustId = player.AdjustId;
    header.adid = player.Adid;
    header.idfa = player.Idfa;
    header.deviceCountry = player.Country;
    header.userGroupAd = uint32_t(player.AdsPredictUserGroup);
    header.campaignTypeCode = player.CampaignTypeCode;
}

static void WriteDevice(BiEvent::Common& header) {
    header.platform = DeviceHelper::GetPlatform();
    header.environment = "prod";
    header.clientVersion = ToText(VelmoraNativeBridge::GetVersionCode());
    header.clientVersionName = VelmoraNativeBridge::GetVersionName();
    header.deviceId = DeviceHelper::GetDeviceId();
    header.deviceOsName = DeviceHelper::GetOSName();
    header.deviceOsVersion = DeviceHelper::GetOSVersion();
    header.deviceScreenResolution = DeviceHelper::GetResolution();
    header.deviceLanguage = DeviceHelper::GetLanguage();
    header.deviceMemory = ToText(DeviceHelper::GetTotalMemory());
    header.deviceModel = DeviceHelper::GetDeviceModel();
    // Divided as a double, so that a zone of five and a half hours goes out as 5.5 and not as 5.
    header.deviceTimezone = ToText(double(Engine::Current().wallClock.BaseZoneOffsetMs()) / HourMs);
    header.deviceType = DeviceHelper::GetDeviceType();
    header.networkType = NameOf(DeviceHelper::GetNetworkStatus());
    header.ip = DeviceHelper::GetLocalIp();
}

static void WriteConnection(BiEvent::Common& header) {
    const StorageManager& storage = StorageManager::Instance();
    // The time at which this header is made, by the server's clock.
    header.createdAt = APIManager::Instance().GetServerTime();
    header.localVersion = storage.LocalVersion();
    header.remoteVersionAck = storage.RemoteVersionACK();
    header.remoteVersionLocal = storage.RemoteVersionSYN();
    header.hasLogin = LoginState::HasLogin();
    header.hasNetwork = APIManager::Instance().HasNetwork();
}

Maybe<BiEvent::Common> BIManager::getCommon() {
    const StorageCommon* player = IfLoaded<StorageCommon>();
    if (!player) return nullptr;
    Maybe<BiEvent::Common> made;
    BiEvent::Common& header = made.Make();
    WritePlayer(header, *player);
    WriteDevice(header);
    WriteConnection(header);
    extraCommonFiller(header.commonExtras);
    // Groups handed over through SetUserGroupDic win; until there are any, ConfigHubManager's
    // stand in.
    header.userGroups = userGroupDic ? *userGroupDic : ConfigHubManager::Instance().GetStatusInfo();
    // Each header made uses up a number, also one that a caller of getCommon never sends. A call
    // before the save is read uses none.
    header.sequence = sequence++;
    return made;
}

// A header that the event already has is kept, with its sequence number.
void BIManager::AddHeader(BiEvent& event) {
    if (!event.common) event.common = getCommon();
    if (!event.common) return;
    const StorageCommon& player = GetStorage<StorageCommon>();
    const ChangeableConfig& remote = ChangeableConfig::Instance();
    // A header that came with the event may hold an older player id, so the id is written again.
    event.common->playerId = player.PlayerId;
    // The remote groups go only for a player they target. Those kept in the save go into a map of
    // their own in either case.
    if (remote.IsTargetPlayer()) event.common->abtests = remote.GetGroups();
    for (const auto& [test, group] : player.Abtests) event.common->abtestMap.Add(test, group);
}

// An empty filler is ignored, and the one set before stays.
void BIManager::SetCommonExtraFiller(ProtoMapFieldFillerFunc filler) {
    if (filler) extraCommonFiller = filler;
}

}  // namespace analytics
