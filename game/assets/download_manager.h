// The queue of files to download into the download folder.
//
//     SharedDownload map = DownloadManager::Instance().DownloadInSeconds(name, md5, [](DownloadInfo& ended) { ... });
//
// A file that broke off is continued, and is given its name only once its digest is right. Every request is called back
// exactly once, in a later frame; several for one file share its download. Where the digest is a package's tag, the
// request goes to the package instead, which answers at once if it lacks nothing.
#pragma once

#include "engine/base/files.h"
#include "game/assets/download_info.h"
#include "game/core/singletons.h"

namespace assets {

class DownloadingTask;

ENUM(ActivityResType, Non = -1, Activity, Bundle)

class DownloadManager : public Manager<DownloadManager> {
    COMPONENT(DownloadManager)
public:
    // A bundle that the server's version file lists.
    SharedDownload DownloadInSeconds(TextView filename, TextView md5, DownloadInfo::OnComplete onComplete);
    // A file in a folder of the server.
    SharedDownload DownloadInSeconds(TextView directoryName, TextView filename, TextView md5,
                                     DownloadInfo::OnComplete onComplete, DownloadInfo::OnProgress onProgressChange);
    // A resource of a live event: "ui_shop_7_<md5>.ab" on the server becomes "ui/shop.ab" here.
    SharedDownload DownloadInSeconds(TextView directoryName, TextView fileNameWithMd5, ActivityResType resType,
                                     DownloadInfo::OnComplete onComplete);

    // How many run side by side.
    void SetMaxDownloadsCount(int count);
    // A download that runs ends without another attempt; one that waits is left alone.
    void AbortDownloadTask(TextView fileName);
    // All that run or wait end with ForceAbort.
    void AbortAllDownloadTask();
    void StopAllDownloadTask() { AbortAllDownloadTask(); }

    // Copies bundles, named without their ".ab", one a frame. `onComplete` comes after the last, with the number of
    // those that failed and were told to `onError`.
    void CopyBundleToDownloadFolder(TextView sourceFolderName, TextView desFolderName, const List<Text>& fileNames,
                                    Function<void(int failures)> onComplete, Function<void(FileResult)> onError,
                                    bool clearDir);
    // Of these names with their digests, those that the download folder doesn't have like that.
    static Map<Text, Text> FiterUpdateFiles(const Map<Text, Text>& srcDict);

    void Frame() override;

private:
    SharedDownload Queue(DownloadInfo request);
    DownloadInfo* FindOngoing(const DownloadInfo& request) const;
    void StartTask(const SharedDownload& info);
    void RetryDownload(const SharedDownload& info);
    void FinishDownloadTask(const SharedDownload& info);

    int maxDownloads = 4;
    List<SharedDownload> pendingDownloads;
    Map<Text, std::shared_ptr<DownloadingTask>> downloadingTasks;  // by the file's name
};

}  // namespace assets
