/*
 * Checks the order in which the queue serves senders whose tasks differ in cost, and that a
 * thread's computing time can be measured. The queue's clock is the variable computed, which each
 * task moves on by its pretended cost, so no real time has to pass. Tasks are added first and
 * served is filled while Run works through them.
 */
#include "engine/web/FairQueue.h"

#include <ctime>

using namespace engine;
using namespace std::chrono_literals;

TEST(FairQueue, ManyWhoAskForMuchHoldUpNobody) {
    std::chrono::nanoseconds computed{};
    FairQueue queue([&] { return computed; });
    std::vector<std::string> served;
    std::function<void(std::string, std::chrono::milliseconds, int)> ask = [&](std::string sender, auto time,
                                                                               int times) {
        queue.Add(sender, [=, &computed, &served, &ask] {
            served.push_back(sender);
            computed += time;
            // Asking again from inside the task means that an ask with times 3 has one task
            // waiting at a time.
            if (times > 1) ask(sender, time, times - 1);
        });
    };
    auto askForMuch = [&] {
        for (int i = 0; i < 20; ++i) ask("greedy " + std::to_string(i), 10ms, 1);
    };
    auto run = [&] {
        served.clear();
        queue.Run(std::chrono::hours(1));
    };
    auto askForLittle = [&](int times) {
        for (int i = 0; i < 20; ++i) ask("modest " + std::to_string(i), 1ms, times);
    };
    auto greedyAmongFirst = [&](ptrdiff_t count) {
        return std::count_if(served.begin(), served.begin() + count,
                             [](const std::string& sender) { return sender.starts_with("greedy"); });
    };
    askForLittle(1), run();
    // 40 greedy tasks of 10ms go in ahead of 20 modest ones of 1ms, 60 in all.
    askForMuch(), askForMuch(), askForLittle(1), run();
    ASSERT_EQ(served.size(), 60u);
    EXPECT_LE(greedyAmongFirst(21), 1) << "the first one shows what new ones ask for";
    askForMuch(), askForLittle(3), run();
    EXPECT_EQ(greedyAmongFirst(60), 0) << "though together the modest ones ask for more than one greedy";
}

TEST(FairQueue, KnowsWhatItsThreadHasComputed) {
    auto before = FairQueue::TimeOfThread();
    // std::clock counts processor time, so this loop computes for 100ms instead of sleeping.
    for (clock_t begin = std::clock(); std::clock() - begin < CLOCKS_PER_SEC / 10;) continue;
    EXPECT_GT(FairQueue::TimeOfThread() - before, 50ms);
}
