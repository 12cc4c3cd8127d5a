#pragma once

#include <limits>
#include <optional>
#include <vector>

#include "engine/app/Global.h"
#include "engine/math/Ray.h"
#include "engine/object/Ref.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Touches.h"

namespace engine {

class Collider;
class RigidBody;
class SceneObject;

struct RayHit {
    Ref<Collider> collider;
    Vec3 point;
    float distance;
};

/// The colliders and bodies of one app. In every fixed step, after the components' own, bodies move, and then the
/// components on both sides hear who met whom.
class Physics {
public:
    static constexpr uint32_t AllLayers = ~0u;
    static constexpr float Endless = std::numeric_limits<float>::infinity();

    Physics();

    Vec3 gravity{0, -9.81f, 0};

    /// The nearest collider, triggers too, on the layers whose bits are set. One in which the ray begins isn't hit.
    std::optional<RayHit> CastRay(const Ray& ray, float length = Endless, uint32_t layers = AllLayers) const;
    /// All of them, nearest first.
    std::vector<RayHit> CastRayThrough(const Ray& ray, float length = Endless, uint32_t layers = AllLayers) const;
    std::vector<Ref<Collider>> Overlapping(const Shape& shape, uint32_t layers = AllLayers) const;

    void Join(Collider& collider) { colliders_.push_back(&collider); }
    void Leave(Collider& collider) { std::erase(colliders_, &collider); }
    void Join(RigidBody& body) { bodies_.push_back(&body); }
    void Leave(RigidBody& body) { std::erase(bodies_, &body); }

    static inline Global<Physics> Current;

private:
    /// A collider in this fixed step.
    struct Item {
        Collider* collider;
        RigidBody* body;
        Shape shape;
    };
    struct Obstacle {
        Item* mine;
        Item* other;
        Meeting meeting;
    };
    struct News {
        enum { Entered, Left, Touched } what;
        Ref<Collider> one, other;
        Vec3 point{0, 0, 0};
    };

    void Step();
    RigidBody* BodyOf(const Collider& collider) const;
    void Fall(RigidBody& body);
    std::optional<Obstacle> FindObstacle(const RigidBody& body, Vec3 way);
    void Bounce(RigidBody& body, const Obstacle& obstacle);
    void Carry(RigidBody& body, Vec3 way);
    void Tell();
    void Tell(const News& news, Collider& listener, Collider& other) const;

    std::vector<Collider*> colliders_;
    std::vector<RigidBody*> bodies_;
    std::vector<Item> items_;
    Touches inside_;
    Touches against_;
    std::vector<News> news_;
};

}
