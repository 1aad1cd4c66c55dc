/*
 * Supplies the commands of the menu in a running level: one switches the robot, the others open
 * windows of the game on demand. All work on the level that was given to Init, which has to come
 * before any command runs.
 */
#include "game/debug/game_debug_model.h"

#include "game/cooking/level/game_const.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/results/loss/level_retry_controller.h"
#include "game/cooking/results/win/level_completed_ui_controller.h"
#include "game/cooking/robot/robot_controller.h"
#include "game/cooking/screens/big_magic_pudding_store_controller.h"
#include "game/cooking/screens/cooker_level_up_ui_controller.h"
#include "game/progress/upgrades/upgrade_shop_item_model.h"
#include "game/ui/ui_manager.h"

namespace debug {

List<DebugCfg> GameDebugModel::GetCfg() {
    return {{"机器人上菜", [this] { SwitchRobot(); }},
            {"Big food offer", [this] { OpenBigFoodOffer(); }},
            {"Cooker level-up", [this] { OpenCookerLevelUp(); }},
            {"Level completed", [this] { OpenLevelCompleted(); }},
            {"Retry dialog", [this] { OpenLevelRetry(); }}};
}

void GameDebugModel::SwitchRobot() {
    // Needs a level whose SceneFsmGame and robotController already exist, as neither is checked.
    cooking::RobotController& robot = *level->SceneFsmGame->robotController;
    robot.Running = !robot.Running;
}

void GameDebugModel::OpenBigFoodOffer() {
    using Offer = cooking::BigMagicPuddingStoreController;
    UIManager::OpenWindow<Offer>(Offer::Path)->Init(level);
}

void GameDebugModel::OpenLevelCompleted() {
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
    // The result is forced to a success before the window is handed the level, since the level may
    // still be undecided at this moment.
    level->LevelResult.DebugForceSuccess();
    LevelCompletedUIController::Open(level, nullptr);
}

void GameDebugModel::OpenLevelRetry() {
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
    // Set by hand before the window opens, as this command does not come from a real loss.
    GameStaticMemberManager::Instance().IsRetryUINow = true;
    UIManager::OpenWindow<LevelRetryController>(LevelRetryController::Path)->Init(level);
}

// For the kitchen's first cooker that can still rise.
void GameDebugModel::OpenCookerLevelUp() {
    using LevelUp = cooking::CookerLevelUpUIController;
    for (const UpgradeConfig& row : level->MapConfigSet->UpgradeConfigs()) {
        // Food and cookers at MaxLevel are passed over. If the rows are a food, a full cooker and
        // one below the maximum, the third is shown; if none is left, no window opens.
        if (row.IsFood() || level->GetUpgradeLevel(row.Id) >= UpgradeConfig::MaxLevel) continue;
        auto cooker = std::make_shared<progress::UpgradeShopItemModel>(level->MapId, row.Id);
        UIManager::OpenWindow<LevelUp>(LevelUp::Path, LevelUp::Data{cooker});
        return;
    }
}

}  // namespace debug
