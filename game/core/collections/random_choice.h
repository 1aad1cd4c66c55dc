// Picking from lists by chance. All draws come from SharedRandom().
#pragma once

#include "engine/base/error.h"
#include "engine/base/list.h"
#include "engine/base/random.h"
#include "game/rooms.h"

namespace core::IListExtensions {

// An empty list raises an Error.
template <class Elements>
const auto& Random(const Elements& list) {
    if (list.empty()) throw Error("List needs at least one entry to call Random()");
    return list[SharedRandom().IntBelow(0, static_cast<int>(list.size()))];
}

// So many different elements, in the order of their draws; the list as it is when it has no more than that.
template <class T>
List<T> RandomList(const List<T>& list, int count) {
    if (count >= list.size()) return list;
    List<int> drawn;
    List<T> chosen;
    while (drawn.size() < count) {
        int index = SharedRandom().IntBelow(0, list.size());
        if (drawn.Contains(index)) continue;
        drawn.push_back(index);
        chosen.push_back(list[index]);
    }
    return chosen;
}

// From `start` to before `end`. Unless `end` is below 3, each place changes with another one.
template <class Elements>
void Shuffle(Elements& list, int start, int end) {
    for (int i = end - 1; i > start;) {
        int other = SharedRandom().IntBelow(start, end);
        if (other != i || end < 3) std::swap(list[other], list[i--]);
    }
}
template <class Elements>
void Shuffle(Elements& list) {
    Shuffle(list, 0, static_cast<int>(list.size()));
}

// An index, as likely as its weight. A sum of 0 has the weights added up. An empty list raises an Error, and so does a
// draw that a too large sum puts behind the last element.
int WeightedIndex(const List<int>& weights, int weightSum);
int WeightedIndex(const List<float>& weights, float weightSum);

// The same for elements, whose weights are all int or all float: WeightedSelection(prizes, 0, &Prize::weight).
template <class Elements, class Sum, class WeightOf>
int WeightedSelectionIndex(const Elements& elements, Sum weightSum, WeightOf weightOf) {
    List<std::decay_t<decltype(std::invoke(weightOf, elements[0]))>> weights;
    for (const auto& element : elements) weights.push_back(std::invoke(weightOf, element));
    return WeightedIndex(weights, weightSum);
}
template <class Elements, class Sum, class WeightOf>
const auto& WeightedSelection(const Elements& elements, Sum weightSum, WeightOf weightOf) {
    return elements[WeightedSelectionIndex(elements, weightSum, weightOf)];
}

}  // namespace core::IListExtensions

namespace CommonUtils {

// So many different numbers from `min` to before `max`. A range that hasn't that many raises an Error.
List<int> GenerateRandom(int count, int min, int max);

// A copy in random order.
template <class T>
List<T> RandomSortList(const List<T>& list) {
    List<T> mixed;
    for (const T& element : list) mixed.insert(mixed.begin() + SharedRandom().IntUpTo(0, mixed.size()), element);
    return mixed;
}

}  // namespace CommonUtils
