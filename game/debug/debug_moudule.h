// More commands for the developer menu: for currencies, lives, progress, the town, windows and the save.
#pragma once

#include "game/debug/debug_cfg.h"
#include "game/framework/module_manager.h"

namespace debug {

class DebugMoudule : public ModuleBase {
public:
    bool IsOnUpgradeDebug = false;

    static List<Comand> GetCommonCfg();
    static List<Comand> GetOtherCfg();
    static List<Comand> GetTaskAdCfg();
};

}  // namespace debug
