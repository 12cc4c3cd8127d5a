/*
 * Interpolates vectors and rotations and converts between quaternions, Euler angles and
 * directions. FromEuler and ToEuler must agree on one order of turns, so a change to one needs the
 * same in the other. Very short or parallel vectors get branches of their own, since normalizing
 * them would divide by almost zero.
 */
#include "engine/math/Math.h"

#include <glm/gtx/quaternion.hpp>

namespace engine {

int RoundToInt(float value) { return static_cast<int>(std::nearbyint(value)); }

Vec3 Slerp(Vec3 a, Vec3 b, float t) {
    t = Clamp01(t);
    float lengthA = glm::length(a), lengthB = glm::length(b);
    if (lengthA < 1e-6f || lengthB < 1e-6f) return Lerp(a, b, t);

    Vec3 from = a / lengthA, to = b / lengthB;
    float cosine = std::clamp(glm::dot(from, to), -1.0f, 1.0f);
    // Nearly parallel vectors leave too short a side to normalize, and a straight line is close
    // enough to the arc.
    if (cosine > 0.9999f) return Lerp(a, b, t);

    // The part of `to` at right angles to `from`. Opposite vectors have none, so a perpendicular
    // is picked, crossing with x when `from` lies close to y.
    Vec3 side = to - from * cosine;
    if (glm::length(side) < 1e-4f)
        side = std::abs(from.y) < 0.9f ? glm::cross(from, {0, 1, 0}) : glm::cross(from, {1, 0, 0});
    float angle = std::acos(cosine) * t;
    return (from * std::cos(angle) + glm::normalize(side) * std::sin(angle)) * Lerp(lengthA, lengthB, t);
}

Quat Slerp(Quat a, Quat b, float t) { return glm::slerp(a, b, Clamp01(t)); }

Quat FromEuler(Vec3 degrees) {
    Vec3 r = degrees * DegreesToRadians;
    return glm::angleAxis(r.y, Vec3(0, 1, 0)) * glm::angleAxis(r.x, Vec3(1, 0, 0)) * glm::angleAxis(r.z, Vec3(0, 0, 1));
}

Vec3 ToEuler(Quat q) {
    Vec3 forward = q * Vec3(0, 0, 1), up = q * Vec3(0, 1, 0), right = q * Vec3(1, 0, 0);
    float pitch = std::asin(std::clamp(-forward.y, -1.0f, 1.0f));
    // Looking straight up or down, yaw and roll turn about the same line; roll is set to 0 and yaw
    // takes the whole turn, read from the right axis.
    bool straightUp = std::abs(forward.y) > 0.99999f;
    float yaw = straightUp ? std::atan2(-right.z, right.x) : std::atan2(forward.x, forward.z);
    float roll = straightUp ? 0.0f : std::atan2(right.y, up.y);
    auto degrees = [](float radians) {
        float value = radians / DegreesToRadians;
        // Angles come out from 0 up: -30 becomes 330.
        return value < 0 ? value + 360.0f : value;
    };
    return {degrees(pitch), degrees(yaw), degrees(roll)};
}

Quat LookRotation(Vec3 forward, Vec3 up) {
    if (glm::length(forward) < 1e-6f) return Quat(1, 0, 0, 0);
    forward = glm::normalize(forward);
    Vec3 right = glm::cross(up, forward);
    if (glm::length(right) < 1e-6f) right = glm::cross(Vec3(0, 0, forward.y > 0 ? -1 : 1), forward);
    right = glm::normalize(right);
    return glm::normalize(glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward)));
}

Vec3 MoveTowards(Vec3 from, Vec3 to, float step) {
    float distance = glm::length(to - from);
    // Arriving is tested first, so a distance of 0 is not divided by when step is 0 or more.
    return distance <= step ? to : from + (to - from) * (step / distance);
}

}
