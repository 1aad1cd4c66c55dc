/*
 * Starts routines on a component of a node that Init creates and Release destroys, so that plain
 * objects can run them too.
 */
#include "game/core/routine_manager.h"

#include "game/core/scene/scene_object_factory.h"

namespace core {

class RoutineHost : public Component {
    COMPONENT(RoutineHost)
};

void RoutineManager::Init() { host = core::SceneObjectFactory::Create("core::RoutineManager")->Add<RoutineHost>(); }

void RoutineManager::Release() {
    if (!host) return;
    StopAllRoutines();
    // The host is emptied before its node is destroyed, so a StartRoutine called meanwhile already
    // gets the empty answer.
    std::exchange(host, nullptr)->node->Destroy();
}

RunningRoutine RoutineManager::StartRoutine(Routine routine) {
    return host ? host->Start(std::move(routine)) : RunningRoutine();
}

void RoutineManager::StopAllRoutines() {
    if (host) host->StopRoutines();
}

}  // namespace core
