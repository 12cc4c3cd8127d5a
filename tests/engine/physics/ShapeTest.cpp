/*
 * Checks the geometry under the physics: how far a moving shape gets before it meets another, and
 * how colliders turn an object's place, turn and scale into such shapes. The expected numbers are
 * worked out by hand from faces, edges and radii.
 */
#include "engine/physics/Shape.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/SphereCollider.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

// A shape is a turned box given by its half size, with a radius around it. A box has no radius, a
// ball has only the radius, and a pillar is a line with a radius.
Shape Box(Vec3 center, Vec3 size, Vec3 euler = {0, 0, 0}) { return {center, FromEuler(euler), size * 0.5f, 0}; }
Shape Ball(Vec3 center, float radius) { return {.center = center, .radius = radius}; }
// The round ends come on top of the straight part: 2 straight with a radius of 0.5 stands 3 high.
Shape Pillar(Vec3 center, float straight, float radius) { return {center, {1, 0, 0, 0}, {0, straight / 2, 0}, radius}; }

}

TEST(Shape, MeetsOthersOnItsWay) {
    // Half the diagonal of a 2 x 2 square, which is how far an edge sticks out when the box is
    // turned by 45 degrees. A ball whose lowest point is at 4 thus meets that edge after 4 - 1.414
    // of its way of 5.
    const float diagonal = std::sqrt(2.0f);
    struct {
        const char* name;
        Shape moving;
        Vec3 way;
        Shape other;
        // The part of the way covered at the first touch, or -1 for no meeting. The ball on a face
        // has its lowest point at 4 and the face is at 1, so it is 3 of 8. The grazing ball is 0.8
        // aside and the radii add up to 1, so they touch 0.6 before the middle: (5 - 0.6) / 10 =
        // 0.44. Shapes that overlap at the start meet at 0, even without a way.
        float share;
    } cases[] = {
        {"ball on a face", Ball({0, 5, 0}, 1), {0, -8, 0}, Box({0, 0, 0}, {9, 2, 9}), 3.0f / 8},
        {"ball on a slope", Ball({0, 5, 0}, 1), {0, -5, 0}, Box({0, 0, 0}, {2, 2, 9}, {0, 0, 45}), (4 - diagonal) / 5},
        {"ball ends just before", Ball({0, 5, 0}, 1), {0, -2.99f, 0}, Box({0, 0, 0}, {9, 2, 9}), -1},
        {"ball leaves", Ball({0, 5, 0}, 1), {0, 9, 0}, Box({0, 0, 0}, {9, 2, 9}), -1},
        {"fast ball through a sheet", Ball({0, 0, -50}, 0.1f), {0, 0, 100}, Box({0, 0, 0}, {1, 1, 0}), 0.499f},
        {"ball passes a pillar", Ball({1.01f, 0, -5}, 0.5f), {0, 0, 10}, Pillar({0, 0, 0}, 2, 0.5f), -1},
        {"ball grazes a pillar", Ball({0.8f, 0, -5}, 0.5f), {0, 0, 10}, Pillar({0, 0, 0}, 2, 0.5f), 0.44f},
        {"ball on a round end", Ball({0, 9, 0}, 0.5f), {0, -10, 0}, Pillar({0, 0, 0}, 2, 0.5f), 0.7f},
        {"pillar against a wall", Pillar({0, 0, 0}, 2, 0.5f), {4, 0, 0}, Box({3, 0, 0}, {1, 9, 9}), 0.5f},
        {"edge against a turned box",
         Box({-4, 0, 0}, {2, 2, 2}),
         {4, 0, 0},
         Box({0, 0, 0}, {2, 2, 2}, {0, 45, 0}),
         (3 - diagonal) / 4},
        {"one inside the other", Ball({0.2f, 0, 0}, 0.1f), {0, 0, 0}, Box({0, 0, 0}, {1, 1, 1}), 0},
        {"ball beside a box, at rest", Ball({1.2f, 0, 0}, 0.1f), {0, 0, 0}, Box({0, 0, 0}, {2, 2, 2}), -1},
    };
    for (auto& [name, moving, way, other, share] : cases) {
        auto meeting = Meet(moving, way, other);
        EXPECT_NEAR(meeting ? meeting->share : -1, share, 1e-3f) << name;
    }
}

TEST(Collider, FollowsItsObjectAndOwnsItsSurface) {
    TestApp app;
    auto object = SceneObject::Make();
    object->transform.SetPosition({10, 1, 0});
    auto box = object->Add<BoxCollider>([](BoxCollider& box) {
        box.center = {0, 1, 0};
        box.size = {2, 4, 6};
    });
    // The middle is {10, 1, 0} + {0, 1, 0}, and half the size goes to each side, so y runs from 2
    // - 2 = 0 to 2 + 2 = 4.
    EXPECT_EQ(box->GetBounds(), (Bounds{{9, 0, -3}, {11, 4, 3}}));
    // A corner still belongs to the box.
    EXPECT_TRUE(box->Contains({11, 4, 3}));
    EXPECT_FALSE(box->Contains({11, 4.001f, 3}));

    object->transform.SetLocalScale({1, 1, 2});
    object->transform.SetEuler({0, 90, 0});
    // Scaled by 2, the depth is 12, and the quarter turn lays it along x, from 4 to 16. The width
    // of 2 now lies along z, from -1 to 1, so 0.9 is inside and 1.1 is not.
    EXPECT_TRUE(box->Contains({15.9f, 2, 0.9f}));
    EXPECT_FALSE(box->Contains({15.9f, 2, 1.1f}));
    EXPECT_NEAR(box->GetBounds().max.x, 16, 1e-4f);

    auto ball = object->Add<SphereCollider>();
    EXPECT_NEAR(ball->GetBounds().Size().y, 2, 1e-4f);
    auto pillar = object->Add<CapsuleCollider>();
    EXPECT_NEAR(pillar->GetBounds().Size().y, 2, 1e-4f);
}
