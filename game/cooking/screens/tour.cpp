/*
 * Registers the stops of a tour through the kitchen's level screens, each naming the class it is
 * about and the steps that bring it up. Each stop starts a level by its id; then it leaves the
 * level to run, taps buttons by their names, or opens a window itself with data from that level.
 */
#include "game/ui/tour.h"

#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/robot/robot_settings.h"
#include "game/cooking/screens/accomplish_hint_controller.h"
#include "game/cooking/screens/big_magic_pudding_store_controller.h"
#include "game/cooking/screens/cooker_level_up_ui_controller.h"
#include "game/cooking/screens/exit_controller.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/cooking/screens/level_target_controller.h"
#include "game/cooking/screens/pause_controller.h"
#include "game/framework/my_main.h"
#include "game/progress/upgrades/upgrade_shop_item_model.h"
#include "game/ui/ui_manager.h"

namespace cooking {

// Reads the level from the game that is running, so a stop may call it only after tour.Level.
static Ref<LevelCollection> LevelOnTour() { return MyMain::myGame().GetTinyGame()->Level(); }

TOUR_STOP(LevelTarget, LevelTargetController) { tour.Level(1031, {.meetsIt = true}); }

TOUR_STOP(LevelScreen, GameUIController) {
    RobotSettings::Instance().StandIn(RobotSettings::Clumsiest);
    tour.Level(1051);
    tour.Wait(12);
    tour.stays = true;
}

TOUR_STOP(LevelAccomplished, AccomplishHintController) {
    tour.Level(1011);
    AccomplishHintController::Open(LevelOnTour(), {});
    tour.settleSeconds = 0.8f;
}

TOUR_STOP(LevelPause, PauseController) {
    tour.Level(2011);
    tour.Tap("PauseButton");
}

TOUR_STOP(LevelExit, ExitController) {
    tour.Level(2011);
    // The pause window comes first, as at the stop above, and the exit button is tapped from
    // there.
    tour.Tap("PauseButton");
    tour.Tap("ExitButton");
}

TOUR_STOP(LevelBigFood, BigMagicPuddingStoreController) {
    tour.Level(1051);
    UIManager::OpenWindow<BigMagicPuddingStoreController>(BigMagicPuddingStoreController::Path)->Init(LevelOnTour());
}

TOUR_STOP(LevelCookerUp, CookerLevelUpUIController) {
    using LevelUp = CookerLevelUpUIController;
    tour.Level(1031);
    const auto& rows = LevelOnTour()->MapConfigSet->UpgradeConfigs();
    // The first row that isn't food stands for a cooker; its id and the map's make the model that
    // the window shows.
    int cookerId = std::ranges::find_if_not(rows, &UpgradeConfig::IsFood)->Id;
    auto cooker = std::make_shared<progress::UpgradeShopItemModel>(LevelOnTour()->MapId, cookerId);
    UIManager::OpenWindow<LevelUp>(LevelUp::Path, LevelUp::Data{cooker});
}

}  // namespace cooking
