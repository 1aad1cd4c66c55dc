// The documents of the map editor, one for each of the first restaurants. The launch doesn't load them.
#pragma once

#include "game/config/spare/map_editor_rows.h"
#include "game/core/singletons.h"

namespace config {

struct GameEditorConfigSet {
    void InitConfigs(int mapId);

    List<Decoration> Decorations;
    List<MapCoord> CustomerEntrances;
    List<MapCoord> TakeoutAreas;
    List<SupplyArea> SupplyAreas;
};

class GameEditorConfigManager : public Singleton<GameEditorConfigManager> {
public:
    // A map without a document gets an empty set.
    void InitConfigs();

    List<GameEditorConfigSet> GameEditorConfigSets;
};

}  // namespace config
