/*
 * Picks indices by weight and draws distinct numbers, all from SharedRandom(). Both WeightedIndex
 * versions make a draw from 0 to below the sum and leave it to IndexOfDraw to find the element it
 * falls on.
 */
#include "game/core/collections/random_choice.h"

#include <numeric>

namespace core::IListExtensions {

template <class Weight>
static int IndexOfDraw(const List<Weight>& weights, double draw, TextView nameOfSum) {
    if (weights.empty()) throw Error("Cannot perform selection on an empty collection");
    double reached = 0;
    for (int i = 0; i < weights.size(); ++i) {
        reached += weights[i];
        // With weights 1, 3, 2 a draw of 3 passes 1 and stops at 4, index 1. A weight of 0 doesn't
        // raise the sum, so it isn't chosen.
        if (draw < reached) return i;
    }
    throw Error(Format("Weighted selection exceeded indexable range. Is your weightSum correct? ({0})", nameOfSum));
}

int WeightedIndex(const List<int>& weights, int weightSum) {
    if (weightSum < 1) weightSum = std::accumulate(weights.begin(), weights.end(), 0);
    return IndexOfDraw(weights, SharedRandom().IntBelow(0, weightSum), Format("weightSum:{0}", weightSum));
}

int WeightedIndex(const List<float>& weights, float weightSum) {
    // Starting from 0.0 adds in double, as IndexOfDraw does, so both reach the same sum.
    double sum = weightSum > 0 ? weightSum : std::accumulate(weights.begin(), weights.end(), 0.0);
    // A draw of exactly 1 would equal the sum and lie behind the last element.
    float belowOne = std::min(SharedRandom().Unit(), std::nextafter(1.0f, 0.0f));
    return IndexOfDraw(weights, belowOne * sum, "weightSum");
}

}  // namespace core::IListExtensions

namespace CommonUtils {

// One draw a number: each comes from a range that is larger by one, whose new top stands in for a number drawn before.
List<int> GenerateRandom(int count, int min, int max) {
    // In 64 bits, because the distance between two ints can overflow an int.
    int64_t values = static_cast<int64_t>(max) - min;
    if (values <= 0 || count < 0 || count > values)
        throw Error(Format("Range {0} to {1} ({2} values), or count {3} is illegal", min, max, values, count));
    List<int> numbers;
    for (int top = max - count; top < max; ++top) {
        int drawn = SharedRandom().IntUpTo(min, top);
        // For 2 numbers from 0 to before 5, the tops are 3 and 4: if both draws give 2, the result
        // is 2, 4. The top can't be in the list yet, as earlier ranges ended below it. The order
        // isn't random: max - 1 can only come last.
        numbers.push_back(numbers.Contains(drawn) ? top : drawn);
    }
    return numbers;
}

}  // namespace CommonUtils
