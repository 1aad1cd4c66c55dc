/*
 * Hands on frame time and counts it up to seconds, at most one a frame: a frame of 2.5 leaves 1.5
 * for the next ones.
 */
#include "game/merge/spare/work_queues.h"

#include "engine/scene/engine.h"

namespace merge::KD4 {

void TickManager::Frame() {
    float frameTime = Engine::Current().clock.frameTime;
    ticks(frameTime);
    timeDelta += frameTime;
    if (timeDelta < 1) return;
    timeDelta -= 1;
    seconds(1.f);
}

void Async::Enqueue(AsyncType type, Function<void()> act) {
    if (type == AsyncType::SyncQueue) RunOnMainThread(act);
    if (type == AsyncType::AsyncQueue) RunOnAsyncThread(act);
}

}  // namespace merge::KD4
