#pragma once

#include <glm/mat3x3.hpp>

#include "engine/math/Math.h"

namespace engine {

class Camera;

/// A camera at one moment. What it sees has x to the right, y up and z away from it.
class View {
public:
    View(const Camera& camera, Vec2 pixels);

    const float nearPlane;

    Vec3 See(Vec3 world) const { return turn_ * (world - eye_); }
    Vec3 SeeWay(Vec3 way) const { return turn_ * way; }
    /// How large one unit is at this distance.
    float PixelsAt(float distance) const { return orthographic_ ? zoom_ : zoom_ / distance; }
    Vec2 ToPixels(Vec3 seen) const { return middle_ + Vec2(seen) * PixelsAt(seen.z); }
    /// False when nothing of a ball around this point is in the picture.
    bool MaySee(Vec3 seen, float radius) const;

private:
    glm::mat3 turn_;
    Vec3 eye_;
    Vec2 middle_;
    bool orthographic_;
    float zoom_, farPlane_;
};

}
