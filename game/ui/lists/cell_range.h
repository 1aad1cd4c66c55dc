// The stretch of a list that has cells.
#pragma once

#include "game/rooms.h"

namespace ui {

// Both ends belong to it.
struct CellRange {
    int first = 0, last = -1;

    bool Contains(int index) const { return index >= first && index <= last; }
    CellRange Grown(int by) const { return {first - by, last + by}; }
    // What a list of so many has of it.
    CellRange Within(int count) const { return {first < 0 ? 0 : first, last < count ? last : count - 1}; }
    friend bool operator==(const CellRange&, const CellRange&) = default;
};

}  // namespace ui
