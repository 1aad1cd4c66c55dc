/*
 * Answers configuration texts from the remote settings, falling back to the shipped texts kept in
 * `defaults`. A fetch that succeeds is activated first; then the test group is settled, the payer
 * signal raised, the server asked for a group and the ad revenue thresholds merged. The group is
 * held in memory for this run, and one set through SetGroupId also lies in the preferences for
 * later runs.
 */
#include "game/config/changeable_config.h"

#include "engine/base/calendar.h"
#include "engine/base/json.h"
#include "engine/base/preferences.h"
#include "engine/outside/remote_settings.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/core/firebase_state.h"
#include "game/net/api_manager.h"
#include "game/net/messages/account.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace config {

RECORD(TaichiAC25Config)

constexpr int RemoteCacheSeconds = 12 * 3600;
constexpr const char* TaichiPlatform = "android";
constexpr const char* TaichiOtherCountries = "OTHERS";

// Text lookups go through this check, so before Firebase has started they find "" and the shipped
// values apply.
static Text RemoteTextOf(TextView key) {
    return FirebaseState::Instance().Initialized ? Outside<RemoteSettings>().TextOf(key) : "";
}

// -- Texts ------------------------------------------------------------------------------------------------------------

Text ChangeableConfig::AddChangeableConfig(TextView key, const Text& value) {
    // An empty shipped text ends the matter: the remote one isn't looked up, even if the service
    // has a value for the key.
    if (key.empty() || value.IsEmpty()) return {};
    // Stored before the lookup, since GetRemoteStringValue falls back to this very entry. A
    // repeated key replaces the earlier text.
    defaults[key] = value;
    return GetRemoteStringValue(key);
}

Text ChangeableConfig::GetRemoteStringValue(TextView key) const {
    if (key.empty()) {
        DebugUtil::LogWarning("ChangeableConfig: key must not be null or empty");
        return {};
    }
    Text remote = RemoteTextOf(key);
    // An empty remote text counts as absent, so a shipped text can't be blanked from afar.
    return remote.IsEmpty() ? defaults.Get(key) : remote;
}

// -- Fetching ---------------------------------------------------------------------------------------------------------

static void LogFailedFetch(const SettingsFetch& fetch) {
    if (fetch.status == FetchStatus::Pending)
        DebugUtil::Log("Latest Fetch call still pending.");
    else if (fetch.failure == FetchFailure::Throttled)
        DebugUtil::Log("Fetch throttled until {0}", ToText(DateTime{fetch.throttledUntilUtcMs}));
    else if (fetch.failure == FetchFailure::Error)
        DebugUtil::Log("Fetch failed for unknown reason");
    else
        DebugUtil::Log("Fetch failed for other reason : {0}", fetch.failure);
}

Task<> ChangeableConfig::FetchDataAsync(bool fetchImmediately) {
    if (!FirebaseState::Instance().Initialized) {
        DebugUtil::Log("Firebase RemoteConfig Fetching data... Firebase Not Inited");
        co_return;
    }
    DebugUtil::Log("Firebase RemoteConfig Fetching data...");
    RemoteSettings& service = Outside<RemoteSettings>();
    // With 0 no cached values are accepted, which development builds always ask for. Otherwise
    // values up to 12 * 3600 = 43200 seconds old will do.
    bool isFetched =
        co_await service.Fetch(fetchImmediately || Engine::Current().isDevelopment ? 0 : RemoteCacheSeconds);
    DebugUtil::Log("Firebase RemoteConfig Fetch {0}", isFetched ? "completed successfully!" : "encountered an error.");

    SettingsFetch fetch = service.LastFetch();
    // The recorded status decides whether to go on; isFetched only chooses the line in the log.
    if (fetch.status != FetchStatus::Success) co_return LogFailedFetch(fetch);
    // Fetched values can't be read until they are activated, so OnFetchSuccess has to come after
    // this.
    co_await service.Activate();
    HasNewRemoteData = true;
    OnFetchSuccess();
    DebugUtil::Log("Remote data loaded and ready (last fetch time {0}).", fetch.fetchedUtcMs);
}

void ChangeableConfig::OnFetchSuccess() {
    // GetGroups prefers a group already held, so the remote one is taken only while groupId is
    // empty, and a later fetch doesn't replace it. Taking it here neither marks the player as a
    // target nor writes the preferences.
    groupId = GetGroups();
    if (Outside<RemoteSettings>().BoolOf(REMOTE_CONFIG_PREDICT_KEY_FOR_MARKETING)) payerPredicted();
    if (!groupId.IsEmpty()) AskForTestGroup();
    MergeTaichiConfigs();
}

// -- The test group ---------------------------------------------------------------------------------------------------

void ChangeableConfig::AskForTestGroup() {
    CGetTestGroups request;
    request.groupId = groupId;
    APIManager::Instance().Send<CGetTestGroups, SGetTestGroups>(
        request,
        [this](const SGetTestGroups& answer) {
            // Only the first group counts. An empty list changes nothing, whereas an empty first
            // id would take the player out of the tests.
            if (!answer.groupIds.empty()) SetGroupId(answer.groupIds[0]);
        },
        [](ErrorCode, const Text& text, const auto&) { DebugUtil::LogError("{0}", text); });
}

Text ChangeableConfig::GetGroups() const { return groupId.IsEmpty() ? RemoteTextOf(KEY_GROUP) : groupId; }

bool ChangeableConfig::IsTargetPlayer() const {
    // The saved group speaks for earlier runs, after which isTarget starts as false again.
    return isTarget || !Engine::Current().preferences.GetText(KEY_GROUP).IsEmpty();
}

Text ChangeableConfig::GetGroupsAll() const { return Engine::Current().preferences.GetText(KEY_GROUPAll); }

void ChangeableConfig::SetGroupId(const Text& assigned) {
    Preferences& preferences = Engine::Current().preferences;
    isTarget = !assigned.IsEmpty();
    groupId = isTarget ? assigned : DEFAULT_GROUP;
    // Leaving the tests deletes the saved group and signals nothing; the list of past groups
    // stays.
    if (!isTarget) return preferences.Delete(KEY_GROUP);

    // Saved before the signal, so that listeners of groupAssigned already find the new group in
    // the preferences.
    preferences.SetText(KEY_GROUP, groupId);
    groupAssigned(groupId);
    AddToGroupsAll();
}

void ChangeableConfig::AddToGroupsAll() {
    Text all = GetGroupsAll();
    if (all.View().find(groupId) != TextView::npos) return;
    all = all.IsEmpty() ? groupId : Format("{0},{1}", all, groupId);
    DebugUtil::Log("ABTest: Add new group:{0}, all group:{1}", groupId, all);
    Engine::Current().preferences.SetText(KEY_GROUPAll, all);
}

// -- Thresholds of ad revenue -----------------------------------------------------------------------------------------

void ChangeableConfig::MergeTaichiConfigs() {
    Text text = RemoteTextOf(REMOTE_CONFIG_TAICHI_CONFIGS);
    if (text.IsEmpty()) return;
    DebugUtil::Log("taichi config fetched {0}", text);
    // Read into a map of its own, so that a malformed text leaves the thresholds in force
    // untouched.
    decltype(taichiAC25Configs) fetched;
    Text error;
    if (!ReadJson(text, fetched, {}, &error)) return DebugUtil::LogError("taichi config is of no use: {0}", error);
    // A fetched country replaces all platforms held for it; countries that the text doesn't name
    // keep theirs.
    for (const auto& [country, platforms] : fetched) taichiAC25Configs[country] = platforms;
}

TaichiAC25Config ChangeableConfig::GetTaichiAC25Config() const {
    Text country = StorageManager::Instance().Inited() ? ToUpper(Text(GetStorage<StorageCommon>().Country)) : "";
    // A saved "us" is looked up as "US". A country without an entry, or a save that isn't ready,
    // leads to OTHERS. A country that has an entry but no android row doesn't: it gets the
    // built-in thresholds below, as does a missing OTHERS.
    if (country.IsEmpty() || !taichiAC25Configs.contains(country)) country = TaichiOtherCountries;
    const auto* platforms = taichiAC25Configs.Find(country);
    if (const TaichiAC25Config* found = platforms ? platforms->Find(TaichiPlatform) : nullptr) return *found;
    return {
        .platform = TaichiPlatform, .country = TaichiOtherCountries, .thresholds = {0.97f, 0.64f, 0.46f, 0.35f, 0.26f}};
}

}  // namespace config
