// The queue of files to download. It reaches no server yet: every request fails in the next frame.
#pragma once

#include "engine/base/threads.h"
#include "game/assets/download_info.h"
#include "game/core/singletons.h"

namespace assets {

class DownloadManager : public Manager<DownloadManager> {
    COMPONENT(DownloadManager)
public:
    // `onComplete` runs once, when the file is there and fits its digest, or when it has failed.
    std::shared_ptr<DownloadInfo> DownloadInSeconds(Text filename, Text md5,
                                                    Function<void(const DownloadInfo&)> onComplete) {
        auto info = std::make_shared<DownloadInfo>(filename, md5, true, DownloadResult::ServerUnreachable);
        Post([info, onComplete] { onComplete(*info); });
        return info;
    }
    void SetMaxDownloadsCount(int /*count*/) {}
    void AbortAllDownloadTask() {}
};

}  // namespace assets
