// Deals the guests of a stage by its plan. Whether they make a good stage is another matter.
#pragma once

#include "game/config/cooking/map_config_set.h"
#include "tools/level_dealer/plan.h"

namespace cooking {

using Wave = List<TimelineCustomerInfo>;  // guests who come together; a line in the table

struct GuestRules {
    const MapConfigSet* map = nullptr;
    int levelId = 0;
    List<int> newFoods;
    float seconds = 80;  // that the stage is to last
};

List<Wave> DealGuests(const StagePlan& stage, const GuestRules& rules, uint64_t seed);
TimelineConfig AsTimeline(int levelId, const List<Wave>& waves);

}  // namespace cooking
