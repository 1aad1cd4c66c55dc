/*
 * Checks where the second game gets its order levels and difficulty curves from. The tests put
 * small JSON tables in place before they ask, and SetUp maps the player to user group 7, so that
 * rows of other groups have to be passed over. A level in the table is taken as it stands; beyond
 * the table one is drawn and saved. Random draws are listed beforehand, which makes the drawn
 * orders and curves predictable.
 */
#include <gtest/gtest.h>

#include "engine/base/listed_random.h"
#include "engine/base/preferences.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/second_game/level/difficulty_curves.h"
#include "game/second_game/level/level_list.h"
#include "tests/support/running_game.h"

namespace second_game {
namespace {

struct OrderLevels : testing::Test {
    void Put(TextView file, const Text& json) { game.assets.Put(Format("config/brenvik/{0}.json", file), json); }
    void SetUp() override { Put("curve/mapping", R"([{"LevelUserGroup":7}])"); }
    static PlayOneLevelsConfigManager& Levels() { return PlayOneLevelsConfigManager::Instance(); }

    RunningGame game;
};

TEST_F(OrderLevels, BeyondTheTableOneIsDrawnAndKeptUntilItIsCleared) {
    Put("playonelevels/playonelevel",
        R"([{"Id":1,"LevelIndex":1,"UserGroup":3}, {"Id":2,"LevelIndex":1,"UserGroup":7}])");
    Put("playonelevels/global", R"([{"ThemeRestaurantOpen":false}])");
    Put("playone/infinitelevels", R"([{"LevelMin":1,"LevelMax":10, "HardRewardIds":[11], "HardRewardCounts":[20],
        "HardOrderDifficultyRatio":"2,1,2;0,1,2;1,3,3", "HardOrderCountRange":"4,8;9;5"}])");
    Put("playone/order", R"([{"Id":5,"DishDif":2,"EnableInLoop":[1],"IngredientIds":[1],"IngredientCnts":[2]},
        {"Id":19000,"DishDif":1,"EnableInLoop":[1]}, {"Id":9,"DishDif":1,"EnableInLoop":[2]},
        {"Id":6,"DishDif":1,"EnableInLoop":[1],"IngredientIds":[1,3],"IngredientCnts":[1,3]},
        {"Id":7,"DishDif":1,"EnableInLoop":[1],"IngredientIds":[2]},
        {"Id":8,"DishDif":3,"EnableInLoop":[1],"IngredientIds":[2]}])");
    Put("playone/ingredient", R"([{"Id":1,"TemplateName":"egg"}, {"Id":2,"TemplateName":"egg"}, {"Id":3}])");
    EXPECT_EQ(Levels().GetLevelConfig(1).Id, 2);

    // Of 6, 7 and 5: 6; 7, whose egg is another; 5. Then two more of them. The last part has only another egg.
    ListedRandom draws({0, 0, 1, 1});
    ReplacedRandom replaced(draws);
    IPlayOneLevel level = Levels().GetLevelConfig(19);
    // Order 6, taken once, needs 1 of ingredient 1 and 3 of ingredient 3. Order 5, taken three
    // times, needs 2 of ingredient 1 each time, so that 1 + 6 = 7.
    EXPECT_EQ(PlayOneLevelsConfigManager::GenerateItems(level), (Map<int, int>{{1, 7}, {3, 3}}));
    EXPECT_EQ(Engine::Current().preferences.GetText("PlayOneGeneratedInfiniteLevelSaveKey"),
              R"({"id":19,"level_index":19,"user_group":7,"difficulty":2,"order_ids":[6,5],"order_counts":[1,3],)"
              R"("target_orders":[],"reward_ids":[11],"reward_counts":[20]})");
    // The saved level answers for 20 as well, although it was drawn for 19. Once it is cleared, 20
    // is drawn anew and has its own difficulty.
    EXPECT_EQ(Levels().GetLevelConfig(20).OrderCnts, level.OrderCnts);
    Levels().ClearGeneratedInfiniteLevelConfig();
    EXPECT_EQ(Levels().GetLevelConfig(20).Difficulty, 3);
}

TEST_F(OrderLevels, TestsAndTheCampaignChooseTheTable) {
    StorageCommon& player = GetStorage<StorageCommon>();
    player.Abtests.Set("AB_DifficultLevelCode4_1", "2");
    player.Abtests.Set("AB_DifficultLevelOldPlayer_3", "1");
    // Each table holds one level whose Id is the digit of its folder, so the Id tells which table
    // was read.
    for (int digit : {2, 9})
        Put(Format("playonelevels{0}/playonelevel", digit),
            Format(R"([{{"Id":{0},"LevelIndex":1,"UserGroup":7}}])", digit));
    player.InstalledAt = 1000;
    EXPECT_EQ(Levels().GetLevelConfig(1).Id, 2);
    player.CampaignTypeCode = 4;
    // The new campaign code has no effect on the table until RefreshByCampaignCode is called.
    EXPECT_EQ(Levels().GetLevelConfig(1).Id, 2);
    Levels().RefreshByCampaignCode();
    EXPECT_EQ(Levels().GetLevelConfig(1).Id, 9);
    player.CampaignTypeCode = 1;
    player.InstalledAt = 0;
    EXPECT_EQ(Levels().GetResolvedLevelAbConfig(), "PlayOneLayout");
}

TEST_F(OrderLevels, ACurveIsItsRowsOrItsPoolsOrThatOfItsTier) {
    Put("curve/curvegroup", R"([{"AbGroupId":"-1","CurveName":"CurveTest1"}])");
    Put("curve/curvetest1", R"([{"levelid":1,"LevelUserGroup":7,"CurveHigh":"own","CurveNewLow":"own"},
        {"LevelId":2,"LevelUserGroup":7,"CurvePoolId":4}, {"LevelId":3,"LevelUserGroup":8,"ReduceGradeThreshold":[5]}])");
    Put("curve/curvepool", R"([{"CurvePoolId":4,"Weight":3,"CurveLow":"a"}, {"CurvePoolId":5,"Weight":9},
        {"CurvePoolId":4,"Weight":-2}, {"CurvePoolId":4,"Weight":1,"CurveLow":"b"}])");
    Put("curve/infinitelevelcurve",
        R"([{"LevelMin":3,"LevelMax":25,"Curve1":"easy","Curve2":"hard","Curve3":"extra"}])");
    // Pool 4 has the weights 3 and 1, as the negative one adds nothing. A draw of 2 falls within
    // the first 3 and gives a, while 3 gives b.
    ListedRandom draws({2, 3});
    ReplacedRandom replaced(draws);
    const std::pair<int, const char*> cases[] = {{1, "own"},  {2, "a"},     {2, "b"},
                                                 {3, "easy"}, {24, "hard"}, {25, "extra"}};
    for (auto [level, curve] : cases) EXPECT_EQ(BrenvikCurveProvider::GetPlayOneCurve(level)->CurveNewLow, curve);
    // The row of the tier has no threshold. The 5 stands only in the row of level 3, and it is
    // used although that row is for another user group.
    EXPECT_EQ(BrenvikCurveProvider::GetPlayOneCurve(9)->ReduceGradeThreshold, List<int>{5});
    // One past LevelMax there is no curve at all.
    EXPECT_FALSE(BrenvikCurveProvider::GetPlayOneCurve(26));
}

}  // namespace
}  // namespace second_game
