/*
 * Brings an installation in line with its build before the launch goes on, and then updates the
 * older kind of resource bundles. FirstRunAppCheckAsync takes one of three roads: the check for
 * zup mode, the patch after an install over an older build, or the plain check of the initial
 * packet. ResVersionUpdateAsync comes after it and works only outside zup, protect and offline
 * mode. Callbacks are turned into tasks through a TaskSource, so that the launch can await them.
 */
#include "game/launch/start/first_run.h"

#include "engine/base/preferences.h"
#include "engine/base/threads.h"
#include "engine/scene/engine.h"
#include "game/account/account_manager.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/legacy/asset_manager.h"
#include "game/assets/package/zup_res.h"
#include "game/assets/version_manager.h"
#include "game/config/changeable_config.h"
#include "game/core/debug_util.h"
#include "game/progress/downloads/asset_check_manager.h"

namespace launch {

constexpr TextView LaunchedBuildinKey = "ZupRes.LaunchedBuildin";
constexpr double RemoteSettingsWaitSeconds = 5;

// Ends when new data is there or the time is up, and does not tell which: a slow server delays the
// launch but can't stop it.
static Task<> WaitForRemoteSettings(RealSeconds limit) {
    co_await Until([&] { return ChangeableConfig::Instance().HasNewRemoteData || limit.IsOver(); });
}

// Takes "a.ab" and "a.ab.manifest" but not "a.abc". The two text files must match by their whole
// name, as the slash is part of the test.
static bool IsLegacyBundleFile(TextView path) {
    return path.ends_with(".ab") || path.find(".ab.") != TextView::npos || path.ends_with("/Version.txt") ||
           path.ends_with("/PatchLog.txt");
}

static void CleanupLegacyBundles(Files& files, const Text& folder) {
    int deleted = 0;
    for (const FileEntry& file : files.ListAll(folder)) {
        if (file.isFolder || !IsLegacyBundleFile(file.path)) continue;
        // The first file that can't be deleted ends the sweep; those already deleted stay deleted.
        if (!files.Delete(file.path)) return DebugUtil::LogError("[ZupRes] 清旧资源失败：{0}", file.path);
        ++deleted;
    }
    DebugUtil::Log("[ZupRes] 清掉旧管线留下的 {0} 个文件", deleted);
}

// The folder is taken and captured by value, because the work goes on while this coroutine is
// suspended. The second function finishes the task once the sweep is over.
static Task<> CleanUpAside(Text folder) {
    Files& files = Engine::Current().files;
    if (!files.Exists(folder)) co_return;
    TaskSource<> done;
    WorkAside([&files, folder] { CleanupLegacyBundles(files, folder); }, [done] { done.Finish(); });
    co_await done.GetTask();
}

static Task<> FirstRunAppCheckZupAsync() {
    Preferences& preferences = Engine::Current().preferences;
    Text buildin = ZupRes::BuildinVersion().IsNone() ? Text("") : ZupRes::BuildinVersion();
    Text last = preferences.GetText(LaunchedBuildinKey);
    bool isOtherBuild = !preferences.Has(LaunchedBuildinKey) || last != buildin;
    // With "1.2" stored and "1.3" built in, the login is cleared and the settings are awaited for
    // up to 5 seconds. A first install has no earlier login to forget and skips this.
    if (isOtherBuild && !VersionManager::Instance().IsFirstInstall()) {
        AccountManager::Instance().Clear();
        ChangeableConfig::Instance().FetchDataAsync(true);
        co_await WaitForRemoteSettings(RealSeconds(RemoteSettingsWaitSeconds));
    }
    if (last.IsEmpty()) co_await CleanUpAside(FilePathTools::persistentDataPath_Platform);
    // Stored last, so a launch that is cut short during the waits above finds the old value next
    // time and repeats the check.
    preferences.SetText(LaunchedBuildinKey, buildin);
    preferences.SetInt(VersionManager::ZupLaunchedKey, 1);
}

static Task<> PatchVersionAfterOverLayInstall() {
    VersionManager& versions = VersionManager::Instance();
    if (versions.IsFirstInstall()) versions.StartProtect();
    // The time runs from here, so the patch uses it up too: after a patch of 4 seconds, 1 second
    // is left to wait for the settings.
    RealSeconds limit(RemoteSettingsWaitSeconds);
    ChangeableConfig::Instance().FetchDataAsync(true);
    co_await versions.Start(versions.PatchVersionAfterOverLayInstall());
    ChangeableConfig::Instance().FetchDataAsync(true);
    co_await WaitForRemoteSettings(limit);
}

Task<> FirstRunAppCheckAsync() {
    VersionManager& versions = VersionManager::Instance();
    if (VersionManager::ZupMode()) {
        co_await FirstRunAppCheckZupAsync();
    } else if (versions.IsNeedPatchVersionAfterOverLayInstall()) {
        AccountManager::Instance().Clear();
        co_await PatchVersionAfterOverLayInstall();
    } else {
        co_await versions.Start(versions.CheckInInitialPacketExport(false));
    }
}

static Task<bool> CheckResUpdateAsync() {
    VersionManager& versions = VersionManager::Instance();
    Map<Text, Text> outdated;
    // A name that occurs in several groups is downloaded once, with the digest of the group read
    // last.
    for (const Text& group : versions.GetLocalVersion()->ResGroups.Keys())
        for (const auto& [name, digest] : versions.GetUpdateFilesDict(group)) outdated[name] = digest;
    TaskSource<bool> downloaded;
    AssetCheckManager::Instance().DownloadFiles(
        outdated, [downloaded](bool isWhole) { downloaded.Finish(isWhole); }, true);
    // The callback alone finishes this task, so it has to come for an empty map as well, or the
    // launch would wait without end.
    return downloaded.GetTask();
}

Task<bool> ResVersionUpdateAsync() {
    VersionManager& versions = VersionManager::Instance();
    if (VersionManager::ZupMode() || versions.ProtectMode || versions.OfflineMode) co_return true;
    TaskSource<DownloadResultCode> loaded;
    AssetManager::Instance().LoadVersionFile([loaded](DownloadResultCode code) { loaded.Finish(code); });
    DownloadResultCode code = co_await loaded.GetTask();
    if (code == DownloadResultCode::Success) co_return co_await CheckResUpdateAsync();
    DebugUtil::Log("download version file failed: {0}", NameOf(code));
    // Without a version file there is nothing to compare with, so the launch goes on with the
    // resources it has.
    co_return true;
}

}  // namespace launch
