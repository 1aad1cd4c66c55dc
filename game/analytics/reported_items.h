// The names under which analytics know the player's resources.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/core/resource_id.h"

namespace analytics {

// What they have no name for is logged, and counts as gems.
Item ConvertResourceIdToBiItem(ResourceId resourceId);

}  // namespace analytics
