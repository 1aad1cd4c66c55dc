// The worlds and their restaurants, filled once at launch. Look-ups answer null where there is no such row.
#pragma once

#include "game/config/cooking/world_rows.h"
#include "game/core/singletons.h"

namespace config {

class WorldConfigManager : public Singleton<WorldConfigManager> {
public:
    void InitConfigs();

    const WorldConfig* GetWorldConfig(int id) const { return WorldConfigMap.Get(id); }
    // Searches the worlds with the ids 1 to their count, in that order.
    const WorldMapConfig* GetWorldMapConfig(int mapId) const;

    List<WorldConfig> WorldConfigs;
    Map<int, WorldConfig*> WorldConfigMap;
};

}  // namespace config
