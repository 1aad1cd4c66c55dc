// One attempt at one file, for DownloadManager: it asks the server for the size, fetches what the partial file lacks,
// and gives that its final name if the digest is right.
#pragma once

#include "engine/base/partial_file.h"
#include "game/assets/download_info.h"

namespace assets {

class DownloadingTask {
public:
    // Begins at once. `ended` comes in a later frame, unless the task is gone by then; it may destroy the task.
    DownloadingTask(SharedDownload info, Function<void(DownloadResult)> ended);
    DownloadingTask(const DownloadingTask&) = delete;
    ~DownloadingTask() { call.Dispose(); }

    // Leaves the request no further attempt.
    void Abort();

    const SharedDownload info;

private:
    void HearSize(const HttpAnswer& answer);
    void FetchRest();
    void Receive(const HttpAnswer& batch);
    void FailToWrite(FileResult error);
    void HearEnd(const HttpAnswer& end);
    void Keep();

    Function<void(DownloadResult)> ended;
    PartialFile part;
    HttpCall call;  // ends with this object, so its listeners are never called without it
};

}  // namespace assets
