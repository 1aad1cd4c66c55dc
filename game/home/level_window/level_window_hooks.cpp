#include "game/home/level_window/level_window_hooks.h"

#include "game/home/level_window/level_property_controller.h"
#include "game/home/upgrades/upgrade_notices.h"
#include "game/progress/progress_hooks.h"

namespace home {

static bool FocusIfOpen(Ref<LevelModel> level) {
    Ref window = UIManager::GetOpenedWindow<LevelPropertyController>();
    if (window) window->FocusOnLevel(level);
    return bool(window);
}

void EnterLevelWindow() {
    OpenLevelWindow.Enter(LevelPropertyController::Open);
    FocusLevelWindow.Enter(FocusIfOpen);
    TryShowFinishedUpgrades.Enter(LevelPropertyUpgradeNoticeController::OpenIfOwed);
}

}  // namespace home
