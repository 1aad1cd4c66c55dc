// How this room is tied into those below it.
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_hooks.h"
#include "game/debug/console/debug_console.h"
#include "game/debug/debug_model.h"
#include "game/debug/debug_moudule.h"
#include "game/debug/menus/debug_menus.h"
#include "game/debug/menus/game_debug_model.h"
#include "game/framework/debug_hooks.h"
#include "game/ui/ui_manager.h"

namespace debug {

// Fills the hooks through which other rooms reach the debug tools without including them. The
// switches are read anew at each call of a hook, so a change in DebugModel takes effect without
// entering them again.
void EnterFeature() {
    DebugHooks::RegisterDebugModule.Enter([](ModuleManager& modules) {
        modules.RegisterModule<DebugMoudule>();
        DebugConsole::Instance();
    });
    DebugHooks::IsFBVersion.Enter([] { return DebugModel::Instance().IsFBVersion(); });
    DebugHooks::OpenAllModule.Enter([] { return DebugModel::Instance().OpenAllModule; });
    CanShowDebugUI.Enter([] { return DebugModel::Instance().CanShowDebugUI(); });
    OpenLevelDebugMenu.Enter([](LevelCollection& level) {
        // Comes before the window opens, so that the commands it fetches act on this level and not
        // on an earlier one.
        GameDebugModel::Instance().Init(&level);
        UIManager::OpenWindow<GameDebugUIController>(GameDebugUIController::Path);
    });
}

}  // namespace debug
