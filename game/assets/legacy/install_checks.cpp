// VersionManager: after an install, makes the download folder fit the application that is there now.
#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/assets/asset_config_controller.h"
#include "game/assets/download_manager.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/legacy/asset_utils.h"
#include "game/assets/legacy/version_files.h"
#include "game/assets/version_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_manager.h"
#include "game/core/utils/utils.h"

namespace assets {

namespace {

// Holds the UniqueID of the build whose shipped bundles were all copied. It is absent while a copy
// is under way and after one with failures.
constexpr const char* ExportedBuildKey = "InInitialPacketExported";
constexpr const char* PatchLogName = "PatchLog.txt";

using EngineNumbers = std::array<int, 3>;
// Arrays compare number by number from the left, so 2020.3.9 comes before this and 2021.1.0 after
// it.
constexpr EngineNumbers NewBundleFormat = {2020, 3, 34};  // from here on, older bundles can't be read

// Mends the download folder after an install over another build, and tells what it did in a file there.
class OverlayRepair {
public:
    void Run();

private:
    void Mend(const VersionInfo& downloaded, VersionInfo& packaged);
    EngineNumbers NoteEngineOf(const VersionInfo& version, TextView whose);
    bool MayKeepBundles(const VersionInfo& downloaded, const VersionInfo& packaged);
    void KeepWhatFits(const VersionInfo& downloaded, VersionInfo& packaged);
    void Note(const Text& line);

    const char* folder = FilePathTools::persistentDataPath_Platform;
    List<Text> patchLog;
};

// Works from the packaged version list: Mend marks in it the downloaded bundles that may stay, and
// the result replaces the local version file. If either list is absent, the initial version file
// is saved and no bundle is examined.
void OverlayRepair::Run() {
    Boxed<VersionInfo> packaged = VersionFiles::Packaged();
    if (packaged && FilePathTools::IsFileExists(VersionFiles::LocalName)) {
        // A damaged file vouches for no bundle.
        Boxed<VersionInfo> downloaded = VersionFiles::Local();
        Mend(downloaded ? *downloaded : VersionInfo(), *packaged);
        // This has to follow Mend, which may empty the folder and would take the new version file
        // with it.
        VersionManager::CreateFile(folder, VersionFiles::LocalName, ToJson(*packaged));
    } else {
        DebugUtil::Log("PatchVersionAfterOverLayInstall SaveInitialVersionFileToDownloadPath");
        VersionManager::Instance().SaveInitialVersionFileToDownloadPath();
    }
    // The folder is listed before the log is written, so a log made by this run isn't counted.
    List<Text> files = FilePathTools::GetFiles(folder);
    if (files.size() == 1 && EndsWith(files[0], VersionFiles::LocalName))
        Note(Format("PatchVersionAfterOverLayInstall only {0} exist.", VersionFiles::LocalName));
    // The lines are gathered in memory until now because Mend may empty the folder on the way.
    VersionManager::CreateFile(folder, PatchLogName, Join(patchLog, "\n"));
}

// There are three cases. Bundles that the engine may not be able to read all go; another build has
// its bundles checked one by one; with equal UniqueIDs the files and the packaged list stay as
// they are.
void OverlayRepair::Mend(const VersionInfo& downloaded, VersionInfo& packaged) {
    if (!MayKeepBundles(downloaded, packaged)) {
        AssetUtils::Empty(folder);
        Note(
            "PatchVersionAfterOverLayInstall clear persistentDataPath_Platform because overlayinstall in old version.");
    } else if (downloaded.UniqueID != packaged.UniqueID) {
        KeepWhatFits(downloaded, packaged);
    }
}

EngineNumbers OverlayRepair::NoteEngineOf(const VersionInfo& version, TextView whose) {
    // GetEngineVersion leaves a number alone when its part is missing, so the zeros are needed
    // here.
    int major = 0, minor = 0, patch = 0;
    VersionManager::GetEngineVersion(version.EngineVersion, major, minor, patch);
    Note(Format("PatchVersionAfterOverLayInstall {0} engine version : {1}.{2}.{3}", whose, major, minor, patch));
    return {major, minor, patch};
}

// Both versions are noted before anything is decided, so the log shows them in either case. Going
// from 2020.3.10 to 2020.3.40 crosses NewBundleFormat and keeps nothing; from 2020.3.34 to
// 2020.3.40 the bundles may stay; from 2019 to 2020 the major numbers differ and they go. A
// downloaded list without a UniqueID keeps nothing either.
bool OverlayRepair::MayKeepBundles(const VersionInfo& downloaded, const VersionInfo& packaged) {
    EngineNumbers before = NoteEngineOf(downloaded, "downloaded"), now = NoteEngineOf(packaged, "packaged");
    bool isFormatNew = before < NewBundleFormat && now >= NewBundleFormat;
    return !downloaded.UniqueID.IsEmpty() && before[0] == now[0] && !isFormatNew;
}

// Goes through the bundles that the package names, so other files in the folder aren't touched.
// The new State is set in `packaged` itself, which Run then writes out.
void OverlayRepair::KeepWhatFits(const VersionInfo& downloaded, VersionInfo& packaged) {
    for (auto& [key, group] : packaged.ResGroups) {
        for (auto& [name, bundle] : group.AssetBundles) {
            if (!FilePathTools::IsFileExists(name)) continue;
            Text file = FilePathTools::GetBundleLoadPath(name);
            Text hash = downloaded.GetAssetBundleHash(key, name);
            // A recorded hash is compared with the packaged one without reading the file. Only
            // when the downloaded list has no hash is the file's MD5 worked out, which costs a
            // full read.
            if (hash.IsEmpty() ? AssetUtils::BuildFileMd5(file) == bundle.Md5 : hash == bundle.HashString) {
                bundle.State = AssetState::ExistInDownLoad;
                // A bundle that doesn't fit keeps its packaged State, whether or not it can be
                // deleted.
                Note(Format("PatchVersionAfterOverLayInstall sync : {0} group : {1}", name, key));
            } else if (Engine::Current().files.Delete(file)) {
                Note(Format("PatchVersionAfterOverLayInstall delete : {0} group : {1} ,because with different md5",
                            name, key));
            } else {
                DebugUtil::LogError("{0} can't be deleted", file);
            }
        }
    }
}

// Each line goes to the debug log at once and to the patch log when Run ends.
void OverlayRepair::Note(const Text& line) {
    DebugUtil::Log("{0}", line);
    patchLog.push_back(line);
}

List<Text> ShippedBundlePaths() {
    List<Text> paths;
    for (const BundleGroup& group : AssetConfigController::Instance().Groups)
        for (const Text& path : group.GetInInitialPacketPaths()) paths.push_back(path);
    return paths;
}

// Answers how many could not be copied. A full disk is told to the player, once.
Task<int> ExportShippedBundles() {
    // Shared with the callback below, which may finish the task after this function has returned.
    auto end = std::make_shared<TaskSource<int>>();
    // The flag lives in the lambda, which is therefore mutable. Errors other than a full disk
    // return before the exchange and don't use up the one message; the first full disk finds false
    // and goes on, and later ones find true.
    auto onError = [isTold = false](FileResult error) mutable {
        if (!Utils::IsDiskFull(error) || std::exchange(isTold, true)) return;
        EventManager::Instance()
            .Trigger<ConfirmWindowEvent>()
            .Data({.DescString = "Oops, your phone storage is full, please clean up and try again."})
            .Trigger();
    };
    DownloadManager::Instance().CopyBundleToDownloadFolder(
        FilePathTools::streamingAssetsPath_Platform, FilePathTools::persistentDataPath_Platform, ShippedBundlePaths(),
        [end](int failures) { end->Finish(failures); }, onError, false);
    return end->GetTask();
}

// A version that can't be had gives an empty text, so it differs from any real UniqueID, while two
// such versions count as equal.
Text UniqueIdOf(const Boxed<VersionInfo>& version) { return version ? version->UniqueID : Text(); }

}  // namespace

// In this mode an earlier launch, noted in the preferences, is enough to rule out a first install,
// even without a local version file.
bool VersionManager::IsFirstInstall() const {
    if (ZupMode() && Engine::Current().preferences.Has(ZupLaunchedKey)) return false;
    return !FilePathTools::IsFileExists(VersionFiles::LocalName);
}

// Without a local version file there is nothing to mend. A damaged one has no UniqueID to show,
// differs from that of the package and so leads to the repair.
bool VersionManager::IsNeedPatchVersionAfterOverLayInstall() const {
    if (ZupMode() || !FilePathTools::IsFileExists(VersionFiles::LocalName)) return false;
    return UniqueIdOf(VersionFiles::Local()) != UniqueIdOf(VersionFiles::Packaged());
}

// "2020.3.34f1" becomes "2020.3.34.1" and gives 2020, 3 and 34; the fourth part is ignored. A
// missing or empty part leaves the caller's number unchanged, and one that can't be parsed gives
// 0.
void VersionManager::GetEngineVersion(TextView version, int& major, int& minor, int& patch) {
    List<Text> parts = Split(Replace(version, "f", "."), ".");
    int* numbers[] = {&major, &minor, &patch};
    for (int i = 0; i < std::min(parts.size(), 3); ++i)
        if (!parts[i].IsEmpty()) *numbers[i] = ParseInt(parts[i]).value_or(0);
}

// The repair must come before the export, since it may empty the folder that the export fills. The
// export is forced because the preferences can't tell that the files are gone.
Routine VersionManager::PatchVersionAfterOverLayInstall() {
    if (ZupMode()) co_return;
    DebugUtil::Log("PatchVersionAfterOverLayInstall begin");
    OverlayRepair().Run();
    co_await CheckInInitialPacketExport(true);
    DebugUtil::Log("PatchVersionAfterOverLayInstall end");
}

Routine VersionManager::CheckInInitialPacketExport(bool forceExport) {
    if (ZupMode()) co_return;
    DebugUtil::Log("CheckInInitialPacketExport enter");
    Preferences& preferences = Engine::Current().preferences;
    Text build = UniqueIdOf(VersionFiles::Packaged());
    // The copy is skipped only when the noted build is the packaged one, so another build exports
    // again.
    if (!forceExport && preferences.Has(ExportedBuildKey) && preferences.GetText(ExportedBuildKey) == build) co_return;

    DebugUtil::Log("CheckInInitialPacketExport start");
    // The note is removed before copying and written again only after a copy without failures. If
    // the application is closed halfway, or a bundle fails, the next unforced check therefore
    // starts the export anew.
    preferences.Delete(ExportedBuildKey);
    int failures = co_await ExportShippedBundles();
    DebugUtil::Log("Copy InitialPacket to download end");
    if (failures > 0) co_return;
    preferences.SetText(ExportedBuildKey, build);
    DebugUtil::Log("CheckInInitialPacketExport finish");
}

}  // namespace assets
