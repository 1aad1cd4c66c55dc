// The one way by which a holder reads its document: an object whose members are tables, or one bare table.
//
//     ConfigReading reading = ReadConfig("Configs/Cooking/CommonConfig/game", "game", [&](const ConfigDocument& game) {
//         global = game.FirstRow<GlobalConfig>("global");
//         rounds = game.Rows<RoundConfig>("rounds");
//         roundsById = IndexRows(rounds, &RoundConfig::Id);
//     });
//     if (reading == ConfigReading::Missing) DebugUtil::LogError("Load game config error!");
#pragma once

#include "engine/base/format.h"
#include "engine/base/function.h"
#include "engine/base/json_document.h"
#include "game/rooms.h"

namespace config {

// Columns are matched in any case, the names of members exactly. What doesn't fit raises an error.
class ConfigDocument {
public:
    explicit ConfigDocument(TextView text, bool isRemote = false) : json(text), isRemote(isRemote) {}

    // A remote text may have been written for another version of the game.
    bool IsRemote() const { return isRemote; }

    // The rows of a member, none if it is missing. Without a member, the document itself is the table.
    template <class Row>
    List<Row> Rows(TextView member = {}) const {
        List<Row> rows;
        json.Read(rows, {.anyCase = true, .member = member});
        return rows;
    }
    // For a row that the document must have.
    template <class Row>
    Row FirstRow(TextView member) const {
        List<Row> rows = Rows<Row>(member);
        if (rows.empty()) RaiseNoRow(member);
        return std::move(rows.front());
    }

private:
    [[noreturn]] static void RaiseNoRow(TextView member);
    JsonDocument json;
    bool isRemote;
};

enum class ConfigReading {
    Done,
    Missing,     // or empty; nothing is logged, since only the holder knows whether it may be
    Unreadable,  // logged
};

// Hands `read` the remote text of that key where there is one, else the shipped document. If reading the remote text
// raises an error, that is logged and `read` runs again on the shipped one: so let it assign, not append.
ConfigReading ReadConfig(TextView path, TextView remoteKey, const Function<void(const ConfigDocument&)>& read);
// For documents that can't be changed from afar.
ConfigReading ReadConfig(TextView path, const Function<void(const ConfigDocument&)>& read);

// The text of a shipped JSON file; none, and no line in the log, if it is missing.
Text LoadConfigText(TextView path, bool addToCache = false);

void LogRepeatedRow(TextView rowType, const Text& key);

// Rows by one of their columns; of two with one key the first counts, and the other is logged. The index points into
// the list and holds as long as that keeps its rows.
template <class Row, class Key>
Map<Key, Row*> IndexRows(List<Row>& rows, Key Row::* column) {
    Map<Key, Row*> index;
    for (Row& row : rows)
        if (!index.Add(row.*column, &row)) LogRepeatedRow(RecordOf<Row>().name, ToText(row.*column));
    return index;
}

}  // namespace config
