// The root of the save that says who the player is, on what device they play, and how they came to the game.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

// What brought the player here. Each text is filled once.
struct StorageMarketing {
    Saved<Text> Tracker{""};
    Saved<Text> Network{""};
    Saved<Text> Campaign{""};
    Saved<Text> AdGroup{""};
    Saved<Text> Creative{""};
    Saved<Text> FbInstallReferrer{""};
    Saved<Text> ClickLabel{""};
};

struct StorageActiveData {
    Saved<uint64_t> LastActiveTime;  // seconds
    Saved<uint32_t> TotalActiveDays;
    Saved<uint32_t> ContinuousActiveDays;
    Saved<uint64_t> ActiveRevenueUSDCents;
};

// Pins one module of the remote config to a version and a group, for a while.
struct StorageConfigHub {
    Saved<Text> Module{""};
    Saved<int> VersionIOS;
    Saved<int> VersionAndroid;
    Saved<int> UserGroup;
    Saved<int64_t> CreateTime;  // milliseconds
    Saved<int64_t> Duration;    // milliseconds
};

struct StorageCommon {
    SavedNow<uint64_t> PlayerId;  // 0 before the first login
    SavedNow<Text> DeviceId{""};
    SavedNow<Text> Email{""};
    SavedNow<Text> FacebookId{""};
    Saved<Text> FacebookName{""};
    Saved<Text> FacebookEmail{""};
    Saved<Text> Name{""};
    SavedNow<uint32_t> RevenueCount;
    SavedNow<uint64_t> RevenueUSDCents;
    SavedNow<uint64_t> LastRevenueTime;  // milliseconds
    Saved<uint64_t> InstalledAt;
    Saved<uint64_t> UpdatedAt;    // of the last local write, milliseconds
    SavedNow<Text> AdjustId{""};  // what the attribution service calls this device
    Saved<Text> Adid{""};
    Saved<Text> Idfa{""};
    Saved<Text> Idfv{""};
    Saved<Text> Gaid{""};
    Saved<int> Platform;
    Saved<Text> Locale{""};
    Saved<Text> OrigLocale{""};  // the device's own language
    Saved<Text> Country{""};
    Saved<Text> Region{""};
    Saved<Text> TimeZone{""};
    Saved<Text> ResVersion{""};
    Saved<Text> NaviveVersion{""};  // the application's version code
    Saved<Text> DeviceModel{""};
    Saved<Text> DeviceType{""};
    Saved<Text> DeviceMemory{""};
    Saved<Text> InviteCode{""};
    SavedMap<Text, Text> Abtests;        // test to group
    Saved<Text> FirebaseInstanceId{""};  // the push token; it stays when a profile replaces the save
    Saved<Text> AppleAccountId{""};
    Saved<int> AdsPredictUserGroup;
    StorageMarketing Marketing;
    Saved<bool> AdsUserGroupMarketingOverride;
    StorageActiveData ActiveData;
    Saved<int64_t> AdCountResetTime;  // the next UTC midnight, seconds
    Saved<int> AdCountStageState;     // stages reported: 0x1, 0x10, 0x100, 0x1000
    Saved<int> AdRewardWatchedCount;
    SavedMap<Text, uint32_t> RemoteGroupIdDatas;  // config key to user group
    SavedMap<Text, StorageConfigHub> ConfigHub;   // by module
    Saved<int> CampaignTypeCode;
    SavedMap<Text, Text> Extensions{{.writeNow = true, .uploadNow = true}};
};

}  // namespace save
