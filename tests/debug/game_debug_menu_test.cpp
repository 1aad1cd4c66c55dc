/*
 * Opens the debug menu of a running level by tapping its button, picks an entry by its name and
 * checks what the game does next. The tests share ChooseFromLevelMenu, which starts from the
 * level's own screen, so a window opened by one entry has to be closed before the next is chosen.
 */
#include <gmock/gmock.h>

#include "engine/ui/label.h"
#include "engine/ui/screen_points.h"
#include "game/cooking/robot/robot_controller.h"
#include "game/cooking/screens/big_magic_pudding_store_controller.h"
#include "game/cooking/screens/cooker_level_up_ui_controller.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/core/settings/configuration_controller.h"
#include "game/debug/menus/debug_menus.h"
#include "game/ui/ui_root.h"
#include "tests/cooking/level_game.h"

namespace debug {

static Ref<Node> DebugButtonOf(const cooking::LevelGame& game) {
    return game.Level().GameUICtr->FindObj("DebugButton");
}

static void ChooseFromLevelMenu(cooking::LevelGame& game, TextView title) {
    game.Run(0.5f, 0.1f);
    game.Tap(DebugButtonOf(game)->Path());
    game.Run(0.5f, 0.1f);
    Ref<Node> cells =
        game.Opened<GameDebugUIController>()->FindObj("DebugUi/MidImage/CoinsEnough/Scroll View/Viewport/Content");
    // The list is searched by node name, and a title that isn't there fails the test without
    // ending it.
    for (Ref<Node> cell : cells->Children())
        if (cell->Name() == title) return game.Tap(WorldToScreen(cell->WorldCentre(), UIRoot::Instance().mUICamera));
    ADD_FAILURE() << "the menu has no " << title;
}

TEST(TheLevelsDebugMenu, OpensTheWindowsThatNothingElseOpens) {
    cooking::LevelGame game({.levelId = 1061});
    ChooseFromLevelMenu(game, "Big food offer");
    EXPECT_TRUE(game.Opened<cooking::BigMagicPuddingStoreController>());
    EXPECT_FALSE(game.Opened<GameDebugUIController>());
    game.PressBack();
    ChooseFromLevelMenu(game, "Cooker level-up");
    EXPECT_TRUE(game.Opened<cooking::CookerLevelUpUIController>());
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheLevelsDebugMenu, SwitchesTheRobotOnAndOff) {
    cooking::LevelGame game;
    // One entry does both: the first choice starts the robot and the second stops it.
    for (bool runs : {true, false}) {
        ChooseFromLevelMenu(game, "机器人上菜");
        EXPECT_EQ(game.Play().robotController->Running, runs);
    }
}

TEST(TheLevelsDebugMenu, SetsTheSpeedAndWinsTheLevel) {
    cooking::LevelGame game;
    // Each row starts from the speed the last one left: 3倍速 sets 3, 速度+1 makes it 4 and 速度恢复
    // brings back 1.
    for (auto [title, ratio] : {std::pair("速度-1", 1), {"3倍速", 3}, {"速度+1", 4}, {"速度恢复", 1}}) {
        ChooseFromLevelMenu(game, title);
        EXPECT_EQ(game.Play().GetSpeedRatio(), ratio) << title;
    }
    ChooseFromLevelMenu(game, "直接成功");
    game.Run(0.5f, 0.1f);
    EXPECT_TRUE(game.Play().HasEnded() && game.Level().LevelResult.IsSuccess);
}

TEST(TheLevelsDebugMenu, HasNoButtonInARelease) {
    cooking::LevelGame game;
    ConfigurationController::Instance().version = VersionStatus::RELEASE;
    // The screen was built before the version changed, so it is reset to decide about the button
    // again.
    game.Level().GameUICtr->ResetByGame();
    EXPECT_FALSE(DebugButtonOf(game)->IsActive());
}

}  // namespace debug
