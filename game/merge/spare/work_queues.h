// Calls that come with each frame or second, and work that goes to another thread and back.
#pragma once

#include "engine/base/threads.h"
#include "engine/scene/callbacks.h"
#include "game/core/singletons.h"

namespace merge::KD4 {

// In game time. After a long frame the seconds catch up one a frame.
class TickManager : public Manager<TickManager> {
    COMPONENT(TickManager)
public:
    Callbacks<float> ticks, seconds;

    void Frame() override;

private:
    float timeDelta = 0;
};

// From any thread. A failure is logged, and harms no other action.
namespace Async {

enum class AsyncType { AsyncQueue, SyncQueue };

// In the next frame, in the order of the calls.
inline void RunOnMainThread(Function<void()> act) { Post(std::move(act)); }
// As soon as one of the engine's few workers is free.
inline void RunOnAsyncThread(Function<void()> act) { WorkAside(std::move(act)); }
void Enqueue(AsyncType type, Function<void()> act);

}  // namespace Async

}  // namespace merge::KD4
