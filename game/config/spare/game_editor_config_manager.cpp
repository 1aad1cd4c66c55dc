/*
 * Fills one set of decorations, entrances and areas for each map from that map's own document. The
 * manager empties its list, then appends a set for each id from 1 to 4 and lets it read itself, so
 * map 3 lies at index 2.
 */
#include "game/config/spare/game_editor_config_manager.h"

#include "game/config/config_document.h"
#include "game/core/debug_util.h"

namespace config {

constexpr int LastEditedMap = 4;

void GameEditorConfigSet::InitConfigs(int mapId) {
    auto read = [this](const ConfigDocument& map) {
        Decorations = map.Rows<Decoration>("decorationList");
        CustomerEntrances = map.Rows<MapCoord>("customerEntrances");
        TakeoutAreas = map.Rows<MapCoord>("takeoutAreas");
        SupplyAreas = map.Rows<SupplyArea>("supplyAreas");
    };
    // A missing document is only logged: the set stays in the list, so later maps keep their
    // index.
    if (ReadConfig(Format("Configs/Cooking/MapEditor/map{0}", mapId), read) == ConfigReading::Missing)
        DebugUtil::LogError("Load map config error!");
}

void GameEditorConfigManager::InitConfigs() {
    GameEditorConfigSets.clear();
    for (int mapId = 1; mapId <= LastEditedMap; ++mapId) GameEditorConfigSets.emplace_back().InitConfigs(mapId);
}

}  // namespace config
