// Look-ups in small tables: FindRow(foods, &FoodConfig::Id, 120).
#pragma once

#include "engine/base/list.h"
#include "game/rooms.h"

namespace config {

// The first row with that value in a column, or null.
template <class Row, class Column, class Value>
const Row* FindRow(const List<Row>& rows, Column Row::* column, const Value& value) {
    for (const Row& row : rows)
        if (row.*column == value) return &row;
    return nullptr;
}

// All rows that a condition holds for, in their order.
template <class Row, class Condition>
List<const Row*> RowsWhere(const List<Row>& rows, Condition condition) {
    List<const Row*> found;
    for (const Row& row : rows)
        if (condition(row)) found.push_back(&row);
    return found;
}

}  // namespace config
