/*
 * Supplies the commands of the level menu, each a title with the function that it runs. Most of
 * them act through level, which Init must have set before a command is run; the functions read it
 * when pressed, so a later Init turns them to the new level. Ending or pausing the level goes
 * through GameEventDispatcher, while speed, robot and result are set directly on the level's
 * objects. The last four commands open windows over the level.
 */
#include "game/debug/menus/game_debug_model.h"

#include "game/cooking/level/combo_manager.h"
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
#include "game/debug/debug_model.h"
#include "game/progress/upgrades/upgrade_shop_item_model.h"
#include "game/ui/ui_manager.h"

namespace debug {

// A Chinese title is also the key to its English in EnglishTitles, so a change to one here must be
// made there too.
List<DebugCfg> GameDebugModel::GetCfg() {
    using In = const DebugInputs&;
    // A forced loss dispatches the end of the game with no result set before it, while the wins go
    // through Win, which sets one first. An empty input for the speed counts as 0 and is not
    // parsed. The steps up and down start from the speed read back at that moment, so +1 after
    // "3倍速" asks for 4.
    return {{"机器人上菜", [this](In) { SwitchRobot(); }},
            {"直接成功", [this](In) { Win(0); }},
            {"直接成功-夏日关卡(2星)", [this](In) { Win(1); }},
            {"直接成功-夏日关卡(3星)", [this](In) { Win(2); }},
            {"直接失败", [](In) { GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd); }},
            {"设置速度(大于0)", [this](In in) { SetSpeed(in.first.IsEmpty() ? 0 : DecimalNumber(in.first)); }},
            {"速度+1", [this](In) { SetSpeed(Speed() + 1); }},
            {"速度-1", [this](In) { SetSpeed(Speed() - 1); }},
            {"3倍速", [this](In) { SetSpeed(3); }},
            {"5倍速", [this](In) { SetSpeed(5); }},
            {"10倍速", [this](In) { SetSpeed(10); }},
            {"速度恢复", [this](In) { SetSpeed(1); }},
            {"开关FPS", [](In) { DebugModel::Instance().SwitchFPS(); }},
            {"本关最大Combo", [this](In in) { level->ComboMgr->MaxComboRecord = WholeNumber(in.first); }},
            {"Big food offer", [this](In) { OpenBigFoodOffer(); }},
            {"Cooker level-up", [this](In) { OpenCookerLevelUp(); }},
            {"Level completed", [this](In) { OpenLevelCompleted(); }},
            {"Retry dialog", [this](In) { OpenLevelRetry(); }}};
}

// The result has to be forced before the event goes out, since whoever handles C_GameEnd may read
// it at once. The menu passes 0 for the plain win, 1 for two stars and 2 for three.
void GameDebugModel::Win(int variant) {
    level->LevelResult.DebugForceSuccess(variant);
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
}

void GameDebugModel::SetSpeed(float ratio) { level->SceneFsmGame->SetSpeedRatio(ratio); }

float GameDebugModel::Speed() const { return level->SceneFsmGame->GetSpeedRatio(); }

// A second press undoes the first, as the flag is turned over and not set.
void GameDebugModel::SwitchRobot() {
    cooking::RobotController& robot = *level->SceneFsmGame->robotController;
    robot.Running = !robot.Running;
}

// Dispatches no C_GamePause, unlike the two windows below.
void GameDebugModel::OpenBigFoodOffer() {
    using Offer = cooking::BigMagicPuddingStoreController;
    UIManager::OpenWindow<Offer>(Offer::Path)->Init(level);
}

// Shows the window of a won level without C_GameEnd: the level is paused, and a success is forced
// so that the window has a result to show when it opens.
void GameDebugModel::OpenLevelCompleted() {
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
    level->LevelResult.DebugForceSuccess();
    LevelCompletedUIController::Open(level, nullptr);
}

// IsRetryUINow is raised before the window opens, so that code run by the opening already sees it.
void GameDebugModel::OpenLevelRetry() {
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
    GameStaticMemberManager::Instance().IsRetryUINow = true;
    UIManager::OpenWindow<LevelRetryController>(LevelRetryController::Path)->Init(level);
}

// For the kitchen's first cooker that can still rise.
void GameDebugModel::OpenCookerLevelUp() {
    using LevelUp = cooking::CookerLevelUpUIController;
    // Food rows and those already at MaxLevel are passed over, so a cooker one level below
    // MaxLevel still counts. The return after the first match keeps it to one window; if no row
    // fits, nothing opens.
    for (const UpgradeConfig& row : level->MapConfigSet->UpgradeConfigs()) {
        if (row.IsFood() || level->GetUpgradeLevel(row.Id) >= UpgradeConfig::MaxLevel) continue;
        // The model is made from the map and the row's id, and goes in with the opening as Data,
        // where the other windows get their level through Init afterwards.
        auto cooker = std::make_shared<progress::UpgradeShopItemModel>(level->MapId, row.Id);
        UIManager::OpenWindow<LevelUp>(LevelUp::Path, LevelUp::Data{cooker});
        return;
    }
}

}  // namespace debug
