#pragma once

#include <vector>

#include "engine/math/Math.h"

namespace match {

/// A shot's whole flight: the ball's place at every fixed step, and where it touches the net or the ground.
class Trajectory {
public:
    struct Contact {
        int step;
        engine::Vec3 point;
    };

    /// Step 0 is the contact with the racket.
    std::vector<engine::Vec3> positions;
    /// In the order found. The last one may lie one step past the last position.
    std::vector<Contact> bouncePositions;
    /// Movement in one step after the last one.
    engine::Vec3 endingVelocity{0, 0, 0};
    /// Where the receiver should meet the ball; zero when it never rises after a bounce.
    engine::Vec3 receiveTarget{0, 0, 0};
    int lastHitTime = 0;

    /// The first contact.
    engine::Vec3 hitPoint() const { return bouncePositions.empty() ? engine::Vec3(0) : bouncePositions.front().point; }

    /// Where and when the path crosses a depth; false when it never does.
    bool GetHorizontalPosition(float zPos, engine::Vec3& position, float& ballTime) const;
    /// When the path crosses the position's depth, 0 when it never does.
    float GetBallTime(engine::Vec3 position) const;
    /// Where a side near the net meets the ball.
    engine::Vec3 GetNetCrowdTarget(engine::Vec3 playerPosition) const;
};

}
