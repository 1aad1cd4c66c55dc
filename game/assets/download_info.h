// One download that was asked for, of a file or of a package's tags. Whoever asked keeps it to watch the progress.
#pragma once

#include "engine/base/enum.h"
#include "game/rooms.h"

namespace assets {

ENUM(DownloadResult, Unknown = -1, Success, Failed, TimeOut, ServerUnreachable, Md5Error, ForceAbort)

struct DownloadInfo {
    using OnComplete = Function<void(DownloadInfo&)>;
    using OnProgress = Function<void(int downloaded, int total)>;

    DownloadInfo() = default;
    // For a file in that folder of the content server; the folder may be empty.
    DownloadInfo(TextView directoryName, TextView filename, TextView md5, OnComplete onComplete,
                 OnProgress onProgressChange = {});

    Text fileName = "";  // below the download folder
    Text fileMd5 = "";
    Text url = "";
    Text savePath = "", tempPath = "";  // none for a name that leads out of the download folder
    float timeout = 20;                 // for callers: the downloader has its own
    int downloadSize = 0, downloadedSize = 0;
    OnComplete onComplete;  // called once, however it ends
    OnProgress onProgressChange;
    int retry = 3;  // attempts that are left after this one
    float currProgress = 0;
    bool isFinished = false;
    DownloadResult result = DownloadResult::Unknown;
    List<std::shared_ptr<DownloadInfo>> followers;  // later requests for the same file: they hear what this one hears

    void OnProgressChange();
    // Marks it as finished with the result that it has, and calls back. A callback that fails is logged.
    void Complete();

private:
    void TakeProgressOf(const DownloadInfo& other);
};

using SharedDownload = std::shared_ptr<DownloadInfo>;

}  // namespace assets
