// A value over time, drawn through keys.
#pragma once

#include <vector>

namespace engine {

// Slopes are value per unit of time, on the way in from the key before and on the way out to the next one.
// An infinite slope holds the earlier key's value until the later key.
struct CurveKey {
    float time = 0, value = 0;
    float slopeIn = 0, slopeOut = 0;
};

struct Curve {
    std::vector<CurveKey> keys;  // by rising time

    // Before the first key its value, after the last key its value; 0 without keys.
    float At(float time) const;

    static Curve EaseInOut();  // from (0, 0) to (1, 1), starting and ending gently
};

}  // namespace engine
