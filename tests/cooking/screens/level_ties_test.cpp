// What a level owes to others at its start, in its pause and at its end.
#include <gtest/gtest.h>

#include "game/config/cooking/adjust_level_config_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/adjust_level_manager.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/level_price.h"
#include "game/cooking/results/loss/level_failed_ui_controller.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/cooking/screens/exit_controller.h"
#include "game/cooking/screens/pause_controller.h"
#include "game/cooking/stations/cook_component.h"
#include "game/live/activity_type.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_cook.h"
#include "game/store/store_ui_model.h"
#include "tests/cooking/screens/screen_game.h"

namespace cooking {

// Empty, because the test needs only the address of one to recognise it in the win window.
struct ComboMasterActivityChestConfig {};

namespace {

// Waits for the window, then one second more so that it can settle before the tap. The path is
// relative to the window's node and is turned into a full one, since Tap looks from the root.
template <class Window>
void TapInWindow(ScreenGame& game, TextView path) {
    game.RunUntil([&] { return bool(game.Opened<Window>()); });
    game.Run(1, 0.1f);
    game.Tap(game.Opened<Window>()->node->Find(path)->Path());
}

// The score has to be set before the event goes out, because it decides how the level ends:
// NeedScore makes it a win.
void EndWith(ScreenGame& game, int score) {
    game.Result().CurrentScore = score;
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
}

TEST(TheComboMaster, IsReportedWithTheLevelAndItsChestReachesTheWinWindow) {
    ScreenGame game({.levelId = 1012});
    ComboMasterActivityChestConfig chest;
    game.events.master.isOpen = true;
    game.events.master.chest = &chest;
    // The level began before the master was opened, so it is reset once more for the report to
    // take the master in.
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameReset, List<BoostTypeEnum>());
    EXPECT_TRUE(GameBIManager::Instance().LevelInfo.comboMaster);
    EXPECT_EQ(int(GameBIManager::Instance().LevelInfo.comboMasterStage), 2);

    EndWith(game, game.Result().NeedScore);
    // Compares addresses: the window must get this very chest.
    EXPECT_EQ(game.Opened<LevelWinUIController>()->Chest, &chest);
}

TEST(AnEventsOwnLevel, CostsWhatTheEventAsksAndNoLife) {
    ScreenGame game({.levelId = 1012});
    Text paid = "";
    game.Level().ActivityType = EActivityType::OPS_EVENT_TYPE_NO_DIE_CHALLENGE;
    // The first function is run for the entry and the second for the win. Each adds its word, so
    // the text grows from empty to "entry " to "entry back" and shows the order and that neither
    // ran twice.
    LevelPrice::Instance().OfEvents[game.Level().ActivityType] = {[&](auto&) { paid = paid + "entry "; },
                                                                  [&](auto&) { paid = paid + "back"; }};
    int lives = EnergyModel::Instance().EnergyNumber();
    LevelPrice::PayEntry(game.Level());
    EXPECT_EQ(EnergyModel::Instance().EnergyNumber(), lives);
    LevelPrice::SettleWin(game.Level());
    EXPECT_EQ(EnergyModel::Instance().EnergyNumber(), lives);
    EXPECT_EQ(paid, "entry back");
}

TEST(TheContinuousPass, NamesThePauseWindowBeforeAnyOtherEvent) {
    ScreenGame game({.levelId = 1012});
    game.events.pass.mapId = game.Level().MapId;
    // Without the pass this type would give the window the tournament's title, so both are set to
    // see which one wins.
    game.Level().ActivityType = EActivityType::OPS_EVENT_TYPE_ENDLESS;
    LevelPauseBaseController::Open(&game.Level());
    Text title = game.TextOf(game.Opened<PauseController>()->node->Find("Pause/Title/Title")->Path());
    EXPECT_EQ(title, LocalizationManager::Instance().GetLocalizedStringWithFormat("UI_ContinuousPass_start_title", 3));
}

TEST(ABoostChosenInThePause, ReachesTheStationsAndGetsItsIcon) {
    ScreenGame game({.levelId = 2011});
    // Put in stock first, so the tap on Prop1 chooses the boost and doesn't lead to buying it.
    StoreUIModel::Instance().AddBoost(int(BoostTypeEnum::SupperCook), 1, {}, false);
    EXPECT_EQ(game.ShownOf("Buff", {"Buff1"}), "");
    Ref<Node> station = game.Level().DeskCtr->CookComponents[0]->node;
    // Gives the station an inactive copy of its Normal node under the name Ultra. The boost
    // switches a node of that name on, which is how the test sees that it reached the station.
    Ref<Node> ultra = station->Find("Normal")->Copy();
    ultra->SetName("Ultra");
    ultra->SetActive(false);

    LevelPauseBaseController::Open(&game.Level());
    TapInWindow<PauseController>(game, "Pause/PropsGroup/Prop1");
    // Choosing alone changes nothing in the level; the boost is applied when the player continues.
    TapInWindow<PauseController>(game, "Pause/Button/ContinueButton");
    EXPECT_EQ(game.ShownOf("Buff", {"Buff1"}), "Buff1");
    EXPECT_TRUE(ultra->IsActive());
}

TEST(TheDifficulty, HearsOfAWinALossAndAQuit) {
    // The play function ends a level in its own way; wins and losses are the two streak lengths
    // expected after that single level.
    struct Case {
        const char* end;
        void (*play)(ScreenGame&);
        int wins, losses;
    };
    // Quitting goes through two windows, the pause and then the question, and counts as a loss
    // like a failed level.
    const Case cases[] = {{"win", [](ScreenGame& game) { EndWith(game, game.Result().NeedScore); }, 1, 0},
                          {"loss", [](ScreenGame& game) { LevelFailedUIController::Open(&game.Level()); }, 0, 1},
                          {"quit",
                           [](ScreenGame& game) {
                               LevelPauseBaseController::Open(&game.Level());
                               TapInWindow<PauseController>(game, "Pause/Button/ExitButton");
                               TapInWindow<ExitController>(game, "Exit/Button");
                           },
                           0, 1}};
    for (const Case& one : cases) {
        // A new game for each case, so that no streak carries over and a 1 can only come from this
        // ending.
        ScreenGame game({.levelId = 2011});
        one.play(game);
        EXPECT_EQ(int{AdjustLevelManager::Instance().Storage().WinStreakLevels}, one.wins) << one.end;
        EXPECT_EQ(int{AdjustLevelManager::Instance().Storage().LoseStreakLevels}, one.losses) << one.end;
    }
}

TEST(TheDifficulty, ChangesTheOrdersOfARealLevel) {
    // Counts the items ordered in the level and takes off the extra ones that the tables should
    // have added, one lot of more per customer. With 10 customers and 14 items at 0, a change of 1
    // should give 24, and 24 - 10 is 14 again, so both calls return the same number.
    auto itemsOrdered = [](int more) {
        // The tables are replaced before the level is set up, because the orders are made from
        // them when the queue is filled.
        ScreenGame game({.levelId = 2011, .before = [more](TestGame&) {
                             AdjustLevelConfigManager& tables = AdjustLevelConfigManager::Instance();
                             const CopyConfig& level = *CommonUtils::GetLevelCfgByLevelId(2011);
                             tables.UserGroupConfigs.clear();
                             tables.StandardConfigs = {{0, 9, 9, "[1,100]", "1", {2}, 100}};
                             // The row takes its pass type and time limit from the level itself so
                             // that it applies to it. FoodChange is the only value that differs
                             // between the two runs.
                             tables.DifficultyConfigs = {{.LevelPassType = level.LevelPassType,
                                                          .HasTimelimit = level.TimeOut > 0,
                                                          .Standard = 1,
                                                          .FoodGroup = 1,
                                                          .FoodGroupChoose = 1,
                                                          .FoodRange = "[1,9]",
                                                          .FoodChange = more}};
                         }});
        int items = 0;
        for (Ref<Customer> customer : game.Level().CustomerMgr->CustomerWaitQueue)
            items += customer->TimelineInfo.Foods.size();
        return items - more * game.Level().CustomerMgr->CustomerWaitQueue.size();
    };
    EXPECT_EQ(itemsOrdered(1), itemsOrdered(0));
}

}  // namespace
}  // namespace cooking
