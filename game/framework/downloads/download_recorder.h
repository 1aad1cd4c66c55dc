// Times the downloads of files, in whole seconds of game time.
#pragma once

#include "game/core/sub_system.h"

namespace framework {

class DownloadRecorder : public GlobalSystem<DownloadRecorder> {
public:
    void Start(const Text& key);
    // The seconds since the start; 0 for what was never started. End also forgets it.
    int GetDownloadTime(const Text& key) const;
    int End(const Text& key);

private:
    Map<Text, int> startDownloadTime;
};

}  // namespace framework
