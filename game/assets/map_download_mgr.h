// Reports the progress of sets of downloads, each under a tag, also when the window that began them has closed.
#pragma once

#include "engine/base/function.h"
#include "engine/base/map.h"
#include "game/assets/download_info.h"
#include "game/core/singletons.h"

namespace assets {

// Tells the mean progress of its downloads in every frame, and goes when all have ended, however they did.
class MapDownloadItem : public Component {
    COMPONENT(MapDownloadItem)
public:
    List<SharedDownload> taskList;

    void AttachTask(TextView tag, List<SharedDownload> tasks, Function<void(float)> onProgress);
    void RefreshProgress(float progress) { progressCallback(progress); }
    void Frame() override;

private:
    Function<void(float)> progressCallback;
    Text taskTag;
};

class MapDownloadMgr : public Manager<MapDownloadMgr> {
    COMPONENT(MapDownloadMgr)
public:
    // A tag that is there keeps its downloads and its callback.
    void AddTask(TextView tag, List<SharedDownload> tasks, Function<void(float)> onProgress);
    void RemoveTask(TextView tag);
    bool HaveTask() const { return !downloadTask.empty(); }

private:
    Map<Text, Ref<MapDownloadItem>> downloadTask;
};

}  // namespace assets
