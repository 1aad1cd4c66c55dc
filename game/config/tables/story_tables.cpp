/*
 * Applies RECORD to the row structs of dialogue and guides.
 */
#include "game/config/tables/story_tables.h"

#include "engine/base/record.h"

namespace config {

RECORD(TableStory)
RECORD(TableStory_Role)
RECORD(TableStory_Summary)
RECORD(TableGuide)

}  // namespace config
