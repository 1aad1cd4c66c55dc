// One of several things, each as often as its weight says.
#pragma once

#include <numeric>
#include <optional>

#include "engine/base/list.h"
#include "engine/base/random.h"
#include "game/rooms.h"

namespace events {

// Its index; none where nothing has any weight.
inline std::optional<int> DrawByWeight(const List<int>& weights) {
    int total = std::accumulate(weights.begin(), weights.end(), 0);
    if (total < 1) return std::nullopt;
    int left = SharedRandom().IntUpTo(1, total), index = 0;
    while ((left -= weights[index]) > 0) ++index;
    return index;
}

}  // namespace events
