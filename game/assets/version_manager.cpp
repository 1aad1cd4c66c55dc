/*
 * Keeps a local and a remote version record and decides when the remote one has to be fetched
 * again. In package mode both are made from the configuration and loading answers at once.
 * Otherwise the local record comes from the download folder or else the package, and the remote
 * one from the server, with the packaged one as the substitute. The offline mode skips the fetch
 * by its flag, while protection works through the time stamps of the checks, which it sets so that
 * they look recent.
 */
#include "game/assets/version_manager.h"

#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/version.h"
#include "engine/scene/engine.h"
#include "game/assets/asset_config_controller.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/legacy/version_files.h"
#include "game/core/debug_util.h"
#include "game/net/api_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace assets {

constexpr float VersionCheckLastsSeconds = 86400;
// It must be above 0 for IsFresh to accept it. At game time 100 the difference is -800, well below
// 86400, so the checks count as fresh until game time 87300.
constexpr float ProtectedCheckTime = 900;  // as if both checks had taken place at this game time
constexpr float LeastOfflineSeconds = 10, OfflinePollSeconds = 1;

struct ChosenPipeline : Singleton<ChosenPipeline> {
    bool isPackage = true;
};

bool VersionManager::ZupMode() { return ChosenPipeline::Instance().isPackage; }
void VersionManager::SetZupMode(bool on) { ChosenPipeline::Instance().isPackage = on; }

// On the bundle road the remote record stays null here, so IsVersionInfoValid is false until a
// load has filled it.
void VersionManager::InitImmediately() {
    if (ZupMode())
        localVersionFile = remoteVersionFile = MakeZupVersionInfo();
    else
        localVersionFile = VersionFiles::Packaged();
}

// -- The modes --------------------------------------------------------------------------------------------------------

void VersionManager::StartOfflineMode() {
    OfflineMode = true;
    Start(ShouldQuiteOffline());
}

Routine VersionManager::ShouldQuiteOffline() {
    // These ten seconds pass even when there is a network; only afterwards is it asked for, once a
    // second.
    co_await Seconds(LeastOfflineSeconds);
    while (!APIManager::Instance().HasNetwork()) co_await Seconds(OfflinePollSeconds);
    OfflineMode = false;
}

void VersionManager::HoldChecksBack() {
    lastCheckAppVersionTime = lastDownloadRemoteVersionTime = ProtectedCheckTime;
    ProtectMode = true;
}

void VersionManager::StartProtect() {
    HoldChecksBack();
    // The checks are held back in either mode, hence the order. The records and the file matter to
    // bundles alone.
    if (ZupMode()) return;
    localVersionFile = remoteVersionFile = VersionFiles::Packaged();
    SaveVersionFile();
}

// What the version already has wins. With x in group A, and a download of x and y in A and z in B,
// the result has y and B added, and x as it was.
static void AddWhatIsMissing(VersionInfo& version, const VersionInfo& downloaded) {
    for (const auto& [key, group] : downloaded.ResGroups) {
        if (version.ResGroups.Add(key, group)) {
            DebugUtil::Log("StartProtectAndMergeDownloadedVersions ResGroups {0}", key);
            // The group was taken over whole, so its bundles needn't be looked at one by one.
            continue;
        }
        for (const auto& [name, bundle] : group.AssetBundles)
            if (version.ResGroups.at(key).AssetBundles.Add(name, bundle))
                DebugUtil::Log("StartProtectAndMergeDownloadedVersions AssetBundles {0}", name);
    }
}

void VersionManager::StartProtectAndMergeDownloadedVersions(const VersionInfo& downloadedVersionFile) {
    HoldChecksBack();
    Boxed<VersionInfo> merged = VersionFiles::Packaged();
    // Without a packaged record there is nothing to merge into: the records and the file stay as
    // they are, though the checks are already held back.
    if (!merged) return;
    AddWhatIsMissing(*merged, downloadedVersionFile);
    localVersionFile = remoteVersionFile = merged;
    SaveVersionFile();
}

void VersionManager::EndProtect() {
    OfflineMode = ProtectMode = false;
    // Any stamp at or below 0 is stale to IsFresh, so both checks are due at once, whatever the
    // game time.
    lastCheckAppVersionTime = lastDownloadRemoteVersionTime = -VersionCheckLastsSeconds;
}

// -- The version records ----------------------------------------------------------------------------------------------

VersionInfo VersionManager::MakeZupVersionInfo() {
    return {.Version = AssetConfigController::Instance().RootVersion, .EngineVersion = EngineVersionText};
}

Text VersionManager::GetResRootVersion() const { return remoteVersionFile ? remoteVersionFile->Version : Text(); }

Text VersionManager::GetResDesplayVersion() const {
    return remoteVersionFile ? Replace(remoteVersionFile->Version, "_", ".") : "v0.0.0";
}

int VersionManager::GetVersionCode() {
    const Text& code = AssetConfigController::Instance().VersionCode;
    std::optional<int> number = ParseInt(code);
    if (!number) DebugUtil::LogWarning("version is not in proper format. err = {0}", code);
    return number.value_or(0);
}

Text VersionManager::RemoteVersionFileName() {
    return Format("Version.{0}.txt", AssetConfigController::Instance().VersionCode);
}

bool VersionManager::IsFresh(float checkTime) {
    return checkTime > 0 && Engine::Current().clock.gameTime - checkTime < VersionCheckLastsSeconds;
}

bool VersionManager::IsVersionInfoValid() const {
    return localVersionFile && remoteVersionFile && IsFresh(lastDownloadRemoteVersionTime);
}

void VersionManager::LoadVersionFile(Function<void(bool)> onComplete) {
    if (ZupMode() || IsVersionInfoValid()) return onComplete(true);
    // The local record is there before the routine starts. The answer that onComplete gets speaks
    // of the remote one alone.
    LoadLocalVersionFile();
    Start(LoadRemoteVersionFile(onComplete));
}

void VersionManager::LoadLocalVersionFile(Function<void()> onComplete) {
    localVersionFile = VersionFiles::Local();
    if (!localVersionFile) localVersionFile = VersionFiles::Packaged();
    onComplete();
}

Routine VersionManager::LoadRemoteVersionFile(Function<void(bool)> onComplete) {
    if (ZupMode()) co_return onComplete(true);
    if (OfflineMode) {
        // The time stamp isn't renewed, here or after a failed fetch, so a packaged substitute
        // doesn't pass for a new answer from the server.
        remoteVersionFile = VersionFiles::Packaged();
        co_return onComplete(true);
    }
    VersionFiles::Fetched fetched = co_await VersionFiles::FetchRemote();
    if (!fetched.version) {
        DebugUtil::LogError("{0}", fetched.error);
        remoteVersionFile = VersionFiles::Packaged();
        co_return onComplete(false);
    }
    remoteVersionFile = std::move(fetched.version);
    // Read from the member, since the fetched record has just been moved away.
    GetStorage<StorageCommon>().ResVersion = remoteVersionFile->Version;
    lastDownloadRemoteVersionTime = static_cast<float>(Engine::Current().clock.gameTime);
    onComplete(true);
}

// -- The version file in the download folder --------------------------------------------------------------------------

void VersionManager::CreateFile(TextView path, TextView filename, TextView info) {
    Text file = PathBelow(path, filename);
    DebugUtil::Log("write version:{0}", file);
    if (!Engine::Current().files.Write(file, Text(info) + "\n"))
        DebugUtil::LogError("{0}/{1} can't be written", path, filename);
}

void VersionManager::SaveVersionFile() {
    if (!localVersionFile) return;
    CreateFile(FilePathTools::persistentDataPath_Platform, VersionFiles::LocalName, ToJson(*localVersionFile));
}

void VersionManager::SaveInitialVersionFileToDownloadPath() {
    // Copies the shipped text as it is, without parsing it or touching the records in memory.
    Text packaged = VersionFiles::PackagedText();
    if (!packaged.IsNone()) CreateFile(FilePathTools::persistentDataPath_Platform, VersionFiles::LocalName, packaged);
}

Boxed<VersionInfo> VersionManager::LoadVersionFileInDownloadPath() const {
    DebugUtil::Log("LoadVersionFileInDownloadPath: {0}", FilePathTools::GetBundleLoadPath(VersionFiles::LocalName));
    return VersionFiles::Local();
}

bool VersionManager::IsNeedCopyFilesToDownloadPath() const {
    DebugUtil::Log("Start IsNeedCopyFilesToDownloadPath");
    Boxed<VersionInfo> local = VersionFiles::Local();
    if (!local) return true;
    Boxed<VersionInfo> packaged = VersionFiles::Packaged();
    // Any difference counts, not just a newer package: "v1_2_0" in the folder and "v1_1_0" in the
    // package also ask for a copy.
    return !packaged || packaged->Version != local->Version;
}

}  // namespace assets
