#pragma once

#include <memory>
#include <optional>

#include "engine/data/JsonType.h"
#include "game/backend/books/Books.h"

namespace backend {

/// A record and the row that it came from.
struct TableRow {
    std::string key;
    /// Rises from row to row.
    int64_t number = 0;
    /// Null until somebody looks at it.
    std::shared_ptr<void> record;
    bool exists = false, isStored = false;
    /// As the database has it.
    std::string saved;
    int64_t watchedIn = -1;
};

/// The untyped half of `Stored`: rows with a key, a record as JSON, and a column for each index. A row is read when it
/// is asked for, is one object until the step ends, and is written if its JSON has changed.
class Table {
public:
    struct RecordType {
        std::shared_ptr<void> (*make)();
        void (*clear)(void* record);
        const JsonType* json = nullptr;
    };
    struct Index {
        std::string name;
        std::function<std::string(const void* record)> valueOf;
    };
    enum class Use { Read, Change };
    /// The rows whose index has this value, or at most this one; without an index all. The oldest first.
    struct Query {
        std::string_view index;
        std::string_view value;
        bool isUpTo = false;
        /// Of them a page, the newest first.
        std::optional<std::pair<int64_t, int64_t>> skipAndMost = {};
    };

    Table(std::string name, RecordType type, std::vector<Index> indexes);
    Table(const Table&) = delete;
    ~Table();

    // Null when there is none.
    void* Find(std::string_view key, Use use);
    bool Contains(std::string_view key);
    void* FindOrAdd(std::string_view key);
    std::vector<TableRow*> Select(const Query& query, Use use);
    bool Erase(std::string_view key);
    void Erase(TableRow& row);
    int64_t LastNumber();

    /// At the very first start this gives `fill` what an older back end has kept in a file of its own, and puts the
    /// file aside. Throws for one that can't be read.
    void TakeOver(const std::string& file, const std::function<void(const Json& old)>& fill);

private:
    friend class Books;

    void AddIndex(const Index& index);
    bool Fits(const TableRow& row, const Query& query) const;
    TableRow* Look(std::string_view key);
    TableRow& Keep(const Database::Row& found);
    static void Read(TableRow& row, const Database::Row& found);
    void Parse(TableRow& row);
    void Reload(TableRow& row);
    void Write(TableRow& row);
    void Forget();

    Books& books_;
    std::string name_;
    RecordType type_;
    std::vector<Index> indexes_;
    bool isNew_ = false;
    std::string select_, insert_, update_, delete_;
    std::map<std::string, TableRow, std::less<>> rows_;
    /// Of them those that may have changed in this step.
    std::vector<TableRow*> watched_;
    std::optional<int64_t> last_;
};

}
