/*
 * Checks that a call shared by several askers answers every one of them, even if an earlier
 * callback throws.
 */
#include "game/api/JoinedCall.h"

#include "tests/support/Test.h"

using namespace engine;
using namespace api;

TEST(JoinedCall, AnswersAllWhoAskedAlsoWhenOneOfThemFails) {
    TestApp app;
    app.Expect("the card is broken");
    JoinedCall::Callback answer;
    // Starting the call only stores its answer function, so the test can answer after both have
    // asked.
    auto call = std::make_shared<JoinedCall>(30, [&](JoinedCall::Callback onAnswer) { answer = onAnswer; });
    int64_t heard = 0;
    call->Ask([](const NetworkResponse&) { throw std::runtime_error("the card is broken"); });
    call->Ask([&](const NetworkResponse& response) { heard = response.responseCode; });
    answer({.isSuccess = true, .responseCode = 200});
    EXPECT_EQ(heard, 200);
}
