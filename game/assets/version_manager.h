// Knows which version of the resources is on the device and which on the server, whether the game may ask the network
// for more, and whether the application itself is still supported.
//
// Resources come by one of two roads. As shipped they are a package with tags (ZupRes), and the version records here
// are empty but for their names. On the older road, legacy/, they are bundles that version files list. Callers use the
// same operations on both.
#pragma once

#include "engine/base/boxed.h"
#include "game/assets/legacy/version_info.h"
#include "game/core/events/sdk_events.h"
#include "game/core/singletons.h"

namespace assets {

class VersionManager : public Manager<VersionManager> {
    COMPONENT(VersionManager)
public:
    static constexpr const char* ZupLaunchedKey = "ZupRes.Launched";  // a preference: the package has been launched

    // True, as shipped, for the package. To be changed only before the manager's first use.
    static bool ZupMode();
    static void SetZupMode(bool on);

    // The modes

    bool OfflineMode = false;  // the server is not asked
    bool ProtectMode = false;  // updates are held back, as in the first run after an install

    // Lasts ten seconds, and from then on until there is a network.
    void StartOfflineMode();
    void StartProtect();
    // The same, and what was downloaded beyond the packaged bundles stays known.
    void StartProtectAndMergeDownloadedVersions(const VersionInfo& downloadedVersionFile);
    // Ends both modes, and makes the checks of resources and application due.
    void EndProtect();

    // The version records

    // Null when there is none.
    const VersionInfo* GetLocalVersion() const { return localVersionFile ? &*localVersionFile : nullptr; }
    const VersionInfo* GetRemoteVersion() const { return remoteVersionFile ? &*remoteVersionFile : nullptr; }
    void SetRemoteVersion(VersionInfo versionInfo) { remoteVersionFile = std::move(versionInfo); }
    static VersionInfo MakeZupVersionInfo();

    // "v1_0_0", and for players "v1.0.0".
    Text GetResRootVersion() const;
    Text GetResDesplayVersion() const;
    static int GetVersionCode();
    static Text RemoteVersionFileName();

    // Loads both records unless they are valid still. Answers at once where nothing is to be loaded, and false when the
    // server's could not be had; the packaged one stands in for whatever is missing.
    void LoadVersionFile(Function<void(bool)> onComplete);
    void LoadLocalVersionFile(Function<void()> onComplete = {});
    Routine LoadRemoteVersionFile(Function<void(bool)> onComplete);
    // Both are there, and the server's is less than a day old.
    bool IsVersionInfoValid() const;
    float GetLastDownloadRemoteVersionTime() const { return lastDownloadRemoteVersionTime; }

    // The version file in the download folder.
    void SaveVersionFile();
    void SaveInitialVersionFileToDownloadPath();
    Boxed<VersionInfo> LoadVersionFileInDownloadPath() const;
    bool IsNeedCopyFilesToDownloadPath() const;
    // Writes the text as one line. A failure is logged.
    static void CreateFile(TextView path, TextView filename, TextView info);

    // Bundles (legacy/update_lists.cpp)

    // What must be downloaded, of one bundle or of a group that is updated as a whole: by name its MD5, or in package
    // mode its tag. Either is what DownloadManager takes.
    Map<Text, Text> GetUpdateFilesDict(TextView group, TextView bundle = {}) const;
    // The names alone, and by the version records in either mode.
    List<Text> GetUpdateFiles(TextView group, TextView bundle = {}) const;
    // Notes in the local version file that these have been downloaded.
    void RefreshRemoteToLocal(const List<Text>& files);
    void RefreshRemoteToLocal(std::initializer_list<Text> files) { RefreshRemoteToLocal(List<Text>(files)); }
    void RefreshRemoteToLocal(TextView group, TextView bundle = {});

    // As the local record has them. What it lacks is null or empty.
    List<Text> GetFilesInGroup(TextView group);
    const VersionItemInfo* GetGroupVersion(TextView group) const;
    AssetBundleInfo GetAssetBundleInfo(TextView name) const;
    // None when the server doesn't list it.
    Text GetRemoteAssetBundleUrl(TextView abName) const;

    // After an install (legacy/install_checks.cpp). In package mode only the first of these has anything to do.

    bool IsFirstInstall() const;
    bool IsNeedPatchVersionAfterOverLayInstall() const;
    // Deletes the downloaded bundles that don't fit the new application, and exports the shipped ones.
    Routine PatchVersionAfterOverLayInstall();
    // Copies the shipped bundles into the download folder: once for each build, and again after a failure.
    Routine CheckInInitialPacketExport(bool forceExport);
    // "2020.3.34f1" is 2020, 3 and 34. A part that is missing leaves its number as it is.
    static void GetEngineVersion(TextView version, int& major, int& minor, int& patch);

    // Is the application still supported? (app_version_check.cpp) The server is asked once a day, and its answer is
    // raised as a CheckUpdateEvent. A check that fails counts as Newest.

    // Doesn't wait for the server: the callback gets what was known before, in the next frame. Only after a Force does
    // the next check wait, also in another run, and for this long at most.
    void CheckAppVersion(Function<void(AppUpdateResult)> callback, float nextWaitTimeWhenForce = 0);
    // Waits for the server however long it takes.
    void CheckAppVersionSync(Function<void(AppUpdateResult)> callback);
    // With the server's text at hand: {"google": 120, "force": {"google": true}}.
    void ApplyMinSupportAppVer(TextView json);
    static AppUpdateResult EvalMinSupportAppVer(TextView json, int localVersionCode);
    bool IsAppInReview() const { return false; }
    int GetIOSVersionCodeOnline() const { return -1; }

private:
    void InitImmediately() override;
    // Whether less than a day has passed since a check at this game time; one at 0 or before never took place.
    static bool IsFresh(float checkTime);
    void HoldChecksBack();
    Routine ShouldQuiteOffline();
    bool HasBothRecords(TextView otherwise = "Version文件出错") const;
    Map<Text, Text> ChangedBundles(TextView group, TextView bundle, bool trimsWholeGroup) const;
    bool IsAppVersionCheckDue() const;
    void BeginAppVersionCheck();
    void AskForMinSupportAppVer(Function<void(AppUpdateResult)> callback, Function<void()> onAnswer = {});
    void TakeMinSupportAppVer(TextView json);

    Boxed<VersionInfo> localVersionFile, remoteVersionFile;
    float lastCheckAppVersionTime = -1, lastDownloadRemoteVersionTime = -1;
    AppUpdateResult versionStatus = AppUpdateResult::Newest;
};

}  // namespace assets
