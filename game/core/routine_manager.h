// Runs the routines of plain objects, which have no component of their own:
//
//     watch = RoutineManager::Instance().StartRoutine(WatchNetwork());
#pragma once

#include "engine/scene/node.h"
#include "engine/scene/routine.h"
#include "game/core/sub_system.h"

namespace core {

class RoutineManager : public GlobalSystem<RoutineManager>, public IInitable {
public:
    void Init() override;
    // Ends the routines that still run.
    void Release() override;

    // Runs it up to its first wait. Before Init and after Release nothing runs, and the answer is none.
    RunningRoutine StartRoutine(Routine routine);
    void StopRoutine(RunningRoutine handle) { handle.Stop(); }
    // Only those that were started here.
    void StopAllRoutines();

private:
    Ref<Component> host;
};

}  // namespace core
