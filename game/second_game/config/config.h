// A table of the second game: the rows of one JSON file below "Config/Brenvik/", in their order. Of rows with one id
// the first answers. Rows stay where they are for as long as their table.
#pragma once

#include <optional>

#include "engine/base/json.h"
#include "engine/base/map.h"
#include "engine/base/record.h"
#include "game/rooms.h"

namespace second_game {

// What a file holds; empty, with an error in the log, when it is missing.
Text LoadConfigText(TextView path);
void LogMissingRow(TextView table, int id);

template <class Row>
class Config {
public:
    explicit Config(List<Row> list) : rows(std::move(list)) {
        if constexpr (requires(Row row) { row.Id; })
            for (int i = 0; i < rows.size(); ++i) indexById.Add(rows[i].Id, i);
    }

    int Count() const { return rows.size(); }
    const Row& operator[](int index) const { return rows[index]; }
    const Row* begin() const { return rows.begin(); }
    const Row* end() const { return rows.end(); }

    // Null without such a row: the first says nothing, the second logs an error.
    const Row* TryGetById(int id) const {
        const int* index = indexById.Find(id);
        return index ? &rows[*index] : nullptr;
    }
    const Row* GetById(int id) const {
        if (!indexById.contains(id)) LogMissingRow(RecordOf<Row>().name, id);
        return TryGetById(id);
    }

    const Row* Find(const auto& test) const {
        for (const Row& row : rows)
            if (test(row)) return &row;
        return nullptr;
    }
    List<const Row*> FindAll(const auto& test) const {
        List<const Row*> found;
        for (const Row& row : rows)
            if (test(row)) found.push_back(&row);
        return found;
    }

private:
    List<Row> rows;
    Map<int, int> indexById;
};

}  // namespace second_game
