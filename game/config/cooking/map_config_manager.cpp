/*
 * Builds one set of tables per restaurant from the worlds, which must be loaded first. A list owns
 * the sets, and a dictionary holds plain pointers to them by map id. While it builds them, two
 * running row counts tell each set where its level numbers begin.
 */
#include "game/config/cooking/map_config_manager.h"

#include "game/config/cooking/world_config_manager.h"

namespace config {

constexpr int SlowDevicePauseMs = 50;
constexpr int WorldThatCountsOn = -1;  // its levels go on with the numbers of the world before

Task<> MapConfigManager::InitConfigs(Function<void(float)> addProgress, bool isSlowDevice) {
    // Cleared before the list, because it points to the sets that the next line destroys.
    MapConfigDict.clear();
    MapConfigSets.clear();
    const List<WorldConfig>& worlds = WorldConfigManager::Instance().WorldConfigs;
    int mapCount = 0;
    for (const WorldConfig& world : worlds) mapCount += world.MapConfigs.size();

    int rowsInWorld = 0, rowsInAll = 0;
    for (const WorldConfig& world : worlds) {
        // A world with id -1 keeps the count: after 30 rows its first level is 30 / 3 + 1 = 11.
        if (world.WorldId != WorldThatCountsOn) rowsInWorld = 0;
        for (const WorldMapConfig& map : world.MapConfigs) {
            MapConfigSet& set = *MapConfigSets.emplace_back(std::make_unique<MapConfigSet>(map.MapId));
            MapConfigDict[map.MapId] = &set;
            set.NumberLevels(rowsInWorld, rowsInAll);
            rowsInWorld += set.CopyConfigs().size();
            rowsInAll += set.CopyConfigs().size();

            addProgress(LaunchProgress / static_cast<float>(mapCount));
            // The worlds are held by reference across this pause, so their list must not be
            // refilled meanwhile.
            if (isSlowDevice) co_await Milliseconds(SlowDevicePauseMs);
        }
    }
}

int MapConfigManager::GetOwnWorld(int mapId) const {
    for (const WorldConfig& world : WorldConfigManager::Instance().WorldConfigs)
        if (world.MapConfigMap.contains(mapId)) return world.WorldId;
    return -1;
}

List<const UpgradeConfig*> MapConfigManager::GetUpgradeConfigs(int mapId, int upgradeId) const {
    const MapConfigSet* set = MapConfigDict.Get(mapId);
    return set ? set->GetUpgradeConfigs(upgradeId) : List<const UpgradeConfig*>();
}

}  // namespace config
