// Fetches files behind the game, again and again until they have arrived.
#pragma once

#include <unordered_set>

#include "engine/base/map.h"
#include "engine/scene/object.h"
#include "engine/scene/task.h"
#include "game/rooms.h"

namespace assets {

class BackgroundTaskManager : public Object {
public:
    // A name that is listed keeps its MD5.
    void AddDownloadTask(TextView name, TextView md5);
    // Starts those that are not on their way. After a failure the next try waits for the network, and longer each time.
    void StartDownload();

private:
    void OnEnded(const Text& name, bool hasArrived);
    static Task<> TryAgain(Ref<BackgroundTaskManager> self, float seconds);

    Map<Text, Text> backgroundDownloadFiles;
    std::unordered_set<Text> requested;
    int failures = 0;
    bool isWaiting = false;
};

}  // namespace assets
