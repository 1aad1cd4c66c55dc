/*
 * Runs cooking levels with teaching switched on and checks when a tutorial starts, which taps it
 * lets through and what state it leaves behind. The tests of TheLevelTutorial mostly put their own
 * groups and steps into GameGuideConfigManager through TaughtLevel and send events straight to the
 * manager. The tests of TheShippedLevelTutorials keep the loaded tables and act as the player,
 * largely through FollowGuides. A finished tutorial is remembered in the save, so a test that
 * wants the same group twice has to clear that record in between.
 */
#include <gmock/gmock.h>

#include "engine/ui/label.h"
#include "game/account/windows/choose_progress_controller.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/guide/game_guide_config_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/stations/cook_component.h"
#include "game/cooking/stations/plate_component.h"
#include "game/core/settings/small_food_helper.h"
#include "game/guide/guide_mask.h"
#include "game/guide/guide_widgets.h"
#include "game/services/set_model.h"
#include "game/store/store_ui_model.h"
#include "game/ui/ui_root.h"
#include "tests/cooking/level_game.h"
#include "tests/support/follow_guides.h"
#include "tests/support/reports.h"

namespace cooking {
namespace {

using enum GameGuideEventTypeEnum;

// Looked up at each call and not kept, since several tests build one game after another.
GameGuideManager& Tutorial() { return *MyMain::myGame().GameGuideMgr; }
// The parameter goes unused; it lets the function be handed to LevelGame as its `before` hook.
void Teach(TestGame&) { Teaching::Instance().IsOff = false; }

// A running level in which these are the only tutorials.
struct TaughtLevel : LevelGame {
    // The base class builds the level before this body runs, so the tables are replaced under a
    // level that already exists, and teaching is switched on only once they are in place.
    TaughtLevel(int levelId, List<GameGuideGroup> groups, List<GameGuideStep> steps) : LevelGame({.levelId = levelId}) {
        GameGuideConfigManager::Instance().GuideGroups = groups;
        GameGuideConfigManager::Instance().GuideSteps = steps;
        Teach(*this);
    }
};

// Its GroupId ties it to a group with Id 1, so a test that uses it must give its group that Id.
const GameGuideStep WaitsForTap{.StepId = 1, .GroupId = 1, .FinishType = int(TouchAny), .HasMask = true};

// Sends every case's event twice to one shared level. Whatever a case could leave behind, such as
// the group, the saved record and the mode, is therefore set anew before its first event.
TEST(TheLevelTutorial, StartsOnlyWhereItsGroupFits) {
    struct Case {
        GameGuideGroup group;
        GuideGameEvent event;
        // What the second event does, with the save left as the first round made it. By default a
        // tutorial that has been shown stays away.
        bool starts, startsAgain = false;
        GameGuideActionType mode = GameGuideActionType::Normal;
    };
    // The level asks for dishes, and nothing may burn in it.
    const Case cases[] = {
        {{.TriggerValue1 = "1033", .TriggerValue2 = "0"}, GuideGameEvent(LevelStart, 1033), true},
        {{.TriggerValue1 = "1032", .TriggerValue2 = "0"}, GuideGameEvent(LevelStart, 1033), false},
        {{.TriggerValue1 = "1032", .TriggerValue2 = "1"}, GuideGameEvent(LevelStart, 1033), true},
        {{.TriggerValue1 = "1033", .TriggerValue2 = "1"}, GuideGameEvent(LevelStart, 1033), false},
        {{.TriggerValue1 = "1041", .TriggerValue2 = "-1"}, GuideGameEvent(LevelStart, 1033), true},
        {{}, GuideGameEvent(LevelStart, 1033), false},
        {{.TriggerValue1 = "120"}, GuideGameEvent(DropFood, 121), false},
        {{.FailedType = 2, .PassType = 1}, GuideGameEvent(DropFood), true},
        {{.FailedType = 3}, GuideGameEvent(DropFood), false},
        {{.PassType = 2}, GuideGameEvent(DropFood), false},
        {{}, GuideGameEvent(FoodBurn), false},
        {{}, GuideGameEvent(FoodDone), false},
        {{}, GuideGameEvent(NoTime), true, true},
        {{}, GuideGameEvent(DropFood), true, true, GameGuideActionType::Unlimit},
        {{}, GuideGameEvent(NoTime), false, false, GameGuideActionType::Ignore},
    };
    TaughtLevel game(1033, {}, {WaitsForTap});
    for (const Case& c : cases) {
        SCOPED_TRACE(&c - cases);
        GameGuideGroup group = c.group;
        group.Id = 1;
        group.TriggerType = int(c.event.GuideEventType);
        GameGuideConfigManager::Instance().GuideGroups = {group};
        // Without this, a tutorial shown in the case before would count as seen and keep this one
        // from starting.
        GameHelper::SaveGameGuide(1, false);
        Tutorial().SetGameGuideActionType(c.mode);
        for (bool starts : {c.starts, c.startsAgain}) {
            // A fresh copy for each round, because EndAction holds a reference to this round's
            // hasEnded and must not outlive it.
            GuideGameEvent event = c.event;
            bool hasEnded = false;
            event.EndAction = [&] { hasEnded = true; };
            Tutorial().OnGameEvent(event);
            EXPECT_EQ(Tutorial().IsRunning, starts);
            // When no tutorial starts, EndAction has to run at once, or whoever sent the event
            // would wait for an end that never comes. When one starts, it must hold back until
            // OnGuideEnded.
            EXPECT_NE(hasEnded, starts);
            Tutorial().OnGuideEnded();
            EXPECT_TRUE(hasEnded);
        }
    }
}

TEST(TheLevelTutorial, SpeaksOfAsManyTapsAsThePlayerHasChosen) {
    TaughtLevel game(1021, {{.Id = 1, .TriggerType = int(DropFood)}},
                     {{.StepId = 1, .GroupId = 1, .FinishType = int(TouchAny), .DialogKey = "&key.level_guide_901"}});
    for (bool takesThree : {false, true}) {
        services::SetModel::Instance().SetTripleClick(takesThree);
        // The first round leaves the group seen; cleared, it can speak again under the other
        // setting.
        GameHelper::SaveGameGuide(1, false);
        Tutorial().OnGameEvent(GuideGameEvent(DropFood));
        Ref speech = UIRoot::Instance().node->GetBelow<GuideNpcSay>();
        EXPECT_THAT(speech->node->GetBelow<Label>()->text->View(),
                    testing::HasSubstr(takesThree ? "Three taps" : "double tap"));
        Tutorial().OnGuideEnded();
    }
}

TEST(TheLevelTutorial, LetsOnlyTheTapInItsHoleThroughAndCountsItOnlyAfterItsTime) {
    // The steps are listed backwards, yet the one with StepId 1 comes first: the mask checks below
    // rely on that.
    TaughtLevel game(
        1021, {{.Id = 1, .TriggerType = int(DropFood), .AreaList = {41}, .FoodList = {120}, .BlackAreaList = {52}}},
        {{.StepId = 2, .GroupId = 1, .FinishType = int(TouchArea), .FinishParm1 = "52,11", .FreeClick = true},
         {.StepId = 1,
          .GroupId = 1,
          .FinishType = int(TouchHole),
          .HasMask = true,
          .HoleBindType = 1,
          .HoleBindValue = 51,
          .HoleRadius = 50,
          .FixedDuration = 1.5f}});
    auto plate = [&](int index) { return game.Level().DeskCtr->PlateComponents[index]->CurrentFoodId; };
    Tutorial().OnGameEvent(GuideGameEvent(DropFood));
    // This tap comes before the 1.5 seconds of FixedDuration are over. It reaches the tub and lays
    // a bun, but the step goes on.
    game.TapStation("BunTub");
    game.Run(1.5f);
    Ref<guide::GuideMask> mask = game.Find("Main/UI")->AllBelow<guide::GuideMask>().back();
    // The material's _Center places the hole that is drawn. It has to agree with the Hole node, or
    // the picture and the node part ways.
    Vec4 drawn = mask->node->Find("Mask")->Get<Graphic>()->OwnMaterial()->GetVector("_Center");
    EXPECT_EQ(Vec2(drawn.x, drawn.y), mask->node->Find("Hole")->LocalPosition().XY());
    // Outside the hole: the mask stays and area 21 remains idle, so no patty was laid.
    game.TapStation("PattyTub");
    EXPECT_TRUE(Tutorial().HasMask() && game.Level().DeskCtr->GetAreaById(21)->IsIdle());
    game.TapStation("BunTub");
    // Two buns and an empty third plate show that both taps on the bun tub arrived, the early one
    // too, though only the later one ended the step.
    EXPECT_TRUE(!Tutorial().HasMask() && plate(0) == 101 && plate(1) == 101 && plate(2) == 0);

    // The group's lists still hold in its second step: area 41 refuses to add 105 and provides 120
    // but not 121, while area 42, which isn't listed, may add 105.
    EXPECT_FALSE(Tutorial().CheckIfCanAddChildFood(41, 105) || Tutorial().CheckIfCanProvideFood(41, 121));
    EXPECT_TRUE(Tutorial().CheckIfCanAddChildFood(42, 105) && Tutorial().CheckIfCanProvideFood(41, 120));
    // IsRunning is checked before each tap, so a step that ends too early is reported with the
    // station that comes next. The last tap, on Drink1, is the one that ends it.
    for (const char* station : {"PattyTub", "BunTub", "Drink1"}) {
        EXPECT_TRUE(Tutorial().IsRunning) << station;
        game.TapStation(station);
        game.Run(0.1f);
    }
    EXPECT_FALSE(Tutorial().IsRunning);
    EXPECT_TRUE(GameHelper::GetGameGuideState(1));
}

TEST(TheLevelTutorial, OfTheSweetHasAnImpatientGuestAndTakesNoneOfThePlayersOwn) {
    auto own = [] { return StoreUIModel::Instance().BoostCount(int(BoostTypeEnum::SmallFood)); };
    LevelGame game({.levelId = 1041, .before = [](TestGame& game) {
                        // Given before the level begins, so the count of 1 below shows that the
                        // tutorial neither took this one nor added its own to it.
                        StoreUIModel::Instance().AddBoost(int(BoostTypeEnum::SmallFood), 1, {}, true);
                        Teach(game);
                    }});
    game.RunUntil([] { return Tutorial().HasMask(); });
    EXPECT_EQ(own(), 1);
    EXPECT_EQ(game.Level().CustomerMgr->CustomerBornList[0]->PatienceStage, PatienceStageEnum::E_Upset);

    EXPECT_FALSE(SmallFoodHelper::Instance().AutomaticGetSmallFoodSwitch);
    // The switch sits in a shared helper, so a tutorial broken off without restoring it would
    // leave it off for later levels.
    Tutorial().Reset();
    EXPECT_TRUE(SmallFoodHelper::Instance().AutomaticGetSmallFoodSwitch) << "also for who leaves in the middle";
}

TEST(TheLevelTutorial, LetsThePlayerAnswerWhichSaveToKeep) {
    TaughtLevel game(1033, {{.Id = 1, .TriggerType = int(NoTime)}},
                     {{.StepId = 1, .GroupId = 1, .FinishType = int(TouchHole), .HasMask = true}});
    Tutorial().OnGameEvent(GuideGameEvent(NoTime));
    ChooseProgressController::Open({});
    game.Run(1);
    // The mask must still be up here, or the taps that follow would prove nothing about getting
    // past it.
    EXPECT_TRUE(Tutorial().HasMask());
    game.Tap("Main/UI/Canvas/Root/ChooseProgress(Clone)/ChooseProgress/Progress2/ButtonGreen");
    game.Run(1);
    // Cancelling closes the second question and leaves the choice of saves open beneath it.
    game.Tap("Main/UI/Canvas/Root/UIChooseTip(Clone)/Root/ContentGroup/ButtonGroup/CancelButton");
    game.Run(1);
    EXPECT_TRUE(game.Opened<ChooseProgressController>() && !game.Opened<UIChooseTipController>());
}

TEST(TheLevelTutorial, DoesNotSwallowAFailure) {
    TaughtLevel game(1033, {{.Id = 1, .TriggerType = int(AreaWorkStart), .TriggerValue1 = "21"}}, {WaitsForTap});
    game.TapStation("PattyTub");
    // The patty burns while the tutorial waits for its tap. The failure is recorded at once, but
    // the level ends only after the tutorial has been followed.
    game.RunUntil([&] { return game.Result().TriggeredFailedType == FailedType::Scorch; }, 20);
    EXPECT_FALSE(game.Play().HasEnded());
    FollowGuides(game, 0.2f);
    EXPECT_TRUE(game.Play().HasEnded());
}

TEST(TheShippedLevelTutorials, DoNotCoverWhatTheEndOfALevelOpens) {
    LevelGame game({.levelId = 1012});
    Teach(game);
    EventDispatcher::Instance().DispatchEvent(GuideGameEvent(FoodBurn));
    // Sent before another frame has run, so whatever the burnt food brings up meets a level that
    // is already over.
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
    game.Run(0.5f, 0.1f);
    EXPECT_FALSE(Tutorial().IsRunning);
}

TEST(TheShippedLevelTutorials, AllLeaveTheKitchenRunning) {
    for (int levelId : {1012, 1013, 1021, 1023, 1031, 1033, 1041, 1043, 1061, 2011, 2071, 2132, 3011, 4011, 5011}) {
        SCOPED_TRACE(levelId);
        LevelGame game({.levelId = levelId, .before = Teach});
        // A count above 0 proves that a tutorial did come; otherwise the checks below would pass
        // for a level that teaches nothing.
        EXPECT_GT(FollowGuides(game, 6, 6), 0);
        const CustomerManager& guests = *game.Level().CustomerMgr;
        EXPECT_FALSE(Tutorial().IsRunning || game.Play().IsPause || guests.PauseQueue || guests.PauseCustomer);
        if (levelId == 1041) EXPECT_EQ(Reported("ItemChange Boost amount=-1").size(), 1) << "lent, and used";
        EXPECT_EQ(game.errors, std::vector<Text>{});
    }
}

TEST(TheShippedLevelTutorials, ComeOnceButForThatOfCombos) {
    struct Case {
        int levelId, tutorialId;
        bool comesAgain;
    };
    for (Case c : {Case{1023, GameGuideManager::ComboGuideGroupId, true}, Case{1041, 11, false}}) {
        LevelGame game({.levelId = c.levelId, .before = [&](TestGame& around) {
                            Teach(around);
                            // Saved as seen before the level starts. The tutorial of combos comes
                            // in spite of it, number 11 doesn't.
                            GameHelper::SaveGameGuide(c.tutorialId, true);
                        }});
        game.Run(6, 0.1f);
        EXPECT_EQ(Tutorial().CurrentGuideId == c.tutorialId, c.comesAgain);
    }
}

TEST(TheShippedLevelTutorials, ExplainABurntPattyAndThenTheLevelThatItLoses) {
    for (bool isForbidden : {false, true}) {
        LevelGame game({.levelId = isForbidden ? 1033 : 1022, .before = Teach});
        // Gets the opening tutorials out of the way, so that the next one to run is about the
        // burnt patty.
        FollowGuides(game, 1);
        game.TapStation("PattyTub");
        game.RunUntil([] { return Tutorial().IsRunning; }, 20);
        game.Run(1);
        EXPECT_TRUE(game.Play().IsPause && !game.Play().HasEnded());
        // Kept now, because the taps below may end the tutorial.
        int tutorialId = Tutorial().CurrentGuideId;
        for (int tap = 0; tap < (isForbidden ? 1 : 2); ++tap) game.Tap(WantedTap().value().pixel);
        game.Run(0.1f);
        EXPECT_EQ(game.Play().HasEnded(), isForbidden);
        // In level 1022 play goes on and the tutorial counts as seen. In 1033 the level is lost
        // and it stays unsaved, so it can explain again at the next try.
        EXPECT_NE(GameHelper::GetGameGuideState(tutorialId), isForbidden);
        EXPECT_EQ(
            Reported(isForbidden ? "FteFailBurnFood data1=1033" : "FteThrowBurnedFood data1=1022 data2=102").size(), 1);
    }
}

}  // namespace
}  // namespace cooking
