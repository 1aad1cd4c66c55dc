/*
 * Opens the debug windows through console options and works them by touch: the developer menu, the
 * panel with its table of rows, the camera controls, the list of texts and the overlays. A test
 * fills the two input fields, taps a button by its name and then reads the models, the labels or
 * the logged errors. One test skips the taps and calls the menu's commands straight from their
 * table.
 */
#include <gmock/gmock.h>

#include "engine/ui/input.h"
#include "engine/ui/screen_points.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/texts/locale_config_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/core/debug_util.h"
#include "game/debug/console/debug_options.h"
#include "game/debug/debug_model.h"
#include "game/debug/menus/debug_menus.h"
#include "game/debug/menus/debug_panels.h"
#include "game/framework/my_main.h"
#include "game/framework/rewards.h"
#include "game/progress/client_mgr.h"
#include "game/progress/energy_model.h"
#include "game/progress/upgrades/fc_upgrade_manager.h"
#include "game/ui/camera_manager.h"
#include "game/ui/common_windows.h"
#include "game/ui/notice_controller.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "game/ui/ui_root.h"
#include "tests/home/at_home.h"

namespace debug::menu_test {

using home::Held;
using home::IsUp;
using testing::HasSubstr;
using testing::IsEmpty;

// Open has to come first: it sets the window in which Enter and Choose look for their nodes, and a
// closed window must be opened again.
struct Tester : home::AtHome {
    Ref<Node> tool;

    template <class Window>
    void Open(TextView option) {
        DebugOptions::Instance().Run(option);
        Run(0.5f, 0.1f);
        tool = UIManager::GetOpenedWindow<Window>()->node;
    }
    // Fills both fields each time, so a second input left out also wipes the one entered before.
    void Enter(TextView first, TextView second = "") {
        tool->FindDescendant("InputField1")->Get<InputField>()->SetValue(first);
        tool->FindDescendant("InputField2")->Get<InputField>()->SetValue(second);
    }
    void Choose(TextView name) {
        // Goes through a real tap at the button's place on the screen, so a button that is covered
        // fails the test.
        Tap(WorldToScreen(tool->FindDescendant(name)->WorldCentre(), UIRoot::Instance().mUICamera));
        Run(0.3f, 0.1f);
    }
};

TEST(TheDeveloperMenu, HandsItsInputsToItsCommandsAndStaysOpenAfterAWrongOne) {
    Tester game;
    game.Open<DebugUiController>("OpenDebugUI");
    game.Choose("Common");
    game.Enter("1", "99");
    game.Choose("厨具等级(MapID@UpgradeID, 等级123)");
    int upgradeId = MapConfigManager::Instance().MapConfigDict.Get(1)->UpgradeConfigs().front().Id;
    // Of the 99 asked for, level 2 is what the first upgrade of map 1 ends up with.
    EXPECT_EQ(FCUpgradeManager::Instance().GetUpgradeItemLevel(1, upgradeId), 2);

    // Not a number: one error is logged and the menu stays, so the next try needs no new Open.
    game.Enter("lots");
    game.Choose("设置钻石");
    EXPECT_EQ(std::exchange(game.errors, {}).size(), 1u);
    game.Enter("123");
    game.Choose("设置钻石");
    game.Run(2);
    EXPECT_EQ(game.BarText("DiamondNum"), "123");
    // Setting the gems properly closes the menu, which is why it is opened again below.
    EXPECT_FALSE(IsUp<DebugUiController>());

    game.Open<DebugUiController>("OpenDebugUI");
    game.Enter("1051", "2");
    game.Choose("跳关(1239为道具)");
    game.Run(4, 0.1f);
    ASSERT_TRUE(MyMain::myGame().IsInTinyGame());
    EXPECT_EQ(ClientMgr::Instance().PlayLevelId, 1051);
    // Jumping to level 1051 counts levels before it as won. The second input, 2, picks the
    // DoubleProfit boost.
    EXPECT_GE(ClientMgr::Instance().MainMaxLevel(), 1041);
    EXPECT_EQ(MyMain::myGame().GetTinyGame()->Level()->BoostIds, List{BoostTypeEnum::DoubleProfit});
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheDeveloperMenu, GrantsWhatItsRewardWindowShows) {
    Tester game;
    game.Open<DebugUiController>("OpenDebugUI");
    game.Choose("Other");
    game.Choose("弹出公用奖励");
    EXPECT_TRUE(IsUp<CommonGetRewardController>());
    EXPECT_GE(CommonUtils::GetRewardById(ResourceId::InstantCook), 100);
    EXPECT_GE(Held(ResourceId::RedGem), 100);
}

TEST(TheDeveloperMenu, RunsEveryCommandWithoutAnError) {
    // Inputs by the command's title; a title that is not found here gets 1 and 1. A renamed
    // command would therefore fall back to those without notice.
    const Map<Text, DebugInputs> inputs = {{"跳关(1239为道具)", {}},
                                           {"解锁关卡(填好id和星数)", {"1021"}},
                                           {"通关(MapId,LevelId)", {"1", "1011"}},
                                           {"设置货币(填入ID,数量)", {"201", "5"}},
                                           {"预览单个建筑", {"101001", "1010012"}},
                                           {"打开区域完成弹窗", {"101"}}};
    for (int tab = 0; tab < DebugModel::GetTabCfg().size(); ++tab) {
        Tester game;
        // A copy held for the whole tab, because the commands are used by reference while the game
        // may restart between them.
        List<DebugTabCfg> tabs = DebugModel::GetTabCfg();
        for (const DebugCfg& command : tabs[tab].Cfg) {
            command.ClickCallBack(inputs.Get(command.TitleStr, {"1", "1"}));
            // Switched on again in case the command turned it off, or its errors would not be
            // seen.
            DebugUtil::LogEnable = true;
            game.Run(0.3f, 0.1f);
            EXPECT_THAT(std::exchange(game.errors, {}), IsEmpty()) << command.TitleStr.Chars();
            // Clears away a notice the command may have opened, so that the next one starts from
            // the home screen.
            UIManager::CloseWindow<NoticeController>();
            if (!HomeScreen::Opened()) game.Restart();
        }
    }
}

TEST(TheDebugPanel, RunsTheRowsOfItsTableAndRecordsEach) {
    Tester game;
    game.Open<UIDebugPanelController>("OpenDebugPanel");
    game.Choose("Resources");
    game.Choose("100,000 coins");
    // Only one of the two inputs: the row refuses to run, and the refusal is numbered in the
    // record like a call.
    game.Enter("601");
    game.Choose("Set resource (id, count)");
    game.Enter("601", "9");
    game.Choose("Set resource (id, count)");
    game.Enter("2");
    game.Choose("Set lives");
    EXPECT_EQ(std::pair(Held(ResourceId::Coin), Held(ResourceId::RedGem)), std::pair(100'000, 9));
    EXPECT_EQ(EnergyModel::Instance().EnergyNumber(), 2);
    EXPECT_EQ(*game.tool->Find("Console/Text")->Get<Label>()->text,
              "\n1 client method [SetUserCoin] called\n2 [SetUserRes] need to input [2] args"
              "\n3 client method [SetUserRes] called\n4 client method [SetUserEnergy] called");
}

TEST(TheCameraControls, MoveItWhileTheyAreHeldAndPutItBack) {
    Tester game;
    Ref<Node> camera = CameraManager::MainCamera()->node;
    Vec3 before = camera->Position();
    game.Open<UICameraDebugController>("OpenCameraDebug");
    Vec2 right = WorldToScreen(game.tool->Find("ButtonRight")->WorldCentre(), UIRoot::Instance().mUICamera);
    Input::Current().ReportTouch(0, TouchPhase::Began, right);
    game.Run(0.5f);
    Input::Current().ReportTouch(0, TouchPhase::Ended, right);
    // Half a second more after letting go shows that the camera stops. Holding for 0.5 seconds
    // moved it 0.5 units, and the tolerance allows for a frame or so.
    game.Run(0.5f);
    EXPECT_NEAR(camera->Position().x - before.x, 0.5f, 0.05f);
    game.Choose("ButtonExit");
    EXPECT_EQ(camera->Position(), before);
}

TEST(TheListOfTexts, ShowsEachWithItsKey) {
    Tester game;
    game.Open<LocalizeDebugController>("OpenLocalizeDebug");
    const auto& [key, text] = *LocaleConfigManager::Instance().GetCurrenLocalFileDic().begin();
    EXPECT_EQ(*game.tool->FindDescendant("contentText")->Get<Label>()->text, key + ":" + text);
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheOverlays, ShowTheirFiguresUntilTheirButtonIsTapped) {
    Tester game;
    DebugOptions::Instance().Run("SwitchFPS");
    game.Run(2.5f, 0.05f);
    Ref<Node> overlays = DebugModel::Instance().node->Child(0);
    // Frames of 0.05 seconds make 1 / 0.05 = 20 a second.
    EXPECT_EQ(*overlays->Find("Fps")->Get<Label>()->text, "FPS:20.0");
    EXPECT_THAT(overlays->Find("Network")->Get<Label>()->text->Chars(),
                HasSubstr("奖励视频:\n插屏广告情况:\nversionName:"));
    // The overlays lie over the game and must let taps through to it.
    EXPECT_TRUE(game.TakesTaps());
    // Converted without the UI camera, unlike the windows above.
    game.Tap(WorldToScreen(overlays->Find("FpsButton")->WorldCentre(), nullptr));
    game.Run(0.1f);
    // One button hides both, so either of them still showing fails.
    EXPECT_FALSE(overlays->Find("Fps")->IsActive() || overlays->Find("Network")->IsActive());
}

}  // namespace debug::menu_test
