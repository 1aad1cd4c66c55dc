/*
 * Clears away the world of the run before, and starts the login once the state has been entered.
 * The first login finds no world, and the same steps then run with the id 0.
 */
#include "game/launch/start/state_login.h"

#include "game/account/windows/ui_loading_controller.h"
#include "game/deco/deco_manager.h"
#include "game/framework/my_main.h"
#include "game/framework/start_hooks.h"
#include "game/launch/launch_plan.h"
#include "game/launch/start/login_flow.h"
#include "game/progress/client_mgr.h"
#include "game/ui/runtime_atlas/runtime_atlas_manager.h"

namespace launch {

Task<bool> StateLogin::PreEnterAsync(AnyFsmParam) {
    DecoManager& town = *MyMain::myGame().DecorationMgr;
    // The id has to be read before CleanCurrentWorld, as the atlases are cleared by it afterwards.
    // World 1 passes false as the first argument, any other id, 0 included, passes true.
    int worldId = town.CurrentWorld ? town.GetCurrentWorldId() : 0;
    ClientMgr::Instance().ExitWorld();
    town.CleanCurrentWorld();
    RuntimeAtlasManager::Instance().ClearTemp(worldId != 1, worldId);
    RuntimeAtlasManager::Instance().ReleaseRuntimeTexture();
    if (!LaunchPlan::Instance().IsHurried) UILoadingController::Show([] { return UILoadingController::LoadingData(); });
    co_return true;
}

void StateLogin::EnterFinish() { LoginFlow::StartAutoLogin(); }

}  // namespace launch
