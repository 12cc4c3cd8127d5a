/*
 * Finds where and when a stored flight crosses a depth. The search walks the fixed steps to the
 * first one past that depth and interpolates inside it. GetBallTime and GetNetCrowdTarget both
 * build on it.
 */
#include "game/match/simulation/Trajectory.h"

#include "engine/app/Clock.h"

namespace match {

bool Trajectory::GetHorizontalPosition(float zPos, Vec3& position, float& ballTime) const {
    position = Vec3(0);
    ballTime = 0;
    if (positions.empty()) return false;
    bool towardsFar = positions[0].z > 0;
    for (size_t step = 1; step < positions.size(); ++step) {
        Vec3 now = positions[step], before = positions[step - 1];
        if (towardsFar ? now.z >= zPos : now.z <= zPos) continue;
        // With steps 9 and 10 at z 1 and -3, depth 0 gives t 0.25 and a time of 9.25 steps. A
        // depth behind the start is clamped to the start itself.
        float t = Clamp01((zPos - before.z) / (now.z - before.z));
        position = before + t * (now - before);
        ballTime = Lerp(static_cast<float>(step - 1), static_cast<float>(step), t) * Clock::FixedStep;
        return true;
    }
    return false;
}

float Trajectory::GetBallTime(Vec3 position) const {
    Vec3 crossing;
    float ballTime;
    // The result can be ignored, as a failed search leaves the time at 0.
    GetHorizontalPosition(position.z, crossing, ballTime);
    return ballTime;
}

Vec3 Trajectory::GetNetCrowdTarget(Vec3 playerPosition) const {
    Vec3 crossing;
    float ballTime;
    // The crossing counts only when a second contact, if there is one, lies farther from z 0 than
    // the player.
    bool passesFirst = bouncePositions.size() < 2 || std::abs(bouncePositions[1].point.z) > std::abs(playerPosition.z);
    if (passesFirst && GetHorizontalPosition(playerPosition.z, crossing, ballTime) && std::abs(crossing.y) < 2.8f)
        return crossing;
    Vec3 way = hitPoint() - positions[0];
    float length = glm::length(way);
    return length > 0 ? receiveTarget + 0.5f * (way / length) : receiveTarget;
}

}
