// The steps of the town's chained tutorials, by id. Empty until somebody has them read.
#pragma once

#include "engine/base/map.h"
#include "game/config/tables/world_guide_rows.h"
#include "game/core/singletons.h"

namespace home {

class WorldGuideConfigManager : public Singleton<WorldGuideConfigManager> {
public:
    Map<int, WorldGuideStep> GuideSteps;

    // A table that is missing or has no steps leaves the earlier one.
    void ReadData();
    // Null, with an error in the log, without such a row.
    const WorldGuideStep* GetWorldGuideStepCfg(int id) const;
};

}  // namespace home
