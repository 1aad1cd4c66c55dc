/*
 * Runs a download as a routine: check the network, load the version file, request the files and
 * wait frame by frame until all have arrived or one has failed. Callbacks of the managers only
 * write into shared state, which the routine polls, and the outcome is told to the listener at the
 * end. FileSet ties the progress task to the time of waiting.
 */
#include "game/ui/spare/download_utils.h"

#include "engine/outside/device.h"
#include "engine/scene/outside.h"
#include "game/assets/download_manager.h"
#include "game/assets/map_download_mgr.h"
#include "game/assets/version_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/ui/common_windows.h"

namespace ui {

namespace {

DownloadingListener* AsDownloadingListener(Ref<Object> object) {
    return dynamic_cast<DownloadingListener*>(object.Get());
}

// Files on their way, whose progress is reported as long as this lives.
class FileSet {
public:
    FileSet(Ref<Object> listener, const Map<Text, Text>& files, Text taskKey) : taskKey(taskKey) {
        count->remaining = files.size();
        // With no files nothing remains, so the set is over at once and the download counts as
        // finished.
        if (files.empty()) return;
        List<std::shared_ptr<DownloadInfo>> requests;
        for (const auto& [name, md5] : files) requests.push_back(Request(name, md5));
        MapDownloadMgr::Instance().AddTask(taskKey, requests, [listener](float rate) {
            if (DownloadingListener* heard = AsDownloadingListener(listener)) heard->OnDownloading(rate);
        });
    }
    FileSet(const FileSet&) = delete;
    ~FileSet() {
        // A set is not worth creating the manager for, so only one that exists is asked.
        if (MapDownloadMgr* tasks = MapDownloadMgr::Existing()) tasks->RemoveTask(taskKey);
    }

    bool HasFailed() const { return count->hasFailed; }
    bool IsOver() const { return HasFailed() || count->remaining == 0; }

private:
    struct Count {
        int remaining = 0;
        bool hasFailed = false;
    };

    std::shared_ptr<DownloadInfo> Request(const Text& name, const Text& md5) {
        // The callback holds the count itself and not the set, so a late answer still finds valid
        // memory.
        return DownloadManager::Instance().DownloadInSeconds(
            name, md5, [count = count, name](const DownloadInfo& info) {
                if (info.result != DownloadResult::Success) {
                    // The remaining count stays above zero after a failure, so this flag is what
                    // ends the wait.
                    count->hasFailed = true;
                    return;
                }
                // Done before counting down, so that every file is registered by the time the
                // count reaches zero.
                VersionManager::Instance().RefreshRemoteToLocal({name});
                --count->remaining;
            });
    }

    Text taskKey;
    std::shared_ptr<Count> count = std::make_shared<Count>();  // requests may outlive the set
};

bool CanDownloadFiles() {
    return Outside<HostDevice>().Reach() != Reachability::None && !VersionManager::Instance().OfflineMode;
}

}  // namespace

Routine DownloadUtils::Download(Ref<Object> listener, Map<Text, Text> files, Text taskKey) {
    // Looks the listener up at the moment of telling, since it may have gone during the wait.
    auto tell = [listener](void (DownloadingListener::*outcome)()) {
        if (DownloadingListener* heard = AsDownloadingListener(listener)) (heard->*outcome)();
    };

    if (VersionManager::Instance().ProtectMode) VersionManager::Instance().EndProtect();
    if (!CanDownloadFiles()) {
        CommonUtils::OpenCommonConfirmWindow(
            {.DescString = LocalizationManager::Instance().GetLocalizedString("&key.UI_no_internet_tips")});
        co_return;
    }

    // Empty means no answer yet, true or false is the result. It is shared because the callback
    // may come after this routine has ended.
    auto hasVersions = std::make_shared<std::optional<bool>>();
    VersionManager::Instance().LoadVersionFile([hasVersions](bool success) { *hasVersions = success; });
    while (!hasVersions->has_value()) co_await NextFrame();
    if (!hasVersions->value()) co_return tell(&DownloadingListener::OnDownloadVersionFileFailed);

    // Optional, so that the set can be destroyed before the routine ends.
    std::optional<FileSet> set(std::in_place, listener, files, taskKey);
    while (!set->IsOver()) co_await NextFrame();
    // Read now, as the set is gone when the outcome is told.
    bool hasFailed = set->HasFailed();
    set.reset();  // the listener may begin anew under the same key
    tell(hasFailed ? &DownloadingListener::OnDownloadResFailed : &DownloadingListener::OnDownloadFinished);
}

}  // namespace ui
