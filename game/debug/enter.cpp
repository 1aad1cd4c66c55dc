// How this room is tied into those below it.
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_hooks.h"
#include "game/debug/debug_model.h"
#include "game/debug/game_debug_model.h"
#include "game/debug/game_debug_ui_controller.h"
#include "game/ui/ui_manager.h"

namespace debug {

void EnterFeature() {
    CanShowDebugUI.Enter([] { return DebugModel::Instance().CanShowDebugUI(); });
    OpenLevelDebugMenu.Enter([](LevelCollection& level) {
        GameDebugModel::Instance().Init(&level);
        UIManager::OpenWindow<GameDebugUIController>(GameDebugUIController::Path);
    });
}

}  // namespace debug
