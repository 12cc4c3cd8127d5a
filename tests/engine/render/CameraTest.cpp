/*
 * Checks how a camera maps between world and screen, which cameras are listed, and what one paints
 * into a texture. Most of the mapping is tested there and back, so an error in one direction can't
 * hide behind the other. Each camera is set up in the function passed to Add, which gets the new
 * component.
 */
#include "engine/render/Camera.h"

#include "engine/input/Screen.h"
#include "engine/render/RenderTexture.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

// How far float results may be off. It has nothing to do with the camera's near plane.
constexpr float near = 1e-3f;

template <class... Init>
Ref<Camera> MakeCamera(const Init&... init) {
    return SceneObject::Make("camera")->Add<Camera>(init...);
}

}

TEST(Camera, SeesTheWorldInPerspective) {
    TestApp app;
    Screen::Current->width = 400;
    Screen::Current->height = 800;
    auto camera = MakeCamera([](Camera& camera) {
        // The angle is the vertical one: half the height is 10 * tan(45°) = 10, and the aspect of
        // 400 / 800 halves the width. Screen y grows upwards and z is the distance from the
        // camera. At distance 20 the view is twice as large, so {5, 10} lies halfway to the
        // corner: 200 + 100 and 400 + 200.
        camera.fieldOfView = 90;
        camera.Place().SetPosition({0, 0, -10});
    });

    // At a distance of 10 the view is 20 high and 10 wide.
    struct {
        Vec3 world, screen;
    } cases[] = {
        {{0, 0, 0}, {200, 400, 10}},
        {{5, 10, 0}, {400, 800, 10}},
        {{-5, -10, 0}, {0, 0, 10}},
        {{5, 10, 10}, {300, 600, 20}},
    };
    for (auto& [world, screen] : cases) {
        EXPECT_LT(glm::distance(camera->WorldToScreen(world), screen), near);
        EXPECT_LT(glm::distance(camera->ScreenToWorld(screen), world), near);
    }
    // Points behind the camera are told by a negative z.
    EXPECT_LT(camera->WorldToScreen({0, 0, -11}).z, 0);
    // At the camera's own place the distance is 0, and dividing by it would give no usable number.
    // The centre is returned instead.
    EXPECT_EQ(camera->WorldToViewport({0, 0, -10}), Vec3(0.5f, 0.5f, 0));
}

TEST(Camera, CastsARayThroughAScreenPoint) {
    TestApp app;
    auto camera = MakeCamera([](Camera& camera) {
        camera.Place().SetPosition({1, 5, -14});
        camera.Place().SetEuler({20, 15, 0});
    });
    for (bool orthographic : {false, true}) {
        camera->orthographic = orthographic;
        Vec3 ground{0.5f, 0, 0.25f};
        Ray ray = camera->ScreenToRay(camera->WorldToScreen(ground));
        EXPECT_NEAR(glm::length(ray.direction), 1, near);
        // Meet takes the normal of a plane through the origin, here the ground, so the ray must
        // come back to the point it was aimed at.
        EXPECT_LT(glm::distance(*ray.Meet({0, 1, 0}), ground), near);
        // Rays start on the near plane, not at the camera, in both projections.
        EXPECT_NEAR(camera->WorldToViewport(ray.origin).z, camera->nearPlane, near);
    }
    // A plane behind the ray isn't met, nor is one the ray starts in.
    EXPECT_FALSE((Ray{{0, 1, 0}, {0, 1, 0}}.Meet({0, 1, 0})));
    EXPECT_FALSE((Ray{{0, 0, 0}, {0, -1, 0}}.Meet({0, 1, 0})));
}

TEST(Camera, TheMainOneIsEnabledAndMarked) {
    TestApp app;
    EXPECT_FALSE(Camera::Main());
    auto over = MakeCamera([](Camera& camera) { camera.depth = 1; });
    auto main = MakeCamera([](Camera& camera) { camera.isMain = true; });
    EXPECT_EQ(Camera::Main(), main);
    // main was made later and still comes first; over has the higher depth.
    EXPECT_EQ(Camera::All(), (std::vector{main, over}));
    main->Owner().SetActive(false);
    // over is still enabled, but without the mark it doesn't step in.
    EXPECT_FALSE(Camera::Main());
    EXPECT_EQ(Camera::All(), std::vector{over});
}

TEST(Camera, PaintsItsBackgroundIntoItsTarget) {
    TestApp app;
    auto target = std::make_shared<RenderTexture>(30, 60);
    EXPECT_EQ(target->Read(), Bitmap(30, 60));
    auto camera = MakeCamera([&](Camera& camera) {
        camera.target = target;
        camera.background = {1, 0.5f, 0, 1};
    });
    // 30 / 60: the aspect follows the target, not the screen.
    EXPECT_EQ(camera->Aspect(), 0.5f);
    // No frame is stepped in between, so reading is enough to see the background. 0.5 * 255 =
    // 127.5 is rounded up to 128.
    EXPECT_EQ(target->Read(), Bitmap(30, 60, {255, 128, 0, 255}));
}
