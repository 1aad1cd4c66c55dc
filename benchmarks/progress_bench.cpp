// Building the models of a large game, as every way home does: restaurants of 120 sub-levels, all of them won.
#include "benchmarks/figures.h"
#include "engine/assets/assets.h"
#include "engine/base/strings.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/progress/client_mgr.h"
#include "game/save/storage_manager.h"

namespace progress {
namespace {

// 40 levels in rounds of 5 make 8 rounds for a restaurant.
constexpr int Restaurants = 50, LevelsInRestaurant = 40, LevelsInRound = 5;
constexpr int FewRestaurants = 10;

// World 1 is the large one, world 2 a fifth of it. Every kitchen is the first one's.
struct LargeTables : AssetSource {
    // Contents by path. Read and Has look here first and then in the built-in content, so these
    // tables take the place of built-in ones with the same path.
    Map<Text, Text> files;

    LargeTables() {
        engine::List<Text> maps[2];
        for (int mapId = 1; mapId <= Restaurants + FewRestaurants; ++mapId) {
            // The comparison serves as the index: restaurants 1 to 50 go to maps[0] and 51 to 60
            // to maps[1]. Doubled braces in the pattern come out as single ones.
            maps[mapId > Restaurants].push_back(Format(R"({{"MapId": {0}}})", mapId));
            engine::List<Text> rows;
            // Row 0 of restaurant 1 gets the id 1011, row 4 gets 1022 and row 119 gets 1403. Only
            // the first sub-level of each level has an UnlockFragment of 1, the others have 0.
            for (int row = 0; row < LevelsInRestaurant * SubLevelCount; ++row)
                rows.push_back(Format(R"({{"LevelId": {0}, "UnlockFragment": {1}}})",
                                      mapId * 1000 + (row / 3 + 1) * 10 + row % 3 + 1, int(row % 3 == 0)));
            files[Format("configs/cooking/map{0}config/level.json", mapId)] = Format("[{0}]", Join(rows, ","));
            for (const char* table : {"upgrade", "food", "cookareaconfigs", "dishareaconfigs", "trayareaconfigs"}) {
                Text pattern = "configs/cooking/map{0}config/{1}.json";
                // Read from the built-in content, which must have all five tables for restaurant
                // 1: the result is dereferenced without a test.
                files[Format(pattern, mapId, table)] = Text(*BuiltInContent().Read(Format(pattern, 1, table)));
            }
        }
        files["configs/cooking/worldconfig/world.json"] =
            Format(R"({{"worlds": [{{"WorldId": 1}}, {{"WorldId": 2}}], "world1": [{0}], "world2": [{1}]}})",
                   Join(maps[0], ","), Join(maps[1], ","));
    }
    std::optional<Bytes> Read(TextView path) override {
        return files.contains(path) ? Bytes(files.at(path).View()) : BuiltInContent().Read(path);
    }
    bool Has(TextView path) override { return files.contains(path) || BuiltInContent().Has(path); }
    std::vector<Text> List(TextView prefix) override { return BuiltInContent().List(prefix); }
};

void AddRounds() {
    List<RoundConfig>& rounds = GameConfigManager::Instance().RoundConfigs;
    for (int mapId = 1; mapId <= Restaurants + FewRestaurants; ++mapId)
        for (int level = 1; level <= LevelsInRestaurant; level += LevelsInRound) {
            // The id is the list's size before the round is added, so ids go on from whatever is
            // there. A round's last sub-level is first + 42: level 6 of restaurant 1 starts at
            // 1061 and its round ends at 1103, the third sub-level of level 10.
            int id = rounds.size(), first = mapId * 1000 + level * 10 + 1;
            rounds.push_back({id, id, id + 1, Format("[{0},{1}]", first, first + LevelsInRound * 10 - 8), LevelsInRound,
                              mapId, mapId > Restaurants ? 2 : 1});
        }
}

}  // namespace
}  // namespace progress

FIGURES(Progress) {
    using namespace progress;
    LargeTables tables;
    // The made-up tables are the engine's content before a manager reads its configs. They are
    // declared first, so they outlive the engine.
    Engine engine({.content = &tables});
    StorageManager::Instance().Init();
    WorldConfigManager::Instance().InitConfigs();
    MapConfigManager::Instance().InitConfigs().Result();
    AddRounds();
    // 61000 lies above every level id in the tables, the highest of which is 60403.
    ClientMgr::Instance().DebugUnlockLevel((Restaurants + FewRestaurants + 1) * 1000, SubLevelCount);

    const List<WorldConfig>& worlds = WorldConfigManager::Instance().WorldConfigs;
    // Keep stops the compiler from leaving out a model that nobody reads.
    auto buildLarge = [&] { bench::Keep(WorldModel(worlds[0])); };
    bench::Compare("the models of 50 restaurants, against 10 ms", 1, buildLarge, bench::Microseconds(10'000));
    // Five builds of 10 restaurants handle as many as one build of 50, so the ratio stays near 1
    // while the cost grows in step with the size. If it grew with the square, the ratio would come
    // to 5, far over the limit of 1.3.
    bench::Compare("the same, against five times those of 10", 1.3, buildLarge, [&] {
        for (int i = 0; i < Restaurants / FewRestaurants; ++i) bench::Keep(WorldModel(worlds[1]));
    });
}
