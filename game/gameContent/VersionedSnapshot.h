#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/OrderedMap.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"
#include "game/core/storage/FileHelper.h"
#include "game/gameContent/DataVersions.h"

namespace gameContent {

/// A whole table with its version.
template <class Entry>
struct StaticTable {
    int64_t version = 0;
    Text dataCategory;
    OrderedMap<std::string, Entry> data;
};

/// What has changed in a table: entries to add or replace, then keys to remove.
template <class Entry>
struct TableDiff {
    OrderedMap<std::string, Entry> positiveDiff;
    std::vector<std::string> negativeDiff;
};
template <class Entry>
struct StaticTableDelta {
    int64_t version = 0;
    Text dataCategory;
    TableDiff<Entry> data;
};

/// Where a snapshot lies.
struct SnapshotPlace {
    StaticDataTypes category{};
    const char* folder = "";
    const char* file = "";
    /// The folder of what ships with the app, and how the file's name ends after the environment's.
    const char* shippedFolder = "";
    const char* shippedEnding = "";
    const char* logTag = "";

    /// Empty when nothing ships. Logs that it was needed.
    std::string ReadShipped() const;
    void LogUnreadable(const std::exception& error) const;
};

/// A table that is kept on the device and brought up to date by what has changed since. A new device begins with what
/// ships with the app.
template <class Entry>
class VersionedSnapshot {
public:
    using Table = OrderedMap<std::string, Entry>;

    SnapshotPlace place;
    /// In memory, once loaded.
    std::optional<StaticTable<Entry>> snapshot;

    const Table& Load() {
        if (auto saved = Read([&] { return FileHelper::ReadTextFile<StaticTable<Entry>>(place.folder, place.file); }))
            snapshot = std::move(saved);
        else if (auto shipped =
                     Read([&] { return FromStored<std::optional<StaticTable<Entry>>>(place.ReadShipped()); })) {
            snapshot = std::move(shipped);
            SaveVersion(snapshot->version);
        }
        return Loaded().data;
    }

    void Update(const StaticTableDelta<Entry>& delta) {
        if (!snapshot) Load();
        Table& table = Loaded().data;
        for (const auto& [key, entry] : delta.data.positiveDiff) table[key] = entry;
        for (const std::string& key : delta.data.negativeDiff) table.Erase(key);
        Save(delta.version);
    }

    /// The snapshot itself goes on naming the version with which it began.
    void Save(int64_t version) {
        FileHelper::WriteTextFile(Loaded(), place.folder, place.file);
        SaveVersion(version);
    }

private:
    StaticTable<Entry>& Loaded() {
        if (!snapshot) snapshot.emplace();
        return *snapshot;
    }
    /// A file that holds no such table counts as missing.
    template <class F>
    std::optional<StaticTable<Entry>> Read(F read) const {
        try {
            return read();
        } catch (const JsonError& error) {
            place.LogUnreadable(error);
            return std::nullopt;
        }
    }
    void SaveVersion(int64_t version) const { (*DataVersions::Current)->SaveVersionToDisk(place.category, version); }
};

// RECORD can't name templates, so their fields are listed by hand.

template <class Entry, class Self = StaticTable<Entry>>
void ListFields(const RecordOf<StaticTable<Entry>>*, RecordTable& table) {
    table.Add<Self>("version", &Self::version);
    table.Add<Self>("dataCategory", &Self::dataCategory);
    table.Add<Self>("data", &Self::data);
}
template <class Entry, class Self = TableDiff<Entry>>
void ListFields(const RecordOf<TableDiff<Entry>>*, RecordTable& table) {
    table.Add<Self>("positiveDiff", &Self::positiveDiff);
    table.Add<Self>("negativeDiff", &Self::negativeDiff);
}
template <class Entry, class Self = StaticTableDelta<Entry>>
void ListFields(const RecordOf<StaticTableDelta<Entry>>*, RecordTable& table) {
    table.Add<Self>("version", &Self::version);
    table.Add<Self>("dataCategory", &Self::dataCategory);
    table.Add<Self>("data", &Self::data);
}

}
