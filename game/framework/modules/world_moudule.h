// Decides whether the news pop up in the home town: they never do.
#pragma once

#include "game/framework/module_manager.h"

namespace framework {

class WorldMoudule : public ModuleBase {
public:
    bool ShouldPopHomeNewsUI() const { return false; }
};

}  // namespace framework
