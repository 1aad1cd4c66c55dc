/*
 * Checks how the tables of the maps are loaded and what is worked out from them. Some tests ship
 * small worlds and load all maps through the managers, to see the numbering, the progress and the
 * failures. The others use a set for map 9 that no manager knows and ask it for one file at a
 * time. Such a set reads a file when it is first needed, so a document can still be shipped after
 * the set was made.
 */
#include "tests/config/cooking/cooking_tables.h"

namespace config {

class MapConfigs : public CookingTablesTest {
protected:
    // Maps 1 and 2 in the first world, map 3 in the second; a level each.
    void ShipWorlds(int secondWorldId) {
        // Only the id of the second world varies; its restaurants stay in world2, as lists go by
        // position.
        Ship("WorldConfig/world", R"({"worlds": [{"WorldId": 1}, {"WorldId": )" + ToText(secondWorldId) +
                                      R"(}], "world1": [{"MapId": 1}, {"MapId": 2}], "world2": [{"MapId": 3}]})");
        for (int map : {1, 2, 3})
            Ship(Format("Map{0}Config/level", map),
                 Replace(R"([{"LevelId": M011}, {"LevelId": M012}, {"LevelId": M013}])", "M", ToText(map)));
    }
    static const CopyConfig& Level(int id) {
        // The thousands of a level id are its map: 3012 is found in map 3.
        return *MapConfigManager::Instance().MapConfigDict.at(id / 1000)->GetCopyConfig(id);
    }
    // No tables are shipped for this map, so a file exists only if the test has put it there.
    MapConfigSet map{9};
};

TEST_F(MapConfigs, LevelsAreNumberedThroughTheirWorldAndOverAllWorlds) {
    ShipWorlds(2);
    Load();
    // Each map has one group here. Map 2 goes on counting in the same world and gets 2, while map
    // 3 starts again at 1 in its own. GlobalIdx doesn't start again: the groups 101, 201 and 301
    // make it 3.
    EXPECT_EQ(Level(1013).DisplayID, "1-3");
    EXPECT_EQ(Level(2011).DisplayID, "2-1");
    EXPECT_EQ(Level(3012).DisplayID, "1-2");
    EXPECT_EQ(Level(3012).GlobalIdx, 3);

    // With -1 as its id the second world doesn't begin a new count, so 3012 follows the two groups
    // of the first world.
    ShipWorlds(-1);
    Load();
    EXPECT_EQ(Level(3012).DisplayID, "3-2");
}

TEST_F(MapConfigs, AllWorldsTogetherAddTenToTheLaunchAndASlowDevicePausesBetweenMaps) {
    ShipWorlds(2);
    WorldConfigManager::Instance().InitConfigs();
    float progress = 0;
    // The callback gets shares, not a running total, so the test adds them up. Three maps divide
    // the 10, and the last argument asks for the pauses of a slow device: after the first map the
    // task waits until game time passes.
    Task<> loading = MapConfigManager::Instance().InitConfigs([&](float share) { progress += share; }, true);
    EXPECT_FLOAT_EQ(progress, 10.0f / 3);
    EXPECT_FALSE(loading.IsDone());
    game.Run(0.3f);
    EXPECT_TRUE(loading.IsDone());
    EXPECT_FLOAT_EQ(progress, 10);
}

TEST_F(MapConfigs, AMapWithoutLevelsFailsTheLoading) {
    Lose("Map2Config/level");
    // The error arises inside the task and reaches the test through Result in Load.
    EXPECT_THROW(Load(), Error);
}

// A missing file and a broken one both throw, and an empty one gives none, but none of these
// outcomes is kept: the next call reads again. Only a table that was read stays, so the pointer is
// still the same after the file has changed.
TEST_F(MapConfigs, AFileIsReadAtItsFirstUseAndOnlyThen) {
    EXPECT_THROW(map.FoodConfigs(), Error);
    Ship("Map9Config/food", "[{]");
    EXPECT_THROW(map.FoodConfigs(), Error);
    Ship("Map9Config/food", "");
    EXPECT_TRUE(map.FoodConfigs().IsNone());
    // The key is accepted as id or Id, and of two rows with one id the first is found.
    Ship("Map9Config/food", R"([{"id": 1, "Name": "first"}, {"Id": 1}])");
    const FoodConfig* food = map.GetFoodConfigByFoodId(1);
    EXPECT_EQ(food->Name, "first");
    Ship("Map9Config/food", "[]");
    EXPECT_EQ(map.GetFoodConfigByFoodId(1), food);
}

TEST_F(MapConfigs, ChallengeTablesMayBeMissing) {
    game.assets.Put("configs/globalanddecoration/create.json", "[{}]");
    EXPECT_EQ(map.GetExtralCopyConfig(9501), nullptr);
    EXPECT_TRUE(map.ExtralTimelineConfigs().IsNone());
    // The create table exists, but without challenge levels the map doesn't offer it. Nothing of
    // this is logged, as most maps may lack these files.
    EXPECT_TRUE(map.TableCreateList().IsNone());
    EXPECT_TRUE(game.log.empty());
    Ship("Map9Config/extralevel", R"([{"LevelId": 9501}])");
    // A new set has looked for nothing yet, so it finds the file that was shipped just now.
    MapConfigSet withChallenges(9);
    EXPECT_NE(withChallenges.GetExtralCopyConfig(9501), nullptr);
    EXPECT_EQ(withChallenges.TableCreateList().size(), 1);
}

// The lists get one entry per row in the order of the rows, with 0 where a column is missing, so
// that one index fits all of them. Other columns, such as HungNode, come from the first row.
TEST_F(MapConfigs, RowsOfOneAreaBecomeOneStation) {
    Ship("Map9Config/food", R"([{"Id": 101, "Ingredients": [7, 8]}, {"Id": 102}, {"Id": 103, "Ingredients": [8]}])");
    Ship("Map9Config/cookareaconfigs", R"([
        {"AreaId": 5, "SupplyMaterial": 101, "PhaseFormulaId1": 1, "PhaseFormulaId2": 2, "HungNode": "Oven"},
        {"AreaId": 6, "SupplyMaterial": 999, "IsCombinedFoodCook": true},
        {"AreaId": 5, "SupplyMaterial": 102, "PhaseFormulaId1": 3, "PhaseFormulaId3": 4},
        {"AreaId": 5, "SupplyMaterial": 103}])");
    ASSERT_EQ(map.CookRegionConfigs().size(), 2);
    const CookRegionConfig &oven = *map.GetAreaConfigs(5)[0], &single = *map.GetAreaConfigs(6)[0];
    // The flag is worked out and not read: the oven with three rows has it without naming it, and
    // the single row loses the one it names.
    EXPECT_TRUE(oven.IsCombinedFoodCook);
    EXPECT_EQ(oven.HungNode, "Oven");
    EXPECT_EQ(oven.SupplyMaterialList, List<int>({101, 102, 103}));
    EXPECT_EQ(oven.PhaseFormulaId1_List, List<int>({1, 3, 0}));
    EXPECT_EQ(oven.PhaseFormulaId2_List, List<int>({2, 0, 0}));
    EXPECT_EQ(oven.PhaseFormulaId3_List, List<int>({0, 4, 0}));
    // Food 101 gives 7 and 8, food 102 has no ingredients and stands for itself, and the 8 of food
    // 103 is there already. Food 999 has no row and adds nothing to its station.
    EXPECT_EQ(oven.IngredientsList, List<int>({7, 8, 102}));
    EXPECT_FALSE(single.IsCombinedFoodCook);
    EXPECT_EQ(single.SupplyMaterialList, List<int>{999});
    EXPECT_TRUE(single.IngredientsList.empty());
}

}  // namespace config
