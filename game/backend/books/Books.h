#pragma once

#include "engine/app/Global.h"
#include "engine/storage/Database.h"
#include "game/Namespaces.h"

namespace backend {

class Table;
struct TableRow;

/// The database behind every `Stored`, and all that may only happen once it is written.
///
/// Each call, message and timer, and each match that ends, is one `Do`: what it throws undoes everything in it, also in
/// memory. A step of the server commits once, and only then do its answers, pushes, SMS and deletions of files leave.
/// So services change their records in any order, and never save.
///
///     TheBooks().Do([&] { Conclude(match); });                     // all of it, or nothing and the exception
///     TheBooks().WhenSaved([file] { Data().Delete(file); });
class Books {
public:
    static constexpr const char* File = "books.db";

    /// Opens those of the current app, or makes them.
    Books();
    Books(const Books&) = delete;
    ~Books();

    /// References to records hold until the step ends. After a `Do` within another, look up again what both change.
    template <class F>
    auto Do(F&& work) {
        Begin();
        try {
            if constexpr (std::is_void_v<std::invoke_result_t<F>>) {
                work();
                End();
            } else {
                auto result = work();
                End();
                return result;
            }
        } catch (...) {
            Undo();
            throw;
        }
    }

    /// For what leaves the server. Forgotten when the work is undone.
    void WhenSaved(std::function<void()> action) { actions_.push_back({false, std::move(action)}); }
    /// After the work was undone, the latest first: for what a service keeps in memory only, and for what must outlive
    /// a refusal. What it changes in the books counts.
    void WhenUndone(std::function<void()> action) { actions_.push_back({true, std::move(action)}); }
    /// Puts a map's entry back when the work is undone. Say it before the change.
    template <class Map>
    void Remember(Map& map, const std::string& key) {
        auto found = map.find(key);
        auto before = found == map.end() ? std::nullopt : std::optional(found->second);
        WhenUndone([&map, key, before] {
            if (before)
                map.insert_or_assign(key, *before);
            else
                map.erase(key);
        });
    }

    /// Writes what the step has changed. Throws when the disk refuses: then all of the step is undone.
    void Commit();

private:
    friend class Table;

    struct Action {
        bool isForUndone = false;
        std::function<void()> run;
    };
    struct Watched {
        Table* table = nullptr;
        TableRow* row = nullptr;
    };
    /// One `Do`, by where its part of the lists begins.
    struct Unit {
        int64_t number = 0;
        size_t open = 0, written = 0, actions = 0;
        bool hasSavepoint = false;
    };

    void Begin();
    void End();
    void Undo();
    void Watch(Table& table, TableRow& row);
    /// The open records of this table, or of all.
    void Write(const Table* table = nullptr);
    void Change(std::string_view sql, const std::vector<Database::Value>& values = {});
    void RollBack(const Unit& unit);
    void RunUndone(size_t from);
    void Forget();

    Database database_;
    std::vector<Table*> tables_;
    std::vector<Unit> units_;
    int64_t lastUnit_ = 0;
    /// Records that may have changed since they were written, and those that inner work has written.
    std::vector<Watched> open_, written_;
    std::vector<Action> actions_;
    /// The database has dropped this step by itself.
    bool isLost_ = false;
};

/// Those of the back end that runs in the current app.
Books& TheBooks();

}
