/*
 * Feeds LevelResult a short, fixed course of play and checks the score, the rewards, the verdict
 * and what is reported. Calls follow the order of a level: foods and combos as they happen,
 * BookOrder when a customer is done, OnGameEnd to settle the verdict and the rewards, and
 * SendEvent to tell it to listeners and analytics and to hand out experience. ResetByGame opens a
 * new attempt on the same sheet. The save and the managers outlive a single level, so tests set
 * the values they rely on.
 */
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/core/events/cooking_events.h"
#include "game/core/settings/configuration_controller.h"
#include "game/events/collection_rank/collection_rank_activity_config_manager.h"
#include "game/live/activity_type.h"
#include "tests/cooking/level/level_tables.h"

namespace cooking {

struct LevelResultTest : LevelTablesTest, Object {
    // Three dishes, worth 24 with a tip of 5 and 2 for the combo; then one of two, worth 4 without a tip.
    static void Play(LevelResult& result) {
        // The combos of 1 and 2 pay nothing; the third brings the 2 coins.
        for (int count = 1; count <= 3; ++count) {
            result.OnProvideFood(Burger);
            result.OnCombo(count);
        }
        result.BookOrder({.ServedFoods = {Burger, Burger, Burger}, .Patience = 0.9f});
        result.OnProvideFood(Soda);
        // An unhappy customer with an incomplete order adds the worth of the dish but neither a
        // like nor a served customer.
        result.BookOrder({.ServedFoods = {Soda}, .Patience = 0, .IsHappy = false, .IsProvideAll = false});
    }
    // The score is set to the target after playing, so the win does not depend on what the level
    // counts, while dishes, tips and combos remain those of Play.
    static void Win(LevelResult& result) {
        Play(result);
        result.CurrentScore = result.NeedScore;
        result.OnGameEnd();
    }
    // Adds one listener for each event type given. They share one list, so it also keeps the order
    // in which events of different types arrive.
    template <class... Events>
    void ListenTo() {
        (EventDispatcher::Instance().AddEventListener(this, [this](const Events&) { heard.push_back(Events::Name); }),
         ...);
    }

    List<EventName> heard;
};

TEST_F(LevelResultTest, EachKindOfLevelCountsItsOwnScoreAndAllPayForTheSameTakings) {
    // Counted in coins the score is 24 + 5 + 2 + 4 = 35. DoubleProfit doubles all but the combo: 2
    // * (24 + 5 + 4) + 2 = 68. The other targets count 4 dishes, 1 like or 2 combo coins and book
    // no tip. The reward is a fixed part of the level, 30 or 50, plus 15 for the takings, and the
    // boost doubles only the latter.
    struct {
        int levelId;
        LevelPassType target;
        List<BoostTypeEnum> boosts;
        int score, tips, coins;
    } cases[] = {{CoinLevel, LevelPassType::Coin, {}, 35, 5, 30 + 15},
                 {CoinLevel, LevelPassType::Coin, {BoostTypeEnum::DoubleProfit}, 68, 5, 30 + 30},
                 {CoinLevel, LevelPassType::Dish, {}, 4, 0, 30 + 15},
                 {CoinLevel, LevelPassType::Like, {}, 1, 0, 30 + 15},
                 {CoinLevel, LevelPassType::Combocoins, {}, 2, 0, 30 + 15},
                 {1093, LevelPassType::Dish, {}, 4, 0, 50 + 15}};
    for (const auto& [levelId, target, boosts, score, tips, coins] : cases) {
        SCOPED_TRACE(NameOf(target).Chars());
        LevelCollection level(levelId);
        // The target has to be changed before ResetByGame, which starts the sheet from the level's
        // row.
        level.CopyConfig.LevelPassType = target;
        level.ResetByGame(boosts);
        LevelResult& result = level.LevelResult;
        Play(result);
        EXPECT_FALSE(result.OnGameEnd());
        EXPECT_EQ(result.CurrentScore, score);
        EXPECT_EQ(result.TipCoin, tips);
        EXPECT_EQ(result.RewardCoins, coins);
        EXPECT_EQ(result.ServeCustomerCount, 1);
        EXPECT_EQ(result.ServeFoodCountMap, (Map<Text, int>{{"Burger", 3}, {"Soda", 1}}));
    }
}

TEST_F(LevelResultTest, ATipThatIsWholeIsNotRoundedUp) {
    LevelCollection level(CoinLevel);
    // This tip comes to 3 exactly. Tips are rounded up, as the 5 in Play is, so a float product
    // just above 3 would turn into 4 if the rounding did not allow for it.
    level.LevelResult.BookOrder({.ServedFoods = {Burger, Burger, Burger, Patty}, .Patience = 0.5f});
    EXPECT_EQ(level.LevelResult.TipCoin, 3);
}

TEST_F(LevelResultTest, ALevelIsWonAtItsTargetUnlessAFailureStands) {
    LevelCollection level(DishLevel);
    LevelResult& result = level.LevelResult;
    result.CurrentScore = result.NeedScore - 1;
    EXPECT_FALSE(result.IsLevelSuccess());
    result.OnProvideFood(Soda);
    EXPECT_TRUE(result.IsLevelSuccess());

    result.TriggeredFailedType = FailedType::Scorch;
    // A boost lifts only the failure it is meant for: more time leaves the burnt dish standing,
    // and the level is lost with its target reached. Resurgence clears it, and the score counts
    // again.
    result.OnUseBoost(BoostTypeEnum::AddTime);
    EXPECT_FALSE(result.OnGameEnd());
    result.OnUseBoost(BoostTypeEnum::Resurgence);
    EXPECT_TRUE(result.OnGameEnd());
}

TEST_F(LevelResultTest, AnEndlessLevelIsLostOnlyWhileItCouldGoOn) {
    LevelCollection level(CoinLevel);
    level.ActivityType = Event::OPS_EVENT_TYPE_ENDLESS;
    // No score is needed here: without a failure the end of an endless level is a win.
    EXPECT_TRUE(level.LevelResult.OnGameEnd());
    level.LevelResult.TriggeredFailedType = FailedType::Angry;
    EXPECT_FALSE(level.LevelResult.OnGameEnd());
    // With this many second chances used the level cannot go on, so the same failure no longer
    // makes it a loss.
    GameStaticMemberManager::Instance().SecondChanceBoostTime = 99;
    EXPECT_TRUE(level.LevelResult.OnGameEnd());
}

TEST_F(LevelResultTest, SmilesAreCollectedFromTheRankingsPatienceOn) {
    events::collection_rank::CollectionRankActivityConfigManager::Instance().CollectionRankActivityConfigs = {
        {.CollectionType = 1, .CollectionSmileRatio = 0.5f}};
    for (auto [event, smiles] : {std::pair{Event::OPS_EVENT_TYPE_COLLECTION_RANK, 2}, {Event::NONE, 0}}) {
        LevelCollection level(CoinLevel, {}, false, 0, event);
        // The ratio of 0.5 is included: 0.49 brings no smile, 0.5 and 1.0 bring one each. Without
        // the event the same orders bring none.
        for (float patience : {0.49f, 0.5f, 1.0f}) level.LevelResult.BookOrder({{Soda}, patience});
        EXPECT_EQ(level.LevelResult.CurrentSmileCount, smiles);
    }
}

TEST_F(LevelResultTest, GemsAndKeysAreNotGivenForAReplay) {
    LevelCollection first(CoinLevel), third(LikeLevel);
    Win(first.LevelResult);
    Win(third.LevelResult);
    EXPECT_EQ(first.LevelResult.RewardFragment, 1);
    EXPECT_EQ(third.LevelResult.RewardDiamond, 1);

    // Marks the level as one played again; the same win then brings no fragment.
    Cook().ReunlockLevelIds.Add("1011");
    first.ResetByGame({});
    Win(first.LevelResult);
    EXPECT_EQ(first.LevelResult.RewardFragment, 0);
}

TEST_F(LevelResultTest, AVideoDoublesTheCoinsOfAWinOnly) {
    LevelCollection level(CoinLevel);
    LevelResult& result = level.LevelResult;
    Play(result);
    result.OnGameEnd();
    // The level is lost at this point, so the video changes nothing and the 45 coins stay.
    result.OnWatchVideo();
    EXPECT_EQ(result.RewardCoins, 45);
    // With a target of 0 the same sheet is a win. OnGameEnd works the reward out anew and does not
    // add to it, so the video doubles 45 to 90.
    result.NeedScore = 0;
    result.OnGameEnd();
    result.OnWatchVideo();
    EXPECT_EQ(result.RewardCoins, 90);
}

TEST_F(LevelResultTest, AWinGivesExperienceOnceToEachUpgradeOnOffer) {
    StorageCookUpgradeData& kitchen = Cook().UpgradeData.MapUpgradeData.GetOrAdd("1");
    // Upgrade 101 gets no experience at level 2, while 102 at level 1 still does: its 10 become
    // 13. Those without an entry start from nothing and get 3.
    kitchen.UpgradeLevels.Set("101", 2);
    kitchen.UpgradeLevels.Set("102", 1);
    kitchen.CookerExps.Set("102", 10);

    LevelCollection level(CoinLevel);
    // An attempt that was not won gives nothing, yet it uses up the telling; ResetByGame is needed
    // before the win can be told.
    level.LevelResult.SendEvent(false);
    level.ResetByGame({});
    Win(level.LevelResult);
    level.LevelResult.SendEvent(false);
    // Told again, the same win must add nothing, or 102 would stand at 16.
    level.LevelResult.SendEvent(false);

    EXPECT_EQ(kitchen.CookerExps.Keys(), (List<Text>{"102", "103", "104", "105"}));
    EXPECT_EQ(kitchen.CookerExps.Get("102"), 13);
    EXPECT_EQ(kitchen.CookerExps.Get("103"), 3);
    EXPECT_EQ(kitchen.UpgradeLevels.Get("102"), 1);
    // The default of -1 shows that there is now an entry at level 0, not merely a missing one.
    EXPECT_EQ(kitchen.UpgradeLevels.Get("103", -1), 0);
}

TEST_F(LevelResultTest, TheEndIsToldOnceAnAttempt) {
    ListenTo<PassCheckPointEvent, LevelResultEvent, AddComboCoinEvent, ServeCustomerEvent, GetComboEvent, DishSentEvent,
             LikeReceivedEvent, AddTipCoinEvent>();
    LevelCollection won(CoinLevel), lost(LikeLevel);
    Win(won.LevelResult);
    // Each level is told twice and heard once. The win begins with PassCheckPointEvent, which the
    // loss does not have; the tip belongs to the level that counts coins, the like to the one that
    // counts likes.
    for (LevelCollection* level : {&won, &won, &lost, &lost}) level->LevelResult.SendEvent(false);
    game.Tick();

    EXPECT_EQ(heard, (List<EventName>{PassCheckPointEvent::Name, LevelResultEvent::Name, AddComboCoinEvent::Name,
                                      ServeCustomerEvent::Name, GetComboEvent::Name, DishSentEvent::Name,
                                      AddTipCoinEvent::Name, LevelResultEvent::Name, AddComboCoinEvent::Name,
                                      ServeCustomerEvent::Name, GetComboEvent::Name, DishSentEvent::Name,
                                      LikeReceivedEvent::Name}));
}

TEST_F(LevelResultTest, AnalyticsHearHowEachAttemptEnded) {
    struct {
        bool isWon, isQuit;
        FailedType failure;
        const char *result, *reason;
        uint32_t coins;
    } cases[] = {{true, false, FailedType::Non, "pass", "", 45},
                 {false, true, FailedType::Non, "quit", "quit", 0},
                 {false, false, FailedType::Non, "fail", "target", 0},
                 {false, false, FailedType::Throw, "fail", "throw", 0},
                 {false, false, FailedType::Scorch, "fail", "burn", 0},
                 {false, false, FailedType::Angry, "fail", "customer_leave", 0}};
    // A reference into the manager, so it shows the current attempt in each round without being
    // fetched again.
    const LevelInfo& info = GameBIManager::Instance().LevelInfo;
    uint32_t entries = 0;
    for (auto [isWon, isQuit, failure, outcome, reason, coins] : cases) {
        // Set to 3 so that the reset to 0 by EnterLevel can be seen. The largest combo is cleared
        // there too, or the 3 of the round before would remain.
        GameStaticMemberManager::Instance().SecondChanceBoostTime = 3;
        GameBIManager::Instance().EnterLevel(CoinLevel, entries > 0);
        EXPECT_EQ(GameStaticMemberManager::Instance().SecondChanceBoostTime, 0);
        EXPECT_EQ(info.comboMax, 0u);

        LevelCollection level(CoinLevel);
        LevelResult& result = level.LevelResult;
        Play(result);
        // Play makes 35 coins, which misses the target. Lowering that to 0 wins the first case,
        // and the third, lost without a failure, is put down to the target.
        if (isWon) result.NeedScore = 0;
        result.TriggeredFailedType = failure;
        result.OnGameEnd();
        result.SendEvent(isQuit);

        EXPECT_EQ(info.levelResult, outcome);
        EXPECT_EQ(info.failReason, reason);
        // Analytics get the coins of a win only, although the sheet of a lost level shows a reward
        // as well.
        EXPECT_EQ(info.coin, coins);
        EXPECT_EQ(info.levelMode, "E_Coin");
        EXPECT_EQ(info.comboMax, 3u);
        EXPECT_EQ(info.enterMode, entries > 0 ? "retry" : "entry");
        // The entries of the same level are counted on from one attempt to the next, beginning at
        // 1.
        EXPECT_EQ(info.enterTime, ++entries);
    }
}

TEST_F(LevelResultTest, OnlyADevelopmentBuildCanForceAWin) {
    for (auto [version, isWon] : {std::pair{VersionStatus::RELEASE, false}, {VersionStatus::DEBUG, true}}) {
        ConfigurationController::Instance().version = version;
        LevelCollection level(DishLevel);
        // Two things stand against the win, a failure and a score of 0. The debug build overrides
        // both, while in a release build the call leaves the verdict as it was.
        level.LevelResult.TriggeredFailedType = FailedType::Throw;
        level.LevelResult.DebugForceSuccess();
        EXPECT_EQ(level.LevelResult.OnGameEnd(), isWon);
    }
}

}  // namespace cooking
