#include "game/assets/legacy/asset_manager.h"

#include "game/assets/download_manager.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/legacy/variant_atlases.h"
#include "game/assets/version_manager.h"
#include "game/core/debug_util.h"

namespace assets {

namespace {

void FindNeedDownloadFiles(GroupTask& task) {
    task.FileDict = FilterVariantAtlas(VersionManager::Instance().GetUpdateFilesDict(task.GroupName));
}

void GenerateWaitFileDict(GroupTask& task) { task.WaitFileDict = DownloadManager::FiterUpdateFiles(task.FileDict); }

// One download of a group, from its start to the one code that it reports.
struct GroupDownload {
    std::shared_ptr<GroupTask> task;
    ResultCallBack cb;
    bool isOver = false;

    void Finish() {
        isOver = true;
        DebugUtil::LogError("download group finished {0}", task->GroupName);
        task->DownloadProgress = 1;
        task->Status = GroupTaskStatus::Finished;
        cb(DownloadResultCode::Success);
    }
    void Fail(DownloadResult result) {
        isOver = true;
        DebugUtil::LogError("download group failed: result {0}", NameOf(result));
        task->Status = GroupTaskStatus::None;
        for (const Text& name : task->WaitFileDict.Keys()) DownloadManager::Instance().AbortDownloadTask(name);
        cb(DownloadResultCode::DownloadError);
    }
    void HearEnd(const Text& name, DownloadResult result) {
        if (isOver) return;
        if (result != DownloadResult::Success) return Fail(result);
        VersionManager::Instance().RefreshRemoteToLocal({name});
        task->WaitFileDict.erase(name);
        if (task->WaitFileDict.empty()) Finish();
    }
};

Routine StartDownloadGroup(std::shared_ptr<GroupTask> task, ResultCallBack cb) {
    auto download = std::make_shared<GroupDownload>(task, cb);
    GenerateWaitFileDict(*task);
    if (task->WaitFileDict.empty()) co_return download->Finish();

    DebugUtil::LogError("download group[{0}] start", task->GroupName);
    task->Status = GroupTaskStatus::Downloading;
    List<SharedDownload> files;
    for (const auto& [name, md5] : task->WaitFileDict) {
        auto hearEnd = [download, name](DownloadInfo& info) { download->HearEnd(name, info.result); };
        files.push_back(DownloadManager::Instance().DownloadInSeconds(name, md5, hearEnd));
    }
    while (!download->isOver) {
        float sum = 0;
        for (const SharedDownload& file : files) sum += file->currProgress;
        task->DownloadProgress = sum / static_cast<float>(files.size());
        co_await NextFrame();
    }
}

}  // namespace

bool GroupTask::CheckFileEmpty() const {
    return std::any_of(FileDict.begin(), FileDict.end(),
                       [](const auto& file) { return !FilePathTools::IsFileExists(file.key); });
}

void AssetManager::LoadVersionFile(ResultCallBack cb) {
    VersionManager& versions = VersionManager::Instance();
    if (versions.ProtectMode) return cb(DownloadResultCode::InProtectMode);
    if (versions.OfflineMode) return cb(DownloadResultCode::InOfflineMode);
    if (versionFileLoadFinished) return cb(DownloadResultCode::Success);
    versions.LoadVersionFile([self = Ref(this), cb](bool success) {
        self->versionFileLoadFinished |= success;
        cb(success ? DownloadResultCode::Success : DownloadResultCode::VersionFileLoadFailed);
    });
}

std::shared_ptr<GroupTask> AssetManager::GetGroupTask(const Text& groupName) {
    if (std::shared_ptr<GroupTask> known = groupTasks.Get(groupName)) return known;
    auto task = std::make_shared<GroupTask>(groupName);
    if (VersionManager::Instance().GetGroupVersion(groupName)) {
        FindNeedDownloadFiles(*task);
        GenerateWaitFileDict(*task);
    } else {
        DebugUtil::LogError("not found group[{0}], default in package", groupName);
    }
    return groupTasks[groupName] = task;
}

void AssetManager::DownloadGroup(const Text& groupName, ResultCallBack cb) {
    auto begin = [self = Ref(this), cb](std::shared_ptr<GroupTask> task) {
        FindNeedDownloadFiles(*task);
        self->Start(StartDownloadGroup(task, cb));
    };
    if (std::shared_ptr<GroupTask> known = groupTasks.Get(groupName)) {
        if (known->Status == GroupTaskStatus::Finished) return cb(DownloadResultCode::AlreadyDownload);
        if (known->Status == GroupTaskStatus::Downloading) return cb(DownloadResultCode::Downloading);
        return begin(known);
    }
    LoadVersionFile([=](DownloadResultCode code) {
        code == DownloadResultCode::Success ? begin(std::make_shared<GroupTask>(groupName)) : cb(code);
    });
}

List<std::shared_ptr<GroupTask>> AssetManager::DownloadGroupList(const List<Text>& groupNameList, ResultCallBack cb) {
    List<std::shared_ptr<GroupTask>> tasks;
    for (const Text& name : groupNameList)
        if (std::shared_ptr<GroupTask> task = GetGroupTask(name); !task->WaitFileDict.empty()) tasks.push_back(task);

    ResultCallBack hearEnd = [cb, remaining = tasks.size()](DownloadResultCode code) mutable {
        if (code != DownloadResultCode::Success || --remaining == 0) std::exchange(cb, nullptr)(code);
    };
    for (const std::shared_ptr<GroupTask>& task : tasks) Start(StartDownloadGroup(task, hearEnd));
    return tasks;
}

}  // namespace assets
