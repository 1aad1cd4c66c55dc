// Whether the outside services for analytics, crash reports and remote settings are ready. Ask before calling them.
#pragma once

#include "game/core/singletons.h"

namespace core {

class FirebaseState : public Singleton<FirebaseState> {
public:
    std::atomic<bool> Initialized = false;
};

}  // namespace core
