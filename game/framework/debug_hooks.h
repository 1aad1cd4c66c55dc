// What the application asks of the developer's tools, which a release lacks.
#pragma once

#include "game/core/hook.h"

namespace framework {
class ModuleManager;
}

namespace framework::DebugHooks {

inline Hook<void(ModuleManager&)> RegisterDebugModule;
inline Hook<bool()> IsFBVersion;
inline Hook<bool()> OpenAllModule;

}  // namespace framework::DebugHooks
