/*
 * Serves callers that know bundle names and DownloadInfo records by translating to tags and tasks.
 * A bundle name becomes a folder, and a folder that the settings list as not shipped becomes a tag
 * for ZupRes. Download starts an urgent task and fills a record from two sides: Mirror copies the
 * progress while it runs, and Finish sets the result.
 */
#include "game/assets/package/zup_res_legacy.h"

#include "engine/base/strings.h"
#include "game/assets/asset_config_controller.h"
#include "game/core/singletons.h"

namespace assets {

namespace {

constexpr int MirrorMs = 100;

Text FolderOfBundle(TextView name) {
    // Lower case comes first, so that ".AB" is cut too: "Prefabs\Room.AB" gives "prefabs/room".
    Text path = ToLower(TrimEnd(Replace(name, "\\", "/"), "/"));
    return EndsWith(path, ".ab") ? Text(path.View().substr(0, path.Bytes() - 3)) : path;
}

struct OnDemandFolders : Singleton<OnDemandFolders> {
    // Filled once, when the singleton is made; later changes to the groups don't reach it.
    OnDemandFolders() {
        for (const BundleGroup& group : AssetConfigController::Instance().Groups)
            for (const BundleState& bundle : group.Paths)
                if (!bundle.InInitialPacket && !bundle.Path.IsEmpty()) paths.insert(FolderOfBundle(bundle.Path));
    }
    std::unordered_set<Text> paths;
};

}  // namespace

const std::unordered_set<Text>& ZupResLegacy::OnDemandPaths() { return OnDemandFolders::Instance().paths; }

Text ZupResLegacy::OnDemandTagOf(TextView abNameOrPath) {
    Text folder = FolderOfBundle(abNameOrPath);
    return OnDemandPaths().contains(folder) ? ZupRes::PathTag(folder) : Text();
}

bool ZupResLegacy::NeedDownloadPath(TextView abNameOrPath) {
    Text tag = OnDemandTagOf(abNameOrPath);
    return !tag.IsNone() && ZupRes::NeedDownload({tag});
}

SharedDownload ZupResLegacy::Download(const List<Text>& tags, const Text& fileName, DownloadInfo::OnComplete onComplete,
                                      DownloadInfo::OnProgress onProgress) {
    SharedDownload info = RecordOf(tags);
    if (!fileName.IsNone()) info->fileName = fileName;
    // Set before ZupRes::Download, which calls onFinish before it returns when nothing is missing.
    info->onComplete = onComplete;
    info->onProgressChange = onProgress;
    auto onFinish = [info](bool succeeded) { Finish(*info, succeeded); };
    Mirror(info, ZupRes::Download(tags, onFinish, true));
    return info;
}

SharedDownload ZupResLegacy::RecordOf(const List<Text>& tags) {
    auto info = std::make_shared<DownloadInfo>();
    info->fileName = info->fileMd5 = Join(tags, ";");
    return info;
}

Task<> ZupResLegacy::Mirror(SharedDownload info, std::shared_ptr<ZupRes::DownloadTask> task) {
    while (!info->isFinished) {
        info->downloadSize = static_cast<int>(task->TotalBytes);
        info->downloadedSize = static_cast<int>(task->DownloadedBytes);
        info->currProgress = task->TotalBytes > 0 ? float(task->DownloadedBytes) / float(task->TotalBytes) : 0;
        info->OnProgressChange();
        co_await Milliseconds(MirrorMs);
    }
}

void ZupResLegacy::Finish(DownloadInfo& info, bool succeeded) {
    info.result = succeeded ? DownloadResult::Success : DownloadResult::Failed;
    // The last copy by Mirror may be older than the end, so success sets the final numbers itself;
    // a failure keeps the last ones.
    if (succeeded) {
        info.downloadedSize = info.downloadSize;
        info.currProgress = 1;
    }
    info.Complete();
}

}  // namespace assets
