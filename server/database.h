// The server's SQLite database. Statements are literals, and whatever varies is bound:
//
//     if (auto row = db.First("SELECT version FROM profiles WHERE player = ?", player)) return row->Int(0);
//
// Whatever fails raises an Error. For one thread at a time; several processes may share the file.
#pragma once

#include <initializer_list>
#include <optional>
#include <variant>

#include "engine/base/bytes.h"
#include "server/names.h"

struct sqlite3;
struct sqlite3_stmt;

namespace server {

class Database {
public:
    struct Sql {
        consteval Sql(const char* text) : text(text) {}
        const char* text;
    };
    // Bytes are kept as a blob, which equals no text.
    struct Value {
        Value(std::integral auto number) : held(int64_t(number)) {}
        Value(const Text& text) : held(text) {}
        Value(const Bytes& bytes) : held(&bytes) {}
        std::variant<int64_t, Text, const Bytes*> held;
    };
    struct Row {
        int64_t Int(int column) const { return cells[column].number; }
        const Bytes& Content(int column) const { return cells[column].content; }  // of a text or a blob

        struct Cell {
            int64_t number;
            Bytes content;
        };
        List<Cell> cells;
    };

    // Without a path it lies in memory.
    explicit Database(const Text& path);
    ~Database();
    Database(const Database&) = delete;

    // Several statements without values.
    void RunScript(Sql script);
    // Answers how many rows it has changed.
    int Run(Sql sql, const auto&... values) { return Step(sql, {Value(values)...}), Changes(); }
    List<Row> Rows(Sql sql, const auto&... values) { return Step(sql, {Value(values)...}); }
    std::optional<Row> First(Sql sql, const auto&... values) {
        List<Row> rows = Rows(sql, values...);
        return rows.empty() ? std::nullopt : std::optional(std::move(rows[0]));
    }

    // All of the work counts, or none if it throws. No other process writes meanwhile.
    void InTransaction(const Function<void()>& work);

private:
    List<Row> Step(Sql sql, std::initializer_list<Value> values);
    sqlite3_stmt* Prepared(Sql sql);
    int Changes() const;
    void Check(int result) const;

    sqlite3* connection = nullptr;
    Map<const char*, sqlite3_stmt*> statements;
};

}  // namespace server
