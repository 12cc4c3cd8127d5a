/*
 * Takes what is needed from a camera once, so that many points can be turned, sized and tested
 * quickly.
 */
#include "engine/paint/View.h"

#include "engine/render/Camera.h"

namespace engine {

// zoom_ is worked out from middle_, which must therefore stay declared before it.
View::View(const Camera& camera, Vec2 pixels)
    : nearPlane(camera.nearPlane),
      turn_(glm::mat3_cast(glm::inverse(camera.Place().Rotation()))),
      eye_(camera.Place().Position()),
      middle_(pixels / 2.0f),
      orthographic_(camera.orthographic),
      zoom_(middle_.y / camera.HalfHeight(1)),
      farPlane_(camera.farPlane) {}

bool View::MaySee(Vec3 seen, float radius) const {
    if (seen.z + radius <= nearPlane || seen.z - radius > farPlane_) return false;
    // Measured at the far side of the ball, where a perspective picture takes in the most, so in
    // doubt the answer is true.
    Vec2 reach = middle_ / PixelsAt(seen.z + radius) + radius;
    return std::abs(seen.x) < reach.x && std::abs(seen.y) < reach.y;
}

}
