/*
 * Steps a hit ball through the air until it meets the net, lands twice, leaves the court or runs
 * out of steps, and records its place at each step. ComputeFlight keeps the movement per step,
 * tests the net before the ground, and lets Bounce reshape the movement at a landing. A place's
 * index in `positions` equals its step number, which the bounce records and `lastHitTime` rely on.
 */
#include "game/match/simulation/Flight.h"

#include "engine/app/Clock.h"
#include "game/gear/GearAbilityManager.h"
#include "game/match/simulation/CourtBounds.h"

namespace match {

namespace {

using gear::GearAbilityManager;

constexpr float engineGravity = -9.81f;
constexpr int maxSteps = 400;
constexpr Vec3 netLow(-6, -0.125f, -0.025f), netHigh(6, CourtBounds::netHeight, 0.025f);

// `direction` has length 1, or is zero for a ball at rest, so distances along it are in court
// units.
struct Step {
    Vec3 from;
    Vec3 direction;
    float length;
    Vec3 At(float distance) const { return from + direction * distance; }
};

/// Where the step enters the net's box, as a distance; negative when it doesn't.
float DistanceToNet(const Step& step) {
    // Narrows, axis by axis, the stretch of the step that lies inside the box. From z = 0.2 along
    // z = -1 with length 0.4, the z axis leaves 0.175 to 0.225.
    float enter = 0, leave = step.length;
    for (int axis = 0; axis < 3; ++axis) {
        float low = netLow[axis], high = netHigh[axis];
        if (step.direction[axis] == 0) {
            if (step.from[axis] < low || step.from[axis] > high) return -1;
            continue;
        }
        float first = (low - step.from[axis]) / step.direction[axis];
        float second = (high - step.from[axis]) / step.direction[axis];
        if (first > second) std::swap(first, second);
        enter = std::max(enter, first);
        leave = std::min(leave, second);
        if (enter > leave) return -1;
    }
    return enter;
}

/// Above 0 only: after a bounce the ball starts exactly on the ground.
float DistanceToGround(const Step& step) {
    if (step.direction.y >= 0) return -1;
    float distance = -step.from.y / step.direction.y;
    return distance > 0 && distance <= step.length ? distance : -1;
}

/// Spin and the court take from the ball's speed, and the height of its jump.
Vec3 Bounce(Vec3 movement, Vec3 contact, float serveFactor, const FlightRules& rules) {
    float spin = GearAbilityManager::ExpErp(0, 1, 0, 1, 0.8f, -4, 4, rules.topSpin - rules.backSpin);
    float depth = rules.serving ? Lerp(0.0f, 0.65f, serveFactor) : Lerp(0.2f, 0.8f, std::abs(contact.z) / 12);
    // With friction 1, spin 0 and a rally ball landing at z = 6, `depth` is 0.5, so half the
    // movement along the ground is kept.
    float kept = (rules.friction + spin * Lerp(2.0f, 1.0f, rules.friction)) * depth;
    float height = GearAbilityManager::ExErp_Frac(rules.bounceHeight - std::abs(0.5f * kept));
    return {movement.x * kept, -movement.y * rules.bounce * height, movement.z * kept};
}

}

/// Gravity is added before the ball moves, so a shot lands a little short of its aim. Peers and bots rely on it.
Trajectory ComputeFlight(Vec3 start, Vec3 velocity, const FlightRules& rules) {
    constexpr float dt = Clock::FixedStep;
    Vec3 movement = velocity * dt;
    // Movement is distance per step, not per second, so gravity takes dt twice.
    Vec3 fall = Vec3(0, rules.gravity == 0 ? engineGravity : rules.gravity, 0) * dt * dt;
    float serveFactor = std::abs(movement.z) / 0.4f;

    Trajectory flight;
    flight.positions.reserve(maxSteps);
    flight.bouncePositions.reserve(4);
    flight.positions.push_back(start);
    Vec3 place = start;
    for (int step = 1; step < maxSteps; ++step) {
        movement += fall;
        Vec3 next = place + movement;
        // Overwritten on each rising step that starts below 2.2 after the first bounce. What stays
        // is the top of the jump or the first place past 2.2.
        if (place.y < 2.2f && next.y > place.y && flight.bouncePositions.size() == 1) flight.receiveTarget = next;

        float length = glm::length(movement);
        Step way{place, length > 0 ? movement / length : Vec3(0), length};
        if (float distance = DistanceToNet(way); distance >= 0) {
            Vec3 contact = way.At(distance);
            flight.bouncePositions.push_back({step, contact});
            flight.positions.push_back(contact);
            break;
        }
        if (float distance = DistanceToGround(way); distance > 0) {
            Vec3 contact = way.At(distance);
            place = {contact.x, 0, contact.z};
            flight.bouncePositions.push_back({step, place});
            movement = Bounce(movement, place, serveFactor, rules);
        } else {
            place = next;
        }
        flight.positions.push_back(place);
        // A ball too weak to rise from y = 0 gets no second bounce: it sinks below 0 and ends
        // here. The closing record's step + 1 equals the size of `positions`.
        if (std::abs(place.x) >= 12 || place.y < 0 || std::abs(place.z) >= 20 || flight.bouncePositions.size() >= 2) {
            flight.bouncePositions.push_back({step + 1, place});
            break;
        }
    }
    // Only a ball still in the air after the last step gets here without a record; later code
    // reads `back()`, so one must exist.
    if (flight.bouncePositions.empty())
        flight.bouncePositions.push_back({static_cast<int>(flight.positions.size()), flight.positions.back()});
    flight.lastHitTime = flight.bouncePositions.back().step;
    flight.endingVelocity = movement;
    return flight;
}

}
