#include "game/assets/download_info.h"

#include "game/assets/file_path_tools.h"

namespace assets {

DownloadInfo::DownloadInfo(TextView directoryName, TextView filename, TextView md5, OnComplete onComplete,
                           OnProgress onProgressChange)
    : fileName(FilePathTools::NormalizePath(filename)),
      fileMd5(md5),
      url(FilePathTools::AssetBundleDownloadPath() + "/" + FilePathTools::NormalizeDirectory(directoryName) + fileName),
      savePath(FilePathTools::GetBundleLoadPath(fileName)),
      tempPath(savePath.IsNone() ? Text() : savePath + ".temp"),
      onComplete(std::move(onComplete)),
      onProgressChange(std::move(onProgressChange)) {}

void DownloadInfo::TakeProgressOf(const DownloadInfo& other) {
    downloadSize = other.downloadSize;
    downloadedSize = other.downloadedSize;
    currProgress = other.currProgress;
}

void DownloadInfo::OnProgressChange() {
    onProgressChange(downloadedSize, downloadSize);
    for (int i = 0; i < followers.size(); ++i) {  // a listener may add one
        followers[i]->TakeProgressOf(*this);
        followers[i]->OnProgressChange();
    }
}

void DownloadInfo::Complete() {
    isFinished = true;
    Guarded("the end of a download", [&] { std::exchange(onComplete, nullptr)(*this); });
    for (const SharedDownload& follower : std::exchange(followers, {})) {
        follower->TakeProgressOf(*this);
        follower->result = result;
        follower->Complete();
    }
}

}  // namespace assets
