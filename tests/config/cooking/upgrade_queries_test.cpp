/*
 * Checks which upgrades of a map a player can pay for, which one is recommended, how many levels
 * have been bought and at which level an upgrade opens. The fixture ships one upgrade table for
 * map 1 and loads it, and the tests then move the player's coins, upgrade levels and MaxLevel
 * around that table. The queries read this shared state, so the order of the setters within a test
 * matters.
 */
#include "game/progress/upgrade_queries.h"

#include "game/config/cooking/level_progress.h"
#include "game/core/resource_id.h"
#include "game/progress/cooking_data_utils.h"
#include "game/save/storage_currency.h"
#include "tests/config/cooking/cooking_tables.h"

namespace config {

class UpgradeQueries : public CookingTablesTest {
protected:
    UpgradeQueries() {
        // The row of an upgrade's current level holds the price of the next step: upgrade 1 costs
        // 100 at level 0 and 300 at level 1. Its row for level 2 has no price, as there is nothing
        // further to buy.
        Ship("Map1Config/upgrade", R"([
            {"Id": 1, "Level": 0, "Cash": 100, "RecommendLevel": 1021, "RecommendPriority": 5},
            {"Id": 1, "Level": 1, "Cash": 300, "RecommendLevel": 1011},
            {"Id": 1, "Level": 2},
            {"Id": 2, "Level": 0, "Type": 1, "Cash": 200, "RecommendLevel": 1021, "RecommendPriority": 9},
            {"Id": 2, "Level": 1, "Type": 1, "Cash": 400, "RecommendLevel": 1061},
            {"Id": 2, "Level": 2, "Type": 1},
            {"Id": 3, "Level": 0, "UnlockLevelId": 1031, "Cash": 1, "RecommendLevel": 1011},
            {"Id": 3, "Level": 1, "UnlockLevelId": 1031}])");
        Load();
        Cook().MaxLevel = 1011;
    }
    static void SetCoins(int coins) {
        GetStorage<StorageCurrency>().UserResourceDic.GetOrAdd(int(ResourceId::Coin)).SetValue(coins);
    }
    static void SetLevel(const Text& upgrade, int level) {
        Cook().UpgradeData.MapUpgradeData.GetOrAdd("1").UpgradeLevels.Set(upgrade, level);
    }
};

TEST_F(UpgradeQueries, OnOfferIsTheNextStepThatIsReachedAndCanBePaid) {
    EXPECT_TRUE(CommonUtils::GetCanLevelUpCookers(1).empty());
    SetCoins(100);
    EXPECT_EQ(CommonUtils::GetCanLevelUpCookers(1), List<int>{1});
    SetLevel("1", 1);
    // One coin short of the 300 for upgrade 1, but enough for the 200 of upgrade 2.
    SetCoins(299);
    EXPECT_EQ(CommonUtils::GetCanLevelUpCookers(1), List<int>{2});
    SetLevel("1", 2);
    SetCoins(9999);
    // Upgrade 3 costs a single coin and was held back by its UnlockLevelId of 1031 alone. Upgrade
    // 1 is at its last level, so even 9999 coins don't bring it back.
    Cook().MaxLevel = 1031;
    EXPECT_EQ(CommonUtils::GetCanLevelUpCookers(1), List<int>({2, 3}));
    EXPECT_TRUE(CommonUtils::GetCanLevelUpCookers(0).empty());
}

TEST_F(UpgradeQueries, TheEarliestRecommendationWinsThenTheHighestPriority) {
    EXPECT_EQ(CommonUtils::GetRecommendCookerId(1), 0);
    CommonUtils::LevelPassed(1011);
    // Upgrades 1 and 2 both name 1021, so priority 9 beats 5.
    EXPECT_EQ(CommonUtils::GetRecommendCookerId(1), 2);
    SetLevel("1", 1);
    // At level 1 the row of upgrade 1 names 1011, which is earlier than 1021, so its missing
    // priority doesn't count.
    EXPECT_EQ(CommonUtils::GetRecommendCookerId(1), 1);
    SetLevel("1", 2);
    SetLevel("2", 1);
    EXPECT_EQ(CommonUtils::GetRecommendCookerId(1), 0);
}

TEST_F(UpgradeQueries, TotalsKeepDishesFromCookersAndPassOverUnknownIds) {
    SetLevel("1", 2);
    SetLevel("2", 1);
    SetLevel("3", 1);
    // The table has no upgrade 77, so its two levels go into neither total: dishes are 2 + 1,
    // cookers 1.
    SetLevel("77", 2);
    CommonUtils::UpgradeTotals totals = CommonUtils::GetUpgradeTotalLevelInMap(1);
    EXPECT_EQ(totals.dishes, 3);
    EXPECT_EQ(totals.cookers, 1);
}

TEST_F(UpgradeQueries, AnUpgradeWithoutALevelOfItsOwnOpensWithItsFood) {
    Ship("Map1Config/food", R"([{"Id": 1, "UnlockLevel": 1021}, {"Id": 2, "UnlockLevel": 1031}])");
    Ship("Map1Config/cookareaconfigs", R"([{"AreaId": 5, "SupplyMaterial": 2}])");
    Ship("Map1Config/dishareaconfigs", R"([{"AreaId": 5, "SupplyMaterial": 1}, {"AreaId": 6, "SupplyMaterial": 1}])");
    Ship("Map1Config/trayareaconfigs", R"([{"AreaId": 7, "SupplyMaterials": [2, 1]}])");
    EXPECT_EQ(CommonUtils::GetUnlockLevelId({.AreaIds = {5}, .FoodIds = {1, 2}}, 1), 1021);
    // Area 5 is in two tables, and the cook area's material 2 (1031) wins over the dish area's 1.
    // A tray goes by the first of its materials, and the unknown area 8 gets 1011.
    for (auto [area, level] : {std::pair{5, 1031}, {6, 1021}, {7, 1031}, {8, 1011}})
        EXPECT_EQ(CommonUtils::GetUnlockLevelId({.AreaIds = {area}}, 1), level) << area;
    EXPECT_EQ(CommonUtils::GetUnlockLevelId({.FoodIds = {44}}, 1), 1011);
    EXPECT_EQ(LinesWith("### GetUnlockLevelIdByFoodId Errorr ###44"), 1);
}

}  // namespace config
