// The game's asset package: it is started once, kept current, and fetches what carries a tag when that is wanted.
//
//     co_await ZupRes::InitAsync(offline);
//     ZupRes::Download({ZupRes::ActivityTag("xmas")}, [](bool arrived) { … });
//
// A build that ships bundles has them in BuildinRoot. Without that folder the plain content folder is the package: it
// has everything, asks no server and downloads nothing. Until the package is ready nothing is needed or found.
#pragma once

#include "engine/assets/packages.h"
#include "game/assets/asset_class.h"

namespace assets {

class ZupRes {
public:
    static constexpr const char* PackageName = "Main";
    static constexpr const char* InstallTag = "Install";
    static constexpr const char* ExportRoot = "Assets/Export/";  // of addresses; it stands for the content folder
    static constexpr const char* PathTagStart = "res:";          // of the tag that a folder of the settings' groups has
    static constexpr const char* BuildinFolder = "zup";
    static constexpr const char* BuildinListResource = "ZupBuildin";
    static constexpr const char* BuildinVerPref = "ZupRes.BuildinVer";
    static constexpr int RemoteVersionGuardMs = 45000;

    // -- Start-up (zup_res.cpp) --

    // Every call answers the task of the first. False only when the files tagged "Install" could not be fetched; a
    // package that can't start answers true and is not Ready.
    static Task<bool> InitAsync(bool offline);
    static Task<bool> RetryInstallDownload();
    static bool Ready();
    static bool HasBundles();           // else it is the plain content folder
    static engine::Package* Package();  // null before the start-up
    // On: no server is asked, and nothing counts as missing.
    static bool Simulated();
    static void SetSimulated(bool simulated);
    static Text BuildinVersion() { return BuildinQuery::Version(); }

    static Text BuildinRoot();
    static Text SandboxRoot();
    static Text RemoteRoot();

    // Which files were shipped, by the list "ZupBuildin": lines of a name, a tab and a checksum.
    struct BuildinQuery {
        static bool Query(TextView fileName, TextView fileCRC);
        static Text Version();  // none without the list or its line "#version"
    };

    // -- Tags (zup_res_downloads.cpp) --

    struct DownloadTask {
        Text Key;
        List<Text> Tags;
        int64_t TotalBytes = 0, DownloadedBytes = 0;
        bool Finished = false, Succeed = false, Urgent = false;
        List<Function<void(bool)>> OnFinish;
        std::optional<Downloader> Op;  // from when it runs
    };

    static Text PathTag(TextView registeredPath);
    static Text ActivityTag(TextView activityDir) { return Text("act-") + activityDir; }
    static bool HasTag(TextView tag);
    static bool NeedDownload(const List<Text>& tags);
    static int64_t DownloadBytes(const List<Text>& tags);
    static void InvalidateDownloadCache();
    // Starts the download of these tags, or joins it. Normal ones run one after the other; urgent ones at once, while
    // the normal one pauses. With nothing missing the callback comes before the call returns.
    static std::shared_ptr<DownloadTask> Download(const List<Text>& tags, Function<void(bool)> onFinish,
                                                  bool urgent = false);
    // The one that runs or waits; else null.
    static std::shared_ptr<DownloadTask> GetTask(const List<Text>& tags);

    // -- Assets, by their paths without extension (zup_res_loading.cpp). Callbacks come exactly once. --

    // These stay loaded until they are released here.
    template <class T>
    static Ref<T> Load(TextView path) {
        return AssetAs<T>(Load(path, AssetClass::Of<T>()));
    }
    template <class T>
    static void LoadAsync(TextView path, Function<void(Ref<T>)> onLoaded) {
        LoadAsync(path, AssetClass::Of<T>(), AssetClass::Taking(onLoaded));
    }
    static Ref<Asset> Load(TextView path, AssetClass type);
    static void LoadAsync(TextView path, AssetClass type, AssetCallback onLoaded);
    static void Release(TextView path, AssetClass type);
    // All whose paths begin like this.
    static void ReleaseUnder(TextView prefix);

    // These stay until unused assets are unloaded. What the package doesn't know is none, without a word in the log.
    template <class T>
    static Ref<T> LoadDetached(TextView path) {
        return AssetAs<T>(LoadDetached(path, AssetClass::Of<T>()));
    }
    template <class T>
    static void LoadDetachedAsync(TextView path, Function<void(Ref<T>)> onLoaded) {
        LoadDetachedAsync(path, AssetClass::Of<T>(), AssetClass::Taking(onLoaded));
    }
    static Ref<Asset> LoadDetached(TextView path, AssetClass type);
    static void LoadDetachedAsync(TextView path, AssetClass type, AssetCallback onLoaded);
    static void UnloadUnusedAssets();

    template <class T>
    static bool Exists(TextView path) {
        return !FindLocation(path, AssetClass::Of<T>()).IsNone();
    }
    // It exists and needs nothing from the server.
    template <class T>
    static bool IsAvailable(TextView path) {
        return IsAvailableAt(FindLocation(path, AssetClass::Of<T>()));
    }
    template <class T>
    static void DownloadInBackground(TextView path) {
        DownloadLocation(FindLocation(path, AssetClass::Of<T>()));
    }
    // The address: "assets/export/", the path and an extension, in lower case. None when there is no such asset.
    static Text FindLocation(TextView path, AssetClass type);

private:
    static bool IsAvailableAt(const Text& location);
    static void DownloadLocation(const Text& location);
};

}  // namespace assets
