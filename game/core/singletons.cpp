/*
 * Supplies the lock for making singletons and gives the engine ownership of them.
 */
#include "game/core/singletons.h"

#include "engine/scene/engine.h"

namespace core {

std::recursive_mutex& SingletonLock() {
    // Recursive, since a constructor may call another Instance() in the same thread.
    static std::recursive_mutex lock;
    return lock;
}

void KeepForTheRun(Object* singleton) {
    std::unique_ptr<Object> owned(singleton);
    Engine::Current().Keep(std::move(owned));
}

}  // namespace core
