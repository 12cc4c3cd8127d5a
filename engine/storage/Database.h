#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace engine {

/// A file with tables that are asked and changed in SQL, for the one process that has it open. It speaks plain SQL, so
/// that a server could take its place. What the system refuses throws a `StorageError`.
class Database {
public:
    using Value = std::variant<std::monostate, int64_t, std::string_view>;
    /// Numbers come as texts, absent values as "".
    using Row = std::vector<std::string>;

    /// The version is that of the program, and a new file gets it. A damaged file, one of a later version and one that
    /// another process has open are refused and left as they are.
    Database(std::string path, int version);
    Database(const Database&) = delete;
    ~Database();

    /// Each "?" stands for one value.
    std::vector<Row> Run(std::string_view sql, const std::vector<Value>& values = {});
    /// Empty when there is no such table.
    std::vector<std::string> ColumnsOf(std::string_view table);
    /// After some failures it has ended by itself, with nothing written.
    bool IsInTransaction() const;

private:
    sqlite3_stmt* Prepare(std::string_view sql);
    void Open(int version);
    [[noreturn]] void Fail() const;
    void Close();

    std::string path_;
    sqlite3* file_ = nullptr;
    std::map<std::string, sqlite3_stmt*, std::less<>> prepared_;
};

}
