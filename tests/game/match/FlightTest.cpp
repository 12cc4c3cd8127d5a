/*
 * Computes flights from a start, a speed and a set of rules, and checks them against what can be
 * worked out by hand. A flight is a list of positions 0.02 seconds apart, with its contacts kept
 * beside it, so the tests get speeds from neighbouring positions and follow a contact's step back
 * into the list.
 */
#include "game/match/simulation/Flight.h"

#include "game/gear/GearAbilityManager.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace match;

namespace {

// With bounce and friction at 1, only the court's own share changes the speed at a bounce.
FlightRules Plain() { return {.gravity = -10, .bounce = 1, .friction = 1}; }

}

TEST(Flight, TheCourtTakesMoreSpeedNearTheNetAndFromSlowServes) {
    for (bool serving : {false, true}) {
        FlightRules rules = Plain();
        rules.serving = serving;
        auto flight = ComputeFlight({0, 2, 11}, {0, 4, -15}, rules);
        ASSERT_EQ(flight.bouncePositions.size(), 3u);
        Vec3 bounce = flight.hitPoint();
        EXPECT_EQ(bounce.y, 0);
        EXPECT_NEAR(bounce.z, -6, 0.5f);
        auto at = static_cast<size_t>(flight.bouncePositions[0].step);
        Vec3 before = flight.positions[at - 1] - flight.positions[at - 2];
        Vec3 after = flight.positions[at + 1] - flight.positions[at];
        // A serve keeps 0.65 * 0.75 = 0.4875 of its speed. Any other ball depends on the depth: at
        // 6 of 12 it keeps 0.5.
        float kept = serving ? 0.65f * 0.75f : Lerp(0.2f, 0.8f, std::abs(bounce.z) / 12);
        EXPECT_NEAR(after.z / before.z, kept, 1e-3f);
        // Gravity changes each step by -0.004. This is taken out on both sides of the bounce, to
        // compare the speeds at the contact itself.
        float fall = -10 * 0.02f * 0.02f;
        float height = (after.y - fall) / -(before.y + fall);
        EXPECT_NEAR(height, gear::GearAbilityManager::ExErp_Frac(-kept / 2), 1e-3f);
    }
}

TEST(Flight, ABallThatBouncesTwiceEndsThere) {
    auto flight = ComputeFlight({0, 1, 6}, {0, 5, -12}, Plain());
    ASSERT_EQ(flight.bouncePositions.size(), 3u);
    // The second bounce is entered twice, as the last contact too.
    EXPECT_EQ(flight.bouncePositions[1].point, flight.bouncePositions[2].point);
    EXPECT_EQ(flight.lastHitTime, static_cast<int>(flight.positions.size()));
    EXPECT_GT(flight.receiveTarget.y, 0);
}

TEST(Flight, AShotIntoTheNetEndsThere) {
    auto flight = ComputeFlight({0, 0.5f, 3}, {0, 0.5f, -20}, Plain());
    ASSERT_EQ(flight.bouncePositions.size(), 1u);
    // The ball stops just short of the net, which stands at 0.
    EXPECT_NEAR(flight.hitPoint().z, 0.025f, 1e-4f);
    EXPECT_EQ(flight.positions.back(), flight.hitPoint());
    EXPECT_EQ(flight.lastHitTime, static_cast<int>(flight.positions.size()) - 1);
}

TEST(Flight, ALobThatNeverLandsHasItsLastPlaceAsContact) {
    auto flight = ComputeFlight({0, 1, 6}, {0, 40, -0.1f}, {.gravity = -1});
    // After 400 steps, or 8 seconds, this ball is still rising, so the limit ends the flight.
    EXPECT_EQ(flight.positions.size(), 400u);
    ASSERT_EQ(flight.bouncePositions.size(), 1u);
    EXPECT_EQ(flight.bouncePositions[0].point, flight.positions.back());
}

TEST(Flight, TellsWhereItCrossesADepth) {
    auto flight = ComputeFlight({0, 1, 6}, {0, 5, -12}, Plain());
    Vec3 place;
    float time;
    ASSERT_TRUE(flight.GetHorizontalPosition(0, place, time));
    EXPECT_NEAR(place.z, 0, 1e-4f);
    // 6 to the net at a speed of 12 takes half a second.
    EXPECT_NEAR(time, 0.5f, 0.02f);
    EXPECT_FALSE(flight.GetHorizontalPosition(-19, place, time));
    EXPECT_EQ(place, Vec3(0));
}
