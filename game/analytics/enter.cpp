// How this room is tied into those below it.
#include "game/analytics/bi_manager.h"
#include "game/analytics/plugins/adjust_plugin.h"
#include "game/analytics/plugins/sdk.h"
#include "game/config/user_group_config_manager.h"
#include "game/save/player_refresh.h"
#include "game/save/save_news.h"
#include "game/save/storage_common.h"

namespace analytics {

// The campaign stored here is the one that PlayerPropertiesManager::FetchMarketingOverrides later
// looks up in the server's campaign groups.
static void RefreshMarketing(StorageMarketing& marketing, const InstallOrigin& origin) {
    FillOnce(marketing.Tracker, origin.trackerName);
    FillOnce(marketing.Network, origin.network);
    FillOnce(marketing.Campaign, origin.campaign);
    FillOnce(marketing.AdGroup, origin.adGroup);
    FillOnce(marketing.Creative, origin.creative);
    FillOnce(marketing.ClickLabel, origin.clickLabel);
    FillOnce(marketing.FbInstallReferrer, origin.installReferrer);
}

// The plugin and the save inform each other: ids go into the save, the player's id and the push
// token go to the plugin.
static void RefreshAttribution(StorageCommon& common, AdjustPlugin& plugin) {
    FillOnce(common.AdjustId, plugin.GetTrackeeID());
    FillOnce(common.InviteCode, plugin.GetInviteCode());
    FillOnce(common.Idfa, plugin.GetIdfa());
    // An id of 0 means there is no player id to pass on yet.
    if (common.PlayerId != 0) plugin.SetSessionParameter("playerId", std::to_string(common.PlayerId));
    plugin.SetPushToken(common.FirebaseInstanceId);
    // The origin may be absent, and the marketing data then stays untouched.
    if (const auto& origin = plugin.GetAdjustAttribution()) RefreshMarketing(common.Marketing, *origin);
}

// The steps are numbered like their events.
static void ReportSaveStep(SaveStep step, const List<Text>& details) {
    BIManager::Instance().SendCommonGameEvent(CommonGameEventType(step), details);
}

// The params are positional: first the key, then the group as decimal text.
static void ReportUserGroup(const Text& key, uint32_t group) {
    BIManager::Instance().SendCommonGameEvent(CommonGameEventType::UserGroupConfigSuccess, {key, ToText(group)});
}

static void ReportUserGroupFailure(const Text& error) {
    BIManager::Instance().SendCommonGameEvent(CommonGameEventType::UserGroupConfigFailure, {error});
}

// The handlers look up BIManager and the plugin when news arrives, not here.
void EnterFeature() {
    UserGroupNews::GroupAssigned.Enter(ReportUserGroup);
    UserGroupNews::RequestFailed.Enter(ReportUserGroupFailure);
    // Only the address is kept, so the map behind this reference must outlive the call.
    UserGroupNews::GroupsKept.Enter([](const auto& groups) { BIManager::Instance().SetUserGroupDic(&groups); });
    SaveNews::StepTaken.Enter(ReportSaveStep);
    // Without an Adjust plugin the save is left as it is.
    SaveNews::RefreshAttribution.Enter([](StorageCommon& common) {
        if (auto& plugin = SDK::GetInstance().adjustPlugin) RefreshAttribution(common, *plugin);
    });
}

}  // namespace analytics
