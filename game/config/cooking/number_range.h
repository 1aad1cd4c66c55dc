// Two whole numbers as the tables write them, "[1011,1033]" or "1011,1033". Both belong to the range.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

struct NumberRange {
    // Raises an error if the text does not hold two numbers.
    static NumberRange Parse(TextView text);
    bool Contains(int number) const { return start <= number && number <= end; }

    int start = 0;
    int end = 0;
};

}  // namespace config
