/*
 * Gives each tag a node with a MapDownloadItem, which reports the mean progress of its downloads
 * frame by frame. Once all are finished, the item has the manager forget the tag, empty the list
 * and destroy the node.
 */
#include "game/assets/map_download_mgr.h"

namespace assets {

void MapDownloadItem::AttachTask(TextView tag, List<SharedDownload> tasks, Function<void(float)> onProgress) {
    taskTag = tag;
    taskList = std::move(tasks);
    progressCallback = std::move(onProgress);
}

void MapDownloadItem::Frame() {
    // Also keeps the mean below from dividing by zero.
    if (taskList.empty()) return;
    bool haveAllEnded = true;
    float sum = 0;
    for (const auto& download : taskList) {
        haveAllEnded &= download->isFinished;
        sum += download->currProgress;
    }
    Guarded("a download's progress callback failed", [&] { RefreshProgress(sum / float(taskList.size())); });
    // The callback may have removed this tag and so emptied the list. A second removal could then
    // hit a new item under the same tag.
    if (haveAllEnded && !taskList.empty()) MapDownloadMgr::Instance().RemoveTask(taskTag);
}

void MapDownloadMgr::AddTask(TextView tag, List<SharedDownload> tasks, Function<void(float)> onProgress) {
    if (downloadTask.contains(tag)) return;
    Ref<MapDownloadItem> item = Node::Create(tag, node)->Add<MapDownloadItem>();
    item->AttachTask(tag, std::move(tasks), std::move(onProgress));
    downloadTask[tag] = item;
}

void MapDownloadMgr::RemoveTask(TextView tag) {
    Ref<MapDownloadItem> item = downloadTask.Get(tag);
    downloadTask.erase(tag);
    if (!item) return;
    item->taskList.clear();
    item->node->Destroy();
}

}  // namespace assets
