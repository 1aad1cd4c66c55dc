// The kinds of boosts are the first resources, from SupperCook to AutoServe_Unlimite. A boost's id in the tables and in
// the saved stock is its number.
#pragma once

#include "game/core/resource_id.h"

namespace config {

using BoostTypeEnum = ResourceId;

}  // namespace config
