/*
 * Works through a queue of files with one routine and one download at a time. DownloadWorker looks
 * at the queue frame by frame and starts the front entry when inFlight is empty. That entry stays
 * in the queue until OnDownloadComplete removes it and either puts it at the back or counts it as
 * finished. inFlight is the gate between the two: while it is set, the worker starts nothing else.
 */
#include "game/progress/spare/single_res_downloader.h"

#include "game/analytics/bi_util.h"
#include "game/assets/download_manager.h"
#include "game/assets/version_manager.h"
#include "game/core/debug_util.h"
#include "game/core/routine_manager.h"
#include "game/framework/downloads/download_recorder.h"
#include "game/net/api_manager.h"

namespace progress {

void SingleResDownloader::StartWork(DownloadInfo::OnComplete listener) {
    onComplete = std::move(listener);
    finishedCount = 0;
    // A second start while the worker runs replaces the listener and resets the count but keeps
    // the routine, so two workers never share the queue.
    if (!worker.IsRunning()) worker = RoutineManager::Instance().StartRoutine(DownloadWorker());
}

void SingleResDownloader::EndWork() {
    worker.Stop();
    inFlight = nullptr;
    onComplete = nullptr;
    finishedCount = 0;
    waitingQueue.clear();
    DebugUtil::Log("SingleResDownloader, EndWork.");
}

float SingleResDownloader::GetProcess() const {
    bool isSizeKnown = inFlight && inFlight->downloadSize > 0;
    int counted = finishedCount + waitingQueue.size() + isSizeKnown;
    float fraction = isSizeKnown ? float(inFlight->downloadedSize) / float(inFlight->downloadSize) : 0;
    // With nothing counted the answer is 1, which also keeps zero out of the division.
    return counted == 0 ? 1 : (fraction + float(finishedCount)) / float(counted);
}

Routine SingleResDownloader::DownloadWorker() {
    DebugUtil::Log("SingleResDownloader, StartWork.");
    while (true) {
        while (inFlight) co_await NextFrame();
        if (!APIManager::Instance().HasNetwork()) co_await NextFrame();
        if (!waitingQueue.empty()) Download(waitingQueue.front().fileInfo);
        co_await NextFrame();
    }
}

void SingleResDownloader::Download(const LevelResVisiter::FileInfo& file) {
    DebugUtil::Log("SingleResDownloader, start download file, name = {0}, md5 = {1}", file.key, file.md5);
    // Paired with End in ReportEndOfDownload, whose result goes into the game event.
    DownloadRecorder::Instance().Start(file.key);
    // The callback holds its own copy of the file: the parameter refers to the front entry of the
    // queue, which OnDownloadComplete removes before group and key are read here. The downloader
    // may be gone when the answer comes, hence the test of self; the version refresh does not
    // depend on it.
    inFlight = DownloadManager::Instance().DownloadInSeconds(
        file.key, file.md5, [self = Ref(this), file](DownloadInfo& ended) {
            if (self) self->OnDownloadComplete(ended);
            if (ended.result == DownloadResult::Success)
                VersionManager::Instance().RefreshRemoteToLocal(file.group, file.key);
        });
    inFlight->timeout = timeOutAFile;
    // A package that lacks nothing has answered already.
    if (inFlight->isFinished) inFlight = nullptr;
}

static void ReportEndOfDownload(const DownloadInfo& record) {
    bool isSuccess = record.result == DownloadResult::Success;
    if (isSuccess)
        DebugUtil::Log("SingleResDownloader, download file success, name = {0}, save path = {1}", record.fileName,
                       record.savePath);
    else
        DebugUtil::Log("SingleResDownloader download file fail, name = {0}, result = {1}", record.fileName,
                       NameOf(record.result));
    GameEventType event = isSuccess ? GameEventType::GameEventDownloadFinish : GameEventType::GameEventDownloadFailure;
    analytics::BiUtil::SendGameEvent(event, record.fileName, "", "", "", "",
                                     DownloadRecorder::Instance().End(record.fileName));
}

void SingleResDownloader::OnDownloadComplete(DownloadInfo& record) {
    if (&record == inFlight.get())
        inFlight = nullptr;
    else
        DebugUtil::LogWarning(
            "SingleResDownloader.OnDownloadComplete, strange?! the pass-in downloadInfo isn't same with member "
            "_downloadInfo.");
    // Comes before the decision on another try, so each failed attempt is reported and not just
    // the last.
    ReportEndOfDownload(record);

    if (!waitingQueue.empty() && waitingQueue.front().fileInfo.md5 == record.fileMd5) {
        // A copy, because the entry is removed next and may have to go back in at the end.
        Info ended = waitingQueue.front();
        waitingQueue.RemoveAt(0);
        // The count is read before it is lowered: 3, 2 and 1 allow another try and 0 does not, so
        // a file is fetched at most four times. A retry returns early, past the count and the
        // listener.
        if (record.result != DownloadResult::Success && ended.tryTimes-- > 0) {
            DebugUtil::Log("SingleResDownloader download file fail, name = {0}, try again", record.fileName);
            return waitingQueue.push_back(ended);
        }
        // A file that was given up counts as finished too.
        ++finishedCount;
    }
    onComplete(record);
}

}  // namespace progress
