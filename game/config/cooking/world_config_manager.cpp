/*
 * Reads the worlds and the restaurants of each from one document and indexes both by id. The
 * indexes point into the lists, so a list has to be complete before it is indexed and must not
 * change afterwards. A document that came from remote must also pass a check of its restaurants.
 */
#include "game/config/cooking/world_config_manager.h"

#include "game/config/config_document.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/map_config_set.h"
#include "game/core/debug_util.h"

namespace config {

static List<WorldConfig> ReadWorlds(const ConfigDocument& document) {
    List<WorldConfig> worlds = document.Rows<WorldConfig>("worlds");
    if (worlds.empty()) throw Error("\"worlds\" has no row");
    for (int position = 1; WorldConfig & world : worlds) {
        // The table name follows the position, not WorldId: a world with id -1 in second place
        // reads "world2".
        world.MapConfigs = document.Rows<WorldMapConfig>(Format("world{0}", position++));
        world.MapConfigMap = IndexRows(world.MapConfigs, &WorldMapConfig::MapId);
    }
    return worlds;
}

// The launch would end without the restaurant that every player begins in, or at one whose levels this version lacks.
static void CheckRestaurants(const List<WorldConfig>& worlds) {
    if (!worlds.front().MapConfigMap.contains(CommonUtils::GetMapIdByLevelId(CommonUtils::FirstLevelId)))
        throw Error("\"world1\" lacks the first restaurant");
    // The sets are temporary. Loading the levels is the test, since a missing or unreadable file
    // raises an error.
    for (const WorldConfig& world : worlds)
        for (const WorldMapConfig& map : world.MapConfigs) MapConfigSet(map.MapId).CopyConfigs();
}

void WorldConfigManager::InitConfigs() {
    ConfigReading reading =
        ReadConfig("Configs/Cooking/WorldConfig/world", "world", [this](const ConfigDocument& document) {
            WorldConfigs = ReadWorlds(document);
            // Done after the list is in its member, because the map points to the rows there.
            WorldConfigMap = IndexRows(WorldConfigs, &WorldConfig::WorldId);
            if (document.IsRemote()) CheckRestaurants(WorldConfigs);
        });
    if (reading == ConfigReading::Missing) DebugUtil::LogError("Load world config error!");
}

const WorldMapConfig* WorldConfigManager::GetWorldMapConfig(int mapId) const {
    for (int id = 1; id <= WorldConfigs.size(); ++id) {
        const WorldConfig* world = GetWorldConfig(id);
        // An id without a world is passed over, so gaps do not end the search.
        if (world && world->MapConfigMap.contains(mapId)) return world->MapConfigMap.at(mapId);
    }
    return nullptr;
}

}  // namespace config
