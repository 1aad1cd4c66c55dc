/*
 * Starts the package that serves the bundles and brings its install files up to date. InitAsync
 * runs StartMainPackage once, which opens the built-in and sandbox folders and then, unless
 * offline or simulated, asks for the remote version, updates a differing manifest and downloads
 * what is missing. When the version or manifest can't be had, the local manifest stays in use and
 * the result is still true; a failed download gives false. The state lies in MainPackage, so
 * SetSimulated belongs before InitAsync.
 */
#include "game/assets/package/zup_res.h"

#include "engine/base/partial_file.h"
#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/assets/asset_config_controller.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/package/bundle_crypto.h"
#include "game/core/debug_util.h"
#include "game/core/events/sdk_events.h"
#include "game/core/singletons.h"

namespace assets {

namespace {

constexpr DownloadLimits InstallLimits{.filesAtOnce = 5, .retries = 3, .timeout = 30};

struct MainPackage : Singleton<MainPackage> {
    std::optional<Package> package;
    std::optional<Task<bool>> initTask;
    bool hasBundles = false;
    bool simulated = false;
};

struct BuildinList : Singleton<BuildinList> {
    // Reads lines of two fields with a tab between them, a file name and its checksum; other lines
    // are skipped. Without the resource the list stays empty, and Query then finds no file built
    // in.
    BuildinList() {
        if (!AssetClass::Of<TextAsset>().IsAtHand(ZupRes::BuildinListResource)) return;
        for (const Text& line : Split(Assets::Current().Load<TextAsset>(ZupRes::BuildinListResource)->content, "\n")) {
            List<Text> fields = Split(Trim(line), "\t");
            // Both branches name a Text to assign to: a "#version" line fills `version`, and
            // another line fills the checksum under its file name.
            if (fields.size() == 2) (fields[0] == "#version" ? version : checksums[fields[0]]) = fields[1];
        }
    }
    Map<Text, Text> checksums;
    Text version;
};

// A manifest that was fetched for an earlier build would hide the one that this build ships.
void ClearSandboxIfBuildinChanged() {
    Engine& engine = Engine::Current();
    Text version = ZupRes::BuildinVersion();
    if (version.IsEmpty() || version == engine.preferences.GetText(ZupRes::BuildinVerPref)) return;
    Text manifests = ZupRes::SandboxRoot() + "/" + ZupRes::PackageName + "/ManifestFiles";
    if (engine.files.Exists(manifests)) {
        // Leaves before the preference is written, so the next start tries again to delete the
        // manifests.
        if (!engine.files.Delete(manifests)) return;
        DebugUtil::Log("[ZupRes] 首包版本变为 {0}，清掉沙盒里的旧清单", version);
    }
    engine.preferences.SetText(ZupRes::BuildinVerPref, version);
}

bool StartWithBundles(Package& package) {
    ClearSandboxIfBuildinChanged();
    // The divisors that BundleKeys checks depend on the secret alone, so a length of 0 tests it as
    // well as a real one. The Error is caught in StartMainPackage.
    BundleKeys(AssetConfigController::Instance().EnhancedEncryptionSecret,
               0);  // a bad secret fails here, not in a load
    bool hasStarted = package.Start({
        .builtInRoot = ZupRes::BuildinRoot(),
        .sandboxRoot = ZupRes::SandboxRoot(),
        .isBuiltIn = &ZupRes::BuildinQuery::Query,
        .remoteAddress = [root = ZupRes::RemoteRoot()](TextView file) { return root + "/" + file; },
        .openBundle = [](const BundleFile& bundle) { return BundleCrypto::CryptoStream::Open(bundle.path); },
    });
    if (!hasStarted) {
        DebugUtil::LogError("[ZupRes] 初始化失败：{0}", package.Error());
        return false;
    }
    Assets::Current().AddSource(package.Source());
    DebugUtil::Log("[ZupRes] 初始化完成，本地版本 {0}", package.Version());
    return true;
}

Task<bool> DownloadInstall() {
    // A package that isn't ready has nothing to fetch with, which counts as success here, as does
    // an empty download.
    if (!ZupRes::Ready()) co_return true;
    Downloader download = ZupRes::Package()->Fetch({ZupRes::InstallTag}, InstallLimits);
    if (download.FileCount() == 0) co_return true;
    DebugUtil::Log("[ZupRes] 下载首包更新 {0} 个文件，{1} 字节", download.FileCount(), download.TotalBytes());
    download.Begin();
    bool hasArrived = co_await download.End();
    // Done after a failure too, since some of the files may have arrived by then.
    ZupRes::InvalidateDownloadCache();
    if (!hasArrived) DebugUtil::LogError("[ZupRes] 下载首包更新失败：{0}", download.Error());
    // Compares just the end of the error, so other text may stand before it.
    if (EndsWith(download.Error(), DiskIsFull)) EventManager::Instance().Trigger<DiskFullEvent>().Trigger();
    co_return hasArrived;
}

Task<bool> UpdateFromRemote() {
    Package& package = *ZupRes::Package();
    Task<PackageAnswer> asking = package.AskRemoteVersion();
    // Limits the wait for the server. The result may be read only after this test, when the task
    // is known to be done.
    if (!co_await DoneWithin(asking, ZupRes::RemoteVersionGuardMs)) {
        DebugUtil::LogError("[ZupRes] 取远端版本 {0} 秒没有结果，用本地清单继续（{1}）",
                            ZupRes::RemoteVersionGuardMs / 1000, ZupRes::RemoteRoot());
        co_return true;
    }
    PackageAnswer remote = asking.Result();
    if (!remote) {
        DebugUtil::LogWarning("[ZupRes] 取远端版本失败，用本地清单继续：{0}", remote.error);
        co_return true;
    }
    // Equal versions skip the manifest but not the download below, as install files may still be
    // missing from an earlier attempt.
    if (remote.version != package.Version()) {
        PackageAnswer manifest = co_await package.UpdateManifest(remote.version);
        if (!manifest) {
            DebugUtil::LogWarning("[ZupRes] 更新清单失败，用本地清单继续：{0}", manifest.error);
            co_return true;
        }
        // What was remembered under the old manifest need not hold for the new one.
        ZupRes::InvalidateDownloadCache();
    }
    co_return co_await DownloadInstall();
}

Task<bool> StartMainPackage(bool offline) {
    Engine& engine = Engine::Current();
    MainPackage& main = MainPackage::Instance();
    Package& package = main.package.emplace(ZupRes::PackageName, engine.files, engine.http);
    main.hasBundles = engine.files.Exists(ZupRes::BuildinRoot());
    if (!main.hasBundles) {
        package.Start(ZupRes::BuildinRoot());  // adds nothing to the content, which the engine has already
        co_return true;
    }
    try {
        // The order counts: the package is started even when offline or simulated, and just the
        // remote update is left out.
        if (!StartWithBundles(package) || offline || main.simulated) co_return true;
        co_return co_await UpdateFromRemote();
    } catch (const Error& error) {
        // An Error from the start or the update ends here and the result is still true, so it
        // shows in the log alone.
        DebugUtil::LogError("[ZupRes] 初始化异常：{0}", error.Message());
    }
    co_return true;
}

}  // namespace

Task<bool> ZupRes::InitAsync(bool offline) {
    std::optional<Task<bool>>& task = MainPackage::Instance().initTask;
    // The first call settles `offline`; later calls get the same task whatever they pass.
    if (!task) task = StartMainPackage(offline);
    return *task;
}

// Neither asks for the remote version nor updates the manifest: it fetches what the present one
// still lacks.
Task<bool> ZupRes::RetryInstallDownload() { return DownloadInstall(); }

bool ZupRes::Ready() { return Package() && Package()->IsReady(); }

Package* ZupRes::Package() {
    // The type needs its namespace here, because inside ZupRes the plain name means this method.
    std::optional<engine::Package>& package = MainPackage::Instance().package;
    return package ? &*package : nullptr;
}

bool ZupRes::HasBundles() { return MainPackage::Instance().hasBundles; }
bool ZupRes::Simulated() { return MainPackage::Instance().simulated; }
void ZupRes::SetSimulated(bool simulated) { MainPackage::Instance().simulated = simulated; }

Text ZupRes::BuildinRoot() { return PathBelow(FilePathTools::streamingAssetsPath_Platform, BuildinFolder); }
Text ZupRes::SandboxRoot() { return PathBelow(PersistentFolder, BuildinFolder); }
Text ZupRes::RemoteRoot() {
    return FilePathTools::AssetBundleDownloadPath() + "/" + AssetConfigController::Instance().RootVersion;
}

// Name and checksum must both match, so a file whose content has changed since the build doesn't
// count as built in.
bool ZupRes::BuildinQuery::Query(TextView fileName, TextView fileCRC) {
    const Text* listed = BuildinList::Instance().checksums.Find(fileName);
    return listed && listed->View() == fileCRC;
}

Text ZupRes::BuildinQuery::Version() { return BuildinList::Instance().version; }

}  // namespace assets
