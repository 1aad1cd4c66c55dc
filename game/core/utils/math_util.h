// The test for a range.
#pragma once

#include "game/rooms.h"

namespace core::MathUtil {

// The first end belongs to it, the second doesn't.
template <class Number>
constexpr bool Between(Number x, std::type_identity_t<Number> first, std::type_identity_t<Number> end) {
    return first <= x && x < end;
}

}  // namespace core::MathUtil
