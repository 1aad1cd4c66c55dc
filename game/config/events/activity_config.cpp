/*
 * Defines the record of the row type that several live events share.
 */
#include "game/config/events/activity_config.h"

#include "engine/base/record.h"

namespace config {

RECORD(ActivityConfig)

}  // namespace config
