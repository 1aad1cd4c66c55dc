// Lets those who know downloads by bundle names and DownloadInfo use the package's tags.
#pragma once

#include <unordered_set>

#include "engine/base/function.h"
#include "game/assets/download_info.h"
#include "game/assets/package/zup_res.h"

namespace assets {

class ZupResLegacy {
public:
    // The folders of the settings' groups that are not shipped, in lower case.
    static const std::unordered_set<Text>& OnDemandPaths();
    // None for a bundle that is shipped.
    static Text OnDemandTagOf(TextView abNameOrPath);
    static bool NeedDownloadPath(TextView abNameOrPath);
    static bool IsZupTag(TextView text) { return text.starts_with(ZupRes::PathTagStart) || text.starts_with("act-"); }

    // Urgently. Without a file name the record is named by the tags.
    static SharedDownload Download(const List<Text>& tags, const Text& fileName, DownloadInfo::OnComplete onComplete,
                                   DownloadInfo::OnProgress onProgress = {});

    // The record of a download of tags, its progress every 100 ms until it has ended, and its end.
    static SharedDownload RecordOf(const List<Text>& tags);
    static Task<> Mirror(SharedDownload info, std::shared_ptr<ZupRes::DownloadTask> task);
    static void Finish(DownloadInfo& info, bool succeeded);
};

}  // namespace assets
