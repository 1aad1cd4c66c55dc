/*
 * Finds the two keys around a time and blends them with a cubic that meets both values and slopes.
 */
#include "engine/base/curve.h"

#include <algorithm>
#include <cmath>

namespace engine {

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    // The first key later than the time, so the span below is above 0 even where keys share a
    // time.
    auto next = std::upper_bound(keys.begin(), keys.end(), time,
                                 [](float moment, const CurveKey& key) { return moment < key.time; });
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;

    const CurveKey &a = *(next - 1), &b = *next;
    // Infinity in the cubic would give NaN.
    if (std::isinf(a.slopeOut) || std::isinf(b.slopeIn)) return a.value;
    float span = b.time - a.time;
    float t = (time - a.time) / span, t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * a.slopeOut * span + (3 * t2 - 2 * t3) * b.value +
           (t3 - t2) * b.slopeIn * span;
}

Curve Curve::EaseInOut() { return {{{0, 0, 0, 0}, {1, 1, 0, 0}}}; }

}  // namespace engine
