// What a touch on the town has hit, and how far away that is.
#pragma once

#include <limits>

namespace deco {

struct DecoItemTouchResult {
    bool result = false;
    float z = std::numeric_limits<float>::max();
};

}  // namespace deco
