/*
 * Reads the tutorials' steps and groups from one config table into the two lists that
 * GameGuideManager searches.
 */
#include "game/cooking/guide/game_guide_config_manager.h"

#include "engine/base/record.h"
#include "game/config/config_document.h"
#include "game/core/debug_util.h"

namespace cooking {

RECORD(GameGuideGroup)
RECORD(GameGuideStep)

void GameGuideConfigManager::InitConfigs() {
    ConfigReading reading = ReadConfig("Configs/Cooking/GuideConfig/gameguide", [this](const ConfigDocument& table) {
        // A reading replaces both lists, so pointers to earlier rows no longer hold.
        GuideSteps = table.Rows<GameGuideStep>("step");
        GuideGroups = table.Rows<GameGuideGroup>("group");
    });
    if (reading == ConfigReading::Missing) DebugUtil::LogError("Load gameguide config error!");
}

}  // namespace cooking
