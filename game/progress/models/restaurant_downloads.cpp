/*
 * Names the bundles of a restaurant, finds out which are lacking, and fetches them. The routine
 * first waits for the version file, then starts the downloads and checks their shared state frame
 * by frame. Callbacks write to that state and never touch the routine itself, so they may arrive
 * after it is gone. At the end it refreshes the restaurant and makes one closing report.
 */
#include "game/assets/download_manager.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/map_download_mgr.h"
#include "game/assets/version_manager.h"
#include "game/core/collections/collections.h"
#include "game/core/settings/asset_bundle_enum.h"
#include "game/progress/client_mgr.h"
#include "game/progress/models/restaurant_model.h"
#include "game/progress/remote_map_ids.h"

namespace progress {

static List<Text> FilesOfMap(std::initializer_list<const char*> patterns, int mapId) {
    List<Text> names;
    // For map 5 the pattern bgm_map{0}.ab becomes bgm_map5.ab.
    for (const char* pattern : patterns) names.push_back(Format(pattern, mapId));
    return names;
}

List<Text> RestaurantModel::AllRes(int mapId) {
    return FilesOfMap({"prefabs/ui/cooking/map{0}.ab", "audios/bgm/bgm_map{0}.ab",
                       "spriteatlas/cooking/map{0}gameatlas.ab", "spriteatlas/cooking/map{0}atlas.ab"},
                      CommonUtils::GetRemoteResMapId(mapId));
}

List<Text> RestaurantModel::AllResInGameScene(int mapId) {
    return FilesOfMap(
        {"Prefabs/UI/Cooking/Map{0}.ab", "audios/bgm/bgm_map{0}.ab", "spriteatlas/cooking/map{0}gameatlas.ab"}, mapId);
}

// A package keeps no bundle in the download folder: it says itself what it lacks.
bool RestaurantModel::IsResDownloaded(int mapId) {
    if (!VersionManager::ZupMode()) return std::ranges::all_of(AllRes(mapId), FilePathTools::IsFileExists);
    Map<Text, Text> missing;
    MergeNeedDownloadFiles(mapId, missing);
    return missing.empty();
}

void RestaurantModel::MergeRes(TextView key, Map<Text, Text>& needDownloadFiles) {
    // Merges into what the caller passes, so the needs of several files or maps can be gathered in
    // one map.
    CommonUtils::Merge(needDownloadFiles,
                       VersionManager::Instance().GetUpdateFilesDict(AssetBundleEnum::MapGroup(), key));
}

void RestaurantModel::MergeNeedDownloadFiles(int mapId, Map<Text, Text>& needDownloadFiles) {
    for (const Text& name : AllRes(mapId)) MergeRes(name, needDownloadFiles);
}

// Shared with the callbacks, which may come after the routine has ended.
struct RestaurantDownload {
    // Empty until the version file has been answered for; then it holds whether that succeeded.
    std::optional<bool> hasVersions;
    int filesLeft = 0;
    bool hasFailed = false;
    RestaurantDownloadingListener* listener = nullptr;  // none once the routine has ended
};

static void StartDownloads(int mapId, const std::shared_ptr<RestaurantDownload>& run) {
    Map<Text, Text> files;
    RestaurantModel::MergeNeedDownloadFiles(mapId, files);
    // With nothing to fetch filesLeft stays 0, and the routine goes straight on to report success.
    if (files.empty()) return;
    // Set before the first download starts, since a callback that came at once would otherwise
    // have its countdown overwritten.
    run->filesLeft = files.size();
    List<SharedDownload> downloads;
    for (const auto& [name, digest] : files)
        downloads.push_back(DownloadManager::Instance().DownloadInSeconds(name, digest, [run, name](DownloadInfo& end) {
            // A failed file isn't counted down; the flag ends the wait instead. The other
            // downloads aren't stopped here.
            if (end.result != DownloadResult::Success) return void(run->hasFailed = true);
            // Recorded file by file, so what did arrive counts even if another file fails.
            VersionManager::Instance().RefreshRemoteToLocal({name});
            --run->filesLeft;
        }));
    MapDownloadMgr::Instance().AddTask(ToText(mapId), downloads, [run](float rate) {
        // Progress can still come in after the routine has ended, when the listener is null.
        if (run->listener) run->listener->OnDownloading(rate);
    });
}

// The models may be built anew meanwhile.
static Routine DownloadRestaurant(Ref<RestaurantModel> restaurant, int mapId, std::shared_ptr<RestaurantDownload> run) {
    // Used as a scope guard: a shared_ptr runs its deleter even for a null pointer. It fires when
    // the routine finishes and also when it is destroyed while waiting, so the listener gets no
    // progress after that. The tag must be the one given to AddTask.
    std::shared_ptr<void> endReports(nullptr, [run, tag = ToText(mapId)](void*) {
        run->listener = nullptr;
        if (MapDownloadMgr* progress = MapDownloadMgr::Existing()) progress->RemoveTask(tag);
    });

    // The answer may come later, so the loop below waits for the optional to be filled. Testing
    // its value there would make a failure wait forever.
    VersionManager::Instance().LoadVersionFile([run](bool success) { run->hasVersions = success; });
    while (!run->hasVersions) co_await NextFrame();
    if (*run->hasVersions) {
        StartDownloads(mapId, run);
        while (run->filesLeft > 0 && !run->hasFailed) co_await NextFrame();
    }
    // The Ref tells whether the model still exists. Refreshing before the report lets the listener
    // see the new download state.
    if (restaurant) restaurant->Refresh();

    // The listener is still set here, because the guard above runs after the report.
    if (!*run->hasVersions)
        run->listener->OnDownloadVersionFileFailed();
    else if (run->hasFailed)
        run->listener->OnDownloadResFailed();
    else
        run->listener->OnDownloadFinished();
}

Routine RestaurantModel::DownloadRes(RestaurantDownloadingListener& listener) {
    return DownloadRestaurant(this, MapId(),
                              std::make_shared<RestaurantDownload>(RestaurantDownload{.listener = &listener}));
}

Routine RestaurantModel::DownloadRes(int mapId, RestaurantDownloadingListener& listener) {
    // If the current world has no such model, the files are fetched all the same and just the
    // refresh is skipped.
    return DownloadRestaurant(ClientMgr::Instance().WorldModel()->GetRestaurantModelById(mapId), mapId,
                              std::make_shared<RestaurantDownload>(RestaurantDownload{.listener = &listener}));
}

}  // namespace progress
