/*
 * Feeds small JSON documents to the managers of the cooking tables and checks which row a lookup
 * gives back. A text goes in first, through Ship for a file or SetRemote for a remote value, and
 * InitConfigs then reads it into the shared instance. Much of what is checked concerns doubtful
 * input: repeated ids, names in another case, missing documents and remote texts that can't be
 * used. CookingHolders is just another name for the common fixture.
 */
#include "game/config/cooking/adjust_level_config_manager.h"
#include "game/config/cooking/cf_config_manager.h"
#include "game/config/cooking/npc_config_manager.h"
#include "game/save/storage_common.h"
#include "tests/config/cooking/cooking_tables.h"

namespace config {

using CookingHolders = CookingTablesTest;

// The full list keeps all three rows, and only the lookup by id is selective: shop 2 belongs to
// game 2 and isn't found, and for id 1 the earlier row stays.
TEST_F(CookingHolders, TheStoreLeavesOutTheSecondGameAndKeepsTheFirstOfARepeatedId) {
    // These two tables lie outside the cooking folder, so Ship, which builds a path inside it,
    // can't place them.
    game.assets.Put("configs/globalanddecoration/shop.json",
                    R"([{"id": 1, "name": "first"}, {"id": 2, "game": 2}, {"id": 1, "name": "again"}])");
    game.assets.Put("configs/globalanddecoration/globalitem.json", R"([{"id": 101, "name": "Gem"}])");
    auto& tables = GameConfigManager::Instance();
    tables.InitConfigs();
    EXPECT_EQ(tables.AllShopConfigs.size(), 3);
    EXPECT_EQ(tables.GetShopConfig(1)->name, "first");
    EXPECT_EQ(tables.GetShopConfig(2), nullptr);
    EXPECT_EQ(LinesWith("TableShop"), 1);
    EXPECT_EQ(tables.GetResConfigByName("Gem"), tables.GetResConfigById(101));
    // Names are compared with their case.
    EXPECT_EQ(tables.GetResConfigByName("gem"), nullptr);
}

TEST_F(CookingHolders, ARemoteGameReplacesTheShippedOneUnlessItIsOfNoUse) {
    auto& tables = GameConfigManager::Instance();
    Ship("CommonConfig/game", R"({"global": [{"MaxUserEnergy": 5}], "boosts": [{"Id": 1}]})");
    struct Case {
        const char* remote;
        int lives, boosts;
    };
    // A usable remote text replaces the document as a whole and isn't merged: the first case
    // brings 9 lives but no boosts, so the shipped boost is gone. An empty global table, or a
    // round whose LevelRegion has one number instead of two, rejects all of the text, and the
    // shipped 5 lives and one boost return.
    for (Case c : {Case{R"({"global": [{"MaxUserEnergy": 9}]})", 9, 0}, Case{R"({"global": []})", 5, 1},
                   Case{R"({"global": [{"MaxUserEnergy": 9}], "rounds": [{"LevelRegion": "1011"}]})", 5, 1}}) {
        SetRemote("game", c.remote);
        tables.InitConfigs();
        EXPECT_EQ(tables.GlobalConfig.MaxUserEnergy, c.lives) << c.remote;
        EXPECT_EQ(tables.BoostConfigs.size(), c.boosts) << c.remote;
    }
}

TEST_F(CookingHolders, CustomerAttributesComeByRestaurantAndName) {
    Ship("CommonConfig/game", R"({"global": [{}], "npcattrconfig": [
        {"worldId": 1, "mapId": 2, "NPCName": "Ada", "NPCZoom": 1}, {"worldId": 1, "mapId": 3, "NPCName": "Bo"},
        {"worldId": 1, "mapId": 2, "NPCName": "Ada", "NPCZoom": 2}]})");
    auto& tables = GameConfigManager::Instance();
    tables.InitConfigs();
    // Three rows become one entry: the row for map 3 belongs elsewhere, and the second Ada is
    // logged and dropped, which leaves the zoom at 1.
    auto rows = tables.GetNPCAttrConfigs(1, 2);
    EXPECT_EQ(rows.size(), 1);
    EXPECT_EQ(rows.at("Ada")->NPCZoom, 1);
    EXPECT_EQ(LinesWith("npc name dunp, world id:1, map_id:2"), 1);
    // A restaurant without rows gives none, which callers must tell apart from an empty table.
    EXPECT_TRUE(tables.GetNPCAttrConfigs(2, 2).IsNone());
}

TEST_F(CookingHolders, AMissingDocumentIsLoggedAndTheLaunchGoesOn) {
    // Each of these documents is read by one of the managers below. None of them may throw, and
    // each loss must leave exactly one line in the log.
    for (const char* document : {"CommonConfig/game", "CommonConfig/adjustlevel", "CommonConfig/cookingfund",
                                 "WorldConfig/world", "NPCConfig/npc", "NPCConfig/npcsound"})
        Lose(document);
    Load();
    AdjustLevelConfigManager::Instance().InitConfigs();
    CFConfigManager::Instance().InitConfigs();
    NPCConfigManager::Instance().InitConfigs();
    for (const char* name : {"game", "adjustlevel", "cookingfund", "world", "npc", "npcsound"})
        EXPECT_EQ(LinesWith(Format("Load {0} config error!", name)), 1) << name;
}

// The list world1 belongs to the first entry of worlds, whatever its WorldId is. Here that entry
// has id 7, so map 1 ends up in world 7 and no world 1 exists.
TEST_F(CookingHolders, AWorldsRestaurantsStandUnderItsPositionNotItsId) {
    Ship("Map5Config/level", "[]");
    SetRemote("world", R"({"worlds": [{"WorldId": 7}, {"WorldId": 2}, {"WorldId": 3}],
        "world1": [{"MapId": 1}], "world2": [{"MapId": 5, "MapName": "two"}], "world3": [{"MapId": 5}]})");
    auto& worlds = WorldConfigManager::Instance();
    worlds.InitConfigs();
    EXPECT_EQ(worlds.GetWorldConfig(7)->MapConfigs[0].MapId, 1);
    EXPECT_EQ(worlds.GetWorldConfig(1), nullptr);
    // Map 5 stands in both the second and the third world, and the earlier one wins.
    EXPECT_EQ(worlds.GetWorldMapConfig(5)->MapName, "two");
    // This lookup doesn't find map 1 under world 7, though GetOwnWorld below does.
    EXPECT_EQ(worlds.GetWorldMapConfig(1), nullptr);
    EXPECT_EQ(MapConfigManager::Instance().GetOwnWorld(1), 7);
    // A map that no world lists has -1 as its world, not 0.
    EXPECT_EQ(MapConfigManager::Instance().GetOwnWorld(9), -1);

    SetRemote("world", "{}");
    worlds.InitConfigs();
    EXPECT_NE(worlds.GetWorldMapConfig(1), nullptr) << "a text without worlds leaves the shipped ones";
}

// The actions of a customer stand in a table that carries the customer's name. Bo has no such
// table and still gets an entry, an empty one, so a lookup of a known customer needs no check
// first.
TEST_F(CookingHolders, CustomersGetTheirActionsAndTheirFirstSoundRow) {
    Ship("NPCConfig/npc", R"({"npcconfig": [{"Name": "Ada"}, {"Name": "Bo"}], "Ada": [{"AnimationId": "walk"}]})");
    Ship("NPCConfig/npcsound",
         R"({"sound": [{"Id": 1, "Name": "bo"}, {"Id": 2, "Name": "Ada"}, {"Id": 3, "Name": "Ada"}]})");
    auto& customers = NPCConfigManager::Instance();
    customers.InitConfigs();
    EXPECT_EQ(customers.NPCActionConfigsMap.at("Ada")[0].AnimationId, "walk");
    EXPECT_TRUE(customers.NPCActionConfigsMap.at("Bo").empty());
    // Ada has the rows 2 and 3, and the first one counts.
    EXPECT_EQ(customers.NpcSoundConfigsMap.at("Ada").Id, 2);
    // The sound row says bo, which isn't Bo, and a customer without a row has no entry at all,
    // unlike with the actions.
    EXPECT_FALSE(customers.NpcSoundConfigsMap.contains("Bo"));
}

// The name from the tab is put into lower case before the search, but the document's keys are not.
// Rewards1 therefore finds the key rewards1, while the key Rewards2 is never met by the search for
// rewards2.
TEST_F(CookingHolders, AFundFindsItsStagesUnderItsNameInLowerCase) {
    Ship("CommonConfig/cookingfund", R"({"normalconfig": [{"ScoreRatio": 10}],
        "tabconfig": [{"RewardConfigName": "Rewards1"}, {"RewardConfigName": "Rewards2"}],
        "rewards1": [{"UnlockScore": 30}], "Rewards2": [{"UnlockScore": 60}]})");
    auto& fund = CFConfigManager::Instance();
    fund.InitConfigs();
    EXPECT_EQ(fund.NormalConfig->ScoreRatio, 10);
    EXPECT_EQ(fund.TabConfigs[0].RewardsConfigs[0].UnlockScore, 30);
    EXPECT_TRUE(fund.TabConfigs[1].RewardsConfigs.empty());
}

TEST_F(CookingHolders, ThePlayersGroupFollowsSpendingAndCampaign) {
    Ship("CommonConfig/adjustlevel", R"({"usergroup": [
        {"GroupId": 1, "PaymentAmountMin": "100", "PaymentAmountMax": "200"},
        {"GroupId": 2, "PaymentAmountMin": "0", "PaymentAmountMax": "4.99", "SourceCampaign": ""},
        {"GroupId": 3, "PaymentAmountMin": "0", "PaymentAmountMax": "19.99", "SourceCampaign": "7"}],
        "standard": [{"DifficultyId": 100, "MapRange": [1]}, {"DifficultyId": 3, "MapRange": [1], "UpgradeLevels": 4}]})");
    auto& adjust = AdjustLevelConfigManager::Instance();
    adjust.InitConfigs();
    struct Case {
        uint64_t cents;
        int campaign, group;
    };
    // The table holds dollars and the save holds cents. 499 cents fit groups 2 and 3, and campaign
    // 7 decides for 3. 500 cents are above 4.99, so group 3 is left and is taken even without its
    // campaign. 0 and 5000 cents end in group 1, the first row, though its range of 100 to 200
    // holds neither.
    for (Case c : {Case{0, 0, 1}, Case{499, 0, 2}, Case{500, 0, 3}, Case{5000, 7, 1}, Case{499, 7, 3}}) {
        // The group is worked out anew at each call, so changing the save is enough and no reload
        // is needed.
        GetStorage<StorageCommon>().RevenueUSDCents = c.cents;
        GetStorage<StorageCommon>().CampaignTypeCode = c.campaign;
        EXPECT_EQ(adjust.GetUserConfig()->GroupId, c.group) << c.cents << " cents, campaign " << c.campaign;
    }
    // The last case has left the player in group 3. Two rows cover map 1, and the one with
    // DifficultyId 3 is taken rather than the one with 100.
    EXPECT_EQ(adjust.GetStandardConfig(AdjustLevelMode::Normal, 1)->UpgradeLevels, 4);
}

TEST_F(CookingHolders, AdjustmentsAreChosenByModeMapKindOfLevelAndLength) {
    Ship("CommonConfig/adjustlevel", R"({"standard": [{"Standard": -1, "DifficultyId": 100, "MapRange": [1, 2]}],
        "difficulty": [{"Id": 1, "Standard": 1, "LevelPassType": 2},
                       {"Id": 2, "Standard": 1, "LevelPassType": 2, "HasTimelimit": true}],
        "shuffle": [{"CustomerRange": "[10,20]"}]})");
    auto& adjust = AdjustLevelConfigManager::Instance();
    adjust.InitConfigs();
    // Without a usergroup table there is no group, yet the row with DifficultyId 100 is still
    // found below.
    EXPECT_EQ(adjust.GetUserConfig(), nullptr);
    // The row's Standard of -1 answers to Worse only, and its MapRange leaves out map 3.
    EXPECT_NE(adjust.GetStandardConfig(AdjustLevelMode::Worse, 2), nullptr);
    EXPECT_EQ(adjust.GetStandardConfig(AdjustLevelMode::Worse, 3), nullptr);
    EXPECT_EQ(adjust.GetStandardConfig(AdjustLevelMode::Normal, 2), nullptr);

    CopyConfig level{.LevelPassType = LevelPassType::Like};
    // Both difficulty rows agree in mode and kind of level, so the time limit has to decide:
    // without one row 1 fits, and once TimeOut is set row 2 does.
    EXPECT_EQ(adjust.GetDifficultyConfig(level, AdjustLevelMode::Better_1)->Id, 1);
    EXPECT_EQ(adjust.GetDifficultyConfig(level, AdjustLevelMode::Best), nullptr);
    level.TimeOut = 1;
    EXPECT_EQ(adjust.GetDifficultyConfig(level, AdjustLevelMode::Better_1)->Id, 2);
    level.LevelPassType = LevelPassType::Coin;
    EXPECT_EQ(adjust.GetDifficultyConfig(level, AdjustLevelMode::Better_1), nullptr);

    // Both ends of the range belong to it, so 10 and 20 customers match while 9 and 21 don't.
    for (int customers : {9, 10, 20, 21})
        EXPECT_EQ(adjust.GetShuffleConfig(customers) != nullptr, customers == 10 || customers == 20) << customers;
}

}  // namespace config
