#include "engine/storage/Database.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sqlite3.h>

#include "engine/storage/FileHandle.h"
#include "engine/storage/StorageError.h"

namespace engine {

namespace {

// A negative size is in KiB, not in pages: 64 MiB.
constexpr const char* MemoryForPages = "PRAGMA cache_size = -65536";

// The text isn't copied, so it must live until the statement has run. A view without data would be
// bound as NULL; "" keeps it an empty text.
void Bind(sqlite3_stmt* statement, int place, const Database::Value& value) {
    if (const auto* number = std::get_if<int64_t>(&value))
        sqlite3_bind_int64(statement, place, *number);
    else if (const auto* text = std::get_if<std::string_view>(&value))
        sqlite3_bind_text64(statement, place, text->data() ? text->data() : "", text->size(), SQLITE_STATIC,
                            SQLITE_UTF8);
    else
        sqlite3_bind_null(statement, place);
}

Database::Row RowOf(sqlite3_stmt* statement) {
    Database::Row row;
    for (int i = 0; i < sqlite3_column_count(statement); ++i) {
        // The text is asked for first, as this may convert the value, and the byte count is then
        // that of the text.
        const unsigned char* text = sqlite3_column_text(statement, i);
        row.emplace_back(text ? reinterpret_cast<const char*>(text) : "",
                         static_cast<size_t>(sqlite3_column_bytes(statement, i)));
    }
    return row;
}

}

Database::Database(std::string path, int version) : path_(std::move(path)) {
    try {
        Open(version);
    } catch (...) {
        // The destructor doesn't run when the constructor throws, and SQLite may leave a
        // connection to close even after a failed open.
        Close();
        throw;
    }
}

Database::~Database() { Close(); }

void Database::Open(int version) {
    FileHandle(open(path_.c_str(), O_CREAT | O_EXCL | O_CLOEXEC, 0600)); // a new one is for its owner only
    // Without SQLite's mutex, two threads must not use the connection at once.
    constexpr int flags = SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX;
    if (sqlite3_open_v2(path_.c_str(), &file_, flags, nullptr) != SQLITE_OK) Fail();
    sqlite3_db_config(file_, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr); // a refused file stays as it is
    Run("PRAGMA locking_mode = EXCLUSIVE");
    int found = std::stoi(Run("PRAGMA user_version").at(0).at(0));
    if (found > version)
        throw StorageError(fmt::format("\"{}\" was written by a later version of this program", path_));
    Run("PRAGMA journal_mode = WAL");
    Run("PRAGMA synchronous = FULL");
    Run(MemoryForPages);
    // All is written at the commit, so that only a commit can find the disk full.
    Run("PRAGMA cache_spill = OFF");
    if (found < version) Run(fmt::format("PRAGMA user_version = {}", version));
    sqlite3_db_config(file_, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 0, nullptr);
}

void Database::Close() {
    // SQLite won't close a connection that still has statements.
    for (const auto& [sql, statement] : prepared_) sqlite3_finalize(statement);
    prepared_.clear();
    sqlite3_close(file_);
    file_ = nullptr;
}

void Database::Fail() const {
    if (sqlite3_errcode(file_) == SQLITE_BUSY)
        throw StorageError(fmt::format("\"{}\" is in use by another program", path_));
    throw StorageError(fmt::format("\"{}\": {}", path_, sqlite3_errmsg(file_)));
}

sqlite3_stmt* Database::Prepare(std::string_view sql) {
    // Statements stay until `Close`, one for each different text, so changing values belong in "?"
    // rather than in the SQL.
    if (auto found = prepared_.find(sql); found != prepared_.end()) return found->second;
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v3(file_, sql.data(), static_cast<int>(sql.size()), SQLITE_PREPARE_PERSISTENT, &statement,
                           nullptr) != SQLITE_OK)
        Fail();
    return prepared_.emplace(sql, statement).first->second;
}

std::vector<Database::Row> Database::Run(std::string_view sql, const std::vector<Value>& values) {
    sqlite3_stmt* statement = Prepare(sql);
    for (size_t i = 0; i < values.size(); ++i) Bind(statement, static_cast<int>(i) + 1, values[i]);
    std::vector<Row> rows;
    int result = 0;
    while ((result = sqlite3_step(statement)) == SQLITE_ROW) rows.push_back(RowOf(statement));
    // The reset makes the statement usable again also after a failure, and keeps the error for
    // `Fail`.
    sqlite3_reset(statement);
    if (result != SQLITE_DONE) Fail();
    return rows;
}

std::vector<std::string> Database::ColumnsOf(std::string_view table) {
    std::vector<std::string> names;
    for (const Row& column : Run(fmt::format("PRAGMA table_info({})", table))) names.push_back(column.at(1));
    return names;
}

bool Database::IsInTransaction() const { return !sqlite3_get_autocommit(file_); }

}
