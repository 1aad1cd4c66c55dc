/*
 * Decides whether an ad may be shown by asking a table of checks, one for each ad type and reason,
 * where the first that refuses gives the reason. Init fills in the usual checks, and others can
 * replace them through RegisterFailDelegate. The rows the interstitial checks read live in the two
 * config managers, which read them again when a user group's config arrives. Besides this, it
 * passes weights from the server to AdConfig and polls the registered button monitors.
 */
#include "game/ads/ad_logic_manager.h"

#include "engine/base/json.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/ads/mediation/ad_config.h"
#include "game/ads/mediation/ads_manager.h"
#include "game/ads/rules/ad_counters.h"
#include "game/ads/rules/ad_rows.h"
#include "game/core/audio/audio_manager.h"
#include "game/core/debug_util.h"
#include "game/net/login_state.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace ads {

constexpr float MonitorRoundSeconds = 0.1f;
constexpr int MostMonitors = 15;

void AdLogicManager::InitImmediately() {
    RegisterUserGroup();
    Start(CheckMonitorPlacement());
    Start(CheckInterstitialLoad());
}

// Interstitial checks registered earlier for the same reasons are overwritten here, so
// replacements have to come after this call.
void AdLogicManager::Init() {
    RegisterVideoTest();
    RegisterInterstitialTest();
}

void AdLogicManager::MuteAdsWithTheGame() {
    // Ads are muted only if both music and sound are off; with one of them on they keep their
    // sound.
    bool muted = AudioManager::MusicClose() && AudioManager::SoundClose();
    AdsManager::Instance().SetMuted(muted);
    DebugUtil::Log("ad audio mute:{0}", muted);
}

// --- checks ----------------------------------------------------------------------------------------------------------

void AdLogicManager::RegisterFailDelegate(AD_Type type, AdFailedReason reason, FailDelegate check) {
    SetCheck(fails, type, reason, check);
}

void AdLogicManager::SetCheck(CheckTables& tables, AD_Type type, AdFailedReason reason, FailDelegate check) {
    // These types have no checks, and the return keeps them from being used as an index below. A
    // second check for the same type and reason replaces the first.
    if (type == AD_Type::Unknown || type == AD_Type::CrossPromotion || type == AD_Type::Count)
        return DebugUtil::LogError("还没支持这种类型");
    tables[int(type)].at(int(reason)) = check;
}

// A check that raises an error refuses.
bool AdLogicManager::Fails(AD_Type type, AdFailedReason reason, const Text& placementId) const {
    // Placements that isKD4Ad picks out have a table of their own, which RegisterFailDelegate does
    // not touch.
    const FailDelegate& check = (isKD4Ad(placementId) ? kd4Fails : fails)[int(type)][int(reason)];
    // Starts as a refusal: if the check throws, the assignment never happens and this value is
    // returned.
    bool hasFailed = true;
    Guarded("---->广告检测异常:", [&] { hasFailed = check(placementId); });
    return hasFailed;
}

// Reasons are asked in the order of their numbers, so the lowest one is reported when several
// refuse, and later checks do not run. That matters because a check may write: the interstitial
// cooldown starts a pause.
std::optional<AdFailedReason> AdLogicManager::FirstRefusal(AD_Type type, const Text& placementId) const {
    for (int reason = 0; reason < FailedReasons; ++reason)
        if (Fails(type, AdFailedReason(reason), placementId)) return AdFailedReason(reason);
    return std::nullopt;
}

// --- the group's rows ------------------------------------------------------------------------------------------------

void RewardAdConfigManager::UpdateConfig() {
    const UserGroupManager& groups = UserGroupManager::Instance();
    groups.GetConfig(UserGroupKey::RewardAd, UserGroupTables, "configrewardad", AdConfigList);
    groups.GetConfig(UserGroupKey::RewardAd, UserGroupTables, "countryintervention", CountryInterventionList);
    groups.GetConfig(UserGroupKey::RewardAd, UserGroupTables, "bonus", BonusList);
}

// This can replace the rows, so a pointer got from GetConfigIntersitial must not be kept across an
// update.
void IntersitialAdConfigManager::UpdateConfig() {
    UserGroupManager::Instance().GetConfig(UserGroupKey::InterstitialAd, UserGroupTables, "configinterstitialad",
                                           AdConfigList);
}

void AdLogicManager::UpdateConfig() {
    if (!LoginState::HasLogin()) return;
    UserGroupManager& groups = UserGroupManager::Instance();
    // If either group is lacking, both are asked for in one request.
    if (groups.IsUserGroupConfigNullOrEmpty(UserGroupKey::InterstitialAd) ||
        groups.IsUserGroupConfigNullOrEmpty(UserGroupKey::RewardAd))
        groups.RequestConfig({UserGroupKey::InterstitialAd, UserGroupKey::RewardAd});
}

void AdLogicManager::OnUserGroupConfigUpdateSuccess(const Text& userGroupKey, const Text&) {
    if (userGroupKey == UserGroupKey::InterstitialAd) IntersitialAdConfigManager::Instance().UpdateConfig();
    if (userGroupKey == UserGroupKey::RewardAd) RewardAdConfigManager::Instance().UpdateConfig();
}

// A prediction other than 0 wins and is saved together with its day; with 0 the last saved group
// still holds. Reading through Record means that asking for the group resets no counters.
int AdLogicManager::getUserGroup() {
    StorageAd& record = AdCounters::Record();
    if (int predicted = GetStorage<StorageCommon>().AdsPredictUserGroup) {
        record.UserGroup = predicted;
        record.UserGroupSaveDay = Engine::Current().wallClock.Local().DayOfYear();
    }
    return record.UserGroup;
}

// The first row speaks for the list, which holds the rows of a single group. An empty list gives a
// pair of empty texts.
static std::pair<Text, Text> GroupOfAdRows(const Text& key, const auto& rows) {
    if (rows.empty()) return {};
    return {key, ToText(rows.front().userGroup)};
}

std::pair<Text, Text> AdLogicManager::GetVideoUserGroupInfo() {
    return GroupOfAdRows(UserGroupKey::RewardAd, RewardAdConfigManager::Instance().AdConfigList);
}

std::pair<Text, Text> AdLogicManager::GetIntersitialUserGroupInfo() {
    return GroupOfAdRows(UserGroupKey::InterstitialAd, IntersitialAdConfigManager::Instance().AdConfigList);
}

void AdLogicManager::loadSDKGlobal(TextView json) {
    AdConfig::Weights weights;
    // If the member can't be read, the function leaves before the update, so the weights in use
    // stay. The interstitial weights below are handled alike.
    if (!ReadJson(json, weights, {.member = AdConfig::AD_GLOBAL_KEY}))
        return DebugUtil::LogError("解析视频广告权重异常");
    AdConfig::Instance().UpdateAdConfig(weights);
    DebugUtil::Log("Getted remote reward weight  : {0}", WriteJson(weights));
}

void AdLogicManager::loadSDKIntersitial(TextView json) {
    AdConfig::Weights weights;
    if (!ReadJson(json, weights, {.member = AdConfig::AD_INTERSIT_GLOBAL}))
        return DebugUtil::LogError("解析插屏广告权重异常");
    AdConfig::Instance().UpdateInterstitialConfig(weights);
    DebugUtil::Log("Getted remote  interstitial weight global : {0}", WriteJson(weights));
}

// --- monitors --------------------------------------------------------------------------------------------------------

void AdLogicManager::RegisterPlacementMonitor(Ref<AdPlacementMonitor> monitor) {
    // Dead references go first, so that the count below covers only living monitors.
    monitorRV.RemoveIf([](const Ref<AdPlacementMonitor>& known) { return !known; });
    monitorRV.push_back(monitor);
    // The limit only logs: the sixteenth monitor is still added and checked.
    if (monitorRV.size() > MostMonitors) DebugUtil::LogError("$同时监控的广告位数量超过15个，请检测是否存在滥用！！！");
}

void AdLogicManager::UnregisterPlacementMonitor(const AdPlacementMonitor* monitor) {
    monitorRV.RemoveIf([&](const Ref<AdPlacementMonitor>& known) { return known.Get() == monitor; });
}

Routine AdLogicManager::CheckMonitorPlacement() {
    while (true) {
        for (Ref<AdPlacementMonitor> monitor : monitorRV)
            if (monitor) Guarded("the monitor of an ad's button", [&] { monitor->Check(); });
        co_await Seconds(MonitorRoundSeconds);
    }
}

}  // namespace ads
