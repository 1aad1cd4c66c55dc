// The queue of files to download. It takes none yet.
#pragma once

#include "game/core/singletons.h"

namespace assets {

class DownloadManager : public Manager<DownloadManager> {
    COMPONENT(DownloadManager)
public:
    void SetMaxDownloadsCount(int /*count*/) {}
    void AbortAllDownloadTask() {}
};

}  // namespace assets
