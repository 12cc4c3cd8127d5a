/*
 * Plays the frog's whole life in one routine, which OnStart begins: it spawns with a random size
 * and turn, makes its jumps, despawns and destroys its own object. The target is looked up once
 * before the first jump, but its position is read again in each jump, so the frog follows a moving
 * one.
 */
#include "game/match/stage/aiFrog.h"

#include "engine/app/Random.h"
#include "engine/routine/Waits.h"
#include "engine/tween/Tween.h"

namespace match {

namespace {

float Between(Vec2 range) { return Chance().Range(range.x, range.y); }

}

void aiFrog::OnStart() { StartRoutine(Live()); }

/// The effect around the frog keeps an object at the player that it was sent to.
Ref<SceneObject> aiFrog::FindTarget() const {
    auto parent = Owner().Parent();
    auto effect = parent ? parent->Parent() : nullptr;
    return effect ? effect->Find("vfxTarget") : nullptr;
}

Routine aiFrog::Live() {
    auto body = Owner().GetInChildren<Animator>();
    auto play = [body](const std::string& state) {
        if (body) body->Play(state);
    };
    play(animSpawn);
    Place().SetLocalScale(Between(spawnScaleMinMax));
    auto turn = [&](int axis) { return Chance().Range(spawnRotationMin[axis], spawnRotationMax[axis]); };
    float x = turn(0), y = turn(1), z = turn(2);
    Place().SetEuler({x, y, z});

    auto target = FindTarget();
    for (int jump = 0; jump < jumpCount; ++jump) {
        co_await Seconds(Between(jumpDelayMinMax));
        play(animJump);
        Vec3 goal = Jump(target);
        co_await Tween::Jump(this, goal, jumpPower, 1, jumpDuration);
    }
    co_await Seconds(1);
    play(animDeSpawn);
    co_await Seconds(1);
    Destroy(&Owner());
}

Vec3 aiFrog::Jump(Ref<SceneObject> target) {
    float distance = Between(jumpDistanceMinMax);
    Vec3 here = Place().Position();
    if (!target) return here + distance * Place().Forward();
    Vec3 there = target->transform.Position();
    Place().LookAt({there.x, 0, there.z});
    // The target's height is replaced by ground level, y = 0. From (0, 1, 0) towards (3, 5, 0) the
    // way is (3, -1, 0), and a distance of 1 ends near (0.95, 0.68, 0).
    Vec3 way(there.x - here.x, -here.y, there.z - here.z);
    // A way of length zero has no direction to normalize, so the frog then jumps on the spot.
    return glm::length(way) > 0 ? here + distance * glm::normalize(way) : here;
}

}
