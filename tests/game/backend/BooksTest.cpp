/*
 * Checks that work done in steps on the books either lasts whole or leaves no trace, that records
 * are found by what their fields hold at the moment, and that a file which can't be opened is
 * refused unchanged. Restart opens the books and then a table of purses on the app's data folder,
 * so it has to come before a test touches either. Changes go into the table inside Do or directly,
 * Commit makes them last, and a further Restart shows what a new start would read.
 */
#include <filesystem>
#include <fstream>

#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "engine/storage/StorageError.h"
#include "game/backend/Stored.h"
#include "tests/engine/storage/SmallDisk.h"
#include "tests/support/TestApp.h"

namespace backend {

struct Purse {
    std::string owner;
    int coins = 0;
};
RECORD(Purse, owner, coins)

namespace {

using testing::ElementsAre;
using Owner = Stored<Purse>::Index;

class BooksTest : public testing::Test {
protected:
    /// What a kill does, and then the next start.
    void Restart(std::vector<Owner> indexes = {{"owner", &OwnerOf}}) {
        // The table goes before its books and comes back after them. Changes that were not
        // committed are gone afterwards, which is how a test plays a kill.
        purses.reset(), books.reset();
        books.emplace();
        purses.emplace("purses", std::move(indexes));
    }
    static std::string OwnerOf(const Purse& purse) { return purse.owner; }
    std::vector<int> CoinsOf(const std::string& owner) {
        std::vector<int> coins;
        // Through the const table this can only read; the other AllBy hands out purses that can be
        // changed.
        for (const Purse* purse : std::as_const(*purses).AllBy("owner", owner)) coins.push_back(purse->coins);
        return coins;
    }
    void Fail() { throw std::runtime_error("no"); }

    // Destroyed in reverse order: the table, then the books, then the app.
    TestApp app;
    std::optional<Books> books;
    std::optional<Stored<Purse>> purses;
};

TEST_F(BooksTest, AFailureUndoesItsOwnWorkAndNothingElse) {
    Restart();
    std::string left, kept = "before";
    std::map<std::string, int> seats{{"one", 1}};
    books->Do([&] {
        Purse& first = (*purses)["first"] = {"Ann", 10};
        books->WhenSaved([&] { left += "first "; });
        // The inner step's exception is caught inside the outer one, so the outer step carries on
        // and keeps its own work: 10 coins go to 0, back to 10, then to 11.
        EXPECT_THROW(books->Do([&] {
            (*purses)["first"].coins = 0;
            (*purses)["second"] = {"Ann", 5};
            EXPECT_THAT(CoinsOf("Ann"), ElementsAre(0, 5));
            // Remember comes before the change, as it notes how the entries stand: "one" is 1 and
            // "two" is absent. The undo therefore restores the first and removes the second.
            books->Remember(seats, "one"), books->Remember(seats, "two");
            seats = {{"one", 7}, {"two", 2}};
            books->WhenSaved([&] { left += "second "; });
            // This runs once the step is undone and is not undone itself, so "tries" still counts
            // 1 after the restart.
            books->WhenUndone([&] { (*purses)["tries"].coins++; });
            Fail();
        }),
                     std::runtime_error);
        EXPECT_EQ(first.coins, 10);
        first.coins += 1;
    });
    books->Do([&] { (*purses)["third"] = {"Ann", 3}; });
    EXPECT_EQ(left, "") << "nothing leaves before the commit";
    books->Commit();
    EXPECT_EQ(left, "first ");
    EXPECT_THAT(seats, ElementsAre(std::pair("one", 1)));

    (*purses)["late"] = {"Ann", 1}; // killed before its step ends
    Restart();
    EXPECT_THAT(CoinsOf("Ann"), ElementsAre(11, 3));
    EXPECT_EQ((*purses)["tries"].coins, 1);
}

TEST_F(BooksTest, AStepThatTheDiskRefusesIsUndoneAndTheNextOneGoesOn) {
    Restart();
    books->Do([&] { (*purses)["first"] = {"Ann", 10}; });
    books->Commit();
    std::string left;
    {
        // While this lives, Commit throws. Each round goes from 10 to 15 and must be back at 10
        // before the next.
        SmallDisk full(0);
        for (int step = 0; step < 3; ++step) {
            books->Do([&] {
                (*purses)["first"].coins += 5;
                // Has to be dropped along with the refused step, or the good commit further down
                // would still add "saved ".
                books->WhenSaved([&] { left += "saved "; });
                books->WhenUndone([&] { left += "undone "; });
            });
            EXPECT_THROW(books->Commit(), StorageError);
            EXPECT_THAT(CoinsOf("Ann"), ElementsAre(10));
        }
    }
    books->Do([&] { (*purses)["first"].coins += 1; });
    books->Commit();
    EXPECT_EQ(left, "undone undone undone ");
    Restart();
    EXPECT_THAT(CoinsOf("Ann"), ElementsAre(11));
}

TEST_F(BooksTest, RecordsAreFoundByWhatTheySayNow) {
    // No index yet, so the next Restart has to build one from purses that are already stored: 1 to
    // 3 are Ann's, 4 and 5 Bob's.
    Restart({});
    for (int number = 1; number <= 5; ++number) (*purses)[ToText(number)] = {number < 4 ? "Ann" : "Bob", number};
    books->Commit();

    Restart(); // with an index that the table hasn't had
    // Writing the field through the pointer is enough; the next AllBy finds both purses under
    // their new owner.
    for (Purse* purse : purses->AllBy("owner", "Bob")) purse->owner = "Ann";
    EXPECT_THAT(CoinsOf("Ann"), ElementsAre(1, 2, 3, 4, 5));
    EXPECT_THAT(CoinsOf("Bob"), ElementsAre());
    purses->Erase("5");
    EXPECT_EQ(purses->Find("5"), nullptr);
    std::vector<int> page;
    // Newest first, skip one, take two: with 5 erased, Ann has 4, 3, 2, 1, which leaves 3 and 2.
    for (const Purse* purse : purses->Latest("owner", "Ann", 1, 2)) page.push_back(purse->coins);
    EXPECT_THAT(page, ElementsAre(3, 2));
}

TEST_F(BooksTest, AFileThatIsDamagedNewerOrInUseIsRefusedAndLeftAsItIs) {
    Restart();
    for (int i = 0; i < 100; ++i) (*purses)[ToText(i)] = {std::string(1000, 'x'), i};
    books->Commit();
    std::string file = Data().PathOf(Books::File);
    // Gives the error's text, or an empty one if the books open after all, which then fails the
    // expectation.
    auto refusal = [&] {
        try {
            Books second;
        } catch (const StorageError& error) {
            return std::string(error.what());
        }
        return std::string();
    };
    EXPECT_THAT(refusal(), testing::EndsWith("is in use by another program"));
    // The books must let go of the file first, or the refusals below would be for its being in
    // use.
    purses.reset(), books.reset();

    std::string whole = Data().ReadText(Books::File).value();
    std::string newer = whole, cut = whole.substr(0, whole.size() / 2);
    newer[63] = 99; // where the file's version stands
    for (const auto& [text, reason] :
         {std::pair(newer, "later version"), {cut, "malformed"}, {"[{" + cut, "not a database"}}) {
        std::ofstream(file, std::ios::binary) << text;
        EXPECT_THAT(refusal(), testing::HasSubstr(reason));
        // A refused file must keep its exact bytes: opening may not repair or replace it.
        EXPECT_EQ(Data().ReadText(Books::File), text) << reason;
    }
}

}
}
