// How this room is tied into those below it.
#include "game/avatar/collection/gachapon_controller.h"
#include "game/avatar/collection/ui_food_model_controller.h"
#include "game/avatar/creation/surname_config_manager.h"
#include "game/avatar/dress/dress_reports.h"
#include "game/framework/my_main.h"
#include "game/framework/start_hooks.h"
#include "game/ui/doors.h"
#include "game/ui/home_buttons.h"

namespace avatar {

// The counterpart of LeaveWardrobe: it only switches the game's state, and the report follows once
// that has been asked for.
static void GoToWardrobe() {
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Dress);
    ReportWardrobeOpened();
}

void EnterFeature() {
    // Only hands over the loaders; the tables are read when the start hooks call them.
    StartHooks::InitDollConfigs.Enter([] { DollConfigManager::Instance().InitConfig(); });
    StartHooks::InitSurnameConfigs.Enter([] { SurnameConfigManager::Instance().InitConfig(); });
    HomeButtons::Enter(HomeButton::Dress, {.open = GoToWardrobe});
    // The count is isFree turned into a number: 1 while it holds, 0 otherwise.
    HomeButtons::Enter(HomeButton::Gachapon, {.open = GachaponController::Open,
                                              .canOpen = GachaLottery::IsOpen,
                                              .count = [] { return int(GachaLottery::isFree()); },
                                              .unlockLevel = GachaLottery::UnlockLevel});
    Doors::FoodModels.Enter(UIFoodModelController::Open);
}

}  // namespace avatar
