#include "engine/web/FakeWebClient.h"

#include "tests/support/Test.h"

using namespace engine;

namespace {

struct FakeWebClientTest : testing::Test {
    void Step() {
        for (auto& job : std::exchange(jobs, {})) job();
    }
    WebAnswer Note() {
        return [this](const WebResponse& answer) { answers.push_back(answer.status ? answer.body : answer.error); };
    }
    std::vector<std::function<void()>> jobs;
    std::vector<std::string> answers;
    FakeWebClient web{[this](std::function<void()> job) { jobs.push_back(std::move(job)); }};
};

TEST_F(FakeWebClientTest, TheLastMatchingLineAnswersInTheNextStep) {
    web.On("", "/user/*/wallet", {.status = 200, .body = "any"});
    web.On("POST", "/user/*/wallet", [](auto& request) { return WebResponse{.status = 200, .body = request.body}; });
    web.Send({.url = "https://host/user/7/wallet?a=1"}, Note());
    web.Send({.method = "POST", .url = "https://host/user/7/wallet", .body = "post"}, Note());
    web.Send({.url = "https://host/wallet/user/7"}, Note());

    EXPECT_THAT(answers, testing::IsEmpty());
    EXPECT_EQ(web.CountNew(), 3);
    Step();
    EXPECT_THAT(answers, testing::ElementsAre("any", "post", "No scripted answer for GET https://host/wallet/user/7"));
    EXPECT_EQ(web.CountNew(), 0);
}

TEST_F(FakeWebClientTest, HeldRequestsWaitAndAnAbortedOneIsAnsweredOnce) {
    web.On("GET", "a", {.status = 200, .body = "late"});
    web.Hold();
    auto first = web.Send({.url = "a"}, Note());
    auto second = web.Send({.url = "a"}, Note());
    first->Abort();
    Step();
    EXPECT_TRUE(first->IsDone());
    EXPECT_FALSE(second->IsDone());
    web.Release();
    Step();
    EXPECT_THAT(answers, testing::ElementsAre("Aborted", "late"));
}

}
