// Tables of their own for the tests of progress, which therefore don't mind new restaurants:
//
//     world 1   restaurant 1   round 0: 1011-1023   round 1: 1031-1043   challenges: 1901, 1911
//               restaurant 2   round 2: 2011-2023
//               restaurant 6   round 21 (spring): 6011, 6021, 6031
//     world 2   restaurant 4   round 3: 4011-4023   round 4: 4031-4043
//
// Odd levels give their key with the first star, even ones with the second. Town areas 101, 102 and 109 hold the
// restaurants 1, 2 and 4.
#pragma once

#include "game/config/cooking/level_ids.h"
#include "game/config/decoration_config_manager.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/key_model.h"
#include "tests/config/cooking/cooking_tables.h"

namespace progress {

// The constructor ships the tables, puts the town's files in place and logs in, so a test starts
// with models that are ready to use. A test that ships other tables afterwards has to call Load
// and build the models again, since those in use come from the first ones.
class SmallWorlds : public CookingTablesTest {
protected:
    SmallWorlds() {
        Ship("WorldConfig/world", R"({"worlds": [{"WorldId": 1, "MaxLevelAmount": 6}, {"WorldId": 2}],
            "world1": [{"MapId": 1, "ToggleType": 1, "ResourceId": 501, "RewardProgress": "2,3"},
                       {"MapId": 2, "ToggleType": 1, "ResourceId": 501}, {"MapId": 6, "RestaurantType": 1}],
            "world2": [{"MapId": 4, "ToggleType": 2, "ResourceId": 502}]})");
        ShipLevels(1, 4);
        ShipLevels(2, 2);
        ShipLevels(4, 4);
        // Restaurant 6 has one row for each level instead of three, so its levels have a single
        // star to win.
        Ship("Map6Config/level", R"([{"LevelId": 6011}, {"LevelId": 6021}, {"LevelId": 6031}])");
        Ship("Map6Config/upgrade", R"([{"Id": 7, "Level": 0}, {"Id": 7, "Level": 1}, {"Id": 7, "Level": 2}])");
        Ship("Map1Config/extralevel", R"([{"LevelId": 1901}, {"LevelId": 1911}])");
        game.assets.Put("Configs/GlobalAndDecoration/worlds.json", R"([{"id": 1, "areaIds": [100, 101, 102, 109]}])");
        game.assets.Put("Configs/GlobalAndDecoration/areas.json", R"([{"id": 100}, {"id": 101, "mapIds": [1]},
            {"id": 102, "mapIds": [2]}, {"id": 109, "mapIds": [4]}])");
        // Reads the two town files, so it has to follow both Put calls.
        DecorationConfigManager::Instance().InitConfigs();
        LogIn();
    }

    // Writes three rows per level, one for each star: map 4, level 3, star 2 becomes 4032. The key
    // goes to the star equal to 2 - level % 2, which is 1 for level 1 and 2 for level 2. Doubled
    // braces in the pattern come out as single ones. The upgrade table is shipped empty.
    void ShipLevels(int mapId, int levels) {
        List<Text> rows;
        for (int level = 1; level <= levels; ++level)
            for (int star = 1; star <= 3; ++star)
                rows.push_back(Format(R"({{"LevelId": {0}, "MapId": "{1}", "UnlockFragment": {2}}})",
                                      mapId * 1000 + level * 10 + star, mapId, int(star == 2 - level % 2)));
        Ship(Format("Map{0}Config/level", mapId), Format("[{0}]", Join(rows, ",")));
        Ship(Format("Map{0}Config/upgrade", mapId), "[]");
    }

    void LogIn() {
        Load();
        // The rounds are put straight into the manager, after the tables are loaded and before the
        // models are built from them. The third value names the round that follows, and -1 ends
        // the chain. Round 2 leads to 3 and so into world 2, while the rounds 20 and 21 stand
        // outside the chain.
        GameConfigManager::Instance().RoundConfigs = {
            {0, 0, 1, "[1011,1023]", 2, 1, 1},
            {1, 7, 2, "[1031,1043]", 2, 1, 1},
            {2, 8, 3, "[2011,2023]", 2, 2, 1},
            {20, 9, -1, "[1901,1911]", 0, 1, 1, false, int(ERoundType::ExtraMode)},
            {21, 10, -1, "[6011,6031]", 0, 6, 1, false, int(ERoundType::SpringDay)},
            {3, 11, 4, "[4011,4023]", 2, 4, 2},
            {4, 12, -1, "[4031,4043]", 2, 4, 2}};
        Client().Init();
        Client().InitWorldModels();
    }
    // Runs one frame before the crash, so the new login finds what had reached the files by then.
    // Storage has to be initialised after the restart and before LogIn, which builds the models on
    // it.
    void CrashAndLogIn() {
        game.Tick();
        game.files.CrashNow();
        game.Restart();
        StorageManager::Instance().Init();
        LogIn();
    }

    static ClientMgr& Client() { return ClientMgr::Instance(); }
    static WorldModel& World() { return *Client().WorldModel(); }
    static LevelModel& Level(int levelId) { return *Ref(Client().GetLevelMode(levelId)); }
    // With their keys.
    static void Win(std::initializer_list<int> levelIds) {
        for (int levelId : levelIds) {
            Client().FinishLevel(levelId);
            // FinishLevel is followed by the key here, as the row of the level says: 1 or 0
            // fragments, booked to the restaurant, 2011 / 1000 being 2. An id without a row is won
            // without a key.
            const CopyConfig* row = CommonUtils::GetLevelCfgByLevelId(levelId);
            if (row)
                KeyModel::Instance().AddKey(row->UnlockFragment, {}, CookingDataUtils::GetResourceId(levelId / 1000));
        }
    }
    static void WinFirstWorld() {
        // The main rounds of world 1; the challenges and the spring round stay unplayed.
        for (int round : {0, 1, 2}) Client().DebugFinishRound(round);
    }
    // Copies the saved order into a plain list that a test can compare.
    static List<int> OpenedMaps() {
        return {Cook().UpgradeData.MapUnlockOrder.begin(), Cook().UpgradeData.MapUnlockOrder.end()};
    }
};

}  // namespace progress
