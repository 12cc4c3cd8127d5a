/*
 * Runs three series on one pinger at once: one that finishes, one still open when the pinger is
 * destroyed, and one that must end in an exception.
 */
#include "engine/net/SystemPinger.h"

#include <thread>

#include "tests/support/Test.h"
#include "tests/support/WaitFor.h"

namespace engine {
namespace {

struct Tally : PingListener {
    std::atomic<int> answers = 0, exceptions = 0;

    // Counts an answer only if its number equals the answers so far, so three mean 0, 1, 2 in
    // order.
    void onPing(int64_t timeMs, int count) override { answers += timeMs >= 1 && count == answers; }
    void onPingException(const std::string&, int) override { ++exceptions; }
};

TEST(SystemPinger, ThisMachineAnswersAndNoSeriesHoldsUpTheEnd) {
    TestApp app;
    auto quick = std::make_shared<Tally>(), endless = std::make_shared<Tally>(), nameless = std::make_shared<Tally>();
    SystemPinger pinger;
    pinger.Start({"127.0.0.1", 1, 60'000, 3}, quick);
    pinger.Start({"127.0.0.1", 3'600'000, 60'000, 3}, endless);
    pinger.Start({"", 1, 60'000, 3}, nameless);
    EXPECT_TRUE(
        WaitFor([] {}, [&] { return quick->answers == 3 && endless->answers == 1 && nameless->exceptions == 1; }));
}

}
}
