// The player's currencies and items. It holds none yet.
#pragma once

#include "game/framework/module_manager.h"

namespace framework {

class UserDataMoudule : public ModuleBase {};

}  // namespace framework
