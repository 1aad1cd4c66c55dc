// The buffs of the live event that has a restaurant of its own. There is no such event yet.
#pragma once

#include "game/core/singletons.h"

namespace events {

class ActivityBuffModel : public Manager<ActivityBuffModel> {
    COMPONENT(ActivityBuffModel)
public:
    // The map of that restaurant, or 0.
    int ActivityRestaurantId() const { return 0; }
};

}  // namespace events
