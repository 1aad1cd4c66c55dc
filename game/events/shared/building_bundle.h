// Buildings and items that are sold together for money. Their text is kept with the payment, so that they can be
// granted when the event is gone:
//
//     .note = [](const TableShop&) { return NoteOfBuildings("1020046,1020056", "101,100"); }
//     std::optional<BuildingBundle> bought = ReadBuildings(sale.note);
#pragma once

#include <optional>

#include "engine/base/strings.h"
#include "game/config/events/event_config.h"
#include "game/store/product_kinds.h"

namespace events {

struct BuildingBundle {
    List<int> buildings;
    RewardSet items;
};

constexpr const char* BetweenBuildingsAndItems = "|";

inline Text NoteOfBuildings(const Text& buildings, const Text& items) {
    return buildings + BetweenBuildingsAndItems + items;
}

// None for a text that is no such note.
inline std::optional<BuildingBundle> ReadBuildings(const Text& note) {
    List<Text> parts = Split(note, BetweenBuildingsAndItems);
    if (parts.size() != 2) return std::nullopt;
    return BuildingBundle{ParseStrictInts(parts[0]), RewardSetOf(parts[1])};
}

}  // namespace events
