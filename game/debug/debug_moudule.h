// The commands of the debug menu. There are none yet.
#pragma once

#include "game/framework/module_manager.h"

namespace debug {

class DebugMoudule : public ModuleBase {};

}  // namespace debug
