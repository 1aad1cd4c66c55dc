#include "game/home/state_decoration.h"

#include "game/account/windows/ui_loading_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/home/level_menu_controller.h"
#include "game/live/activity_model.h"
#include "game/progress/client_mgr.h"
#include "game/progress/energy_utils.h"
#include "game/progress/restaurant_model_manager.h"
#include "game/progress/upgrades/fc_upgrade_manager.h"

namespace home {

Task<bool> StateDecoration::PreEnterAsync(AnyFsmParam param) {
    if (const auto* told = param.As<FsmParamDecoration>())
        ClientMgr::Instance().EnterWorldParm = std::make_shared<FsmParamDecoration>(*told);
    ActivityModel::Instance().RequestActivityInfosFromServer();
    progress::EnergyUtils::OnGameResReady();
    FCUpgradeManager::Instance().OnGameResReady();
    home::LevelMenuController::Open();
    ClientMgr& client = ClientMgr::Instance();
    client.EnterWorld(client.CurrWorldId);
    client.RestaurantModelManager =
        UIManager::GetOpenedWindow<LevelMenuController>()->node->Add<RestaurantModelManager>();
    client.RestaurantModelManager->WorldModel = client.WorldModel();
    client.RestaurantModelManager->initWorld();
    UILoadingController::Hide(true);
    co_return true;
}

void StateDecoration::Exit() { UIManager::Instance().ClearAllWindows(); }

void StateDecoration::PlayBgMusic() { AudioLogicManager::Instance().PlayMusic("decoration/world1_bg", true); }

}  // namespace home
