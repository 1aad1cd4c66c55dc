/*
 * Checks a contest in which a long enough combo in a won level earns a spoon, and spoons open
 * chests. Most tests set the combo record during a level, win at once and watch the result window
 * and the progress strip. The last one calls the model directly with a small table to trace
 * targets, chests and payments win by win.
 */
#include "game/cooking/level/game_bi_manager.h"
#include "game/events/combo_master/combo_master_reward_controller.h"
#include "game/live/activity_type.h"
#include "tests/events/contest_game.h"

namespace events::combo_master::combo_master_test {

struct ComboGame : ContestGame {
    explicit ComboGame(uint32_t spoons) : ContestGame(EActivityType::OPS_EVENT_TYPE_COMBO_MASTER) {
        Master().GetStorageActivityData().SpoonCount = spoons;
    }
    // Sets the record relative to the target of the level being played, so it needs a running
    // level: 0 just reaches the target and -1 misses it by one.
    static void MakeCombo(int beyondTarget) {
        LevelOnTour().ComboMgr->MaxComboRecord = Master().GetTargetComboCount(LevelOnTour().LevelId) + beyondTarget;
    }
};

TEST(TheComboMaster, WarnsOfLosingASpoonAndOpensItsChestOnTheWinWindowAlsoAfterItsEnd) {
    ComboGame game(2);
    int64_t rockets = game.Has(ResourceId::InstantCook);
    game.StartAndSettle();
    EXPECT_TRUE(game.Seen("ComboMaster/ComboMasterInGameSign(Clone)/__ComboDisabledState"));
    EXPECT_TRUE(GameBIManager::Instance().LevelInfo.comboMaster);
    game.MakeCombo(0);
    game.PressExit();
    game.Use("BottomGroup/ContinueButton");
    game.Use("Button/ContinueButton");

    // The event ends while its level is still being played; the spoon and the chest of that level
    // must be given all the same.
    game.End();
    game.WinLevel();
    // The reward is in the balance before the claim button is used, so leaving the window early
    // cannot lose it.
    EXPECT_EQ(game.Has(ResourceId::InstantCook), rockets + 1);
    game.Use("__ClaimButton");
    game.Run(2, 0.1f);
    // Two spoons and the new one make three. The strip still shows the target of the chest just
    // opened, not that of a following one.
    EXPECT_EQ(game.Reads("ComboMasterStartUiSchedule(Clone)/Root/Bar/Text"), "3/3");
    game.Use("ComboMasterStartUiSchedule(Clone)/Root");
    EXPECT_FALSE(game.Seen("Button/UpgradeButton")) << "it gives way to the chests";
    game.PressBack();
    game.GoHomeFromWin();

    game.StartAndSettle();
    EXPECT_FALSE(Master().IsActivityOpened()) << "it is carried on into the next level";
    EXPECT_FALSE(Master().GotNewSpoon()) << "its result would show the last level's spoon";
    game.Restart();
    EXPECT_EQ(Master().GetPlayerSpoonCount(), 3u);
    EXPECT_TRUE(Master().IsChestOpened(0));
}

TEST(TheComboMaster, ShowsItsChestAlsoToWhoPressesBackAndWhenTheNextListHasOtherChests) {
    ComboGame game(2);
    game.StartAndSettle();
    game.MakeCombo(0);
    WinAtOnce();
    game.RunUntil([] { return bool(OpenedWindow<ComboMasterRewardController>()); });
    game.PressBack();
    game.RunUntil([&] { return bool(game.Seen("__ClaimButton")); });
    // Replaces the chests while the window is open. The strip must keep the target it was opened
    // with, 3, and not take up the 50 of the new list.
    ComboMasterActivityConfigManager::Instance().ChestConfigs = {{.Id = 9, .SpoonTarget = 50}, {.Id = 10}};
    game.PressBack();
    game.Run(2, 0.1f);
    EXPECT_EQ(game.Reads("ComboMasterStartUiSchedule(Clone)/Root/Bar/Text"), "3/3");
}

TEST(TheComboMaster, GivesNoSpoonForAShorterCombo) {
    ComboGame game(2);
    game.StartAndSettle();
    game.MakeCombo(-1);
    WinAtOnce();
    game.Run(0.5f, 0.1f);
    EXPECT_TRUE(game.Seen("Result/Missed"));
    game.GoHomeFromWin();
    EXPECT_EQ(Master().GetPlayerSpoonCount(), 2u);
}

TEST(TheComboMaster, SaysNothingAfterALevelThatItHasNoTargetFor) {
    ComboGame game(2);
    // The table has a chest but no level targets, so no result window may open after the win.
    ComboMasterActivityConfigManager::Instance().InitConfigs(R"({"chestconfig": [{"Id": 7, "SpoonTarget": 3}]})");
    game.StartAndSettle();
    WinAtOnce();
    game.Run(1, 0.1f);
    EXPECT_FALSE(OpenedWindow<ComboMasterRewardController>());
    game.GoHomeFromWin();
}

TEST(TheComboMaster, RaisesItsTargetsByStageAndPaysOneChestAWin) {
    ComboGame game(0);
    ComboMasterActivityConfigManager::Instance().InitConfigs(R"({
        "map1config": [{"LevelId": 1, "ComboCount": [2, 9, 4]}, {"LevelId": 2, "ComboCount": [-1]}],
        "map3config": [{"LevelId": 3, "ComboCount": [1]}],
        "chestconfig": [{"Id": 7, "SpoonTarget": 1, "RewardType": [101, 201], "RewardCount": [5]},
                        {"Id": 8, "SpoonTarget": 1, "RewardType": [777, 101], "RewardCount": [1, 10]},
                        {"Id": 9, "SpoonTarget": 2}]})");
    // Level 2 has a target of -1, and level 3 is listed under map3config with no map2config before
    // it; neither counts as an event level.
    EXPECT_FALSE(Master().IsActivityLevel(2));
    EXPECT_FALSE(Master().IsActivityLevel(3));
    int64_t gems = game.Has(ResourceId::Gem);
    struct Win {
        int combo, spoons, chest, gems;
    };
    // The target follows the number of opened chests: 2, then 9, then 4. Combo 2 earns a spoon and
    // opens chest 7. Combo 3 misses the 9, but the spoon already held opens chest 8, which has the
    // same spoon target. Combo 4 earns the second spoon for chest 9. After that even a combo of 9
    // changes nothing. Gems are totals since the start, 5 and then 10 more.
    for (Win win : {Win{1, 0, 0, 0}, {2, 1, 7, 5}, {3, 1, 8, 15}, {4, 2, 9, 15}, {9, 2, 0, 15}}) {
        const Chest* chest = Master().SaveSpoonCount(1, win.combo);
        EXPECT_EQ(chest ? chest->Id : 0, win.chest) << win.combo;
        EXPECT_EQ(int(Master().GetPlayerSpoonCount()), win.spoons) << win.combo;
        EXPECT_EQ(game.Has(ResourceId::Gem), gems + win.gems) << win.combo;
    }
    EXPECT_TRUE(Master().DoesAllChestOpened());
}

}  // namespace events::combo_master::combo_master_test
