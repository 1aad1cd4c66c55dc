// These stand on the shipped world: rounds 0 to 3 with the levels 1011-1023, 1031-1153, 2011-2033 and 2041-2153.
#include "game/config/cooking/level_ids.h"

#include "game/config/cooking/level_progress.h"
#include "game/progress/cooking_data_utils.h"
#include "tests/config/cooking/cooking_tables.h"

namespace config {

// The base class has set up the game and the save by the time this constructor loads the shipped
// tables. A test that ships its own document must call Load again.
class LevelIds : public CookingTablesTest {
protected:
    LevelIds() { Load(); }
};

TEST_F(LevelIds, LeadToRoundsMapsAndWorlds) {
    using namespace CommonUtils;
    // Level 1153 is the last of round 1. For 1161, which lies behind it, the plain lookup gives 0,
    // while the debug one still answers with round 1.
    EXPECT_EQ(GetRoundIdByLevelId(1153), 1);
    EXPECT_EQ(GetRoundIdByLevelId(1161), 0);
    EXPECT_EQ(DebugGetRoundIdByLevelId(1161), 1);
    EXPECT_EQ(GetFirstLevelIdInRound(3), 2041);
    EXPECT_EQ(GetMapIdByRoundId(2), 2);
    // An unknown round falls back to map 1, but the world lookups answer 0 for what they don't
    // know.
    EXPECT_EQ(GetMapIdByRoundId(999), 1);
    EXPECT_EQ(GetWorldIdByRoundId(2), 1);
    EXPECT_EQ(GetWorldIdByRoundId(999), 0);
    EXPECT_EQ(GetWorldIdByMapId(2), 1);
    EXPECT_EQ(GetWorldIdByMapId(99), 0);
    // The levels from 1011 to 1153 make 15 groups of three, so 201 is the sixteenth group of the
    // world, and the last digit gives the 3.
    EXPECT_EQ(GetDisplayIDByLevelId(2013), "16-3");
    EXPECT_EQ(GetDisplayIDByLevelId(0), "1-1");
    EXPECT_EQ(GetLevelCfgByLevelId(99011), nullptr);

    // The rows are out of order on purpose: world 2 has rounds 6 and 4, and the smaller id must
    // win, not the earlier row.
    GameConfigManager::Instance().RoundConfigs = {{.Id = 6, .WorldId = 2}, {.Id = 1}, {.Id = 4, .WorldId = 2}};
    EXPECT_EQ(GetFirstRoundIdInWorld(2), 4);
}

TEST_F(LevelIds, KnowTheLevelBeforeAndBehind) {
    struct Case {
        int level, before, behind;
    };
    // Both directions lead to the first level of a group, whatever the last digit was: from 1153
    // back to 1141 and on to 2011, across the border between maps. The very first group has
    // nothing before it, so 1011 and 1012 both give 1011.
    for (Case c : {Case{1011, 1011, 1021}, Case{1012, 1011, 1021}, Case{1021, 1011, 1031}, Case{1041, 1031, 1051},
                   Case{1153, 1141, 2011}, Case{2011, 1151, 2021}, Case{2013, 1151, 2021}, Case{2053, 2041, 2061}}) {
        EXPECT_EQ(CommonUtils::GetLastLevel(c.level), c.before) << c.level;
        EXPECT_EQ(CommonUtils::GetNextOneStarLevel(c.level), c.behind) << c.level;
    }
}

TEST_F(LevelIds, TheCurrentLevelStaysOnTheLast) {
    EXPECT_EQ(CommonUtils::GetCurrentLevelId(), 1011);
    // 1152 belongs to the last group of map 1, so the player goes on in map 2 without having won
    // 1153.
    Cook().MaxLevel = 1152;
    EXPECT_EQ(CommonUtils::GetCurrentLevelId(), 2011);
    // No level follows 99061 in the tables, so the saved one is returned as it is.
    Cook().MaxLevel = 99061;
    EXPECT_EQ(CommonUtils::GetCurrentLevelId(), 99061);
}

TEST_F(LevelIds, AWinOpensWhatFollows) {
    EXPECT_FALSE(CommonUtils::IsLevelUnlocked(1012));
    // One win opens two ways: the next key of the same group, 1012, and the first level of the
    // next group, 1021. Level 1031 needs a win in 1021 first.
    CommonUtils::LevelPassed(1011);
    EXPECT_TRUE(CommonUtils::IsPassedLevel(1011));
    EXPECT_FALSE(CommonUtils::IsPassedLevel(1012));
    EXPECT_TRUE(CommonUtils::IsLevelUnlocked(1012));
    EXPECT_TRUE(CommonUtils::IsLevelUnlocked(1021));
    EXPECT_FALSE(CommonUtils::IsLevelUnlocked(1031));
}

// Only MaxLevel is set here and no results, as in a save that has gone past levels added later.
// Lower levels count as behind by their number alone, but 2021 itself needs a win.
TEST_F(LevelIds, WhatALevelOpensStaysOpenForWhoWasPastItBeforeItExisted) {
    Cook().MaxLevel = 2021;
    EXPECT_TRUE(CommonUtils::IsLevelBehind(1141));
    EXPECT_FALSE(CommonUtils::IsLevelBehind(2021)) << "played, but not won";
    EXPECT_FALSE(CommonUtils::IsLevelBehind(2031));
    EXPECT_TRUE(CommonUtils::IsLevelReached(1141));
    EXPECT_FALSE(CommonUtils::IsLevelReached(2031));
    CommonUtils::LevelPassed(2021);
    EXPECT_TRUE(CommonUtils::IsLevelBehind(2021));
}

TEST_F(LevelIds, WinsMoveTheRestaurantToItsNextBoxButNotPastTheLast) {
    // Two boxes, to be filled with 2 and then 3 wins.
    WorldConfigManager::Instance().WorldConfigs[0].MapConfigs[0].RewardProgress = "2,3";
    List<int> boxes;
    // Winning 1011 twice counts once, so the first box is full only with 1012, and the index goes
    // to 1. The win in 1013 fills the second box, but there is no third to move to, so the index
    // stays.
    for (int level : {1011, 1011, 1012, 1013}) {
        CommonUtils::LevelPassed(level);
        boxes.push_back(Cook().FindMap(1)->RewardProgress);
    }
    EXPECT_EQ(boxes, List<int>({0, 0, 1, 1}));
}

TEST_F(LevelIds, AMapIsCompleteWithTheFirstKeyOfEveryLevel) {
    // Group 101 has keys in 1012 and 1013 and only the first of them is required. Level 1031 has
    // no key and is never asked for.
    Ship("Map1Config/level", R"([{"LevelId": 1011}, {"LevelId": 1012, "UnlockFragment": 1},
        {"LevelId": 1013, "UnlockFragment": 1}, {"LevelId": 1021, "UnlockFragment": 1}, {"LevelId": 1031}])");
    Load();
    for (int level : {1011, 1013, 1021}) {
        CommonUtils::LevelPassed(level);
        EXPECT_FALSE(CommonUtils::IsCompletedMap(1)) << level;
    }
    // The results are edited by hand, as LevelPassed can only add a win. Trading 1013 for 1012
    // completes the map, with 1021 still won.
    Cook().FindMap(1)->LevelResults.Remove("1013");
    Cook().FindMap(1)->LevelResults.Add("1012");
    EXPECT_TRUE(CommonUtils::IsCompletedMap(1));
    EXPECT_FALSE(CommonUtils::IsCompletedMap(2));
}

TEST_F(LevelIds, ReplaysAndClaimsAreKeptByWorld) {
    EXPECT_EQ(CommonUtils::GetFirstReunlockLevel(1), -1);
    Cook().ReunlockLevelIds.AddRange({"99013", "2023", "1013"});
    // The list is searched in its own order: 99013 is no level of world 1 and is passed over, and
    // 2023 comes before the smaller 1013.
    EXPECT_EQ(CommonUtils::GetFirstReunlockLevel(1), 2023);
    EXPECT_TRUE(CommonUtils::IsReunlockLevel(1013));
    EXPECT_FALSE(CommonUtils::IsReunlockLevel(1012));

    EXPECT_FALSE(CommonUtils::HasClaimedWorldProgressReward(1, 0));
    CommonUtils::ClaimWorldProgressReward(1, 3);
    EXPECT_TRUE(CommonUtils::HasClaimedWorldProgressReward(1, 2));
    // A single number is kept for each world, so claiming 3 covers 2 as well, and a later claim of
    // 1 overwrites it and makes 2 claimable again.
    CommonUtils::ClaimWorldProgressReward(1, 1);
    EXPECT_FALSE(CommonUtils::HasClaimedWorldProgressReward(1, 2));
}

}  // namespace config
