/*
 * Wraps one SQLite connection and turns its error codes into exceptions. Run, Rows and First all
 * pass through Step, which fetches a cached statement, binds the values, collects every row and
 * resets the statement for its next use. InTransaction puts such calls between BEGIN and COMMIT.
 */
#include "server/database.h"

#include <sqlite3.h>

namespace server {

constexpr int LongestWaitForOtherProcessMs = 5000;

Database::Database(const Text& path) {
    try {
        Check(sqlite3_open(path.IsEmpty() ? ":memory:" : path.Chars(), &connection));
        sqlite3_busy_timeout(connection, LongestWaitForOtherProcessMs);
        // What was answered outlasts a loss of power, and what is erased is gone from the file.
        RunScript(
            "PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA secure_delete = ON;"
            "PRAGMA foreign_keys = ON");
    } catch (...) {
        // The destructor doesn't run when a constructor throws, and SQLite may hand out a
        // connection even when opening fails.
        sqlite3_close(connection);
        throw;
    }
}

Database::~Database() {
    // Statements go first, since sqlite3_close refuses while any is left.
    for (const auto& [sql, statement] : statements) sqlite3_finalize(statement);
    sqlite3_close(connection);
}

void Database::Check(int result) const {
    if (result != SQLITE_OK) throw Error(Format("The database says: {0}", sqlite3_errmsg(connection)));
}

void Database::RunScript(Sql script) { Check(sqlite3_exec(connection, script.text, nullptr, nullptr, nullptr)); }

// Counts the latest INSERT, UPDATE or DELETE; after any other statement Run answers that older
// number.
int Database::Changes() const { return sqlite3_changes(connection); }

sqlite3_stmt* Database::Prepared(Sql sql) {
    // A reference, so that preparing fills the map's own entry. The pointer can serve as key
    // because Sql takes compile-time text, which outlives the map.
    sqlite3_stmt*& statement = statements[sql.text];
    if (!statement) Check(sqlite3_prepare_v2(connection, sql.text, -1, &statement, nullptr));
    return statement;
}

static int BindValue(sqlite3_stmt* statement, int place, const Database::Value& value) {
    if (auto* number = std::get_if<int64_t>(&value.held)) return sqlite3_bind_int64(statement, place, *number);
    if (auto* text = std::get_if<Text>(&value.held))
        return sqlite3_bind_text(statement, place, text->Chars(), int(text->Bytes()), SQLITE_STATIC);
    // SQLITE_STATIC makes no copy: the caller's bytes must stay put until Step clears the
    // bindings.
    const Bytes& bytes = *std::get<const Bytes*>(value.held);
    return sqlite3_bind_blob(statement, place, bytes.data(), int(bytes.size()), SQLITE_STATIC);
}

static Database::Row ReadRow(sqlite3_stmt* statement) {
    Database::Row row;
    for (int column = 0; column < sqlite3_column_count(statement); ++column) {
        if (sqlite3_column_type(statement, column) == SQLITE_INTEGER) {
            row.cells.push_back({sqlite3_column_int64(statement, column), {}});
            continue;
        }
        // The blob is asked for before its size, as fetching it may convert the value. NULL ends
        // up as empty content and number 0.
        auto* content = static_cast<const char*>(sqlite3_column_blob(statement, column));
        row.cells.push_back({0, Bytes(content, content + sqlite3_column_bytes(statement, column))});
    }
    return row;
}

List<Database::Row> Database::Step(Sql sql, std::initializer_list<Value> values) {
    sqlite3_stmt* statement = Prepared(sql);
    int place = 0;
    // Places count from 1, while the columns of a row count from 0.
    for (const Value& value : values) Check(BindValue(statement, ++place, value));

    List<Row> rows;
    while (sqlite3_step(statement) == SQLITE_ROW) rows.push_back(ReadRow(statement));
    // Reset reports the error that ended the loop, if any. It is checked after the clean-up, so
    // that a failed statement can be used again.
    int result = sqlite3_reset(statement);
    sqlite3_clear_bindings(statement);
    Check(result);
    return rows;
}

void Database::InTransaction(const Function<void()>& work) {
    // IMMEDIATE takes the write lock now, waiting up to 5 seconds, rather than at the first write.
    // It stands outside the try, as there is nothing to roll back if it fails.
    Run("BEGIN IMMEDIATE");
    try {
        work();
        Run("COMMIT");
    } catch (...) {
        // After some errors SQLite has already rolled back; another ROLLBACK would then fail and
        // hide the first error.
        if (!sqlite3_get_autocommit(connection)) Run("ROLLBACK");
        throw;
    }
}

}  // namespace server
