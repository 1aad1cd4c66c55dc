/*
 * Runs timed calls and per-frame callbacks, both from the latest to the earliest. Each frame
 * serves the due calls first and the update callbacks after them. A call is shared between the
 * list and its handle, and an emptied callback marks it as done.
 */
#include "game/second_game/framework/delay_tool.h"

#include "engine/base/error.h"
#include "engine/scene/engine.h"

namespace second_game {

DelayTool::Handle DelayTool::Delay(float time, Function<void()> action, bool useRealTime) {
    return Add({std::max(time, 0.0f), std::move(action), useRealTime, 0});
}

DelayTool::Handle DelayTool::Repeat(float interval, Function<void()> action, bool triggerImmediately,
                                    bool useRealTime) {
    constexpr float ShortestInterval = 0.0001f;
    // An interval of 0 would mark the call as one that runs once.
    interval = std::max(interval, ShortestInterval);
    return Add({triggerImmediately ? 0 : interval, std::move(action), useRealTime, interval});
}

DelayTool::Handle DelayTool::Add(Call call) {
    Handle handle;
    // Without a callback nothing is queued, and the handle is done from the start.
    if (call.callback) calls.push_back(handle.call = std::make_shared<Call>(std::move(call)));
    return handle;
}

void DelayTool::Clear() {
    // Calls are emptied and not erased, as a callback may clear while RunDueCalls is still walking
    // the list by index.
    for (const std::shared_ptr<Call>& call : calls) call->callback = {};
    updates.clear();
    fixedUpdates.clear();
}

void DelayTool::Frame() {
    RunDueCalls();
    RunLatestFirst(updates, "[DelayTool] an Update callback failed");
}

// What a callback adds stands behind the walk, and so waits for the next frame.
void DelayTool::RunDueCalls() {
    const FrameClock& clock = Engine::Current().clock;
    for (int i = calls.size() - 1; i >= 0; --i) {
        Call& call = *calls[i];
        call.remaining -= call.useRealTime ? clock.unscaledFrameTime : clock.frameTime;
        if (call.remaining > 0) continue;
        // Set anew, not added to: at an interval of 1, a frame of 3.5 seconds runs it once and
        // then waits a full second.
        call.remaining = call.repeatInterval;
        // A single call is emptied before it runs, so its handle already reads as done inside the
        // callback.
        Guarded("[DelayTool] 延时回调异常", call.repeatInterval > 0 ? call.callback : std::exchange(call.callback, {}));
    }
    calls.RemoveIf([](const std::shared_ptr<Call>& call) { return !call->callback; });
}

void DelayTool::Register(List<Handler<>>& list, const Handler<>& callback) {
    if (callback && !list.Contains(callback)) list.push_back(callback);
}

void DelayTool::RunLatestFirst(List<Handler<>>& list, TextView failure) {
    list.RemoveIf([](const Handler<>& callback) { return !callback; });
    // Callbacks may change the list while they run, so the walk goes over a copy.
    pass.clear();
    pass.insert(pass.end(), list.begin(), list.end());
    for (int i = pass.size() - 1; i >= 0; --i) Guarded(failure, pass[i]);
}

}  // namespace second_game
