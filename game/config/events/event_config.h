// What the config holders of all live events share. The server sends an event's config as an object of tables, and the
// event's model hands it to its holder's InitConfigs, again whenever it changes. A pointer to a row holds until then.
//
//     ReadEventConfig(configJson, "No config for the fair!", [this](const ConfigDocument& fair) {
//         std::tie(Stalls, Prizes) = std::tuple(fair.Rows<StallConfig>("stall"), fair.Rows<PrizeConfig>("prize"));
//         AddEventTexts(fair);
//     });
#pragma once

#include <tuple>

#include "game/config/config_const.h"
#include "game/config/config_document.h"

namespace config {

constexpr const char* NoEventConfig = "活动---activity config error!";

// False, and a line in the log, for an empty text or where `read` raises an error. Let `read` take all its tables
// before it keeps any: then a bad config leaves the earlier one whole.
bool ReadEventConfig(TextView configJson, TextView errorIfEmpty, const Function<void(const ConfigDocument&)>& read);

// Lays the texts that came with the event, if any, over the shipped ones.
void AddEventTexts(const ConfigDocument& document);

// The whole numbers of a column, with "," between. Raises an error for a piece that is none.
List<int> ParseStrictInts(TextView column);

// The first row, or the first with that value in a column; null if there is none.
template <class Row>
const Row* FirstRowOf(const List<Row>& rows) {
    return rows.empty() ? nullptr : &rows.front();
}
template <class Row, class Value>
const Row* FirstRowOf(const List<Row>& rows, Value Row::* column, Value value) {
    for (const Row& row : rows)
        if (row.*column == value) return &row;
    return nullptr;
}

}  // namespace config
