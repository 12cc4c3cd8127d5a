#include "engine/web/FairQueue.h"

#include <ctime>

using namespace engine;

namespace {

/// On any machine.
void ComputeFor(double seconds) {
    for (clock_t begin = std::clock(); double(std::clock() - begin) < seconds * CLOCKS_PER_SEC;) continue;
}

}

TEST(FairQueue, ManyWhoAskForMuchHoldUpNobody) {
    FairQueue queue;
    std::vector<std::string> served;
    std::function<void(std::string, double, int)> ask = [&](std::string sender, double seconds, int times) {
        queue.Add(sender, [=, &served, &ask] {
            served.push_back(sender);
            ComputeFor(seconds);
            if (times > 1) ask(sender, seconds, times - 1);
        });
    };
    auto askForMuch = [&] {
        for (int i = 0; i < 20; ++i) ask("greedy " + std::to_string(i), 0.01, 1);
    };
    auto run = [&] {
        served.clear();
        queue.Run(std::chrono::hours(1));
    };
    auto askForLittle = [&](int times) {
        for (int i = 0; i < 20; ++i) ask("modest " + std::to_string(i), 0.001, times);
    };
    auto greedyAmongFirst = [&](ptrdiff_t count) {
        return std::count_if(served.begin(), served.begin() + count,
                             [](const std::string& sender) { return sender.starts_with("greedy"); });
    };
    askForLittle(1), run();
    askForMuch(), askForMuch(), askForLittle(1), run();
    ASSERT_EQ(served.size(), 60u);
    EXPECT_LE(greedyAmongFirst(21), 1) << "the first one shows what new ones ask for";
    askForMuch(), askForLittle(3), run();
    EXPECT_EQ(greedyAmongFirst(60), 0) << "though together the modest ones ask for more than one greedy";
}
