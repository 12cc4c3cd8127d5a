/*
 * Moves bodies in fixed steps by sweeping their shapes against the other colliders, and answers
 * rays and overlaps. `Step` copies all shapes into `items_`, moves one body after another through
 * them and collects news, which `Tell` delivers at the end. `Carry` shifts both the copied shapes
 * and the object, so later bodies meet earlier ones at their new places. Bodies thus have to move
 * through `Carry` during a step, or the two would differ.
 */
#include "engine/physics/Physics.h"

#include <algorithm>

#include "engine/app/App.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ColliderTaps.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

/// Slower impacts don't bounce, so that bodies come to rest.
constexpr float slowestBounce = 0.5f;

// The layer is kept within 0 to 31, since shifting 32 bits any further is undefined.
bool IsOn(const Collider& collider, uint32_t layers) { return layers >> (collider.Owner().layer & 31) & 1; }

}

Physics::Physics() {
    *ColliderTaps::Current;
    App::Current().EachFrame(Phase::Physics, [this] { Step(); });
}

std::optional<RayHit> Physics::CastRay(const Ray& ray, float length, uint32_t layers) const {
    auto hits = CastRayThrough(ray, length, layers);
    return hits.empty() ? std::nullopt : std::optional(hits.front());
}

std::vector<RayHit> Physics::CastRayThrough(const Ray& ray, float length, uint32_t layers) const {
    std::vector<RayHit> hits;
    for (Collider* collider : colliders_) {
        if (!IsOn(*collider, layers)) continue;
        // A ray is a shape without size, swept along its direction. The share counts lengths of
        // that direction, so it is a distance if the direction has length 1.
        auto meeting = Meet({.center = ray.origin}, ray.direction, collider->GetShape(), length);
        if (meeting && meeting->share > 0) hits.push_back({collider, ray.At(meeting->share), meeting->share});
    }
    std::stable_sort(hits.begin(), hits.end(),
                     [](const RayHit& a, const RayHit& b) { return a.distance < b.distance; });
    return hits;
}

std::vector<Ref<Collider>> Physics::Overlapping(const Shape& shape, uint32_t layers) const {
    std::vector<Ref<Collider>> all;
    for (Collider* collider : colliders_)
        if (IsOn(*collider, layers) && Meet(shape, Vec3(0), collider->GetShape())) all.push_back(collider);
    return all;
}

RigidBody* Physics::BodyOf(const Collider& collider) const {
    // The nearest object upwards that has a body owns the collider, so colliders on child objects
    // move with their parent's body. Null means that it belongs to none.
    for (const SceneObject* object = &collider.Owner(); object; object = object->ParentObject())
        for (RigidBody* body : bodies_)
            if (&body->Owner() == object) return body;
    return nullptr;
}

/// No code of the game runs before all have moved, so plain pointers hold until then.
void Physics::Step() {
    items_.clear();
    // Without bodies no shapes are needed, but the steps below still run, so touches that have
    // ended are told.
    if (!bodies_.empty())
        for (Collider* collider : colliders_) items_.push_back({collider, BodyOf(*collider), collider->GetShape()});
    for (RigidBody* body : bodies_) {
        // A kinematic body goes straight to its target and no obstacle stops it.
        if (body->isKinematic)
            Carry(*body, body->target_ ? *body->target_ - body->Place().Position() : Vec3(0));
        else
            Fall(*body);
        body->target_.reset();
    }
    for (Touches::Pair pair; inside_.TakeEnded(pair);) news_.push_back({News::Left, pair.one, pair.other});
    // Emptied without news: components hear when bodies collide, not when they part.
    for (Touches::Pair pair; against_.TakeEnded(pair);) continue;
    Tell();
}

void Physics::Fall(RigidBody& body) {
    constexpr float step = Clock::FixedStep;
    if (body.useGravity) body.velocity += gravity * step;
    // Held at 0, so that strong drag stops a body and doesn't turn it back.
    body.velocity *= std::max(0.0f, 1 - body.drag * step);
    body.angularVelocity *= std::max(0.0f, 1 - body.angularDrag * step);
    if (float turn = glm::length(body.angularVelocity); turn > 0)
        body.Place().SetRotation(glm::angleAxis(turn * step, body.angularVelocity / turn) * body.Place().Rotation());

    float left = step;
    // At most four obstacles in one step; what is left of the way after them is dropped, so a body
    // caught in a corner can't loop forever.
    for (int i = 0; i < 4; ++i) {
        Vec3 way = body.velocity * left;
        auto obstacle = FindObstacle(body, way);
        if (!obstacle) return Carry(body, way);
        const Meeting& meeting = obstacle->meeting;
        // Goes as far as the obstacle and is pushed out by the depth of any overlap.
        Carry(body, way * meeting.share + meeting.normal * meeting.depth);
        // An obstacle met at 0.25 of the way leaves 0.75 of the time for moving on with the new
        // velocity.
        left *= 1 - meeting.share;
        Bounce(body, *obstacle);
    }
}

/// The first thing in the way that it isn't already leaving.
std::optional<Physics::Obstacle> Physics::FindObstacle(const RigidBody& body, Vec3 way) {
    std::optional<Obstacle> first;
    for (Item& mine : items_) {
        if (mine.body != &body || mine.collider->isTrigger) continue;
        for (Item& other : items_) {
            if (other.body == &body || other.collider->isTrigger) continue;
            auto meeting = Meet(mine.shape, way, other.shape);
            // Sliding along a surface or moving out of it isn't blocked; otherwise a body that
            // overlaps another could never leave.
            if (!meeting || glm::dot(way, meeting->normal) >= 0) continue;
            if (!first || meeting->share < first->meeting.share) first = {&mine, &other, *meeting};
        }
    }
    return first;
}

/// Gives back part of the speed, and turns the body as far as it sticks to what it slides on: a ball starts to roll.
void Physics::Bounce(RigidBody& body, const Obstacle& obstacle) {
    Collider &mine = *obstacle.mine->collider, &other = *obstacle.other->collider;
    const Meeting& meeting = obstacle.meeting;
    if (against_.Add(mine, other)) news_.push_back({News::Touched, &mine, &other, meeting.point});

    // Positive here, because `FindObstacle` returns only obstacles that the body moves against.
    float speed = -glm::dot(body.velocity, meeting.normal);
    float bounciness = (mine.material.bounciness + other.material.bounciness) * 0.5f;
    // With a mean bounciness of 0.5, an impact at 4 gets a push of 6 and leaves at 2. A slow one
    // gets just enough to stop.
    float push = speed * (speed < slowestBounce ? 1 : 1 + bounciness);
    body.velocity += meeting.normal * push;

    Vec3 arm = meeting.point - obstacle.mine->shape.center;
    // How fast the touching point slides, from moving and spinning together. The part along the
    // normal is then taken out.
    Vec3 slip = body.velocity + glm::cross(body.angularVelocity, arm);
    slip -= meeting.normal * glm::dot(slip, meeting.normal);
    float slide = glm::length(slip), reach = glm::dot(arm, arm);
    // Both are divided by below.
    if (slide < 1e-4f || reach < 1e-6f) return;
    float friction = (mine.material.friction + other.material.friction) * 0.5f;
    // Friction grows with the push but ends at 2/7 of the slip. For a solid ball, the spin from
    // this grip adds 2.5 times as much at the touching point, and 3.5 * 2/7 = 1 stops the slip
    // exactly.
    Vec3 grip = -slip * std::min(friction * push / slide, 2 / 7.0f);
    body.velocity += grip;
    body.angularVelocity += glm::cross(arm, grip) * (2.5f / reach);
}

/// Moves the body with its colliders and notes all triggers on the way.
void Physics::Carry(RigidBody& body, Vec3 way) {
    for (Item& mine : items_) {
        if (mine.body != &body) continue;
        for (Item& other : items_) {
            if (other.body == &body || !(mine.collider->isTrigger || other.collider->isTrigger)) continue;
            // Tests the whole way before the shape is moved, so a fast body can't jump over a thin
            // trigger.
            if (Meet(mine.shape, way, other.shape) && inside_.Add(*mine.collider, *other.collider))
                news_.push_back({News::Entered, mine.collider, other.collider});
        }
        mine.shape.center += way;
    }
    if (way != Vec3(0)) body.Place().SetPosition(body.Place().Position() + way);
}

void Physics::Tell() {
    for (const News& news : news_) {
        if (news.one && news.other) Tell(news, *news.one, *news.other);
        // Asked again, because the first side's code may have destroyed either collider.
        if (news.one && news.other) Tell(news, *news.other, *news.one);
    }
    news_.clear();
}

/// On the collider's object and on that of its body.
void Physics::Tell(const News& news, Collider& listener, Collider& other) const {
    auto components = listener.Owner().GetAll<Component>();
    RigidBody* body = BodyOf(listener);
    // With the body on the same object, its components are in the list already and would hear
    // twice.
    if (body && &body->Owner() != &listener.Owner())
        for (auto& component : body->Owner().GetAll<Component>()) components.push_back(component);

    for (auto& component : components) {
        // An earlier component in this list may have destroyed or disabled this one.
        if (!component || !component->ActiveAndEnabled()) continue;
        Guarded("physics", [&] {
            if (news.what == News::Entered) component->OnTriggerEntered(other);
            if (news.what == News::Left) component->OnTriggerLeft(other);
            if (news.what == News::Touched) component->OnCollision({other, news.point});
        });
    }
}

}
