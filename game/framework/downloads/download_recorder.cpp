/*
 * Remembers a start time for each key and measures from it.
 */
#include "game/framework/downloads/download_recorder.h"

#include "engine/base/numbers.h"
#include "engine/scene/engine.h"

namespace framework {

static int WholeGameSeconds() { return ToInt(Engine::Current().clock.gameTime); }

// Starting a key again replaces its earlier time.
void DownloadRecorder::Start(const Text& key) { startDownloadTime[key] = WholeGameSeconds(); }

int DownloadRecorder::GetDownloadTime(const Text& key) const {
    const int* start = startDownloadTime.Find(key);
    return start ? WholeGameSeconds() - *start : 0;
}

int DownloadRecorder::End(const Text& key) {
    // Must be read before the entry is erased, or the answer would be 0.
    int seconds = GetDownloadTime(key);
    startDownloadTime.erase(key);
    return seconds;
}

}  // namespace framework
