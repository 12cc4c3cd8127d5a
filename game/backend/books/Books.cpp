/*
 * Ties changes of records in memory to one database transaction with a savepoint for each nested
 * `Do` that needs one. Table reports a record through Watch before handing it out for change;
 * Write later passes it back to its table, whose SQL goes through Change. End hands a unit's
 * records on to the unit around it, Undo restores them from the database, and Commit closes the
 * step and runs the actions that waited for it.
 */
#include "game/backend/books/Books.h"

#include <filesystem>

#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "engine/storage/StorageError.h"
#include "game/backend/books/Table.h"

namespace backend {

namespace {

/// Of the file's form. A program refuses files that are newer than itself.
constexpr int Version = 1;

Global<Books*> current;

std::string FileOfThisApp() {
    // The folder must be there before the database opens its file in it.
    std::filesystem::create_directories(Data().Path());
    return Data().PathOf(Books::File);
}

}

Books& TheBooks() {
    if (!*current) throw std::logic_error("No back end runs in this app");
    return **current;
}

Books::Books() : database_(FileOfThisApp(), Version) { *current = this; }
Books::~Books() { *current = nullptr; }

void Books::Begin() {
    if (isLost_) throw StorageError("The disk has refused this step's work");
    // What the outer work has changed must reach the database before this unit's savepoint, or
    // undoing this unit would lose it.
    Write();
    units_.push_back({++lastUnit_, open_.size(), written_.size(), actions_.size()});
}

// The unit is popped last: if writing throws, `Do` calls Undo, which still needs it.
void Books::End() {
    Write();
    const Unit& unit = units_.back();
    if (unit.hasSavepoint) database_.Run(fmt::format("RELEASE work{}", units_.size()));
    // An outer unit that is undone later must reload these records too. With no unit left, nobody
    // can ask for that.
    written_.insert(written_.end(), open_.begin() + ptrdiff_t(unit.open), open_.end());
    open_.resize(unit.open);
    units_.pop_back();
    if (units_.empty()) written_.clear();
}

void Books::Undo() {
    Unit unit = units_.back();
    // The savepoint's name depends on the depth, so this runs before the unit is popped.
    if (!Guarded("books", [&] { RollBack(unit); })) isLost_ = true;
    units_.pop_back();
    std::vector<Watched> touched(written_.begin() + ptrdiff_t(unit.written), written_.end());
    touched.insert(touched.end(), open_.begin() + ptrdiff_t(unit.open), open_.end());
    written_.resize(unit.written);
    open_.resize(unit.open);
    // Reading back works only after the rollback. The actions come last and so see the restored
    // records.
    for (const Watched& one : touched)
        if (!Guarded("books", [&] { one.table->Reload(*one.row); })) isLost_ = true;
    RunUndone(unit.actions);
}

void Books::RollBack(const Unit& unit) {
    if (!unit.hasSavepoint || isLost_) return;
    database_.Run(fmt::format("ROLLBACK TO work{}", units_.size()));
    // ROLLBACK TO leaves the savepoint itself in place, so it has to be released as well.
    database_.Run(fmt::format("RELEASE work{}", units_.size()));
}

void Books::RunUndone(size_t from) {
    std::vector<Action> undone(std::make_move_iterator(actions_.begin() + ptrdiff_t(from)),
                               std::make_move_iterator(actions_.end()));
    // Cut before any action runs, because an action may add new ones.
    actions_.resize(from);
    for (auto action = undone.rbegin(); action != undone.rend(); ++action)
        if (action->isForUndone) Guarded("undone work", action->run);
}

void Books::Watch(Table& table, TableRow& row) {
    int64_t unit = units_.empty() ? 0 : units_.back().number;
    if (row.watchedIn < 0) table.watched_.push_back(&row);
    // A record is listed once for each unit that touches it. If unit 3 and then unit 4 inside it
    // change a record, both list it, so either can be undone by itself.
    if (std::exchange(row.watchedIn, unit) != unit) open_.push_back({&table, &row});
}

void Books::Write(const Table* table) {
    // Starts at the innermost unit's part, as Begin has written what came before.
    for (size_t i = units_.empty() ? 0 : units_.back().open; i < open_.size(); ++i)
        if (!table || open_[i].table == table) open_[i].table->Write(*open_[i].row);
}

// Transaction and savepoints are made at the first write, so work that only reads costs no SQL.
// With two units open, that write makes work1 and then work2, from the outside in.
void Books::Change(std::string_view sql, const std::vector<Database::Value>& values) {
    if (!database_.IsInTransaction()) database_.Run("BEGIN");
    for (size_t i = 0; i < units_.size(); ++i)
        if (!std::exchange(units_[i].hasSavepoint, true)) database_.Run(fmt::format("SAVEPOINT work{}", i + 1));
    try {
        database_.Run(sql, values);
    } catch (...) {
        // Some errors make the database end the whole transaction by itself. Then no savepoint is
        // left to return to, and Begin and Commit refuse until Forget.
        isLost_ = !database_.IsInTransaction();
        throw;
    }
}

// Call this with no `Do` running, since Forget destroys the rows that open units refer to.
void Books::Commit() {
    try {
        if (isLost_) throw StorageError("The disk has refused this step's work");
        Write();
        if (database_.IsInTransaction()) database_.Run("COMMIT");
    } catch (...) {
        if (database_.IsInTransaction()) Guarded("books", [&] { database_.Run("ROLLBACK"); });
        // Before the undone actions, so that they read the records afresh instead of the lost
        // changes.
        Forget();
        RunUndone(0);
        throw;
    }
    Forget();
    // The list is emptied first, so that an action can queue another without disturbing this loop.
    for (const Action& action : std::exchange(actions_, {}))
        if (!action.isForUndone) Guarded("saved work", action.run);
}

void Books::Forget() {
    open_.clear();
    isLost_ = false;
    for (Table* table : tables_) table->Forget();
}

}
