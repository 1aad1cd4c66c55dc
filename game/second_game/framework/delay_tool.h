// The second game's timers. Unlike the host's they serve the latest first, and a repeated call never catches up.
//
//     DelayTool::Handle hint = DelayTool::Instance().Delay(3, [] { ShowHint(); });
//     hint.Cancel();
#pragma once

#include <memory>

#include "engine/base/list.h"
#include "engine/scene/routine.h"
#include "game/core/singletons.h"
#include "game/second_game/framework/handler.h"

namespace second_game {

class DelayTool : public Manager<DelayTool> {
    COMPONENT(DelayTool)
    struct Call {
        float remaining;
        Function<void()> callback;
        bool useRealTime;
        float repeatInterval;  // 0: once
    };

public:
    class Handle {
    public:
        bool IsDone() const { return !call || !call->callback; }
        void Cancel() const {
            if (call) call->callback = {};
        }

    private:
        friend class DelayTool;
        std::shared_ptr<Call> call;
    };
    using RoutineHandle = RunningRoutine;

    // Never within the call.
    Handle Delay(float time, Function<void()> action, bool useRealTime = false);
    Handle Repeat(float interval, Function<void()> action, bool triggerImmediately = false, bool useRealTime = false);
    RoutineHandle StartRoutine(Routine routine) { return Start(std::move(routine)); }

    // Each is held once. A change that is made during a pass counts from the next.
    void RegisterUpdate(const Handler<>& callback) { Register(updates, callback); }
    void UnRegisterUpdate(const Handler<>& callback) { updates.Remove(callback); }
    void RegisterFixedUpdate(const Handler<>& callback) { Register(fixedUpdates, callback); }
    void UnRegisterFixedUpdate(const Handler<>& callback) { fixedUpdates.Remove(callback); }
    void Clear();

    void Frame() override;
    void FixedFrame() override { RunLatestFirst(fixedUpdates, "[DelayTool] a FixedUpdate callback failed"); }

private:
    Handle Add(Call call);
    void RunDueCalls();
    static void Register(List<Handler<>>& list, const Handler<>& callback);
    void RunLatestFirst(List<Handler<>>& list, TextView failure);

    List<std::shared_ptr<Call>> calls;
    List<Handler<>> updates, fixedUpdates, pass;
};

}  // namespace second_game
