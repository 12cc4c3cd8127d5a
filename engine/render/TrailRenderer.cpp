/*
 * Records recent positions, dropping expired ones at the front before adding at the back.
 */
#include "engine/render/TrailRenderer.h"

#include "engine/app/Clock.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

constexpr float leastDistance = 0.1f;

}

void TrailRenderer::OnLateFrame() {
    double now = Time().GameTime();
    while (!points_.empty() && now - points_.front().at > time) points_.pop_front();
    Vec3 here = Place().Position();
    // An emptied trail takes a point at once, even at rest.
    if (emitting && (points_.empty() || glm::distance(points_.back().position, here) >= leastDistance))
        points_.push_back({here, now});
}

}
