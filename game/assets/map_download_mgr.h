// Reports the progress of sets of downloads, each under a tag. There is no progress to report yet.
#pragma once

#include "engine/base/function.h"
#include "game/assets/download_info.h"
#include "game/core/singletons.h"

namespace assets {

class MapDownloadMgr : public Manager<MapDownloadMgr> {
    COMPONENT(MapDownloadMgr)
public:
    void AddTask(TextView /*tag*/, List<std::shared_ptr<DownloadInfo>> /*tasks*/,
                 Function<void(float)> /*onProgress*/) {}
    void RemoveTask(TextView /*tag*/) {}
};

}  // namespace assets
