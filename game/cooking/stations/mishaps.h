// Food that is thrown away or burnt: some levels forbid it, and the tutorial wants to know of it.
#pragma once

#include "game/config/cooking/level_rows.h"
#include "game/core/events/cooking_events.h"

namespace cooking {

class LevelCollection;

// Where the level forbids this mishap it is lost, and the tutorial gets a LevelFailed event with these details.
void FailLevelIfForbidden(LevelCollection& level, FailedType mishap, GuideGameEvent details);
// Raises DropFood, and fails a level in which nothing may be thrown away.
void ReportDrop(LevelCollection& level, int foodId, int areaId);

}  // namespace cooking
