/*
 * Keeps the enabled cameras in a shared list and converts between world, viewport and screen
 * points. Both directions rest on `HalfView`, so they agree on what is seen at a distance.
 */
#include "engine/render/Camera.h"

#include "engine/app/Global.h"
#include "engine/input/Screen.h"
#include "engine/render/RenderTexture.h"

namespace engine {

namespace {

Global<std::vector<Ref<Camera>>> enabledCameras;

}

Ref<Camera> Camera::Main() {
    for (const auto& camera : *enabledCameras)
        if (camera->isMain) return camera;
    return {};
}

std::vector<Ref<Camera>> Camera::All() {
    auto all = *enabledCameras;
    // Stable, so cameras of equal depth stay in the order in which they were enabled.
    std::stable_sort(all.begin(), all.end(), [](const auto& a, const auto& b) { return a->depth < b->depth; });
    return all;
}

void Camera::OnEnabled() { enabledCameras->push_back(this); }

void Camera::OnDisabled() { std::erase(*enabledCameras, Ref(this)); }

Vec2 Camera::PixelSize() const { return target ? Vec2(target->Width(), target->Height()) : Screen::Current->Size(); }

float Camera::Aspect() const {
    Vec2 size = PixelSize();
    return size.x / size.y;
}

float Camera::HalfHeight(float distance) const {
    float height = orthographic ? orthographicSize : std::tan(fieldOfView * 0.5f * DegreesToRadians) * distance;
    // With `narrowest` 1 and an aspect of 0.5 the height doubles, so the width is the same as at
    // an aspect of 1.
    return height * std::max(1.0f, narrowest / Aspect());
}

Vec2 Camera::HalfView(float distance) const {
    float height = HalfHeight(distance);
    return {height * Aspect(), height};
}

Vec3 Camera::WorldToViewport(Vec3 world) const {
    Vec3 seen = glm::inverse(Place().Rotation()) * (world - Place().Position());
    // In perspective the view has no size at distance 0, and the division below would fail.
    if (!orthographic && seen.z == 0) return {0.5f, 0.5f, 0};
    return {Vec2(seen) / HalfView(seen.z) * 0.5f + Vec2(0.5f), seen.z};
}

Vec3 Camera::ViewportToWorld(Vec3 viewport) const {
    Vec2 aside = (Vec2(viewport) - Vec2(0.5f)) * 2.0f * HalfView(viewport.z);
    return Place().Position() + Place().Rotation() * Vec3(aside, viewport.z);
}

Ray Camera::ScreenToRay(Vec2 screen) const {
    Vec3 from = ScreenToWorld({screen, nearPlane});
    // Two depths give the direction with and without perspective.
    Vec3 to = ScreenToWorld({screen, nearPlane + 1});
    return {from, glm::normalize(to - from)};
}

}
