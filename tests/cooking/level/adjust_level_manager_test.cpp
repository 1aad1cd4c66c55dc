/*
 * Tests how the player's wins and losses tune the coin level. The fixture rewrites the tables of
 * the shared AdjustLevelConfigManager; the tests then build levels, report results to
 * AdjustLevelManager and read back the saved mode and streaks, or the changed patience, tips,
 * combos and timeline. Random choices come from a seeded generator, so a run can be repeated. The
 * managers are singletons, so cases that follow one another call Reset or Clear where an earlier
 * result would get in the way.
 */
#include "game/cooking/level/adjust_level_manager.h"

#include "engine/base/random.h"
#include "game/cooking/level/game_helper.h"
#include "game/progress/extra_mode_manager.h"
#include "tests/cooking/level/level_tables.h"

namespace cooking {

struct DifficultyTest : LevelTablesTest {
    using Mode = AdjustLevelMode;

    DifficultyTest() { Pass(1031); }

    // Every mode is left after three wins or two losses.
    void UseStandards(const Text& rolls = {}, const Text& modes = {}) {
        tables.StandardConfigs.clear();
        for (int mode = int(Mode::Worse); mode <= int(Mode::Best); ++mode)
            tables.StandardConfigs.push_back({mode, 3, 2, rolls, modes, {1}, 100});
    }
    // The coin level is played with this row.
    void UseDifficulty(DifficultyConfig row) {
        // The range covers every roll from 1 to 100, so the mode is settled, and the row is tied
        // to it by its Standard.
        UseStandards("[1,100]", "1");
        row.Standard = 1;
        tables.DifficultyConfigs = {row};
    }
    void PlayLevels(TextView results) {
        for (char result : results) {
            LevelCollection level(CoinLevel);
            result == 'W' ? difficulty.Win() : difficulty.Lose();
        }
    }
    // One customer for each order, three seconds apart.
    List<PlannedCustomer> Adjusted(const List<List<int>>& orders) {
        List<PlannedCustomer> customers;
        for (const List<int>& order : orders) customers.push_back({customers.size(), {3, order}});
        // The temporary level lives until the call has returned, so its CopyConfig stays valid
        // throughout.
        difficulty.AdjustTimeline(LevelCollection(CoinLevel).CopyConfig, customers);
        return customers;
    }

    // Must be declared before the replacement, which is built from it. Assigning a new Random here
    // restarts the draws.
    Random seeded{7};
    ReplacedRandom replaced{seeded};
    AdjustLevelManager& difficulty = AdjustLevelManager::Instance();
    AdjustLevelConfigManager& tables = AdjustLevelConfigManager::Instance();
};

TEST_F(DifficultyTest, RunsOfWinsAndLossesMoveTheSavedMode) {
    UseStandards();
    struct {
        const char* results;
        Mode mode;
        int wins, losses;
    } cases[] = {{"WWLWW", Mode::Normal, 2, 0}, {"WWLWWW", Mode::Better_1, 0, 0},    {"LWL", Mode::Normal, 0, 1},
                 {"LL", Mode::Worse, 0, 0},     {"WWWWWWWWWWWWW", Mode::Best, 4, 0}, {"LLLLL", Mode::Worse, 0, 3}};
    for (auto [results, mode, wins, losses] : cases) {
        SCOPED_TRACE(results);
        difficulty.Reset();
        PlayLevels(results);
        EXPECT_EQ(difficulty.GetAdjustLevelMode(false), mode);
        EXPECT_EQ(int{difficulty.Storage().WinStreakLevels}, wins);
        EXPECT_EQ(int{difficulty.Storage().LoseStreakLevels}, losses);
    }
}

TEST_F(DifficultyTest, WithTheShippedTablesTwoLossesMakeCustomersPatientAndCostNoTips) {
    int patience = LevelCollection(CoinLevel).CopyConfig.OverlappedDefaultPatience;
    PlayLevels("LL");
    LevelCollection level(CoinLevel);
    // Setting the config up again must not lose the added patience.
    level.ResetLevelConfig(false);
    EXPECT_GT(level.CopyConfig.OverlappedDefaultPatience, patience);
    // TipChange is a factor, so a value below 1 would cost the player tips.
    for (const DifficultyConfig& row : tables.DifficultyConfigs) EXPECT_GE(row.TipChange, 1) << row.Id;

    PlayLevels("W");
    EXPECT_EQ(LevelCollection(CoinLevel).CopyConfig.OverlappedDefaultPatience, patience);
}

TEST_F(DifficultyTest, NothingIsTunedOrCountedForBeginnersInChallengesOrInAnEventsRestaurant) {
    UseDifficulty({.PatienceChange = 5});
    CopyConfig row = LevelCollection(CoinLevel).CopyConfig;
    // Answers whether tuning is active and checks that counting goes with it: from a fresh start,
    // a win is recorded exactly when the patience change applies.
    auto isAtWork = [&] {
        difficulty.Reset();
        bool isTuned = difficulty.GetAdjustPatienceChangeValue(row) == 5;
        difficulty.Win();
        EXPECT_EQ(difficulty.Storage().WinStreakLevels == 1, isTuned);
        return isTuned;
    };
    // Each condition is switched on alone and put back before the next. Clearing the upgrades
    // comes last because it is not undone.
    bool& isChallenge = progress::ExtraModeManager::Instance().IsExtraModeRunning;
    int& restaurantType = WorldConfigManager::Instance().WorldConfigs[0].MapConfigs[0].RestaurantType;

    EXPECT_TRUE(isAtWork());
    isChallenge = true;
    EXPECT_FALSE(isAtWork());
    isChallenge = false;
    restaurantType = int(eRestaurantType::SpringDay);
    EXPECT_FALSE(isAtWork());
    restaurantType = int(eRestaurantType::Normal);
    Cook().UpgradeData.MapUpgradeData.Clear();
    EXPECT_FALSE(isAtWork());
}

TEST_F(DifficultyTest, OneRollDecidesAWholeLevel) {
    // The first two ranges pair with modes -1 and 2. The range 61 to 80 has no partner and higher
    // rolls lie in no range; both are expected to leave the mode Normal.
    UseStandards("[1,30];[31,60];[61,80]", "-1;2");
    Map<int, int> levelsByMode;
    for (int played = 0; played < 60; ++played) {
        // Clears the earlier decision so that this level can roll anew; asking twice within the
        // level must then give the same mode.
        difficulty.Clear();
        LevelCollection level(CoinLevel);
        Mode mode = difficulty.GetAdjustLevelMode(true);
        ASSERT_EQ(difficulty.GetAdjustLevelMode(true), mode);
        ++levelsByMode[int(mode)];
    }
    for (Mode mode : {Mode::Worse, Mode::Better_2, Mode::Normal}) EXPECT_GT(levelsByMode.Get(int(mode)), 8);
}

TEST_F(DifficultyTest, TipsAndLongCombosAreChanged) {
    // Combos of 3, 4 and 5 are worth 2, 3 and 5.
    struct {
        // Combos below ComboStart keep their reward, so 3 is worth 2 throughout. A change of -2
        // turns 3 and 5 into 1 and 3, while -5 would go below 1 and stops there. With 4, a combo
        // of 5 rises from 5 to 9 and a combo of 4 stays at 3.
        int change;
        List<int> rewards;
    } cases[] = {{-2, {2, 1, 3}}, {-5, {2, 1, 1}}, {4, {2, 3, 9}}};
    for (const auto& [change, rewards] : cases) {
        UseDifficulty({.TipChange = 1.25f, .ComboStart = 4, .ComboChange = change});
        LevelCollection level(CoinLevel);
        for (int count : {3, 4, 5}) EXPECT_EQ(GameHelper::GetComboReward(level, count), rewards[count - 3]) << change;
        level.LevelResult.BookOrder({{Burger}});
        EXPECT_EQ(level.LevelResult.TipCoin, 3);
    }
}

TEST_F(DifficultyTest, SomeOfEachGroupComeEarlierButNeverBeforeTheOneAhead) {
    // Two of each three customers have their wait shortened by more than its 3 seconds, and it
    // stops at 0. A full group therefore sums to the 3 seconds of the one left alone, and the last
    // group, a single customer, sums to 0.
    UseDifficulty({.IntervalGroup = 3, .IntervalGroupChoose = 2, .IntervalChange = -5000});
    List<PlannedCustomer> customers = Adjusted(List<List<int>>(7, {Soda}));
    List<float> secondsByGroup(3, 0.0f);
    for (const PlannedCustomer& customer : customers)
        secondsByGroup[customer.CustomerIndex / 3] += customer.TimelineInfo.Time;
    EXPECT_EQ(secondsByGroup, (List<float>{3, 3, 0}));
}

TEST_F(DifficultyTest, OrdersGrowBySecondPortionsAndNeverShrinkToNothing) {
    // Only orders of one or two foods are in range, so the third keeps its three. A loss stops at
    // one food. Growth repeats foods already ordered, each at most once: with a change of 3, one
    // food becomes two and two become four.
    struct {
        int change;
        List<int> sizes;
    } cases[] = {{-1, {1, 1, 3}}, {1, {2, 3, 3}}, {3, {2, 4, 3}}};
    for (const auto& [change, sizes] : cases) {
        UseDifficulty({.FoodGroup = 3, .FoodGroupChoose = 2, .FoodRange = "[1,2]", .FoodChange = change});
        List<PlannedCustomer> customers = Adjusted({{Soda}, {Soda, Burger}, {Burger, Burger, Burger}});
        for (int i = 0; i < 3; ++i) EXPECT_EQ(customers[i].TimelineInfo.Foods.size(), sizes[i]) << change;
        EXPECT_EQ(customers[0].TimelineInfo.Foods.back(), Soda);
    }
}

TEST_F(DifficultyTest, ChosenCustomersTradePlacesAmongThemselvesAsTheSeedSays) {
    tables.ShuffleConfigs = {{"[1,30]", 2, 4, 2}};
    auto queue = [&](uint64_t seed) {
        // Starting from the same seed makes two calls comparable; without this the second would go
        // on from where the first stopped.
        seeded = Random(seed);
        List<int> indices;
        int chosen = 0;
        for (const PlannedCustomer& customer : Adjusted(List<List<int>>(10, {Soda}))) {
            // The first two places are never chosen, and a customer who is not chosen must still
            // stand at its own index.
            EXPECT_TRUE(customer.IsAdjustShuffle ? indices.size() >= 2 : customer.CustomerIndex == indices.size());
            chosen += customer.IsAdjustShuffle;
            indices.push_back(customer.CustomerIndex);
        }
        // On the first visit nobody is moved; once an entry to the level has been recorded, four
        // are.
        EXPECT_EQ(chosen, GameHelper::GetLevelEnterTime(CoinLevel) > 0 ? 4 : 0);
        return indices;
    };
    List<int> inOrder = queue(1);
    GameHelper::AddLevelEnterTime(CoinLevel);
    List<int> shuffled = queue(1);
    EXPECT_NE(shuffled, inOrder);
    EXPECT_TRUE(std::ranges::is_permutation(shuffled, inOrder));
    // A frame passes in between to show that the order depends on the seed and not on when it is
    // drawn.
    game.Tick();
    EXPECT_EQ(queue(1), shuffled);
}

}  // namespace cooking
