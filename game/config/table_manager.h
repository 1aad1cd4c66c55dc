// The tables that have a file each, named after their row type: TableStory_Role is read from story_role.json. Every
// call reads the file anew, so keep the rows. Their types lie in game/config/tables/.
//
//     List<TableShop> shop = TableManager::Instance().GetTable<TableShop>();
//
// In a development build a folder "TestConfig" among the persistent files takes the place of all shipped tables.
#pragma once

#include <optional>

#include "engine/base/json.h"
#include "game/core/singletons.h"

namespace config {

// A row's column `id`, or 0 for the few types that have none.
template <class Row>
int GetID(const Row& row) {
    if constexpr (requires { row.id; })
        return row.id;
    else
        return 0;
}

class TableManager : public Singleton<TableManager> {
public:
    static constexpr const char* GlobalTables = "configs/globalanddecoration";

    // Where the tables lie from now on; at first that is GlobalTables.
    void InitLocation(TextView path) { location = path; }

    // All rows in the order of the file; a missing file has none. Raises an error if the file can't be read.
    template <class Row>
    List<Row> GetTable() const {
        return RowsOf<Row>(GetTextAsset(RecordOf<Row>()));
    }
    template <class Row>
    List<Row> GetTable(TextView tableLocation) const {
        return RowsOf<Row>(GetTextAsset(RecordOf<Row>(), tableLocation));
    }
    // The first row of that id. Reads the whole table: for rare look-ups.
    template <class Row>
    std::optional<Row> GetTableByID(int id) const {
        for (Row& row : GetTable<Row>())
            if (GetID(row) == id) return std::move(row);
        return std::nullopt;
    }

    // The rows of a text: a list, or an object whose member "v" is one. Columns are matched exactly.
    template <class Row>
    static List<Row> DeSerialize(TextView json) {
        List<Row> rows;
        ReadRows(json, rows);
        rows.MakePresent();
        return rows;
    }

    // The text of a row type's file, or none.
    Text GetTextAsset(const RecordType& type) const;
    Text GetTextAsset(const RecordType& type, TextView tableLocation) const;
    bool CheckDebugConfigDirExists() const;

private:
    template <class Row>
    static List<Row> RowsOf(const Text& text) {
        return DeSerialize<Row>(text.IsNone() ? "[]" : text.View());
    }
    static void ReadRows(TextView json, AnyValue rows);

    Text location = GlobalTables;
};

}  // namespace config
