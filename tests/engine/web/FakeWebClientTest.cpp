/*
 * Scripts answers by method and address pattern, sends requests and checks when and how often each
 * is answered. Nothing is answered inside Send: the answers come with app.Step, and while the
 * client is held they wait until Release and a further step.
 */
#include "engine/web/FakeWebClient.h"

#include "tests/support/Test.h"
#include "tests/support/TestApp.h"

using namespace engine;

namespace {

struct FakeWebClientTest : testing::Test {
    WebAnswer Note() {
        // Status 0 means that no answer came, so the error is noted in place of the body.
        return [this](const WebResponse& answer) { answers.push_back(answer.status ? answer.body : answer.error); };
    }
    TestApp app;
    std::vector<std::string> answers;
    FakeWebClient web;
};

TEST_F(FakeWebClientTest, TheLastMatchingLineAnswersInTheNextStep) {
    web.On("", "/user/*/wallet", {.status = 200, .body = "any"});
    web.On("POST", "/user/*/wallet", [](auto& request) { return WebResponse{.status = 200, .body = request.body}; });
    web.Send({.url = "https://host/user/7/wallet?a=1"}, Note());
    web.Send({.method = "POST", .url = "https://host/user/7/wallet", .body = "post"}, Note());
    web.Send({.url = "https://host/wallet/user/7"}, Note());
    // Without a callback the outcome is read from the returned request.
    auto missing = web.Send({.url = "file:///missing"});

    EXPECT_THAT(answers, testing::IsEmpty());
    EXPECT_EQ(web.CountNew(), 4);
    app.Step(0.1);
    EXPECT_THAT(answers, testing::ElementsAre("any", "post", "No scripted answer for GET https://host/wallet/user/7"));
    EXPECT_EQ(missing->Response().status, 404);
    // The four were counted by the call above, and nothing was sent since.
    EXPECT_EQ(web.CountNew(), 0);
}

TEST_F(FakeWebClientTest, HeldRequestsWaitAndAnAbortedOneIsAnsweredOnce) {
    web.On("GET", "a", {.status = 200, .body = "late"});
    web.Hold();
    auto first = web.Send({.url = "https://a"}, Note());
    auto second = web.Send({.url = "https://a"}, Note());
    // Aborting answers the first at once or in the next step, even while held; Release must not
    // answer it a second time.
    first->Abort();
    app.Step(0.1);
    EXPECT_TRUE(first->IsDone());
    EXPECT_FALSE(second->IsDone());
    web.Release();
    app.Step(0.1);
    EXPECT_THAT(answers, testing::ElementsAre("Aborted", "late"));
}

}
