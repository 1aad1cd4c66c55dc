/*
 * Gives rewards through CommonUtils and checks where they end up: in the purse read by
 * UserDataMoudule, in what GetRewardById reports, or in the stored boosts. It also checks the
 * events and errors on the way, and how reward texts are parsed. The fixture loads the configs
 * first and records the id in each change event.
 */
#include "game/framework/rewards.h"

#include <gtest/gtest.h>

#include "game/config/cooking/game_config_manager.h"
#include "game/core/events/resource_events.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_cook.h"
#include "tests/support/saved_game.h"

namespace framework {

struct RewardsTest : testing::Test, Object {
    RewardsTest() {
        GameConfigManager::Instance().InitConfigs();
        EventDispatcher::Instance().AddEventListener(this, &RewardsTest::OnResChange);
    }
    void OnResChange(const ResChangeEvent& event) { told.push_back(event.CurrencyId); }

    SavedGame game;
    List<ResourceId> told;
};

TEST_F(RewardsTest, EachReachesItsOwner) {
    using enum ResourceId;
    struct {
        ResourceId id;
        int inPurse, held;
    } cases[] = {
        {Coin, 60, 60},
        {BattlePassEventCoin_12, 60, 60},
        {GachaCoin, 60, 0},
        {AutoServe, 0, 60},
        {Energy, 0, 60},
        {Energy_Infinity, 0, 60'000},
        {AutoServe_Unlimite, 0, 60'000},
    };
    for (auto [id, inPurse, held] : cases) {
        SCOPED_TRACE(int(id));
        CommonUtils::AddReward(id, 20, {}, false);
        CommonUtils::AddReward(id, 40, {}, false);
        EXPECT_EQ(UserDataMoudule::GetRes(id), inPurse);
        // The timed rewards are given in seconds and read in milliseconds, 20 + 40 becoming
        // 60'000. The whole-number division allows them 999 ms of passing time, while amounts of 0
        // or 60 get no tolerance and must match exactly.
        EXPECT_NEAR(CommonUtils::GetRewardById(id), held, held / 60'000 * 999);
    }
    game.Tick();
    // The last argument was false, so no bar is told.
    EXPECT_TRUE(told.empty());
    EXPECT_TRUE(game.errors.empty());
}

TEST_F(RewardsTest, AHundredDaysDoNotWrap) {
    CommonUtils::AddReward(ResourceId::SupperCook_Unlimite, 8'640'000, {}, false);
    // 8'640'000 s are 8'640'000'000 ms, about twice what 32 unsigned bits can hold.
    EXPECT_NEAR(CommonUtils::GetRewardById(ResourceId::SupperCook_Unlimite), 8'640'000'000, 999);
}

TEST_F(RewardsTest, BoostsForRealMoneyAreCountedApart) {
    CommonUtils::AddReward(ResourceId::BigFood, 2, {ItemChangeReason::Iap}, false);
    CommonUtils::AddReward(ResourceId::BigFood, 3, {ItemChangeReason::Ads}, false);
    EXPECT_EQ(GetStorage<StorageCook>().BoostsData.Get("7"), 5);
    // A bought boost is counted in both places: 2 + 3 in the total, and 2 among the purchases.
    EXPECT_EQ(GetStorage<StorageCook>().BoostsFromIAPData.Get("7"), 2);
}

TEST_F(RewardsTest, TheBarsHearOfEveryItemEvenOfOneThatIsRefused) {
    CommonUtils::AddReward(ResourceId::Gem, 5, {}, true);
    // An unknown id leaves neither an event nor an error, whereas the table item below is
    // announced even though adding it fails.
    CommonUtils::AddReward(ResourceId(777), 5, {}, true);
    CommonUtils::AddReward(TableGlobalItem{.id = 8001}, 5, {}, true);
    game.Tick();
    EXPECT_EQ(told, (List<ResourceId>{ResourceId::Gem, ResourceId::ExpressCompeteCoin}));
    EXPECT_EQ(game.errors, std::vector<Text>{"ResourceId = ExpressCompeteCoin加资源失败"});
    EXPECT_EQ(UserDataMoudule::GetRes(ResourceId::ExpressCompeteCoin), 0);
}

TEST_F(RewardsTest, TextsAreReadPastTheirBadEntries) {
    struct {
        const char *text, *asList, *asMap;
        size_t complaints;
    } cases[] = {
        {"", "", "", 0},
        {"201,100#101,5", "Coin 100;Gem 5;", "Coin 100;Gem 5;", 0},
        {"201,1#201,2", "Coin 1;Coin 2;", "Coin 2;", 0},
        {"201,100,80#101,5,9", "Coin 100;Gem 5;", "Coin 80;Gem 5;", 0},
        {"0,100#201,1,2,3", "None 100;Coin 1;", "", 0},
        {"201,7##101#501,x#601,2#", "Coin 7;RedGem 2;", "Coin 7;RedGem 2;", 4},
    };
    auto written = [](const auto& rewards) {
        Text text = "";
        for (const auto& [id, amount] : rewards) text = text + Format("{0} {1};", NameOf(id), amount);
        return text;
    };
    for (auto [text, asList, asMap, complaints] : cases) {
        game.errors.clear();
        EXPECT_EQ(written(CommonUtils::GetProceedsList(text)), asList);
        // Checked before the map is read, so these complaints come from the list alone.
        EXPECT_EQ(game.errors.size(), complaints) << text;
        EXPECT_EQ(written(CommonUtils::RewardStringToData(text)), asMap);
    }
}

}  // namespace framework
