// All tables of ten restaurants, loaded as the game does it, beside simdjson reading and parsing the same files.
#include <simdjson.h>

#include <filesystem>

#include "benchmarks/figures.h"
#include "engine/base/format.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "game/config/cooking/map_config_set.h"

using namespace config;

namespace tables_bench {

// The files of two restaurants have to stand for ten: i % 2 + 1 gives 1, 2, 1, 2 and so on, each
// five times.
constexpr int Restaurants = 10, ShippedRestaurants = 2;

// Each call makes its own MapConfigSet, so nothing that such a set holds is carried over to the
// next load.
void LoadRestaurant(int mapId) {
    MapConfigSet map(mapId);
    map.NumberLevels(0, 0);
    bench::Keep(map.TimelineConfigs());
    bench::Keep(map.FoodConfigs());
    bench::Keep(map.FormulaConfigs());
    bench::Keep(map.CookRegionConfigs());
    bench::Keep(map.FoodRegionConfigs());
    bench::Keep(map.PlateRegionConfigs());
    bench::Keep(map.UnlockRegionConfigs());
    bench::Keep(map.DecorationConfigs());
    bench::Keep(map.UpgradeConfigs());
}

}  // namespace tables_bench

FIGURES(Tables) {
    using namespace tables_bench;
    Engine engine({.content = &BuiltInContent()});
    // The paths are gathered before the timing. Each file is listed five times, as often as the
    // game's side loads its restaurant.
    std::vector<std::string> files;
    for (int i = 0; i < Restaurants; ++i) {
        Text folder = Format("{0}/Configs/Cooking/Map{1}Config", ContentFolder(), i % ShippedRestaurants + 1);
        for (const auto& file : std::filesystem::directory_iterator(folder.View())) files.push_back(file.path());
    }

    // One parser for all files, so that its buffers are used again and not allocated for each.
    simdjson::dom::parser parser;
    bench::Compare(
        "load ten restaurants, against parsing their files", 3,
        [] {
            for (int i = 0; i < Restaurants; ++i) LoadRestaurant(i % ShippedRestaurants + 1);
        },
        [&] {
            // This reads the file as well as parsing it, and value() throws if either fails.
            for (const std::string& file : files) bench::Keep(parser.load(file).value());
        });
}
