/*
 * Gives a player rewards straight from the Treasury, in one step of the books.
 */
#include "tests/game/backend/ChampCalls.h"

#include "game/backend/books/Books.h"
#include "game/backend/champs/Treasury.h"

using namespace engine;

void ChampCalls::Pay(const Phone& phone, const std::string& rewards) {
    // Makes each payment's reason differ, "test 1", then "test 2"; the count runs on from test to
    // test.
    static int reasons = 0;
    server([&](backend::Backend& backend) {
        backend::TheBooks().Do([&] {
            backend.Get<backend::Treasury>().Pay(phone.id, "test " + std::to_string(++reasons),
                                                 FromJson<gameContent::Costs>(Json::Parse(rewards)), "Test");
        });
    });
}
