/*
 * Keeps the rows of one database table as objects for the length of a step. Look and Keep bring a
 * row into `rows_`, where it stays the one object for its key; Find, FindOrAdd and Select hand out
 * its record and, for a change, report it to Books first. Books calls back Write to store a
 * record, Reload to restore it after undone work, and Forget at the end of the step, when pointers
 * to rows and records become invalid.
 */
#include "game/backend/books/Table.h"

#include <filesystem>

#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "engine/storage/StorageError.h"

namespace backend {

namespace {

const std::string OlderFiles = "older";

// Rows with an empty index value are stored without one, so neither = nor <= finds them. Fits
// keeps the same rule in memory.
Database::Value OrNone(const std::string& text) {
    return text.empty() ? Database::Value() : Database::Value(std::string_view(text));
}

}

Table::Table(std::string name, RecordType type, std::vector<Index> indexes)
    : books_(TheBooks()), name_(std::move(name)), type_(type), indexes_(std::move(indexes)) {
    // With one index "owner" on "items" this gives "INSERT INTO items (record, owner, number, key)
    // VALUES (?, ?, ?, ?)" and "UPDATE items SET record = ?, owner = ? WHERE number = ?". Write
    // fills in its values in just this order. The names go into the SQL as they are.
    std::string columns, places, changes;
    for (const Index& index : indexes_) {
        columns += ", " + index.name;
        places += ", ?";
        changes += ", " + index.name + " = ?";
    }
    select_ = fmt::format("SELECT number, key, record FROM {}", name_);
    insert_ = fmt::format("INSERT INTO {} (record{}, number, key) VALUES (?{}, ?, ?)", name_, columns, places);
    update_ = fmt::format("UPDATE {} SET record = ?{} WHERE number = ?", name_, changes);
    delete_ = fmt::format("DELETE FROM {} WHERE number = ?", name_);

    std::vector<std::string> found = books_.database_.ColumnsOf(name_);
    isNew_ = found.empty();
    // In just these words the number is the row's own place: found without an index, and each index sorted by it.
    if (isNew_)
        books_.Change(
            fmt::format("CREATE TABLE {} (number INTEGER PRIMARY KEY, key TEXT NOT NULL UNIQUE, "
                        "record TEXT NOT NULL)",
                        name_));
    // Serves a new table and also an old one whose type has gained an index since.
    for (const Index& index : indexes_)
        if (std::ranges::find(found, index.name) == found.end()) AddIndex(index);
    // Last, so that a constructor that throws leaves no dangling pointer behind.
    books_.tables_.push_back(this);
}

Table::~Table() { std::erase(books_.tables_, this); }

// Fills the new column for rows that are already stored. It works on rows of its own, outside
// `rows_`, so nothing counts as changed.
void Table::AddIndex(const Index& index) {
    books_.Change(fmt::format("ALTER TABLE {} ADD COLUMN {} TEXT", name_, index.name));
    books_.Change(fmt::format("CREATE INDEX {0}_by_{1} ON {0} ({1})", name_, index.name));
    for (const Database::Row& found : books_.database_.Run(select_)) {
        TableRow row;
        Read(row, found);
        Parse(row);
        std::string value = index.valueOf(row.record.get());
        books_.Change(fmt::format("UPDATE {} SET {} = ? WHERE number = ?", name_, index.name),
                      {OrNone(value), row.number});
    }
}

// ---- finding

void* Table::Find(std::string_view key, Use use) {
    TableRow* row = Look(key);
    if (!row || !row->exists) return nullptr;
    if (!row->record) Parse(*row);
    // The caller changes the record through a bare pointer, so it has to be watched before he gets
    // it.
    if (use == Use::Change) books_.Watch(*this, *row);
    return row->record.get();
}

bool Table::Contains(std::string_view key) {
    TableRow* row = Look(key);
    return row && row->exists;
}

void* Table::FindOrAdd(std::string_view key) {
    if (void* found = Find(key, Use::Change)) return found;
    // This may be a row that was erased earlier in the step. While the database still has it, it
    // keeps its number and is updated; an insert would clash with its unique key.
    TableRow& row = rows_[std::string(key)];
    if (!row.isStored) row.number = LastNumber() + 1;
    // The number is taken from now on, though the row isn't written yet.
    last_ = std::max(LastNumber(), row.number);
    row.key = key;
    row.record = type_.make();
    row.exists = true;
    books_.Watch(*this, row);
    return row.record.get();
}

TableRow* Table::Look(std::string_view key) {
    // The row found here may be an erased one, so callers must look at `exists`. Asking the
    // database instead would bring it back.
    if (auto known = rows_.find(key); known != rows_.end()) return &known->second;
    std::vector<Database::Row> found = books_.database_.Run(select_ + " WHERE key = ?", {key});
    return found.empty() ? nullptr : &Keep(found.front());
}

std::vector<TableRow*> Table::Select(const Query& query, Use use) {
    std::vector<Database::Value> values;
    std::string sql = select_;
    if (!query.index.empty()) {
        sql += fmt::format(" WHERE {} {} ?", query.index, query.isUpTo ? "<=" : "=");
        values.emplace_back(query.value);
    }
    if (query.skipAndMost) {
        // The database counts off the page, so it must first know this table's changes.
        books_.Write(this);
        sql += " ORDER BY number DESC LIMIT ? OFFSET ?";
        // The pair is skip and most, but the SQL asks for the limit first.
        values.insert(values.end(), {query.skipAndMost->second, query.skipAndMost->first});
    }
    std::vector<TableRow*> rows;
    for (const Database::Row& found : books_.database_.Run(sql, values)) rows.push_back(&Keep(found));
    if (!query.skipAndMost) {
        // Of rows that may have changed the memory knows better.
        std::erase_if(rows, [](const TableRow* row) { return row->watchedIn >= 0; });
        for (TableRow* row : watched_)
            if (Fits(*row, query)) rows.push_back(row);
        std::ranges::sort(rows, {}, &TableRow::number);
    }
    for (TableRow* row : rows) {
        if (!row->record) Parse(*row);
        if (use == Use::Change) books_.Watch(*this, *row);
    }
    return rows;
}

// The index must be one of this table's. Values compare as text, so "10" counts as up to "9"
// unless numbers are padded. `exists` is asked first because an erased row may have no record.
bool Table::Fits(const TableRow& row, const Query& query) const {
    if (!row.exists || query.index.empty()) return row.exists;
    std::string value = std::ranges::find(indexes_, query.index, &Index::name)->valueOf(row.record.get());
    return !value.empty() && (query.isUpTo ? value <= query.value : value == query.value);
}

TableRow& Table::Keep(const Database::Row& found) {
    // An object that is already known wins over what the database returned. The map never moves
    // its entries, so pointers to them hold while others are added.
    auto [place, isNew] = rows_.try_emplace(found.at(1));
    if (isNew) Read(place->second, found);
    return place->second;
}

int64_t Table::LastNumber() {
    if (!last_) {
        std::string last = books_.database_.Run(fmt::format("SELECT MAX(number) FROM {}", name_)).at(0).at(0);
        // An empty table has no highest number, so its first row gets 1.
        last_ = last.empty() ? 0 : std::stoll(last);
    }
    return *last_;
}

bool Table::Erase(std::string_view key) {
    TableRow* row = Look(key);
    if (!row || !row->exists) return false;
    Erase(*row);
    return true;
}

// The row is only marked. It stays in `rows_`, and Write deletes it from the database.
void Table::Erase(TableRow& row) {
    books_.Watch(*this, row);
    row.exists = false;
}

// ---- reading and writing

void Table::Read(TableRow& row, const Database::Row& found) {
    row.number = std::stoll(found.at(0));
    row.key = found.at(1);
    row.saved = found.at(2);
    row.exists = row.isStored = true;
}

void Table::Parse(TableRow& row) {
    if (!row.record) row.record = type_.make();
    // An existing object is filled again in place, so pointers to it stay good after an undo.
    // Clearing it first keeps members that the JSON lacks from holding on to old values.
    type_.clear(row.record.get());
    try {
        ReadJson(*type_.json, row.record.get(), row.saved);
    } catch (const JsonError& error) {
        throw StorageError(fmt::format("\"{}\" of {} can't be read: {}", row.key, name_, error.what()));
    }
}

void Table::Reload(TableRow& row) {
    // Undone work may have added rows, so the highest number has to be asked for again.
    last_.reset();
    std::erase(watched_, &row);
    std::vector<Database::Row> found = books_.database_.Run(select_ + " WHERE key = ?", {std::string_view(row.key)});
    row.watchedIn = -1;
    row.exists = row.isStored = false;
    // A row that the undone work had made stays in the map as one that doesn't exist.
    if (found.empty()) return;
    Read(row, found.front());
    if (row.record) Parse(row);
}

void Table::Write(TableRow& row) {
    if (!row.exists) {
        if (row.isStored) books_.Change(delete_, {row.number});
        row.isStored = false;
        return;
    }
    std::string text = WriteJson(*type_.json, row.record.get(), false);
    // A record that was asked for but not really changed costs no SQL.
    if (row.isStored && text == row.saved) return;
    std::vector<std::string> indexed;
    // The values below only view these strings, so the list is complete before the first view is
    // taken; growing it could move them.
    for (const Index& index : indexes_) indexed.push_back(index.valueOf(row.record.get()));
    std::vector<Database::Value> values{std::string_view(text)};
    for (const std::string& value : indexed) values.push_back(OrNone(value));
    values.emplace_back(row.number);
    if (!row.isStored) values.emplace_back(std::string_view(row.key));
    books_.Change(row.isStored ? update_ : insert_, values);
    // Set after the SQL has run: if that throws, the row must not pass for stored.
    row.isStored = true;
    row.saved = std::move(text);
}

void Table::Forget() {
    watched_.clear();
    rows_.clear();
    last_.reset();
}

// ---- the first start

void Table::TakeOver(const std::string& file, const std::function<void(const Json& old)>& fill) {
    // Only a table that was made just now takes over a file, so later starts leave it alone.
    std::optional<std::string> text = isNew_ ? Data().ReadText(file) : std::nullopt;
    if (!text) return;
    try {
        // One `Do`, so a file that fails halfway leaves no records. The limit on bytes is the
        // file's own size.
        books_.Do([&] { fill(Json::Parse(*text, {.bytes = text->size()})); });
    } catch (const JsonError&) {
        throw StorageError(Data().PathOf(file) + " can't be read");
    }
    // The file moves once the records are committed. If that fails, it is still in place for the
    // next start.
    books_.WhenSaved([file] {
        Data().MakeFolder(OlderFiles);
        std::filesystem::rename(Data().PathOf(file), Data().PathOf(OlderFiles + "/" + file));
    });
}

}
