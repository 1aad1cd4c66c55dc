/*
 * Builds levels from the shipped tables, or from rows a test puts in their place, and checks what
 * the constructor gathers: target, time limit, customers, upgrades, progress and boosts paid for.
 * The challenge flag, the activity's level and the event given to it decide which tables and whose
 * kitchen count. ResetLevelConfig and ResetByGame then start another attempt on the same object.
 * The save, the stock of boosts and the managers are shared, so building a level can change more
 * than the level itself.
 */
#include "game/events/no_die/no_die_challenge_config_manager.h"
#include "game/live/activity_type.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/unlimit_buff_model.h"
#include "tests/cooking/level/level_tables.h"

namespace cooking {

using LevelCollectionTest = LevelTablesTest;

TEST_F(LevelCollectionTest, EveryShippedLevelCanBeBuilt) {
    for (const auto& map : MapConfigManager::Instance().MapConfigSets)
        for (const CopyConfig& row : map->CopyConfigs()) {
            LevelCollection level(row.LevelId);
            // Stops at the first level that cannot be built, because the checks below read the
            // rows it should have found.
            ASSERT_TRUE(level.IsPlayable()) << row.LevelId;
            EXPECT_EQ(level.WorldMapConfig->MapId, map->MapID);
            EXPECT_EQ(level.TimelineConfig.LevelId, row.LevelId);
            EXPECT_EQ(level.LevelResult.NeedScore, row.LevelPassValue);
        }
}

TEST_F(LevelCollectionTest, ALevelWithoutRowsIsNotPlayableAndCostsNothing) {
    // One boost is in stock and is asked for in each case, so a level that took payment before
    // finding its rows would leave 0. The cases with 1011 fail because of the challenge flag or
    // the event, not because of the id.
    Stock(BoostTypeEnum::SupperCook, 1);
    struct {
        int levelId;
        bool isChallenge;
        Event event;
    } cases[] = {{1991, false, Event::NONE},
                 {77011, false, Event::NONE},
                 {1011, true, Event::NONE},
                 {1011, false, Event::OPS_EVENT_TYPE_ENDLESS},
                 {1011, false, Event::OPS_EVENT_TYPE_NO_DIE_CHALLENGE},
                 {1011, false, Event::OPS_EVENT_TYPE_POLL}};
    for (auto [levelId, isChallenge, event] : cases)
        EXPECT_FALSE(LevelCollection(levelId, {BoostTypeEnum::SupperCook}, isChallenge, 1, event).IsPlayable());
    EXPECT_EQ(StockOf(BoostTypeEnum::SupperCook), 1);
}

TEST_F(LevelCollectionTest, UpgradesAndProgressCountInThePlayersOwnKitchenOnly) {
    // Upgrades are saved under ids of their own: 101 at level 2 is read back as Patty's level, and
    // 102 at level 1 as that of area 24.
    Pass(1021);
    Upgrade(1, 101, 2);
    Upgrade(1, 102, 1);

    LevelCollection own(CoinLevel);
    EXPECT_EQ(own.FoodLevels.Get(Patty), 2);
    EXPECT_EQ(own.AreaLevels.Get(24), 1);
    EXPECT_EQ(own.MaxLevelId, 1021);
    EXPECT_EQ(own.CurrentUnlockLevelId, 1031);

    // Same level and same save, but the event's kitchen ignores both: Patty is back at 0 and no
    // level counts as passed.
    LevelCollection hat(CoinLevel, {}, false, 0, Event::OPS_EVENT_TYPE_MAGIC_HAT);
    EXPECT_TRUE(hat.IsPlayable());
    EXPECT_EQ(hat.FoodLevels.Get(Patty), 0);
    EXPECT_EQ(hat.MaxLevelId, 0);
}

TEST_F(LevelCollectionTest, ANoDieLevelHasTheChallengesTargetCustomersAndKitchen) {
    auto& challenge = events::no_die::NoDieChallengeConfigManager::Instance();
    // The row gives, in this order, its id, a patience of 25, the forbidden failure, the kind of
    // target, the target of 9 and the limit of 45, and each replaces what the level's own row
    // says.
    challenge.ChallengeLevelConfigs = {{7, 25, FailedType::Scorch, LevelPassType::Dish, 9, 45}};
    challenge.TimelineConfigs = {{7, {{1, {Soda}}}}};
    // Upgrade 101 comes from the challenge and lifts Patty to 1, while the player's own upgrade of
    // 103 must leave Soda at 0.
    challenge.ActivityUpgradeConfigs = {{{"activityLevelId", 7}, {"101", 1}}};
    Upgrade(1, 103, 2);

    LevelCollection level(CoinLevel, {}, false, 7, Event::OPS_EVENT_TYPE_NO_DIE_CHALLENGE);
    EXPECT_EQ(level.CopyConfig.OverlappedDefaultPatience, 25);
    EXPECT_EQ(level.CopyConfig.TimeOut, 45);
    EXPECT_EQ(level.CopyConfig.LevelFailType, List{FailedType::Scorch});
    EXPECT_EQ(level.LevelResult.PassType, LevelPassType::Dish);
    EXPECT_EQ(level.LevelResult.NeedScore, 9);
    EXPECT_EQ(level.TimelineConfig.Infos.size(), 1);
    EXPECT_EQ(level.FoodLevels.Get(Patty), 1);
    EXPECT_EQ(level.FoodLevels.Get(Soda), 0);
    EXPECT_EQ(level.Reason().data1, "7");
}

TEST_F(LevelCollectionTest, AChallengeLevelTakesItsGeneratedTargetStaysUntimedIfItWasAndPaysNoCoins) {
    ShipTable("extralevel", R"([{"LevelId": 1011, "MapId": "1", "LevelPassValue": 5},
                                {"LevelId": 1012, "MapId": "1", "LevelPassValue": 5, "TimeOut": 30}])");
    ShipTable("extraleveltimeline", R"([{"LevelId": 1011}, {"LevelId": 1012}])");
    // The generated target of 40 replaces the shipped 5 in both levels. The generated 70 seconds
    // replace a limit that exists, 30 in level 1012, but give none to 1011, whose row has no
    // TimeOut.
    for (auto [levelId, timeOut] : {std::pair{1011, 0}, {1012, 70}}) {
        StorageExtraModeLevelData& generated = Cook().ExtraMode.LevelDataDic.GetOrAdd(levelId);
        generated.PassNumber = 40;
        generated.OutTime = 70;

        LevelCollection level(levelId, {}, true);
        EXPECT_EQ(level.LevelResult.NeedScore, 40);
        EXPECT_EQ(level.CopyConfig.TimeOut, timeOut);
        level.LevelResult.OnGameEnd();
        EXPECT_EQ(level.LevelResult.RewardCoins, 0);
    }
    // Building a level switches this shared flag: a challenge sets it and the ordinary level below
    // clears it, so it speaks for the level built last.
    EXPECT_TRUE(progress::ExtraModeManager::Instance().IsExtraModeRunning);
    LevelCollection ordinary(CoinLevel);
    EXPECT_FALSE(progress::ExtraModeManager::Instance().IsExtraModeRunning);
}

TEST_F(LevelCollectionTest, ARetryBeginsWithTheRowAsShippedAndAnEmptySheet) {
    LevelCollection level(DishLevel);
    int timeOut = level.CopyConfig.TimeOut;
    // Sets AddTime to 15 and lengthens the limit by the same 15 seconds.
    level.CopyConfig.TimeOut += level.AddTime = 15;
    level.StartTimeoutAfterFirstCustomerShowOrder = true;
    level.LevelResult.OnProvideFood(Soda);
    level.LevelResult.TriggeredFailedType = FailedType::Throw;

    // Both calls make up a retry. The extra time has to go from the row as well as from AddTime,
    // or the limit would grow with each attempt.
    level.ResetLevelConfig(false);
    level.ResetByGame({});
    EXPECT_EQ(level.CopyConfig.TimeOut, timeOut);
    EXPECT_EQ(level.AddTime, 0);
    EXPECT_FALSE(level.StartTimeoutAfterFirstCustomerShowOrder);
    EXPECT_EQ(level.LevelResult.CurrentScore, 0);
    EXPECT_EQ(level.LevelResult.TriggeredFailedType, FailedType::Non);
}

TEST_F(LevelCollectionTest, ChosenBoostsArePaidForUnlessTheyAreFreeAndOnlyThoseAreRefunded) {
    using enum BoostTypeEnum;
    for (BoostTypeEnum boost : {SupperCook, DoubleProfit, InstantCook, AutoServe}) Stock(boost, 5);
    // Makes DoubleProfit free for a while: it counts as used below, yet its stock stays at 5 and
    // SupperCook alone drops to 4.
    progress::UnlimitBuffModel::Instance().SetUnlimitedBuffTime(DoubleProfit_Unlimite, 60'000, {});
    auto stock = [] {
        return List{StockOf(SupperCook), StockOf(DoubleProfit), StockOf(InstantCook), StockOf(AutoServe)};
    };

    LevelCollection level(CoinLevel, {SupperCook, DoubleProfit});
    EXPECT_EQ(stock(), (List{4, 5, 5, 5}));
    EXPECT_TRUE(level.LevelResult.UseSupperCookBoost() && level.LevelResult.UseDoubleCoinBoost());
    EXPECT_FALSE(level.LevelResult.UseInstantBoost() || level.LevelResult.UseAutoServeBoost());

    // A win streak's InstantCook is free as well, so this attempt pays for AutoServe alone.
    level.WinStreakBoosts = {InstantCook};
    level.ResetByGame({InstantCook, AutoServe});
    EXPECT_EQ(stock(), (List{4, 5, 5, 4}));
    EXPECT_TRUE(level.LevelResult.UseInstantBoost() && level.LevelResult.UseAutoServeBoost());
    level.LevelResult.RefundBoosts();
    // The second refund must give nothing, or AutoServe would stand at 6. The SupperCook spent on
    // the attempt before is not given back either.
    level.LevelResult.RefundBoosts();
    EXPECT_EQ(stock(), (List{4, 5, 5, 5}));

    // In this activity the win streak does not pay: InstantCook, free a moment ago, now costs one.
    level.ActivityType = Event::OPS_EVENT_TYPE_NO_DIE_CHALLENGE;
    level.ResetByGame({InstantCook});
    EXPECT_EQ(stock(), (List{4, 5, 4, 5}));
}

}  // namespace cooking
