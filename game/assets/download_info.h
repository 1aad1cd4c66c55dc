// One requested file, kept by whoever watches its download. It knows no address and no progress yet.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace assets {

enum class DownloadResult { Unknown = -1, Success, Failed, TimeOut, ServerUnreachable, Md5Error, ForceAbort };

struct DownloadInfo {
    Text fileName = "";
    Text fileMd5 = "";
    bool isFinished = false;
    DownloadResult result = DownloadResult::Unknown;
};

}  // namespace assets
