// The three kinds of tutorials outside a level, on tables of their own.
#include <gtest/gtest.h>

#include "game/cooking/world_guide_manager_qv3.h"
#include "game/guide/guide_sub_system.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/home/world_guide/world_guide_config_manager.h"
#include "game/home/world_guide/world_guide_manager.h"
#include "game/progress/client_mgr.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/services/common_discard_controller.h"
#include "tests/home/at_home.h"
#include "tests/support/follow_guides.h"
#include "tests/support/reports.h"

namespace home {
namespace {

// A screen point away from the guides' targets and the play button, for taps that are meant to
// miss.
constexpr Vec2 BesideEverything{400, 400};

// A home game whose guide table is replaced by the test's own. With the default empty table no
// guide of this kind can start, which leaves the stage to the other two kinds.
struct Guided : AtHome {
    explicit Guided(TextView guides = "[]")
        : AtHome({.pastLevel = 1011,
                  .around =
                      [guides](TestGame& game) { game.assets.Put("Configs/GlobalAndDecoration/guide.json", guides); },
                  .isTaught = true}) {}
};

// Looked up anew at each call, so the tests can go on using it after a restart.
GuideSubSystem& Guides() { return GuideSubSystem::Instance(); }
WorldGuideManagerQV3& StepGuide() { return *MyMain::myGame().WorldGuideQv3; }

TEST(AGuideOfTheTable, EndsAtItsTargetOnlyAndStartsTheNextOfItsChain) {
    Guided game(R"([
        {"id": 2, "guideId": "later", "triggerPosition": 1, "triggerParam": "7"},
        {"id": 1, "guideId": "play", "triggerPosition": 1, "triggerParam": "7", "targetTypes": [2], "bi": "GAME_EVENT_FTE_NODE_1"},
        {"id": 3, "guideId": "bare", "triggerPosition": 2, "triggerParam": "play", "clickAnyWhereToFinish": true,
         "saveFlag": true, "saveGroup": "later"}])");
    StepGuide().SaveStep(GuideStepEnum::E_Select_1021);
    // The parameter is compared as text: "07" is not "7".
    EXPECT_FALSE(Guides().Trigger(GuideTrigger::StoryEnd, "07"));
    EXPECT_TRUE(Guides().Trigger(GuideTrigger::StoryEnd, "7"));
    game.Run(0.5f);
    // A tap beside the target, the back key and the finish of another target must all leave the
    // guide running.
    game.Tap(BesideEverything);
    game.Back();
    Guides().FinishCurrent(GuideTargetType::NodeBuy);
    EXPECT_TRUE(Guides().IsShowingGuide() && Guides().IsShowingGuide("play"));

    // The press both ends the guide and does what the button is for. The end of "play" is in turn
    // the trigger of "bare", whose triggerParam names it.
    game.Press(PlayPath);
    EXPECT_TRUE(IsUp<LevelPropertyController>());
    EXPECT_EQ(Reported("FteNode1").size(), 1);
    EXPECT_TRUE(Guides().IsShowingGuide() && Guides().IsShowingGuide("bare"));
    FollowGuides(game, 1, 1);
    // Nothing is left to start for "7": "play" has been shown, and "later" was marked as finished
    // through the saveGroup of "bare".
    EXPECT_FALSE(Guides().IsShowingGuide() || Guides().Trigger(GuideTrigger::StoryEnd, "7"));

    game.Restart();
    // Only what was saved survives. "play" has no saveFlag and is open again, while "bare" and its
    // group are still finished.
    EXPECT_TRUE(!Guides().IsFinished("play") && Guides().IsFinished("bare") && Guides().IsFinished("later"));
}

TEST(AGuideOfTheTable, ComesAgainForAnotherPlayerOnTheSamePhone) {
    Guided game(R"([{"id": 1, "guideId": "play", "saveFlag": true, "targetTypes": [2]}])");
    Guides().DebugTrigger(1);
    Guides().FinishCurrent(GuideTargetType::MainPlay);
    EXPECT_TRUE(Guides().IsFinished("play"));
    // Emptying the stored list must be enough. An answer remembered outside the save would keep
    // the guide away from the next player.
    GetStorage<StorageGlobal>().Guide.GuideFinished.Clear();  // as his save has it
    EXPECT_FALSE(Guides().IsFinished("play"));
}

TEST(AGuideOfTheTable, StepsAsideWhileAWindowLiesOverItsTarget) {
    Guided game(R"([{"id": 1, "guideId": "play", "targetTypes": [2]}])");
    Guides().DebugTrigger(1);
    game.Run(0.5f);
    CommonDiscardController::Open();
    game.Run(0.5f);
    // While the window is open the guide asks for no tap, but it is not over: once the window has
    // closed it asks again.
    EXPECT_FALSE(WantedTap());
    game.Back();
    game.Run(1);
    EXPECT_FALSE(IsUp<CommonDiscardController>());
    EXPECT_TRUE(WantedTap() && Guides().IsShowingGuide());
}

TEST(AGuideOfTheTable, ThatAnyTapEndsHandsOnWhatWasMeant) {
    struct Case {
        const char* look;
        Text tapped;
        bool opensLevels, opensSettings;
    };
    const Text Settings = HomePath + "RightGroup/MenuButton/ButtonBg";
    // A tap on the target ends the guide and opens the levels. A tap elsewhere ends it too but is
    // swallowed, unless clearMask is set, in which case it reaches the settings button beneath.
    for (const Case& c : {Case{"", PlayPath, true, false}, Case{"", Settings, false, false},
                          Case{R"("clearMask": true, )", Settings, false, true}}) {
        // Doubled braces stand for themselves and {0} is replaced by the look, so an empty look
        // gives a row that begins with "id".
        Text row =
            Format(R"([{{{0}"id": 1, "guideId": "play", "targetTypes": [2], "clickAnyWhereToFinish": true}}])", c.look);
        Guided game(row);
        Guides().DebugTrigger(1);
        game.Run(0.5f);
        game.Press(c.tapped);
        EXPECT_TRUE(Guides().IsFinished("play"));
        EXPECT_EQ(IsUp<LevelPropertyController>(), c.opensLevels) << row.ToString() << c.tapped.ToString();
        // Home pauses while either window is open, so this also catches a tap that opened the
        // wrong one.
        EXPECT_EQ(Home()->Pausing, c.opensLevels || c.opensSettings) << row.ToString() << c.tapped.ToString();
    }
}

TEST(AGuideOfTheTable, MayStartALevelAndIsNeedlessAfterAnUpgrade) {
    Guided game(
        R"([{"id": 1, "guideId": "go", "triggerPosition": 4, "triggerLimit": 1, "actionTrigger": 1, "actionParam": "1021"}])");
    EXPECT_TRUE(Guides().Trigger(GuideTrigger::FirstOpenUI, ""));
    game.Run(4, 0.05f);
    EXPECT_TRUE(MyMain::myGame().IsInTinyGame());
    // The row has triggerLimit 1. With one shop item at level 1, the trigger that started it
    // before is refused.
    ClientMgr::Instance().UpgradeShopModel->ShopItemList[0]->Level = 1;
    EXPECT_FALSE(Guides().Trigger(GuideTrigger::FirstOpenUI, ""));
}

TEST(AStepOverTheWindows, EndsByAPressOrByItsTime) {
    enum Deed { Inside, Outside, Waits, TargetGoes };
    struct Case {
        WorldGuideDataQV3 step;
        Deed deed;
        const char* calls;
        bool runsOn, isSaved;
    };
    // An inside press ends the step and saves it unless isSave is off. An outside press is only
    // reported while the step is forced, ends it unsaved if it is not, and counts as inside when
    // any touch may finish. Running out of time saves without a call, whereas losing the target
    // ends the step unsaved. Each case is copied because the loop fills in the rest of its step.
    for (Case c : {Case{{}, Inside, "inside post ", false, true},
                   {{.isSave = false}, Inside, "inside post ", false, false},
                   {{}, Outside, "outside ", true, false},
                   {{.forceGuide = false}, Outside, "outside ", false, false},
                   {{.canTouchAnywhere2FinishCurrentSubStep = true}, Outside, "inside post ", false, true},
                   {{.maxWaitTime = 1}, Waits, "", false, true},
                   {{}, TargetGoes, "", false, false}}) {
        SCOPED_TRACE(c.calls);
        Guided game;
        std::string calls;
        c.step.step = GuideStepEnum::E_BoostStore;
        c.step.subStep = 2;
        // A copy of the play button lies over the original, so a tap at the button's pixel hits
        // it, and it can be destroyed without harming the home screen.
        c.step.target = Home()->PlayButton()->node->Copy();
        c.step.callbackInside = [&] { calls += "inside "; };
        c.step.callbackOutside = [&] { calls += "outside "; };
        c.step.postCallback = [&] { calls += "post "; };
        ASSERT_TRUE(StepGuide().TryShowGuide(c.step));
        // While one step is on show, another is refused.
        EXPECT_FALSE(StepGuide().TryShowGuide(c.step));
        game.Tick();
        if (c.deed == Inside || c.deed == Outside)
            game.Tap(c.deed == Inside ? game.PixelOf(PlayPath) : BesideEverything);
        if (c.deed == TargetGoes) c.step.target->Destroy();
        // Slightly longer than the one second of the case that waits, and enough for the others to
        // finish.
        game.Run(1.1f);
        EXPECT_EQ(calls, c.calls);
        EXPECT_EQ(bool(WantedTap()), c.runsOn);
        EXPECT_EQ(StepGuide().IsFinished(c.step.step), c.isSaved);
        // The bool counts as 1 or 0: the tap is reported once when it was taken as inside, and
        // otherwise not at all.
        EXPECT_EQ(Reported("FteTapShopTabBoost").size(), calls.starts_with("inside"));
        EXPECT_FALSE(IsUp<LevelPropertyController>()) << "no touch goes through";
    }
}

TEST(AChainInTheTown, RunsItsStepsCallsOnlyWhatIsAllowedAndResumes) {
    Guided game;
    game.assets.Put("Configs/GuideConfig/worldguide.json", R"({"step": [
        {"Id": 1, "NextId": 2, "HasMask": true, "DialogKey": "UI_button_ok", "NpcType": 1},
        {"Id": 2, "NextId": 3, "ActionType": 1, "ActionParm1": "UIWorld/UIWorldMain", "ActionParm2": "MainGroup/NextLevelButton",
         "ActionParm3": "Count", "ActionParm4": 5, "HasMask": true, "HasArrow": true, "HoleRadius": 60, "CanResume": 1},
        {"Id": 3, "NextId": 99, "ActionType": 1, "ActionParm1": "UIWorld/UIWorldMain", "ActionParm2": "MainGroup",
         "ActionParm3": "Destroy", "HasMask": true},
        {"Id": 7, "ActionType": 5, "ActionParm4": 5, "ActionParm1": "No/Window"},
        {"Id": 8}]})");
    // The table has just been replaced, so it must be read again before any guide starts.
    WorldGuideConfigManager::Instance().ReadData();
    WorldGuideManager& town = *MyMain::myGame().WorldGuideMgr;
    int counted = 0;
    // Steps can call only what is registered here, under the controller's name and the
    // operation's. Count is registered and receives ActionParm4, which is 5, while Destroy in step
    // 3 is not.
    town.Operations["UIWorldMainController.Count"] = [&](Ref<Component>, int number) { counted += number; };
    // Left open on purpose: the chain has to close it to reach the button it points at.
    CommonDiscardController::Open();
    ASSERT_TRUE(town.StartGuide(1, false));
    FollowGuides(game, 1, 1);
    game.Run(0.5f);
    // Step 2 has a mask with a hole, and a tap outside the hole must not move the chain on.
    game.Tap(BesideEverything);
    game.Run(0.1f);
    EXPECT_EQ(town.GetIsRunningGuideId(), 2);
    EXPECT_FALSE(IsUp<CommonDiscardController>());
    EXPECT_EQ(FollowGuides(game, 1), 2);
    EXPECT_EQ(counted, 5);
    // The errors come in this order: step 3 asks for a call that is not registered, and its NextId
    // 99 then leads to a step that the table does not have.
    EXPECT_EQ(game.errors, (std::vector<Text>{"A guide may not call UIWorldMainController.Destroy",
                                              "### GetWorldGuideStepCfg Error ###99"}));
    EXPECT_TRUE(town.IsFinishedGuide(1) && !town.IsFinishedGuide(2) && !town.StartGuide(1, false));
    // Step 2 has CanResume set and does not count as finished, so the chain takes up there again
    // and not at its start.
    EXPECT_TRUE(town.CheckResume() && town.GetIsRunningGuideId() == 2);
    town.Clean();

    // Both give up: one lacks its window, the other shows nothing.
    town.TriggerWorldGuide(WorldGuideStartActionType::SPIN_BET, "5", {}, nullptr, {});
    game.Run(0.5f);
    town.StartGuide(8, false);
    // Eleven seconds are long enough for both to give up. They must count as finished and leave no
    // mask that holds back the player's taps.
    game.Run(11, 0.05f);
    EXPECT_TRUE(town.IsFinishedGuide(7) && town.IsFinishedGuide(8) && game.TakesTaps());
}

}  // namespace
}  // namespace home
