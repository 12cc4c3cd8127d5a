/*
 * Checks how ping answers become an average and how averages sort regions into near and far. A
 * fake pinger supplies the times, Load runs the use case's routine to its end, and Maps shows both
 * resulting maps as one text. The use case is a shared instance, so a repeated Load also shows
 * that old results are replaced.
 */
#include "engine/net/FakePinger.h"
#include "game/battle/ping/PingIPsUseCase.h"
#include "game/bi/FakeStrellBi.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/ping/NativePing.h"
#include "tests/support/SignedInPlayer.h"

namespace splash {
namespace {

using namespace testing;

class RegionPing : public SignedInPlayer {
protected:
    RegionPing() {
        SetRemote("server_regions", R"({"regions": [{"region": "A", "IP": "a"}, {"region": "B", "IP": "b"},
                                                    {"region": "C", "IP": "c"}]})");
    }
    // Expects exactly one callback, with true. This holds even when no region is near, the region
    // list is malformed or pinging is switched off.
    void Load() {
        std::vector<bool> results;
        RoutineRunner::IStartRoutine(useCase.Load([&](bool succeeded) { results.push_back(succeeded); }));
        app.Run(0.1);
        ASSERT_THAT(results, ElementsAre(true));
    }
    // The near regions come first, those outside the threshold second.
    std::string Maps() const {
        return battle::PingUtility::Describe(*useCase.GetPingMap()) +
               battle::PingUtility::Describe(*useCase.OutOfThresholdPingMap);
    }

    std::shared_ptr<FakePinger> pinger = FakePinger::Use();
    std::shared_ptr<FakeStrellBi> analytics = FakeStrellBi::Use();
    PingIPsUseCase& useCase = *PingIPsUseCase::Instance();
};

TEST_F(RegionPing, ASeriesEndsWithTheAverageOfItsAnswers) {
    using Case = std::pair<std::vector<int64_t>, int>;
    // Lost answers, given as -1, are left out of the average: 20 and 40 give 60 / 2 = 30.
    // Fractions are dropped, so 21 / 2 becomes 10, and a series without an answer yields -1.
    for (const auto& [times, average] : {Case{{20, -1, 40}, 30}, {{10, 11, -1}, 10}, {{-1}, -1}, {{}, -1}}) {
        pinger->times["host"] = times;
        auto response = NativePing::GetPing("host", 0.3, 1, 3, 0);
        // The response is returned unfinished and filled in during a later frame, so callers have
        // to wait for done.
        EXPECT_FALSE(response->done);
        app.Step(0);
        EXPECT_TRUE(response->done);
        EXPECT_EQ(response->time, average);
    }
    // The interval and timeout go in as 0.3 and 1 and reach the pinger multiplied by 1000.
    EXPECT_THAT(pinger->started.back(), FieldsAre("host", 300, 1000, 3));
}

TEST_F(RegionPing, OnlyRegionsBelowTheThresholdCountAsNear) {
    pinger->times = {{"a", {99}}, {"b", {100}}};
    Load();
    // Region c has no times, so its -1 is put with the far ones instead of passing as a value
    // below the threshold.
    EXPECT_EQ(Maps(), "{a=99}{b=100,c=-1}");
    EXPECT_THAT(analytics->Sent(), IsEmpty());
    pinger->times["a"] = {20};
    Load();
    EXPECT_EQ(Maps(), "{a=20}{b=100,c=-1}");
}

TEST_F(RegionPing, WithoutANearRegionAnalyticsHearsOfTheOthers) {
    pinger->times = {{"a", {250}}};
    Load();
    // Without a near region the far ones are not kept either; their times go to analytics instead.
    EXPECT_EQ(Maps(), "{}{}");
    app.Expect("server_regions");
    SetRemote("server_regions", R"({"regions": 5})");
    Load();
    std::string event = "ping_time str_field0=update str_field1=mm_game_server_not_found str_field2=splash_screen ";
    EXPECT_THAT(analytics->Sent(), ElementsAre(event + "str_field4={a=250,b=-1,c=-1}", event + "str_field4={}"));
}

TEST_F(RegionPing, CanBeSwitchedOff) {
    SetRemote("should_ping_on_game_start", "false");
    Load();
    EXPECT_THAT(pinger->started, IsEmpty());
    EXPECT_THAT(analytics->Sent(), IsEmpty());
}

}
}
