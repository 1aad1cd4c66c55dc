// What a restaurant, an area, a world or an event's decoration still lacks, and its download:
//
//     AssetCheckManager& check = AssetCheckManager::Instance();
//     downloads = check.DownloadFiles(check.GetMapResNeedToDownload(mapId), onDone, true);
//     ...
//     check.UpdateProgressFromDownloadInfoList(downloads, [](float fraction, const Text& sizes) { … });
#pragma once

#include "engine/base/map.h"
#include "engine/scene/task.h"
#include "game/assets/asset_group.h"
#include "game/assets/download_info.h"
#include "game/core/singletons.h"

namespace live {
enum class EActivityType;
}

namespace progress {

struct DownloadStatus {
    bool DownloadRequired = false;
    bool DownloadSuccess = false;  // false also when nothing was required

    Text ToString() const;
};

class AssetCheckManager : public Singleton<AssetCheckManager> {
public:
    // By the bundle's name its tag, or on the older road its MD5.
    using NeedSet = Map<Text, Text>;
    // The text is "1.5M/12.0M", or empty while a size is not known.
    using OnProgress = Function<void(float fraction, const Text& sizes)>;

    AssetCheckManager();

    NeedSet GetMapResNeedToDownload(int localMapId) const;
    // With its restaurants.
    NeedSet GetAreaResNeedToDownload(int areaId) const;
    NeedSet GetActivityDecoResNeedToDownload(live::EActivityType activityType) const;
    // Of all events whose decorations the player owns.
    NeedSet GetActivityDecoResNeedToDownload() const;
    // Those of the groups that are still missing.
    NeedSet resDownloadFitter(const List<AssetGroup>& groups) const;

    // The callback comes once, with whether all has arrived; for an empty set before the call returns. Those who ask
    // for the same share its download.
    List<SharedDownload> DownloadFiles(const NeedSet& files, Function<void(bool)> onFinish, bool urgent);
    List<SharedDownload> DownloadAreaFiles(int areaId, Function<void(bool)> onFinish);
    List<SharedDownload> DownloadWorldFiles(int worldId, Function<void(bool)> onFinish);
    // All that the home town needs before it can be built.
    Task<DownloadStatus> DownloadLevelRequiredResAsync(OnProgress onProgress);

    // Tells the progress of all together once, if there is any to tell.
    static void UpdateProgressFromDownloadInfoList(const List<SharedDownload>& downloads, const OnProgress& onProgress);

    // Opens the network error window, except on the home screen and in a level.
    void OnDownloadError();

private:
    NeedSet NeedsOfAreas(const List<int>& areaIds) const;
    SharedDownload Running(TextView md5) const;
    List<SharedDownload> DownloadTags(const NeedSet& files, Function<void(bool)> onFinish, bool urgent);
    List<SharedDownload> DownloadBundles(const NeedSet& files, Function<void(bool)> onFinish);

    std::vector<SharedDownload> allTask;  // those that run
};

}  // namespace progress
