#include "game/assets/download_manager.h"

#include "engine/base/threads.h"
#include "engine/scene/engine.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/legacy/asset_utils.h"
#include "game/assets/legacy/downloading_task.h"
#include "game/assets/package/zup_res_legacy.h"
#include "game/assets/version_manager.h"
#include "game/core/debug_util.h"

namespace assets {

// -- Requests ---------------------------------------------------------------------------------------------------------

SharedDownload DownloadManager::DownloadInSeconds(TextView filename, TextView md5,
                                                  DownloadInfo::OnComplete onComplete) {
    if (ZupResLegacy::IsZupTag(md5)) return ZupResLegacy::Download({md5}, filename, onComplete);
    DownloadInfo request("", filename, md5, onComplete);
    request.url = VersionManager::Instance().GetRemoteAssetBundleUrl(request.fileName);
    return Queue(std::move(request));
}

SharedDownload DownloadManager::DownloadInSeconds(TextView directoryName, TextView filename, TextView md5,
                                                  DownloadInfo::OnComplete onComplete,
                                                  DownloadInfo::OnProgress onProgressChange) {
    if (ZupResLegacy::IsZupTag(md5)) return ZupResLegacy::Download({md5}, filename, onComplete, onProgressChange);
    return Queue({directoryName, filename, md5, onComplete, onProgressChange});
}

static Text AddressOfEventResource(TextView directoryName, TextView name, ActivityResType type) {
    if (type != ActivityResType::Activity && type != ActivityResType::Bundle) {
        DebugUtil::LogError("DownloadInfo Error:{0}", NameOf(type));
        return "";
    }
    return Format("{0}/{1}/{2}/{3}", FilePathTools::AssetBundleDownloadPath(),
                  type == ActivityResType::Activity ? "activities" : "bundles", directoryName, name);
}

SharedDownload DownloadManager::DownloadInSeconds(TextView directoryName, TextView fileNameWithMd5,
                                                  ActivityResType resType, DownloadInfo::OnComplete onComplete) {
    Text name = FilePathTools::NormalizePath(fileNameWithMd5);
    List<Text> parts = Split(Cut(name, 0, std::max(name.Length() - Utf16Length(".ab"), 0)), "_");
    Text md5 = parts.back();
    parts.resize(std::max(parts.size() - 2, 0));
    DownloadInfo request("", Join(parts, "/") + ".ab", md5, onComplete);
    request.url = AddressOfEventResource(directoryName, name, resType);
    return Queue(std::move(request));
}

static void CompleteInNextFrame(const SharedDownload& info, DownloadResult result) {
    info->retry = 0;
    info->result = result;
    Post([info] { info->Complete(); });
}

SharedDownload DownloadManager::Queue(DownloadInfo request) {
    auto info = std::make_shared<DownloadInfo>(std::move(request));
    if (info->savePath.IsNone() || info->url.IsEmpty()) {
        DebugUtil::LogError("{0} can't be downloaded: {1}", info->fileName,
                            info->savePath.IsNone() ? "it leads out of the download folder" : "it has no address");
        CompleteInNextFrame(info, DownloadResult::Failed);
    } else if (DownloadInfo* ongoing = FindOngoing(*info)) {
        DebugUtil::Log("task already in progress :{0}", info->fileName);
        ongoing->followers.push_back(info);
    } else {
        pendingDownloads.push_back(info);
    }
    return info;
}

DownloadInfo* DownloadManager::FindOngoing(const DownloadInfo& request) const {
    auto isSame = [&](const DownloadInfo& other) {
        return other.fileName == request.fileName && other.fileMd5 == request.fileMd5 && !other.isFinished;
    };
    for (const auto& [name, task] : downloadingTasks)
        if (isSame(*task->info)) return task->info.get();
    for (const SharedDownload& waiting : pendingDownloads)
        if (isSame(*waiting)) return waiting.get();
    return nullptr;
}

// -- The queue --------------------------------------------------------------------------------------------------------

void DownloadManager::SetMaxDownloadsCount(int count) {
    maxDownloads = count;
    DebugUtil::Log("Set Max Downloads Count:{0}", count);
}

void DownloadManager::Frame() {
    for (int i = 0; i < pendingDownloads.size() && downloadingTasks.size() < maxDownloads;) {
        SharedDownload info = pendingDownloads[i];
        // Another version of the file may be on its way, into the same partial file.
        if (downloadingTasks.contains(info->fileName)) {
            ++i;
            continue;
        }
        pendingDownloads.RemoveAt(i);
        StartTask(info);
    }
}

void DownloadManager::StartTask(const SharedDownload& info) {
    downloadingTasks[info->fileName] = std::make_shared<DownloadingTask>(info, [this, info](DownloadResult result) {
        info->result = result;
        result == DownloadResult::Success ? FinishDownloadTask(info) : RetryDownload(info);
    });
}

void DownloadManager::RetryDownload(const SharedDownload& info) {
    if (info->retry < 1) return FinishDownloadTask(info);
    --info->retry;
    pendingDownloads.push_back(info);
    downloadingTasks.erase(info->fileName);
}

void DownloadManager::FinishDownloadTask(const SharedDownload& info) {
    downloadingTasks.erase(info->fileName);
    info->Complete();
}

void DownloadManager::AbortDownloadTask(TextView fileName) {
    if (std::shared_ptr<DownloadingTask> task = downloadingTasks.Get(fileName)) task->Abort();
}

void DownloadManager::AbortAllDownloadTask() {
    for (const auto& [name, task] : std::exchange(downloadingTasks, {})) {
        task->Abort();
        CompleteInNextFrame(task->info, DownloadResult::ForceAbort);
    }
    for (const SharedDownload& info : std::exchange(pendingDownloads, {})) {
        info->isFinished = true;
        CompleteInNextFrame(info, DownloadResult::ForceAbort);
    }
}

// -- The download folder ----------------------------------------------------------------------------------------------

static Routine CopyBundles(Text from, Text to, List<Text> names, Function<void(int)> onComplete,
                           Function<void(FileResult)> onError) {
    int failures = 0;
    for (const Text& name : names) {
        Text source = PathBelow(from, name + ".ab");
        DebugUtil::Log("开始拷贝：{0}", source);
        if (FileResult copied = FilePathTools::CopyFile(source, PathBelow(to, name + ".ab")); !copied) {
            DebugUtil::Log("{0}/{1}.ab copy error:{2}", from, name, copied.kind);
            ++failures;
            Guarded("a failed copy", [&] { onError(copied); });
        }
        co_await NextFrame();
    }
    onComplete(failures);
}

void DownloadManager::CopyBundleToDownloadFolder(TextView sourceFolderName, TextView desFolderName,
                                                 const List<Text>& fileNames, Function<void(int)> onComplete,
                                                 Function<void(FileResult)> onError, bool clearDir) {
    DebugUtil::Log("desFolderName--------->{0}", desFolderName);
    if (clearDir && Engine::Current().files.Exists(desFolderName)) {
        DebugUtil::Log("desFolderName--------存在->{0}", desFolderName);
        AssetUtils::Empty(desFolderName);
    }
    Start(CopyBundles(sourceFolderName, desFolderName, fileNames, onComplete, onError));
}

Map<Text, Text> DownloadManager::FiterUpdateFiles(const Map<Text, Text>& srcDict) {
    Map<Text, Text> wanted;
    for (const auto& [name, md5] : srcDict)
        if (!AssetUtils::HasMd5(FilePathTools::GetBundleLoadPath(name), md5)) wanted[name] = md5;
    return wanted;
}

}  // namespace assets
