// The shipped tutorials and stories, as a new player meets them.
#include <gtest/gtest.h>

#include "engine/ui/screen_points.h"
#include "engine/world/renderer.h"
#include "game/config/cooking/level_progress.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/results/loss/moreguest_controller.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/cooking/robot/robot_settings.h"
#include "game/cooking/world_guide_manager_qv3.h"
#include "game/deco/deco_manager.h"
#include "game/deco/widgets/ui_world_new_area_unlock_controller.h"
#include "game/guide/guide_sub_system.h"
#include "game/progress/upgrades/upgrade_shop_item_model.h"
#include "game/services/story_sub_system.h"
#include "game/ui/camera_manager.h"
#include "tests/home/at_home.h"
#include "tests/support/follow_guides.h"
#include "tests/support/reports.h"
#include "tests/support/seen_offers.h"

namespace home {
namespace {

// Seconds per simulated frame. Loops that add it up count game time, not real time.
constexpr float Step = 0.05f;

// Finds a node by name anywhere under the canvas root and taps it by its path. The parent name
// tells apart nodes that share a name. The result is used at once, so the node must already be
// there.
void TapNamed(TestGame& game, TextView name, TextView parent = {}) {
    game.Tap(game.Find("Main/UI/Canvas/Root")->FindDescendant(name, false, parent)->Path());
}

// He follows into a level and through its tutorial, the robot wins it for him, and he goes home.
void WinGuidedLevel(TestGame& game) {
    FollowGuides(game, 9);
    ASSERT_TRUE(MyMain::myGame().IsInTinyGame());
    // Nothing is tapped here: the robot has to be set up beforehand, and the loop only lets time
    // pass until the win window opens. The limit of 200 seconds is 200 / 0.05 = 4000 frames. A
    // failed ASSERT leaves this helper only, and the calling test goes on.
    for (float played = 0; !IsUp<LevelWinUIController>(); played += Step) {
        ASSERT_LT(played, 200);
        game.Tick(Step);
    }
    game.Run(4, Step);
    TapNamed(game, "UpgradeButton", "Button");
}

TEST(ANewPlayer, IsLedThroughHisFirstLevelBuildingAndUpgrade) {
    HomeGame game({.isTaught = true});
    RobotSettings::Instance().StandIn(RobotSettings::Best);
    WinGuidedLevel(game);
    EXPECT_TRUE(CommonUtils::IsPassedLevel(1011));
    // Exactly one report each: a missing one means a step was skipped, a second one that it was
    // shown twice.
    for (const char* step :
         {"FteAnimationSkip", "FteStoryRoom1", "FteLevelButtonGuide1", "FteTapDrumstickReady", "FteTapServeCoke"})
        EXPECT_EQ(Reported(step).size(), 1) << step;

    // Back in town the guides lead him to spend his key on a building, and his confirmation ends
    // that part. The second level then earns what the upgrade guide needs.
    FollowGuides(game, 8);
    EXPECT_EQ(DecoWorld::NodeLib().Get(101001)->CurrentItem()->Id, 1010012);
    EXPECT_EQ(Held(ResourceId::Key), 0) << "the fountain is paid for";
    TapNamed(game, "DetermineButton");
    WinGuidedLevel(game);

    FollowGuides(game, 8);
    EXPECT_EQ(Reported("FteUpgradeEnd").size(), 1);
    EXPECT_EQ(game.errors, std::vector<Text>{});

    game.Restart();
    // After a restart no finished guide may come back, so there is nothing to tap.
    EXPECT_EQ(FollowGuides(game), 0);
    UpgradeShopItemModel grill(1, 102);
    // The upgrade may be complete or still under way, and either shows that it was bought.
    EXPECT_TRUE(grill.Level == 1 || grill.CanShowUpgrading());
}

// The game dies after so many taps. Whatever still leads him then comes to an end, and leaves him free to play.
void ExpectNoTrapAfterKill(HomeGame& game, int taps) {
    SCOPED_TRACE(taps);
    // The last argument limits the taps, and the return value is how many were made. Requiring
    // them to be equal makes sure that the game dies at the intended point and not after the
    // guides ran out.
    ASSERT_EQ(FollowGuides(game, 9, taps), taps);
    game.Run(0.3f, Step);
    game.files.CrashNow();
    game.Restart();
    game.errors.clear();  // of the one that died
    // A guide that kept asking for the same tap would reach 30, so a smaller number means that the
    // guides came to an end by themselves.
    EXPECT_LT(FollowGuides(game, 4), 30);
    // Depending on when the game died, he may be in the level already, be led into it after
    // tapping play, or have to press the level window's button himself. Each way must end in a
    // level with no guide running.
    if (!MyMain::myGame().IsInTinyGame()) {
        game.Tap(PlayPath);
        EXPECT_LT(FollowGuides(game, 2), 30);
        if (!MyMain::myGame().IsInTinyGame()) TapNamed(game, "PlayButton", "State1");
    }
    EXPECT_LT(FollowGuides(game, 9), 30);
    EXPECT_TRUE(MyMain::myGame().IsInTinyGame() && !MyMain::myGame().GameGuideMgr->IsRunning);
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(ANewPlayer, IsNotTrappedByAKillBeforeHisFirstWin) {
    for (int taps : {0, 2, 4, 6, 7, 10}) {
        // Each number of taps starts from a new game, so one kill leaves nothing behind for the
        // next.
        HomeGame game({.isTaught = true});
        ExpectNoTrapAfterKill(game, taps);
        EXPECT_EQ(Reported("FteTapServeCoke").size(), 1) << "the first burger is taught whole";
    }
}

TEST(ANewPlayer, IsNotTrappedByAKillWhileHeBuilds) {
    for (int taps : {1, 3, 4, 5, 6, 8, 10}) {
        HomeGame game({.pastLevel = 1011, .has = "501,1", .isTaught = true});
        game.Run(1, Step);
        // The level counts as passed but was not played here, so the trigger that follows cooking
        // is given by hand. It starts the story that leads to building.
        StorySubSystem::Trigger(StoryTrigger::FinishCooking, "1011");
        ExpectNoTrapAfterKill(game, taps);
    }
}

// He has lost the first level, and looks around in town.
static void HaveBeenToTheFirstLevel() {
    HaveNoPresentsDue();
    // Marks the first dialogue and GUIDE_1 as finished in the save, so that neither comes up again
    // and the later guides can be watched alone.
    GetStorage<StorageGlobal>().DialogData.FinishedDialog.Add(10100101);
    GetStorage<StorageGlobal>().Guide.GuideFinished.Set("GUIDE_1", "GUIDE_1");
}

TEST(ANewPlayer, IsShownTheFountainOnlyOnceHeHasAKeyForIt) {
    HomeGame game({.before = HaveBeenToTheFirstLevel, .isTaught = true});
    FollowGuides(game);
    Ref<DecoNode> diner = DecoWorld::NodeLib().Get(101001);
    diner->Buy();
    // With the diner built, the fountain's guide is due, but he has no key. Asked by name, GUIDE_6
    // counts as begun; asked without a name, no guide is on show.
    diner->BuyFirstItem(1010011, [] {}, true);
    FollowGuides(game, 8);
    EXPECT_TRUE(GuideSubSystem::Instance().IsShowingGuide("GUIDE_6"));
    EXPECT_FALSE(GuideSubSystem::Instance().IsShowingGuide()) << "it waits for the key";

    // The key must be there before the story is triggered, because the guides that follow go on to
    // spend it.
    UserDataMoudule::AddRes(ResourceId::Key, 1, {});
    StorySubSystem::Trigger(StoryTrigger::FinishCooking, "1011");  // whose guide leads to the diner
    FollowGuides(game, 8);
    EXPECT_EQ(Held(ResourceId::Key), 0) << "the fountain is paid for";
}

TEST(ANewPlayer, IsLedFromHisFirstLossToAnUpgrade) {
    HomeGame game({.pastLevel = 1021, .before = HaveNoPresentsDue, .isTaught = true});
    game.Run(1, Step);
    game.Tap(PlayPath);
    // He takes the level without winning it, and the offer of more guests shows that he is losing.
    // The number of rounds is limited so that a level that never ends fails the test.
    for (int waits = 0; !IsUp<MoreguestController>(); ++waits) {
        ASSERT_LT(waits, 30);
        FollowGuides(game, 10);
    }
    // Backing out of the offer accepts the loss, which is what starts the upgrade guide in town.
    game.PressBack();
    FollowGuides(game, 8);
    EXPECT_TRUE(MyMain::myGame().IsInDecoration());
    EXPECT_EQ(Reported("FteFailUpgradeTabTapButton").size(), 1);
    EXPECT_TRUE(MyMain::myGame().WorldGuideQv3->IsFinished(GuideStepEnum::E_UpgradeCookerOrFoodAfterFailed));
}

TEST(ANewPlayer, IsShownRedGemsAndTheLongPressAtHisThirdBuilding) {
    HomeGame game({.pastLevel = 1021, .has = "501,1", .before = HaveNoPresentsDue, .isTaught = true});
    game.Run(1, Step);
    // The first two buildings are put up directly, without their guides. Item ids follow from the
    // node id: 101001 * 10 + 1 = 1010011.
    for (int nodeId : {101001, 101002}) {
        DecoWorld::NodeLib().Get(nodeId)->Buy();
        DecoWorld::NodeLib().Get(nodeId)->ChangeItem(nodeId * 10 + 1);
    }
    DecoManager::Current()->CurrentWorld->ShowBubble(true);
    DecoManager::Current()->CurrentWorld->LookAtSuggestNode(false);
    // Taps a guide target wherever it currently stands on the screen. The wait beforehand gives
    // windows and camera time to settle, since the position is read only at the tap.
    auto tap = [&](GuideTargetType part, TextView id) {
        game.Run(1.5f, Step);
        game.Tap(
            WorldToScreen(GuideSubSystem::Instance().GetTarget(part, id)->WorldCentre(), CameraManager::UICamera()));
    };
    // The bubble comes first because tapping it brings up the buy button. The guides that follow
    // must end after fewer than five taps, both here and after the choice is confirmed.
    tap(GuideTargetType::NodeBubble, "101003");
    tap(GuideTargetType::NodeBuy, "101003");
    EXPECT_LT(FollowGuides(game, 4), 5);
    EXPECT_TRUE(GuideSubSystem::Instance().IsFinished("GUIDE_32"));
    tap(GuideTargetType::ItemSelectCell, "1010031");
    game.Run(1, Step);
    TapNamed(game, "DetermineButton");
    EXPECT_LT(FollowGuides(game, 4), 5);
    EXPECT_TRUE(GuideSubSystem::Instance().IsFinished("GUIDE_11"));
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(ANewPlayer, SeesTheWholeFountainThatHeIsToldToChoose) {
    constexpr int Fountain = 1010021, ToChoose = 8;
    // Three screen shapes of the same height, with ratios of about 1.78, 1.33 and 2.22, because
    // the shape changes how much of the town is in view and where the speech bubble lies.
    for (Vec2 screen : {Vec2{1334, 750}, Vec2{1000, 750}, Vec2{1667, 750}}) {
        HomeGame game({.pastLevel = 1011, .before = HaveNoPresentsDue, .screen = screen, .isTaught = true});
        game.Run(1, Step);
        Ref<DecoItem> fountain = DecoWorld::ItemLib().at(Fountain);
        fountain->Node->Buy();
        fountain->Node->World().Select(fountain->Node, Fountain, false);
        GuideSubSystem::Instance().DebugTrigger(ToChoose);
        game.Run(2, Step);

        // Takes the highest screen point among the fountain's parts. The fountain is seen by the
        // main camera and the speech bubble by the UI camera, so both are turned into screen
        // points before they are compared. The fountain's top must stay below the bubble's first
        // corner.
        float top = 0;
        for (Ref<Renderer> part : fountain->SceneObject()->AllBelow<Renderer>())
            top = std::max(top, WorldToScreen(part->Bounds().high, CameraManager::MainCamera()).y);
        Ref<Node> speech = game.Find("Main/UI/Canvas/Root/UIGuidePortrait(Clone)/UIGuideNPC/BgImage");
        Vec3 corners[4];
        speech->WorldCorners(corners);
        EXPECT_LT(top, WorldToScreen(corners[0], CameraManager::UICamera()).y) << screen.x;
    }
}

TEST(APlayerWhoMendsTheFerry, IsLedToTheSecondTown) {
    HomeGame game({.pastLevel = 3153, .has = "501,15", .before = HaveNoPresentsDue, .isTaught = true});
    // Saved in advance, so that the hourly bonus guide does not come between the steps of this
    // walk.
    MyMain::myGame().WorldGuideQv3->SaveStep(GuideStepEnum::E_HourlyBonus);
    // Windows that open at the start pause the home screen. One is closed per second until none is
    // left.
    for (game.Run(1, Step); Home()->Pausing; game.Run(1, Step)) game.PressBack();
    for (int nodeId : {108001, 108002, 108003, 108004, 108005, 108006, 108007, 108008, 109001}) {
        Ref<DecoNode> site = DecoWorld::NodeLib().Get(nodeId);
        // Sites whose area is finished already are passed over, so that nothing is bought twice.
        if (site->Stage->Area->IsFinish()) continue;
        site->Buy();
        site->BuyFirstItem(site->Config.itemList[0], {}, true);
        FollowGuides(game, 4);
        // The unlock window appears only when a site completes its area. Closing it lets the story
        // go on, in the end to the second town.
        if (!IsUp<UIWorldNewAreaUnlockController>()) continue;
        game.PressBack();
        FollowGuides(game, 6);
    }
    EXPECT_EQ(DecoManager::Current()->CurrentWorld->Id, 2);
    EXPECT_TRUE(GuideSubSystem::Instance().IsFinished("GUIDE_24"));
    for (int storyId : {10810001, 10820001, 10900101, 10910301, 20100101})
        EXPECT_TRUE(StorySubSystem::IsStoryFinished(storyId)) << storyId;
}

TEST(AVeteran, MeetsNeitherTheIntroNorTheWelcome) {
    HomeGame game({.pastLevel = 1013, .isTaught = true});
    // Zero taps asked of him means that no guide took hold, although the guides are switched on in
    // this game.
    EXPECT_EQ(FollowGuides(game), 0);
}

}  // namespace
}  // namespace home
