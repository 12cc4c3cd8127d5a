#pragma once
// Vectors, rotations and the few scalar rules that the game relies on. Single precision, left-handed axes.

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include <algorithm>
#include <cmath>

namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;

inline constexpr float Pi = 3.14159265358979f;
inline constexpr float DegreesToRadians = Pi / 180.0f;

inline float Clamp01(float value) { return std::clamp(value, 0.0f, 1.0f); }

/// Between a and b; t is clamped to 0..1.
inline float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }
inline Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * Clamp01(t); }
inline Vec3 Lerp(Vec3 a, Vec3 b, float t) { return a + (b - a) * Clamp01(t); }

/// Where value lies between a and b, clamped to 0..1; 0 when both are equal.
inline float InverseLerp(float a, float b, float value) { return a == b ? 0.0f : Clamp01((value - a) / (b - a)); }

/// Halves go to the even neighbour.
int RoundToInt(float value);

/// Vectors from the origin, turned and scaled into one another.
Vec3 Slerp(Vec3 a, Vec3 b, float t);
Quat Slerp(Quat a, Quat b, float t);

/// Turns about z, then x, then y, in degrees.
Quat FromEuler(Vec3 degrees);
Vec3 ToEuler(Quat rotation);

/// The rotation whose forward axis (0,0,1) points along `forward`; none when it has no length.
Quat LookRotation(Vec3 forward, Vec3 up = {0, 1, 0});

/// Moves towards the target by at most `step`.
Vec3 MoveTowards(Vec3 from, Vec3 to, float step);

}
