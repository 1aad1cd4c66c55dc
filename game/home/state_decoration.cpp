#include "game/home/state_decoration.h"

#include "game/account/windows/ui_loading_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/home/level_menu_controller.h"
#include "game/progress/energy_utils.h"
#include "game/progress/upgrades/fc_upgrade_manager.h"

namespace home {

Task<bool> StateDecoration::PreEnterAsync(AnyFsmParam) {
    progress::EnergyUtils::OnGameResReady();
    FCUpgradeManager::Instance().OnGameResReady();
    home::LevelMenuController::Open();
    UILoadingController::Hide(true);
    co_return true;
}

void StateDecoration::Exit() { UIManager::Instance().ClearAllWindows(); }

void StateDecoration::PlayBgMusic() { AudioLogicManager::Instance().PlayMusic("decoration/world1_bg", true); }

}  // namespace home
