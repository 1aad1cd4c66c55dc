// Downloads files one after another, behind the game. One that fails is tried again after the others, three times.
#pragma once

#include "game/assets/download_info.h"
#include "game/progress/downloads/level_res_visiter.h"

namespace progress {

class SingleResDownloader : public Object {
public:
    static constexpr int defaulttryTimes = 3;
    static constexpr float timeOutAFile = 60;

    ~SingleResDownloader() override { worker.Stop(); }

    // What is added before the start waits for it.
    void AddDownloadRes(LevelResVisiter::FileInfo fileInfo) { waitingQueue.push_back({std::move(fileInfo)}); }
    // `onComplete` hears of each file once: when it is there, or after its last try.
    void StartWork(DownloadInfo::OnComplete onComplete);
    // Also forgets what waits.
    void EndWork();
    // From 0 to 1.
    float GetProcess() const;

private:
    struct Info {
        LevelResVisiter::FileInfo fileInfo;
        int tryTimes = defaulttryTimes;
    };

    Routine DownloadWorker();
    void Download(const LevelResVisiter::FileInfo& file);
    void OnDownloadComplete(DownloadInfo& record);

    List<Info> waitingQueue;  // the file in flight is still its first
    RunningRoutine worker;
    SharedDownload inFlight;
    DownloadInfo::OnComplete onComplete;
    int finishedCount = 0;
};

}  // namespace progress
