/*
 * Stands simple bodies, lines, particles and texts before a camera and checks the colour of single
 * pixels. Where turns a point in the world into a pixel through the camera itself, so the tests
 * can name places in world units. The blue background tells that nothing was painted at a place.
 * Light changes how bright a body looks, so bodies are often checked by hue only.
 */
#include "engine/animation/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/ui/RawImage.h"
#include "tests/engine/paint/PaintTest.h"

using namespace engine;

namespace {

/// Whatever the light.
MATCHER(IsRed, "") { return arg.r > 100 && arg.g < 10 && arg.b < 10; }
MATCHER(IsGreen, "") { return arg.g > 100 && arg.r < 10 && arg.b < 10; }

/// The camera stands at the origin; at a distance of 10, a unit is 10 pixels.
struct WorldPainterTest : PaintTest {
    Ref<Camera> camera = SceneObject::Make("camera")->Add<Camera>([](Camera& made) {
        // With 90 degrees, the view at distance 10 reaches 10 units up and 10 down. On 200 pixels
        // that makes 10 pixels a unit.
        made.fieldOfView = 90;
        made.background = Blue;
    });

    // Each body gets a mesh of its own with a single solid, so a test may change the solid without
    // touching other bodies.
    static Ref<MeshRenderer> Stand(Vec3 at, Vec3 size, Color color, Solid::Kind kind = Solid::Kind::Box) {
        auto body = SceneObject::Make("body")->Add<MeshRenderer>();
        body->mesh = std::make_shared<Mesh>(Mesh{"", {{.kind = kind, .size = size, .color = color}}});
        body->Place().SetPosition(at);
        return body;
    }
    Pixel Where(Vec3 world) const {
        Vec3 point = camera->WorldToScreen(world);
        return At(static_cast<int>(point.x), static_cast<int>(point.y));
    }
};

}

TEST_F(WorldPainterTest, BodiesAreSeenWhereTheCameraSaysTheyAre) {
    using enum Solid::Kind;
    camera->Place().SetPosition({3, 8, -2});
    camera->Place().LookAt({0, 0, 10});
    camera->orthographicSize = 10;
    for (bool orthographic : {false, true})
        for (Solid::Kind kind : {Box, Ball, Tube, Cone}) {
            camera->orthographic = orthographic;
            camera->narrowest = orthographic ? 0 : 1.5f;
            auto body = Stand({4, 2, 10}, {2, 2, 2}, Red, kind);
            EXPECT_THAT(Where({4, 2, 10}), IsRed());
            // The body's top is at y = 3, so this point lies clearly above it.
            EXPECT_THAT(Where({4, 4.5f, 10}), Shows(Blue));
            // Takes the body out of sight, or it would stand in the place of the next kind and
            // hide a failure.
            body->SetEnabled(false);
        }
}

TEST_F(WorldPainterTest, TheSideThatFacesTheCameraIsSeenAlsoInAMirroredBody) {
    auto body = Stand({0, 0, 15}, {10, 10, 10}, Red);
    Bitmap plain = Capture(200, 200);
    EXPECT_GT(At(100, 100).r, 200) << "its back would lie in the dark";
    // The box is symmetrical, so mirroring must not change a pixel. It does reverse the order of
    // each face's corners, which would swap front and back for a painter that goes by that order
    // alone.
    body->Place().SetLocalScale({-1, 1, 1});
    EXPECT_TRUE(Capture(200, 200) == plain);
}

TEST_F(WorldPainterTest, NearThingsHideFarOnesAndAllHideTheGround) {
    Stand({0, -2, 10}, {2, 2, 2}, Red);
    // Reaches down to y = -9, below the ground at -3. The sight line to the point checked at {3,
    // -4, 19} crosses the ground at z = 14.25, yet green is expected: bodies are painted over the
    // ground.
    Stand({0, -4, 20}, {10, 10, 2}, Green);
    // Lies only 0.01 above the white ground and has to win over it.
    Stand({0, -2.99f, 4}, {1, 0, 1}, Black);
    Stand({0, -3, 0}, {5000, 0, 5000}, White); // reaches behind the camera
    // Stands behind the camera. Projected without regard to that, it would turn up in the middle
    // of the picture.
    Stand({0, 0, -10}, {8, 8, 8}, Red);
    EXPECT_THAT(Where({0, -2.8f, 9}), IsRed());
    EXPECT_THAT(Where({3, -4, 19}), IsGreen());
    EXPECT_THAT(Where({0, -3, 4}), Shows(Black));
    EXPECT_THAT(At(1, 1), Shows(White));
    // This sight line rises by 0.2 a unit and is at y = 3.8 when it reaches the green box, whose
    // top is at 1, so only the background is left.
    EXPECT_THAT(At(100, 120), Shows(Blue));
}

TEST_F(WorldPainterTest, ARenderersOwnColourGoesBeforeItsMaterials) {
    auto body = Stand({0, -5, 10}, {4, 0, 4}, White);
    // Without a colour of its own, the solid takes the one of the material.
    body->mesh->solids[0].color.reset();
    body->materials = {std::make_shared<Material>()};
    body->materials[0]->SetColor(Green);
    EXPECT_THAT(Where({0, -5, 10}), Shows(Green));
    // The renderer's value replaces the material's colour, but the opacity, which only the
    // material sets, still holds: half red over the blue background gives {0.5, 0, 0.5}.
    body->values.Set(Material::MainColor, Red);
    body->materials[0]->Set("_Opacity", 0.5f);
    EXPECT_THAT(Where({0, -5, 10}), Shows(Color{0.5f, 0, 0.5f, 1}));
}

TEST_F(WorldPainterTest, ATurnedRingHasAHoleAndADomeCoversTheTopOfItsBall) {
    auto ring = Stand({0, 0, 10}, {16, 1, 16}, Red, Solid::Kind::Ring);
    // A ring lies flat until it is turned; now its hole faces the camera. The outer radius is 8,
    // so 7.3 is on the band, while 5 looks through the hole.
    ring->mesh->solids[0].turn = {90, 0, 0};
    EXPECT_THAT(Where({0, 7.3f, 10}), IsRed());
    EXPECT_THAT(Where({0, 5, 10}), Shows(Blue));

    Stand({0, 0, 10}, Vec3(8), Red, Solid::Kind::Ball);
    // With a radius of 4.1 against the ball's 4, the dome lies just outside the ball. Above the
    // middle it hides the red; below the middle there is only ball.
    Stand({0, 0, 10}, Vec3(8.2f), Green, Solid::Kind::Dome);
    EXPECT_THAT(Where({0, 2, 10}), IsGreen());
    EXPECT_THAT(Where({0, -1, 10}), IsRed());
}

TEST_F(WorldPainterTest, EachBoneCarriesItsOwnSolidsInTheTonesThatTheMaterialHas) {
    auto skin = SceneObject::Make("skin")->Add<SkinnedMeshRenderer>();
    for (float x : {-5.0f, 5.0f}) {
        skin->bones.push_back(SceneObject::Make("bone"));
        skin->bones.back()->transform.SetPosition({x, 0, 10});
    }
    // The first solid sits 3 above bone 0, so at {-5, 3, 10}; the second sits on bone 1, at {5, 0,
    // 10}. The material has no _Trim yet, so the second solid shows the main colour until one is
    // set.
    skin->mesh = std::make_shared<Mesh>(Mesh{"", {{.center = {0, 3, 0}, .bone = 0}, {.tone = "_Trim", .bone = 1}}});
    skin->materials = {std::make_shared<Material>()};
    skin->materials[0]->SetColor(Red);
    EXPECT_THAT(Where({-5, 3, 10}), IsRed());
    EXPECT_THAT(Where({5, 3, 10}), Shows(Blue));
    EXPECT_THAT(Where({5, 0, 10}), IsRed());
    skin->materials[0]->Set("_Trim", Green);
    EXPECT_THAT(Where({5, 0, 10}), IsGreen());
}

TEST_F(WorldPainterTest, AStreamThatIsStoppedSendsNoMoreWhileTheRestFliesOn) {
    auto stream = SceneObject::Make("stream")->Add<ParticleSystem>([](ParticleSystem& made) {
        made.loop = true;
        made.lifetime = 1;
        made.startColor = Red;
        made.spray = {.count = 40, .size = 1, .rise = 8};
    });
    stream->Place().SetPosition({0, 0, 10});
    // Longer than a particle's life of 1, so the stream is at its full height when it is stopped.
    app.Run(1.5);
    EXPECT_THAT(Where({0, 0.2f, 10}), Shows(Red));
    stream->Stop();
    // The last particles sent are now 0.25 old and have left the source, while older ones still
    // pass at a height of 3.
    app.Run(0.25);
    EXPECT_THAT(Where({0, 0.2f, 10}), Shows(Blue));
    EXPECT_GT(Where({0, 3, 10}).r, 200);
}

TEST_F(WorldPainterTest, LinesParticlesAndTextsAreSeen) {
    SceneObject::Make("line")->Add<LineRenderer>()->points = {{-1, -1, 2}, {1, -1, 2}};
    EXPECT_THAT(Where({0.5f, -1, 2}), Shows(White));

    auto sparks = SceneObject::Make("sparks")->Add<ParticleSystem>([](ParticleSystem& made) {
        made.duration = made.lifetime = 0.5f;
        made.startColor = Green;
    });
    sparks->Place().SetPosition({0, 0, 2});
    app.Run(0.2);
    EXPECT_GT(Count(Green), 0);
    // The sparks are sent for 0.5 and live for 0.5, so the last is gone after 1; by now 1.2 have
    // passed.
    app.Run(1);
    EXPECT_EQ(Count(Green), 0);

    auto text = MakeLabel("text", *SceneObject::Make("sign"), "H");
    text->color = Red;
    text->alignment = Align::Center;
    text->Place().SetPosition({5, 5, 10});
    text->Place().SetLocalScale(0.1f);
    text->Place().SetEuler({0, 90, 0});
    // At distance 10, 5 units right and 5 up are 50 pixels from the middle, so the letter is
    // looked for around (150, 150). The quarter turn must not make it vanish.
    EXPECT_GT(Count(Red, {140, 135, 20, 30}), 20);
}

TEST_F(WorldPainterTest, ACameraWithATargetPaintsAPortraitOfItsLayers) {
    auto portrait = std::make_shared<RenderTexture>(40, 40);
    SceneObject::Make("portraitist")->Add<Camera>([&](Camera& made) {
        made.target = portrait;
        made.cullingMask = 1 << 5;
        made.background = {0, 0, 0, 0};
    });
    // The two cameras share no layer: this one sees layer 0 with the green body, the other sees
    // layer 5 with the red one.
    camera->cullingMask = 1;
    Stand({0, 3, 10}, {4, 4, 4}, Red)->Owner().layer = 5;
    Stand({0, 0, 5}, {4, 4, 1}, Green);
    Put<RawImage>({0, 0, 40, 40})->texture = portrait;
    EXPECT_THAT(At(20, 30), IsRed());
    // The portrait's background is transparent, so the main camera's blue shows through it.
    EXPECT_THAT(At(20, 10), Shows(Blue));
    // The red body's front passes through this point, so blue proves that the main camera leaves
    // its layer out.
    EXPECT_THAT(Where({0, 4.5f, 8}), Shows(Blue));

    // Bitmap rows run from the top, so the red upper half seen on the screen belongs at row 10. It
    // reads as empty until painting on reading is switched on.
    EXPECT_EQ(portrait->Read().At(20, 10).a, 0);
    PaintRenderTexturesWhenRead();
    Bitmap read = portrait->Read();
    EXPECT_THAT(read.At(20, 10), IsRed());
    EXPECT_EQ(read.At(20, 30).a, 0);
}
