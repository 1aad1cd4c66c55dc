// The tables of every restaurant.
//
//     const MapConfigSet& map = *MapConfigManager::Instance().MapConfigDict.at(mapId);
//     const FoodConfig* food = map.GetFoodConfigByFoodId(120);
#pragma once

#include <memory>

#include "engine/base/map.h"
#include "engine/scene/task.h"
#include "game/config/cooking/map_config_set.h"
#include "game/core/singletons.h"

namespace config {

class MapConfigManager : public Singleton<MapConfigManager> {
public:
    static constexpr float LaunchProgress = 10;

    // Makes a set for each restaurant of the worlds, which are loaded before, and numbers their levels. After each it
    // reports its share of LaunchProgress, and on a slow device it lets frames pass; otherwise it is done at once.
    Task<> InitConfigs(Function<void(float)> addProgress = {}, bool isSlowDevice = false);

    // The id of the world that lists the map, or -1.
    int GetOwnWorld(int mapId) const;
    // None for an unknown map.
    List<const UpgradeConfig*> GetUpgradeConfigs(int mapId, int upgradeId) const;

    List<std::unique_ptr<MapConfigSet>> MapConfigSets;  // in the order of the worlds
    Map<int, const MapConfigSet*> MapConfigDict;
};

}  // namespace config
