/*
 * Builds the ball's object tree in code, with MakeBall as the way in. The root holds the body,
 * collider and visible shape, while the shadow, trails, pause circle, marks, splat, sparks and
 * glows hang below it as named children. Most helpers make one such child and return a reference,
 * which MakeBall and AddEffects store in the fields of the Ball component. Effects made with
 * MakeHidden are stored for Ball to use later rather than shown here. Colours carry meaning across
 * helpers: fire goes with crits and amber with slams.
 */
#include "game/match/scene/BallTemplate.h"

#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/TrailRenderer.h"
#include "engine/sound/AudioSource.h"
#include "game/character/model/PlainGearEffects.h"
#include "game/match/scene/Ball.h"
#include "game/match/scene/BallBounceEffect.h"
#include "game/match/scene/BallShadow.h"
#include "game/match/scene/ClipFollower.h"
#include "game/match/scene/Decal.h"
#include "game/match/scene/SceneKit.h"
#include "game/match/stage/Lifetime.h"

namespace match {

namespace {

/// Larger than it is for the rules, or it would be a speck on the far side.
constexpr float shownWidth = 0.34f;
// One palette for shape, trails and effects, so that a mark and its sparks match. Sky serves both
// the lob's sparks and the glow of a long rally.
constexpr Color felt{0.88f, 1, 0.2f}, white, fire{1, 0.35f, 0.15f}, amber{1, 0.7f, 0.15f}, sky{0.55f, 0.85f, 1},
    magic{0.8f, 0.4f, 1};

void AddShadow(SceneObject& ball) {
    SceneObject& shadow = *SceneObject::Make("Shadow", &ball);
    shadow.Add<BallShadow>(
        [&](BallShadow& made) { made.shadowDecal = AddShape(shadow, {Disc(0.5f, 0)}, {0, 0, 0, 0.4f}); });
    // Decal fetches the MeshRenderer of its own object in every late frame without a null check,
    // so the shape has to be on this same object.
    shadow.Add<Decal>();
}

Ref<TrailRenderer> MakeTrail(const char* name, SceneObject& ball, Color color, float seconds) {
    return SceneObject::Make(name, &ball)->Add<TrailRenderer>([&](TrailRenderer& trail) {
        trail.time = seconds;
        // Slightly narrower than the ball: 0.34 * 0.8 = 0.272.
        trail.width = shownWidth * 0.8f;
        trail.materials = {Paint(color)};
    });
}

/// Around a ball that waits for the finger.
Ref<Animator> MakePauseCircle(SceneObject& ball) {
    SceneObject& object = *SceneObject::Make("PauseCircle", &ball);
    // Twice the shown width, 0.68, so that it surrounds the ball as a faint halo.
    auto glow = AddShape(object, {{Solid::Kind::Ball, Vec3(0), Vec3(shownWidth * 2)}}, white.WithAlpha(0.3f));
    auto animator = AddSwitch(object, "Paused");
    // The glow is captured by value because the callback outlives this function. Only the renderer
    // is switched: the object must stay active, or the follower would stop and could not show the
    // glow again.
    ClipFollower::Add(animator, [glow](std::string_view state, float) { glow->SetEnabled(state == "Show"); });
    return animator;
}

// Two levels: the hidden parent is what gets returned and carries the bounce effect, the child
// carries the shape. For a width of 0.7 the disc gets 0.385 and the ring a line of about 0.058, so
// both scale with the mark.
Ref<SceneObject> MakeMark(const char* name, SceneObject& ball, Color color, float width) {
    auto mark = MakeHidden(name, &ball);
    auto decal = SceneObject::Make("Decal", mark);
    auto shape =
        AddShape(*decal, {Disc(width * 0.55f, GroundLevel::marks), Circle(width, width / 12, GroundLevel::marks)},
                 color.WithAlpha(0.75f));
    // Decal copies this value into "_Opacity" in every late frame, and leaves the opacity alone if
    // the material lacks it.
    shape->materials[0]->Set("_OpacityBackground", 1.0f);
    decal->Add<Decal>();
    mark->Add<BallBounceEffect>([&](BallBounceEffect& effect) {
        effect.decal = decal;
        effect.decalRenderer = shape;
    });
    return mark;
}

Ref<SceneObject> MakeSplat(SceneObject& ball) {
    constexpr int drops = 7;
    std::vector<Solid> blots{Disc(0.9f, GroundLevel::marks)};
    for (int drop = 0; drop < drops; ++drop) {
        // Seven drops stand about 51 degrees apart, odd ones 0.5 away and even ones 0.7. As the
        // count is odd, the last drop and the first are both far ones.
        float angle = 2 * Pi * static_cast<float>(drop) / drops, away = drop % 2 ? 0.5f : 0.7f;
        // Distance and size add up to 0.95, so the farther drops are the smaller: 0.25 at 0.7,
        // 0.45 at 0.5.
        blots.push_back(Disc(0.95f - away, GroundLevel::marks));
        // Added to the centre rather than assigned, so that what Disc put there is kept.
        blots.back().center += away * Vec3(std::cos(angle), 0, std::sin(angle));
    }
    auto splat = MakeHidden("Splat", &ball);
    AddShape(*splat, blots, amber);
    splat->transform.SetLocalScale(0.6f);
    return splat;
}

/// Goes by itself, since the ball that would end it may go first.
Ref<SceneObject> MakeSparks(const char* name, SceneObject& ball, Color color, float speed) {
    auto sparks = MakeHidden(name, &ball);
    AddBurst(*sparks, color, {.count = 12, .size = 0.16f, .speed = speed}, 0.3f);
    sparks->Add<Lifetime>([](Lifetime& life) { life.lifetime = 2; });
    return sparks;
}

// Has no Lifetime, unlike the sparks: it streams on until whoever switched it on ends it.
Ref<SceneObject> MakeGlow(const char* name, SceneObject& ball, Color color) {
    auto glow = MakeHidden(name, &ball);
    AddStream(*glow, color, {.count = 10, .size = 0.18f, .speed = 1.4f}, 0.35f);
    return glow;
}

void AddEffects(Ball& ball) {
    SceneObject& object = ball.Owner();
    ball.gearVFXAssets = character::PlainGearEffects::All();
    ball.ballEffect = MakeMark("Mark", object, white, 0.7f);
    ball.ballCritBounce = MakeMark("CritMark", object, fire, 1.2f);
    ball.ballSplatTemplate = MakeSplat(object);
    ball.ballHit = MakeSparks("Hit", object, white, 2.5f);
    ball.ballHitLob = MakeSparks("LobHit", object, sky, 2.5f);
    ball.ballHitSlam = MakeSparks("SlamHit", object, amber, 4);
    ball.ballHitCrit = MakeSparks("CritHit", object, fire, 5);
    ball.ballSlamLoop = MakeGlow("Slam", object, amber);
    ball.ballCritLoop = MakeGlow("Crit", object, fire);
    ball.ballWitchLoop = MakeGlow("StrongServe", object, magic);
    ball.ballLongRally = MakeGlow("LongRally", object, sky);
}

void AddSounds(Ball& ball) {
    ball.bounceSource = ball.Owner().Add<AudioSource>([](AudioSource& added) { added.placed = true; });
    ball.defaultBounceSfx = Sound("bounce", 0.2f);
    ball.endBounceSfx = Sound("bounce_end", 0.2f);
    ball.critBounceSfx = Sound("bounce_crit", 0.4f);
    ball.slamBounceSfx = Sound("bounce_slam", 0.3f);
    ball.splatBounceSfx = Sound("bounce_splat", 0.4f);
}

}

Ref<SceneObject> MakeBall() {
    SceneObject& object = *SceneObject::Make("Ball");
    // BoundsTrigger and CourtHighlightTrigger know the ball by this tag and ignore whatever else
    // enters them.
    object.tag = "Ball";
    auto body = object.Add<RigidBody>([](RigidBody& added) {
        // Starts out moved by code: GameManager::OnFixedStep places the body where the simulation
        // has the ball.
        added.isKinematic = true;
        added.mass = 0.06f;
    });
    // The collider is 0.2 across while the ball is shown 0.34 wide, so the shape visibly overlaps
    // a surface when the collider touches it.
    object.Add<SphereCollider>([](SphereCollider& shape) { shape.radius = 0.1f; });
    AddShape(object, {{Solid::Kind::Ball, Vec3(0), Vec3(shownWidth)}}, felt);
    AddShadow(object);
    object.Add<Ball>([&](Ball& ball) {
        ball.ballRigidbody = body;
        // Halfway between felt and white, which gives {0.94, 1, 0.6}.
        ball.trail = MakeTrail("Trail", object, Lerp(felt, white, 0.5f), 0.3f);
        ball.critTrail = MakeTrail("CritTrail", object, fire, 0.45f);
        // Both trails hang on the ball from the start, but just the plain one is active at first.
        ball.critTrail->Owner().SetActive(false);
        ball.circle = MakePauseCircle(object);
        AddEffects(ball);
        AddSounds(ball);
    });
    return &object;
}

}
