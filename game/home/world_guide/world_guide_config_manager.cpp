/*
 * Reads the world guide's steps from a config document and finds them by id.
 */
#include "game/home/world_guide/world_guide_config_manager.h"

#include "game/config/config_document.h"
#include "game/core/debug_util.h"

namespace home {

void WorldGuideConfigManager::ReadData() {
    ConfigReading reading = ReadConfig("Configs/GuideConfig/worldguide", [this](const ConfigDocument& table) {
        List<WorldGuideStep> rows = table.Rows<WorldGuideStep>("step");
        if (rows.IsNone()) return;
        // Cleared only once there are new rows, so a table without any keeps the earlier steps.
        GuideSteps.clear();
        for (auto [id, row] : IndexRows(rows, &WorldGuideStep::Id)) GuideSteps.Add(id, *row);
    });
    if (reading == ConfigReading::Missing) DebugUtil::LogError("Load worldguide config error!");
}

// Logs an unknown id and returns null, which callers must check.
const WorldGuideStep* WorldGuideConfigManager::GetWorldGuideStepCfg(int id) const {
    const WorldGuideStep* row = GuideSteps.Find(id);
    if (!row) DebugUtil::LogError("### GetWorldGuideStepCfg Error ###{0}", id);
    return row;
}

}  // namespace home
