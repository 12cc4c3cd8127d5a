#pragma once

#include <memory>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Ray.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class RenderTexture;

/// Looks at the world along its forward axis. Screen points are pixels with y up, viewport points go from 0 to 1; the
/// third number of both is the distance from the camera, negative behind it.
class Camera : public Component {
public:
    /// The one through which the player sees the scene: the first enabled one with `isMain`.
    static Ref<Camera> Main();
    /// All enabled ones; those with a lower depth come first.
    static std::vector<Ref<Camera>> All();

    bool isMain = false;
    /// From the lower to the upper edge, in degrees.
    float fieldOfView = 60;
    /// No perspective: `orthographicSize` units are seen above the middle and as many below it.
    bool orthographic = false;
    float orthographicSize = 5;
    /// Width over height below which a picture shows more above and below, in place of less at its sides.
    float narrowest = 0;
    float nearPlane = 0.3f;
    float farPlane = 1000;
    float depth = 0;
    Color background{0, 0, 0, 1};
    /// One bit for each layer that it shows.
    uint32_t cullingMask = ~0u;
    /// None: the screen.
    std::shared_ptr<RenderTexture> target;

    Vec2 PixelSize() const;
    /// Width over height.
    float Aspect() const;

    Vec3 WorldToViewport(Vec3 world) const;
    Vec3 ViewportToWorld(Vec3 viewport) const;
    Vec3 ViewportToScreen(Vec3 viewport) const { return viewport * Vec3(PixelSize(), 1); }
    Vec3 ScreenToViewport(Vec3 screen) const { return screen / Vec3(PixelSize(), 1); }
    Vec3 WorldToScreen(Vec3 world) const { return ViewportToScreen(WorldToViewport(world)); }
    Vec3 ScreenToWorld(Vec3 screen) const { return ViewportToWorld(ScreenToViewport(screen)); }
    /// Away from the camera, from its near plane on.
    Ray ScreenToRay(Vec2 screen) const;
    /// From the middle to the upper edge, at this distance.
    float HalfHeight(float distance) const;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    /// Half of what is seen at this distance.
    Vec2 HalfView(float distance) const;
};

}
