// Queues, ahead of need, the files of the player's map, of the next one, and of all before. Nothing starts it: whoever
// wants that runs UpdateQueueWorker and starts the downloader.
#pragma once

#include "game/progress/spare/single_res_downloader.h"

namespace progress {

class AutoResDownloader : public Object {
public:
    static constexpr float updateWaitingQueueInterval = 5;
    static constexpr int preDownloadRoomCount = 1, preDownloadTinyGameCount = 1;

    SingleResDownloader downloader;

    void StartWork() {}
    void EndWork() {}

    // Updates the queue every few seconds, for ever.
    Routine UpdateQueueWorker();
    void UpdateQueue();
    // Each map and each room is looked at once in a run.
    void TryTinyGameEnterQueue(int mapId);
    void TryRoomEnterQueue(int roomId);

private:
    enum class ResouceScope { RoomLevel, TinyGameLevel };
    struct ScopeInfo {
        ResouceScope scope;
        int id;
        bool operator==(const ScopeInfo&) const = default;
    };

    // False when it was recorded before, and when there are no files.
    bool Record(ScopeInfo scope);
    bool Queue(const List<LevelResVisiter::FileInfo>& files);

    List<ScopeInfo> records;
};

}  // namespace progress
