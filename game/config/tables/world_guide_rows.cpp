/*
 * Applies RECORD to the guide's step; the action constants need none.
 */
#include "game/config/tables/world_guide_rows.h"

#include "engine/base/record.h"

namespace config {

RECORD(WorldGuideStep)

}  // namespace config
