// Whether a level hands a snack, by itself, to a customer who is running out of patience.
#pragma once

#include "game/core/singletons.h"

namespace core {

struct SmallFoodHelper : Singleton<SmallFoodHelper> {
    bool AutomaticGetSmallFoodSwitch = true;
    int AutomaticGetSmallFoodPatientThreshold = 50;  // below this percentage of full patience
};

}  // namespace core
