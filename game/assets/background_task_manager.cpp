/*
 * Keeps a list of files to fetch and removes each one when it arrives. StartDownload requests what
 * is not yet on its way, OnEnded takes the result, and a failure leads through TryAgain back to
 * StartDownload.
 */
#include "game/assets/background_task_manager.h"

#include "engine/base/http.h"
#include "engine/outside/device.h"
#include "engine/scene/outside.h"
#include "game/assets/download_manager.h"
#include "game/assets/file_path_tools.h"

namespace assets {

constexpr float FirstBackgroundRetrySeconds = 5;

void BackgroundTaskManager::AddDownloadTask(TextView name, TextView md5) {
    backgroundDownloadFiles.Add(FilePathTools::NormalizePath(name), md5);
}

void BackgroundTaskManager::StartDownload() {
    DownloadManager& downloads = DownloadManager::Instance();
    // Walks a copy, because OnEnded erases from the list.
    for (const auto& [name, md5] : Map(backgroundDownloadFiles)) {
        if (!requested.insert(name).second) continue;
        downloads.DownloadInSeconds(name, md5, [self = Ref(this), name](const DownloadInfo& info) {
            if (self) self->OnEnded(name, info.result == DownloadResult::Success);
        });
    }
}

void BackgroundTaskManager::OnEnded(const Text& name, bool hasArrived) {
    requested.erase(name);
    if (hasArrived) {
        backgroundDownloadFiles.erase(name);
        failures = 0;
    } else if (!std::exchange(isWaiting, true)) {
        TryAgain(this, FirstBackgroundRetrySeconds * SecondsBeforeRetry(++failures));
    }
}

Task<> BackgroundTaskManager::TryAgain(Ref<BackgroundTaskManager> self, float seconds) {
    co_await RealSeconds(seconds);
    while (Outside<HostDevice>().Reach() == Reachability::None) co_await RealSeconds(1);
    // The manager may have gone during the wait.
    if (!self) co_return;
    self->isWaiting = false;
    self->StartDownload();
}

}  // namespace assets
