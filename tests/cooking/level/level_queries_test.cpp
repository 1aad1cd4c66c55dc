/*
 * Checks the helpers that answer questions about a level: whether a food, area or boost is open,
 * what a dish or combo is worth, which ingredient may join a plate. They read the tables, the
 * player's save and the level handed to them, so tables are replaced before the level is built.
 * Several tests run a list of cases through one question. Two of the helpers do more than answer:
 * UseBoost raises an event on the bus, and GetGameGuideState writes to the save.
 */
#include "game/cooking/level/food_helper.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_helper.h"
#include "game/live/activity_type.h"
#include "game/net/messages/item_changes.h"
#include "tests/cooking/level/level_tables.h"

namespace cooking {

// Is an Object as well, so that a test can register itself as the owner of a listener on the bus.
struct LevelQueriesTest : LevelTablesTest, Object {};

TEST_F(LevelQueriesTest, AFoodOpensAtItsLevelAndThenHasThePlayersUpgrade) {
    Upgrade(1, 106, 2);
    // The upgrade to 2 is already bought, but the lock comes first: Lettuce is locked in 1013 and
    // has its level 2 in 1021. A food without a row counts as locked too, not as level 0.
    EXPECT_EQ(FoodHelper::GetFoodLevel(LevelCollection(1013), Lettuce), FoodHelper::Locked);
    EXPECT_EQ(FoodHelper::GetFoodLevel(LevelCollection(1021), Lettuce), 2);
    EXPECT_EQ(FoodHelper::GetFoodLevel(LevelCollection(1021), Burger), 0);
    EXPECT_EQ(FoodHelper::GetFoodLevel(LevelCollection(1021), 999), FoodHelper::Locked);
}

TEST_F(LevelQueriesTest, ADishIsWorthItsWeightedIngredients) {
    ShipTable("food", R"([
        {"Id": 1, "Price": [3, 4, 9]}, {"Id": 2, "Price": [5, 6, 7]}, {"Id": 3, "Price": [8], "UnlockLevel": 1012},
        {"Id": 4, "Ingredients": [1, 2], "FormulaId": 40}, {"Id": 5, "Ingredients": [1, 1, 3], "FormulaId": 40},
        {"Id": 6, "Ingredients": [1]}, {"Id": 7, "Ingredients": [1]}, {"Id": 8}])");
    ShipTable("formula", R"([{"Id": 40, "OutPut": 4, "Ingredients": [1], "PriceWeights": [2]},
                             {"Id": 60, "OutPut": 6, "Ingredients": [2, 1]}])");
    LevelCollection level(1011);
    // Food 3 is not open before 1012 and is worth 0. Food 4 is 2 * 3 + 5 = 11, since formula 40
    // weighs ingredient 1 double, and food 5 is 2 * 3 + 2 * 3 + 0 = 12. Food 6 names no formula,
    // but 60 puts it out, and it is worth the 5 of food 2, the first ingredient there. No formula
    // puts out food 7, so it is worth 0.
    for (auto [food, price] : {std::pair{1, 3}, {3, 0}, {4, 11}, {5, 12}, {6, 5}, {7, 0}, {8, 0}, {99, 0}})
        EXPECT_EQ(FoodHelper::GetFoodPrice(level, food), price) << food;
    // At level 2 ingredient 1 has its third price, 9, so the dish rises to 2 * 9 + 5 = 23 without
    // being upgraded itself.
    level.FoodLevels[1] = 2;
    EXPECT_EQ(FoodHelper::GetFoodPrice(level, 4), 23);
}

TEST_F(LevelQueriesTest, AnIngredientWaitsForThoseOfAHigherPriority) {
    // A larger number goes first: 2 waits for 1, and 4 waits for both 1 and 2, but not for 3,
    // which has the same priority. Food 5 is not in the recipe and is refused however full the
    // plate is.
    FormulaConfig recipe{.Ingredients = {1, 2, 3, 4}, .Priority = {3, 2, 1, 1}};
    struct {
        List<int> onPlate;
        int child;
        bool mayJoin;
    } cases[] = {{{}, 1, true}, {{}, 2, false}, {{1}, 2, true}, {{1}, 4, false}, {{1, 2}, 4, true}, {{1, 2}, 5, false}};
    for (const auto& [onPlate, child, mayJoin] : cases)
        EXPECT_EQ(FoodHelper::CheckIfCanInsertChildFood(recipe, onPlate, child), mayJoin) << child;
}

TEST_F(LevelQueriesTest, RowsSayWhatAFoodIsFitFor) {
    ShipTable("food",
              R"([{"Id": 1, "Type": "bf", "Servable": 1, "MutexFoodId": [3]}, {"Id": 2, "Type": "e", "Servable": 1},
                          {"Id": 3, "Type": "cf", "Ingredients": [2, 1]}, {"Id": 4, "Type": "d"}])");
    LevelCollection level(1011);
    // Each digit answers one question in the order of the functions below. Food 2 may be provided
    // and yet is no order food, and food 99, which has no row, gets a no to everything.
    for (auto [id, fit] : {std::pair{1, "10011"}, {2, "00010"}, {3, "01000"}, {4, "00100"}, {99, "00000"}}) {
        std::string answers;
        for (auto* ask : {FoodHelper::CheckIfCanProcess, FoodHelper::CheckIfCanMerge, FoodHelper::CheckIsFoodScorched,
                          FoodHelper::CheckIfCanProvide, FoodHelper::CheckIsOrderFood})
            answers += ask(level.MapConfigSet->GetFoodConfigByFoodId(id)) ? '1' : '0';
        EXPECT_EQ(answers, fit) << id;
    }
    // The ingredients of the first food are searched: 3 contains 1, and 1 rules out 3. Asked about
    // food 1 the answer is no, since it has no ingredients and its own list is not looked at.
    EXPECT_TRUE(FoodHelper::CheckIsMutexFood(level, 3, 3));
    EXPECT_FALSE(FoodHelper::CheckIsMutexFood(level, 3, 4));
    EXPECT_FALSE(FoodHelper::CheckIsMutexFood(level, 1, 3));
}

TEST_F(LevelQueriesTest, AnAreaNeedsItsFoodAndItsOwnRule) {
    ShipTable("regionunlock", R"([{"Id": 21, "Level": 1}, {"Id": 11, "Level": 1}, {"Id": 41, "LevelId": 1013},
                                  {"Id": 42, "LevelId": 1021}, {"Id": 43, "LevelRange": [1012, 1021]}])");
    // Passing 1013 meets the rule of area 41 even when level 1011 is played, while 42 still waits
    // for 1021.
    Pass(1013);
    Upgrade(1, 102, 1);
    constexpr int Pan = 31, LettuceTub = 53, Locked = FoodHelper::Locked;
    // Areas 21 and 11 have the same rule, yet with only upgrade 102 bought 21 is open and 11 is
    // not. The range of area 43 includes both its ends: 1012 and 1021 are open, 1011 and 1022
    // locked.
    struct {
        int levelId, area, upgrade;
    } cases[] = {{1023, Pan, Locked},   {1031, Pan, 0},     {1013, LettuceTub, Locked},
                 {1021, LettuceTub, 0}, {1011, 21, 1},      {1011, 11, Locked},
                 {1011, 41, 0},         {1011, 42, Locked}, {1011, 43, Locked},
                 {1012, 43, 0},         {1021, 43, 0},      {1022, 43, Locked}};
    for (auto [levelId, area, upgrade] : cases)
        EXPECT_EQ(GameHelper::GetAreaLevel(LevelCollection(levelId), area), upgrade) << levelId << " " << area;
}

TEST_F(LevelQueriesTest, ACombosRewardStaysAtTheLastRows) {
    LevelCollection level(CoinLevel);
    // Nothing is paid below a combo of 3; 5 pays 5 coins, and a longer one keeps paying that.
    for (auto [count, coins] : {std::pair{0, 0}, {2, 0}, {3, 2}, {5, 5}, {7, 5}})
        EXPECT_EQ(GameHelper::GetComboReward(level, count), coins) << count;
}

TEST_F(LevelQueriesTest, ABoostOpensAtItsLevelOrOnceItWasBought) {
    // Builds a new level at each call, so it sees what has changed in the save since the last one.
    auto isOpen = [](Event event) {
        return GameHelper::CheckIsBoostUnlock(LevelCollection(1011, {}, false, 0, event), BoostTypeEnum::SupperCook);
    };
    EXPECT_FALSE(isOpen(Event::NONE));
    Pass(1021);
    EXPECT_TRUE(isOpen(Event::NONE));
    // The player's progress does not count in the event's kitchen, but a boost once bought is open
    // there too.
    EXPECT_FALSE(isOpen(Event::OPS_EVENT_TYPE_MAGIC_HAT));
    store::StoreUIModel::Instance().AddBoost(int(BoostTypeEnum::SupperCook), 1, {ItemChangeReason::Iap}, false);
    EXPECT_TRUE(isOpen(Event::OPS_EVENT_TYPE_MAGIC_HAT));
}

TEST_F(LevelQueriesTest, AFailedLevelGoesOnWithTheBoostThatFitsItsFailure) {
    using enum BoostTypeEnum;
    // Without a time limit more customers help, with one more time does. A failure that the level
    // forbids calls for Resurgence, and one that it does not forbid fits none of the three.
    struct {
        int timeOut;
        FailedType failure;
        List<FailedType> forbidden;
        BoostTypeEnum needs;
    } cases[] = {{0, FailedType::Non, {}, AddCustomer},
                 {90, FailedType::Non, {FailedType::Scorch}, AddTime},
                 {90, FailedType::Scorch, {FailedType::Scorch}, Resurgence},
                 {90, FailedType::Scorch, {}, None}};
    LevelCollection level(CoinLevel);
    for (const auto& [timeOut, failure, forbidden, needs] : cases)
        for (BoostTypeEnum unlocked : {AddCustomer, AddTime, Resurgence}) {
            // Only one boost is on offer at a time, so a yes can come from no other.
            level.BoostConfigs = {{.Id = int(unlocked)}};
            level.CopyConfig.TimeOut = timeOut;
            level.CopyConfig.LevelFailType = forbidden;
            level.LevelResult.TriggeredFailedType = failure;
            EXPECT_EQ(GameHelper::CheckIfCanUseBoostWhenFailed(level), unlocked == needs);
        }
}

TEST_F(LevelQueriesTest, ASingleBoostCostsItsShareOfThePackOrIsNotForSale) {
    LevelCollection level;
    level.BoostConfigs = {{.Id = 1, .CostDiamond = 25, .BuyCount = 2}, {.Id = 2, .CostDiamond = 25}};
    // 25 diamonds for two make 12.5 apiece, which is rounded up to 13. Without a BuyCount there is
    // nothing to divide by, and without a row there is no price; both give nullopt, not 0.
    EXPECT_EQ(GameHelper::GetBoostPriceInGame(level, BoostTypeEnum::SupperCook), 13);
    EXPECT_EQ(GameHelper::GetBoostPriceInGame(level, BoostTypeEnum::DoubleProfit), std::nullopt);
    EXPECT_EQ(GameHelper::GetBoostPriceInGame(level, BoostTypeEnum::InstantCook), std::nullopt);
}

TEST_F(LevelQueriesTest, UsingABoostAsksTheLevelAndLeavesTheStockToIt) {
    List<BoostTypeEnum> asked;
    GameEventDispatcher::Instance().AddListener(GameEventConst::C_UseBoost, this,
                                                [&asked](BoostTypeEnum boost) { asked.push_back(boost); });
    Stock(BoostTypeEnum::AddTime, 1);
    // None is in stock, so the answer is no and the listener is not called.
    EXPECT_FALSE(GameHelper::UseBoost(BoostTypeEnum::AddCustomer));
    EXPECT_TRUE(GameHelper::UseBoost(BoostTypeEnum::AddTime));
    EXPECT_EQ(asked, List{BoostTypeEnum::AddTime});
    // The count adds up both boosts, 0 + 1. The one AddTime is still there after its use, since
    // the listener here only notes the request.
    EXPECT_EQ(GameHelper::GetBoostCount({BoostTypeEnum::AddCustomer, BoostTypeEnum::AddTime}), 1);
}

TEST_F(LevelQueriesTest, ATutorialIsEnteredInTheSaveWhenItIsFirstAskedFor) {
    EXPECT_FALSE(GameHelper::GetGameGuideState(4));
    // The question itself has made the entry, so merely asking changes the save.
    EXPECT_TRUE(Cook().GameGuideData.contains("4"));
    GameHelper::SaveGameGuide(4, true);
    EXPECT_TRUE(GameHelper::GetGameGuideState(4));
}

}  // namespace cooking
