/*
 * Feeds JSON to the config managers of the game's events and checks what they answer from it. A
 * manager is reached through Instance() and filled by InitConfigs, which takes one object whose
 * members are lists of rows, such as activityconfig or bundle. The getters then search those rows,
 * add them up or split their comma lists. Input that is refused leaves a line in the game's log,
 * so several tests hand in a good config, then a bad one, and look at both the log and what is
 * still held.
 */
#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/base/strings.h"
#include "game/config/replace_local_config_manager.h"
#include "game/events/candy/halloween_candy_activity_config_manager.h"
#include "game/events/christmas/christmas_gift_config_manager.h"
#include "game/events/collection_rank/collection_rank_activity_config_manager.h"
#include "game/events/easter/easter_day_config_manager.h"
#include "game/events/halloween/halloween_acitivity_config_manager.h"
#include "game/events/level_rush/level_rush_config_manager.h"
#include "game/events/login_mission/daily_login_mission_config_manager.h"
#include "game/events/pass/battle_pass_config_manager.h"
#include "game/save/storage_manager.h"
#include "tests/support/test_game.h"

namespace config {

using events::collection_rank::CollectionRankActivityConfigManager;
using events::login_mission::DailyLoginMissionConfigManager;
using events::pass::BattlePassConfigManager;
namespace {

// The managers are of different types, but each instance of this template is a plain function of
// the same signature, so they can stand together in a table of function pointers.
template <class Holder>
void Deliver(TextView configJson) {
    Holder::Instance().InitConfigs(configJson);
}

class EventConfigsTest : public testing::Test {
protected:
    // Looks at the newest line alone, so it has to be asked right after the call in question. The
    // check for an empty log comes first because back() needs an element.
    bool LastLogged(TextView words) const { return !game.log.empty() && Contains(game.log.back(), words); }
    TestGame game;
};

TEST_F(EventConfigsTest, ThePassFindsTheFirstRowThatFits) {
    auto& pass = BattlePassConfigManager::Instance();
    EXPECT_FALSE(pass.GetBattlePassActivityConfig());
    // Both tickets have ShopId 7: a search by shop stops at the first, while GetShowLevelConfig
    // goes by the flag and finds the second. In Rewards a semicolon parts the items and a comma
    // parts an item's id from its count, so "101,5;201,100" is five of 101 and a hundred of 201.
    pass.InitConfigs(R"({"activityconfig": [{"Id": 1, "ShowLevel": "5,10"}, {"Id": 2}],
        "activitylevel": [{"Id": 1}, {"Id": 2, "UpgradeNeedEventCoin": 30}],
        "ticket": [{"Id": 1, "ShopId": 7}, {"Id": 2, "ShopId": 7, "IsShowLevelShopId": true}],
        "bundle": [{"Id": 1, "ShopId": 9, "Rewards": "101,5;201,100"}]})");
    EXPECT_EQ(pass.GetBattlePassActivityConfig()->Levels(), (List<int>{5, 10}));
    EXPECT_EQ(pass.GetLevelConfig(2)->UpgradeNeedEventCoin, 30);
    EXPECT_FALSE(pass.GetLevelConfig(3));
    EXPECT_EQ(pass.GetTicketConfig(7)->Id, 1);
    EXPECT_EQ(pass.GetShowLevelConfig()->Id, 2);
    // ShopId 7 exists among the tickets, but bundles are looked up in their own list.
    EXPECT_FALSE(pass.GetBundleConfig(7));
    EXPECT_EQ(pass.GetBundleConfig(9)->RewardList(), (List<UIItemData>{{ResourceId(101), 5}, {ResourceId(201), 100}}));
}

TEST_F(EventConfigsTest, AnEmptyOrBadConfigIsLoggedAndLeavesTheEarlierOneWhole) {
    auto& pass = BattlePassConfigManager::Instance();
    pass.InitConfigs(R"({"activityconfig": [{"Id": 1}], "bundle": [{"ShopId": 9}]})");
    pass.InitConfigs("");
    EXPECT_TRUE(LastLogged("活动---BattlePassConfig activity config error!"));

    // The first text is cut off. The second has a sound activityconfig and fails later, at the
    // ShopId of its bundle, so the Id that is still 1 below shows that no list is taken over
    // before the whole config has been read.
    for (const char* bad : {"{", R"({"activityconfig": [{"Id": 2}], "bundle": [{"ShopId": "nine"}]})"}) {
        // Emptied each time round, so the count below is of this config's lines alone.
        game.log.clear();
        pass.InitConfigs(bad);
        EXPECT_EQ(game.log.size(), 1u) << bad;
    }
    EXPECT_EQ(pass.GetBattlePassActivityConfig()->Id, 1);
    EXPECT_TRUE(pass.GetBundleConfig(9));
}

TEST_F(EventConfigsTest, ANewConfigLeavesNothingOfTheEarlierOne) {
    // The second round brings the same rows with other numbers. Anything kept from the first would
    // show: water would add up to 3 + 8 = 11 instead of 8, and the requirements would be longer
    // than 8,9.
    for (int n : {3, 8}) {
        // One text serves four managers. Each takes the members it knows and passes over the
        // others.
        Text config = Replace(R"({"activityconfig": [{"MissionRequireds": "@,9"}], "stage": [{"Water": @}],
            "activitylevel": [{"Id": 1, "UpgradeNeedEventCoin": @, "UpgradeNeed": @}]})",
                              "@", ToText(n));
        Deliver<BattlePassConfigManager>(config);
        Deliver<events::easter::EasterDayConfigManager>(config);
        Deliver<events::candy::HalloweenCandyActivityConfigManager>(config);
        Deliver<DailyLoginMissionConfigManager>(config);
        EXPECT_EQ(BattlePassConfigManager::Instance().GetLevelConfig(1)->UpgradeNeedEventCoin, n);
        EXPECT_EQ(events::easter::EasterDayConfigManager::Instance().GetLevelConfig(1)->UpgradeNeed, n);
        EXPECT_EQ(events::candy::HalloweenCandyActivityConfigManager::Instance().GetWaterLimit(), n);
        EXPECT_EQ(DailyLoginMissionConfigManager::Instance().MissionRequiredList, (List<int>{n, 9}));
    }
}

TEST_F(EventConfigsTest, FourEventsBringTextsOfTheirOwn) {
    struct Case {
        const char* key;
        void (*deliver)(TextView);
        bool bringsTexts;
    } cases[] = {
        {"pass", Deliver<BattlePassConfigManager>, true},
        {"mission", Deliver<DailyLoginMissionConfigManager>, true},
        {"candy", Deliver<events::candy::HalloweenCandyActivityConfigManager>, true},
        {"ranking", Deliver<CollectionRankActivityConfigManager>, true},
        {"rush", Deliver<events::level_rush::LevelRushConfigManager>, false},
    };
    for (const Case& c : cases) {
        // Each event brings a text under its own key, so one event's text can't be mistaken for
        // that of another.
        c.deliver(Replace(R"({"i18n": [{"Key": "@", "En": "Hello"}]})", "@", c.key));
        EXPECT_EQ(ReplaceLocalConfigManager::Instance().GetLocaleConfigs().at("en").contains(c.key), c.bringsTexts)
            << c.key;
    }
}

TEST_F(EventConfigsTest, TheLoginMissionStaysWithoutARowOrWithBadRequirements) {
    auto& mission = DailyLoginMissionConfigManager::Instance();
    EXPECT_TRUE(mission.RewardList().IsNone());
    mission.InitConfigs(R"({"activityconfig": [{"Id": 1, "Rewards": "101,5", "MissionRequireds": "3,5,8"}]})");
    // Neither an empty list nor a requirement that isn't a number replaces the good row before it:
    // Id 1, its requirements and its reward are all checked after both attempts.
    mission.InitConfigs(R"({"activityconfig": []})");
    mission.InitConfigs(R"({"activityconfig": [{"Id": 2, "MissionRequireds": "4,many"}]})");
    EXPECT_TRUE(LastLogged("4,many"));
    EXPECT_EQ(mission.DailyLoginMissionConfig()->Id, 1);
    EXPECT_EQ(mission.MissionRequiredList, (List<int>{3, 5, 8}));
    EXPECT_EQ(mission.RewardList(), (List<UIItemData>{{ResourceId(101), 5}}));
}

TEST_F(EventConfigsTest, TheChristmasGiftHasItsTiersAsLists) {
    auto& holder = events::christmas::ChristmasGiftConfigManager::Instance();
    holder.InitConfigs("");
    EXPECT_TRUE(LastLogged("圣诞嘉年华礼包 ： 活动---ChristmasGift2021 activity config error!"));
    // The lists belong together by position: the second tier has OpenCount 6, RewardItem 8,
    // OwnNumber 4, shop 32 and "70%". DiscountDesc is split into texts, since "50%" is no number.
    holder.InitConfigs(R"({"activityconfig": [{"OpenCount": "0,6", "RewardItem": "7,8", "OwnNumber": "2,4",
        "ShopId": "31,32", "DiscountDesc": "50%,70%"}]})");
    const events::christmas::ChristmasGiftConfig& gift = *holder.ChristmasGiftConfig();
    EXPECT_EQ(gift.OpenCountList(), (List<int>{0, 6}));
    EXPECT_EQ(gift.OwnerNumberList(), (List<int>{2, 4}));
    EXPECT_EQ(gift.ShopIdList(), (List<int>{31, 32}));
    EXPECT_EQ(gift.DiscountList(), (List<Text>{"50%", "70%"}));
    // Here the result of InitConfigs is what tells of the failure, caused by the "x" among the
    // reward items.
    EXPECT_FALSE(holder.InitConfigs(R"({"activityconfig": [{"OpenCount": "0,6", "RewardItem": "7,x"}]})"));
}

TEST_F(EventConfigsTest, HalloweenAndTheRushReadTheirTables) {
    // Shared by both managers, which pick different members: Halloween reads shop, reward and
    // bundle, the rush reads activityreward. LevelEventCoin is kept as the text "5,10" and isn't
    // split on loading.
    constexpr const char* Config = R"({"activityconfig": [{"LevelEventCoin": "5,10", "MaxProgress": 12}],
        "shop": [{"ClaimCost": 40}], "reward": [{"NeedProgress": 2}], "bundle": [{"ShopId": 9}],
        "activityreward": [{"Rewards": "101,5"}]})";
    auto& halloween = events::halloween::HalloweenAcitivityConfigManager::Instance();
    halloween.InitConfigs(Config);
    EXPECT_EQ(halloween.GetActivityConfig()->LevelEventCoin, "5,10");
    EXPECT_EQ(halloween.HalloweenShopConfigs[0].ClaimCost, 40);
    EXPECT_EQ(halloween.HalloweenRewardConfigs[0].NeedProgress, 2);
    EXPECT_EQ(halloween.HalloweenBundleConfigs[0].ShopId, 9);

    auto& rush = events::level_rush::LevelRushConfigManager::Instance();
    rush.InitConfigs(Config);
    EXPECT_EQ(rush.GetLevelRushActivityConfig()->MaxProgress, 12);
    EXPECT_EQ(rush.LevelRushActivityRewardConfigs[0].RewardList()[0].count, 5);
}

TEST_F(EventConfigsTest, ALevelTakesItsCandiesFromTheFirstRangeThatHasIt) {
    auto& candy = events::candy::HalloweenCandyActivityConfigManager::Instance();
    // A range counts both its ends, so 50 is in the second row and 51 in the third. The row "1"
    // has no upper end and is passed over, otherwise level 1 would give 9. An upper end of -1
    // means no limit: 250 and 5000 both get 3, and the later row 200,300 is never reached.
    candy.InitConfigs(R"({"levelprobability": [{"LevelRange": "1", "SugarExpectation": "9"},
        {"LevelRange": "1,50", "SugarExpectation": "1,2"}, {"LevelRange": "51,100", "SugarExpectation": "2,3"},
        {"LevelRange": "101,-1", "SugarExpectation": "3,4"}, {"LevelRange": "200,300", "SugarExpectation": "4,5"}]})");
    // This would answer 7 for level 1 if it were taken. It is refused because "all" is no number,
    // and the ranges above stay in use.
    candy.InitConfigs(R"({"levelprobability": [{"LevelRange": "1,all", "SugarExpectation": "7,8"}]})");
    EXPECT_TRUE(LastLogged("1,all"));

    EXPECT_FALSE(candy.GetActivityLevelProbabilityConfig(0));
    for (auto [level, least] : {std::pair{1, 1}, {50, 1}, {51, 2}, {250, 3}, {5000, 3}})
        EXPECT_EQ(candy.GetActivityLevelProbabilityConfig(level).value().Expectation[0], least) << level;
}

TEST_F(EventConfigsTest, TheCandyJarIsMadeOfItsStages) {
    auto& candy = events::candy::HalloweenCandyActivityConfigManager::Instance();
    // The limit is the sum of the stages' water, 10 + 20 + 30. Stages are counted from 1, so
    // GetStageConfig(1) is the one with NeedCandy 5, and the second may leave its NeedCandy out.
    candy.InitConfigs(R"({"stage": [{"NeedCandy": 5, "Water": 10}, {"Water": 20}, {"NeedCandy": 90, "Water": 30}]})");
    EXPECT_EQ(candy.GetWaterLimit(), 60);
    EXPECT_EQ(candy.GetStageConfig(1).NeedCandy, 5);
    EXPECT_EQ(candy.GetHighestScore(), 90);
}

TEST_F(EventConfigsTest, TheRankingTakesItsSmileRatioFromItsParameter) {
    auto& ranking = CollectionRankActivityConfigManager::Instance();
    EXPECT_FALSE(ranking.GetCollectionRankConfig());
    // Asking before there is a config gives nothing and says so in the log.
    EXPECT_TRUE(LastLogged("do not hava config"));

    // The first row sets the ratio directly but has no CollectionParam, and it ends up with 0.5
    // and not 1: the parameter decides, with 0.5 where it is missing. The "half" below can't be
    // read, so both of these rows stay.
    ranking.InitConfigs(R"({"activityconfig": [{"CollectionSmileRatio": 1}, {"CollectionParam": "0.75"}],
        "robot": [{"Firstname": "Ada"}], "robotbehavior": [{"Time23": "1,2"}]})");
    ranking.InitConfigs(R"({"activityconfig": [{"CollectionParam": "half"}]})");
    EXPECT_EQ(ranking.GetCollectionRankConfig()->CollectionSmileRatio, 0.5f);
    EXPECT_EQ(ranking.CollectionRankActivityConfigs[1].CollectionSmileRatio, 0.75f);
    EXPECT_EQ(ranking.CollectionRankRobotConfigs[0].Firstname, "Ada");
    EXPECT_EQ(ranking.CollectionRankRobotBehaviorConfigs[0].Time23, "1,2");
}

}  // namespace
}  // namespace config
