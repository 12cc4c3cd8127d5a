#pragma once

#include "engine/data/Record.h"
#include "game/backend/books/Table.h"

namespace backend {

/// What a service keeps: one record for each key, in a table of the back end's books. Change a record where it stands:
/// it is written when the call, message or timer is done, and as it was before when that throws. Nothing is to be
/// saved. Through a const service or `std::as_const` a record is only read, which is cheaper.
///
///     Stored<Career> careers_{"careers"};                                     // a user's record, by his id
///     Stored<Item> items_{"items", {{"owner", [](const Item& item) { return item.userId; }}}};
///     ++careers_[userId].wins;
///     for (Item* item : items_.AllBy("owner", userId)) item->userId = buyer;  // now they are the buyer's
///
/// A table with a new name, and a new index, appear with the next start. An index whose rule changes gets a new name.
template <class T>
class Stored {
public:
    /// An empty value is in no index. Numbers as `Sortable` can also be asked for by their order.
    struct Index {
        std::string name;
        std::function<std::string(const T&)> valueOf;
    };

    explicit Stored(std::string table, std::vector<Index> indexes = {})
        : table_(std::move(table), {&Make, &Clear, &JsonTypeOf<T>::value}, Untyped(indexes)) {}

    /// Added when missing.
    T& operator[](std::string_view key) { return *static_cast<T*>(table_.FindOrAdd(key)); }
    // Null when there is none.
    T* Find(std::string_view key) { return static_cast<T*>(table_.Find(key, Table::Use::Change)); }
    const T* Find(std::string_view key) const { return static_cast<const T*>(table_.Find(key, Table::Use::Read)); }
    bool Contains(std::string_view key) const { return table_.Contains(key); }
    /// A copy, or the given one.
    T Get(std::string_view key, T otherwise = T()) const {
        const T* found = Find(key);
        return found ? *found : std::move(otherwise);
    }
    bool Erase(std::string_view key) { return table_.Erase(key); }

    // By an index: the oldest one or null; all, the oldest first.
    T* FindBy(std::string_view index, std::string_view value) { return First(AllBy(index, value)); }
    const T* FindBy(std::string_view index, std::string_view value) const { return First(AllBy(index, value)); }
    std::vector<T*> AllBy(std::string_view index, std::string_view value) {
        return Records<T>({.index = index, .value = value}, Table::Use::Change);
    }
    std::vector<const T*> AllBy(std::string_view index, std::string_view value) const {
        return Records<const T>({.index = index, .value = value}, Table::Use::Read);
    }
    /// A page of them, the newest first.
    std::vector<const T*> Latest(std::string_view index, std::string_view value, int64_t skip, int64_t most) const {
        return Records<const T>({.index = index, .value = value, .skipAndMost = std::pair(skip, most)},
                                Table::Use::Read);
    }
    /// Those whose number isn't above this one.
    std::vector<T*> AllUpTo(std::string_view index, int64_t number) {
        return Records<T>({.index = index, .value = Sortable(number), .isUpTo = true}, Table::Use::Change);
    }
    void EraseUpTo(std::string_view index, int64_t number) {
        std::string most = Sortable(number);
        for (TableRow* row : table_.Select({.index = index, .value = most, .isUpTo = true}, Table::Use::Read))
            table_.Erase(*row);
    }
    /// Every one there is: for short tables.
    std::vector<T*> All() { return Records<T>({}, Table::Use::Change); }
    std::vector<const T*> All() const { return Records<const T>({}, Table::Use::Read); }

    /// Of every one there is: for short tables.
    std::vector<std::string> Keys() const {
        std::vector<std::string> keys;
        for (const TableRow* row : table_.Select({}, Table::Use::Read)) keys.push_back(row->key);
        return keys;
    }

    /// Records are numbered from 1 as they are added.
    int64_t LastNumber() { return table_.LastNumber(); }

    /// For an index: texts of equal length sort like their numbers.
    static std::string Sortable(int64_t number) { return fmt::format("{:019}", std::max<int64_t>(number, 0)); }

    /// At the very first start: the file in which an older back end has kept a map of these records, or something else
    /// that `fill` knows how to take apart.
    void TakeOver(const std::string& file, const std::function<void(const Json& old)>& fill) {
        table_.TakeOver(file, fill);
    }
    void TakeOver(const std::string& file) {
        TakeOver(file, [this](const Json& old) {
            for (const auto& [key, record] : old.Members()) (*this)[key] = FromJson<T>(record);
        });
    }

private:
    static std::shared_ptr<void> Make() { return std::make_shared<T>(); }
    static void Clear(void* record) { *static_cast<T*>(record) = T(); }

    static std::vector<Table::Index> Untyped(const std::vector<Index>& indexes) {
        std::vector<Table::Index> untyped;
        for (const Index& index : indexes)
            untyped.push_back({index.name, [valueOf = index.valueOf](const void* record) {
                                   return valueOf(*static_cast<const T*>(record));
                               }});
        return untyped;
    }
    template <class Pointer>
    static Pointer First(const std::vector<Pointer>& records) {
        return records.empty() ? nullptr : records.front();
    }
    template <class Record>
    std::vector<Record*> Records(const Table::Query& query, Table::Use use) const {
        std::vector<Record*> records;
        for (TableRow* row : table_.Select(query, use)) records.push_back(static_cast<Record*>(row->record.get()));
        return records;
    }

    /// Reading fills its memory.
    mutable Table table_;
};

}
