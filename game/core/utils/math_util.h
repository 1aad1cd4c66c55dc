// The test for a range, and a sum that stays in one.
#pragma once

#include <algorithm>
#include <cstdint>

#include "game/rooms.h"

namespace core::MathUtil {

// The first end belongs to it, the second doesn't.
template <class Number>
constexpr bool Between(Number x, std::type_identity_t<Number> first, std::type_identity_t<Number> end) {
    return first <= x && x < end;
}

// Stops at the ends of what an int holds.
constexpr int SaturatedSum(int a, int b) { return int(std::clamp<int64_t>(int64_t(a) + b, INT32_MIN, INT32_MAX)); }

}  // namespace core::MathUtil
