/*
 * Shows and sounds the ball through toss, hits, bounces and roll-out. For a hit, ShowBallHitVfx
 * picks the looks and the ShowHit routine spawns them after the delay. Bounces come in through
 * BallBounce, or through OnCollision once StartEnginePhysics has released the body; both ask
 * IsNewBounce, so they share one time of the last bounce.
 */
#include "game/match/scene/Ball.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Templates.h"
#include "engine/tween/Tween.h"
#include "game/character/model/GearVFX.h"
#include "game/core/audio/AudioManager.h"
#include "game/match/scene/Effects.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

namespace {

const Color red(1, 0, 0, 1);

GameManager* Scene() { return (*GameManager::Instance).Get(); }

}

void Ball::OnCreated() {
    // The newest ball wins: an older one is destroyed before Instance is set to this one.
    if (*Instance && *Instance != this) {
        CustomLogger::LogError("PVP MATCH", "Multiple balls found, destroying previous ball");
        Destroy(Ref(&(*Instance)->Owner()));
    }
    Instance = this;
    if (slowMoIndicator) standardSpeedColor_ = slowMoIndicator->color;
    auto collider = Get<Collider>();
    const CourtOption* court =
        Scene() && Scene()->environmentManager ? Scene()->environmentManager->courtOption : nullptr;
    if (collider && court) collider->material = {court->bounceValue, court->frictionValue};
}

void Ball::OnFrame() {
    Ref<GameInstance> match = GameManager::CurrentGame();
    if (!match || !match->ball) return;
    if (circle && circle->GetBool("Paused") != match->ball->motionPaused)
        circle->SetBool("Paused", match->ball->motionPaused);
    if (!slowMoIndicator) return;
    // Red also serves as the sign that the colour must be put back, so at normal speed another
    // colour is left alone.
    if (match->timeScale() < 1)
        slowMoIndicator->color = red;
    else if (slowMoIndicator->color == red)
        slowMoIndicator->color = standardSpeedColor_;
}

// Scene, game and ball must exist by now. The trail is off and emptied during the toss, and comes
// back with the end of animatingServe when the tween is done.
void Ball::AnimateServe() {
    animatingServe = true;
    if (trail) {
        trail->SetEnabled(false);
        trail->Clear();
    }
    auto toss = Tween::MoveY(this, Scene()->game()->ball->position.y, 0.65);
    if (serveAnimation) toss.Ease(serveAnimation);
    toss.OnComplete(WhileAlive(this, [this] {
        animatingServe = false;
        SetPartEnabled(trail, true);
    }));
}

// Shots.

Ball::Looks Ball::LooksOf(bool slam, bool lob, bool crit, bool isStrongServe) const {
    // The first match wins, so the order matters: a strong serve that is a slam gets the crit's
    // hit and the witch loop, and a shot that is both crit and slam otherwise looks like a crit.
    if (isStrongServe && (crit || slam)) return {ballHitCrit, ballWitchLoop};
    if (crit) return {ballHitCrit, ballCritLoop};
    if (slam) return {ballHitSlam, ballSlamLoop};
    if (lob) return {ballHitLob, {}};
    return {ballHit, {}};
}

void Ball::ShowBallHitVfx(Vec3 velocity, float delay, bool slam, bool lob, bool crit, const DarizePlayer& hitter) {
    constexpr float strongPower = 40;
    bool isStrongServe = Scene()->game()->serving && hitter.characterModelInfoData.Power >= strongPower;
    // A zero velocity has no direction to look along, so the identity rotation stands in.
    Quat look = glm::length(velocity) > 0 ? LookRotation(velocity) : Quat(1, 0, 0, 0);
    std::string racketEffect = RacketEffectOf(hitter);
    Looks looks = LooksOf(slam, lob, crit, isStrongServe);
    // On a plain shot the racket's effect replaces the usual hit; slams, lobs and crits keep their
    // own and show both.
    if (!racketEffect.empty() && !slam && !lob && !crit) looks.hit = nullptr;
    StartRoutine(ShowHit(delay, looks, racketEffect, slam, crit, FromEuler({0, look.y, look.z})));
}

void Ball::ShowRacketHit(const std::string& racketEffect, Quat rotation) {
    if (racketEffect.empty()) return;
    Ref<SceneObject> effect;
    if (!gearVFXAssets) {
        CustomLogger::Log("GEAR_VFX", "Gear VFX Assets object not set in Ball! Using default VFX regardless of Gear.");
        effect = SpawnEffect(ballHit, Place().Position(), rotation);
    } else if (auto asset = gearVFXAssets->GetVFX(racketEffect, character::VFXCategory::RacketHit)) {
        effect = Instantiate(asset->VFXAsset, {}, [&](SceneObject& object) {
            object.transform.SetPosition(Place().Position());
            object.transform.SetRotation(rotation);
        });
    }
    StartRoutine(EndEffect(effect, 1, true));
}

// Looks and effect name are taken by value, since the routine goes on after its caller has
// returned.
Routine Ball::ShowHit(float delay, Looks looks, std::string racketEffect, bool slam, bool crit, Quat rotation) {
    // A slam lets the earlier loop run on; other shots end it now, before the delay.
    if (!slam && carriedLoop_) StartRoutine(EndEffect(carriedLoop_, 0, false));
    co_await Seconds(delay);
    // The position is read after the wait, so the effects appear where the ball is by then, not
    // where it was at the call.
    ShowRacketHit(racketEffect, rotation);
    Ref<SceneObject> hit = SpawnEffect(looks.hit, Place().Position(), rotation);
    if (looks.loop) {
        // The loop is the ball's own object, switched on again for each such shot, while the hit
        // is spawned anew.
        looks.loop->SetActive(true);
        carriedLoop_ = looks.loop;
    }
    SetVisible(trail, !crit);
    SetVisible(critTrail, crit);
    StartRoutine(EndEffect(hit, 1, true));
    if (carriedLoop_) StartRoutine(EndEffect(carriedLoop_, 1.5f, false));
}

void Ball::StartLongRally() { SetVisible(ballLongRally, true); }

void Ball::ClearTrails() {
    if (trail) trail->Clear();
    if (critTrail) critTrail->Clear();
}

// Bounces.

/// Two contacts within a moment leave one mark.
bool Ball::IsNewBounce() {
    double now = Time().GameTime();
    // The time is stored even when the answer is no, so close contacts keep extending the pause:
    // of contacts at 1.00, 1.06 and 1.12 only the first is new. Asking twice for one contact gives
    // no the second time.
    return now - std::exchange(lastBounceTime_, now) > 0.1;
}

void Ball::BallBounce(Vec3 position, bool crit, bool slam, bool finalBounce) {
    // Kept for OnCollision, which isn't told what kind of shot it was.
    critShot_ = crit;
    ++NumBounces;
    // Count and sound come before the check, so they happen even when no new mark is left.
    PlayBounceSound(crit, slam, finalBounce);
    if (!IsNewBounce()) return;
    Vec3 ground(position.x, 0, position.z);
    if (!Scene()->playerSplatBounce || crit || slam)
        SpawnBounceMark(ground, critShot_);
    else if (auto splat = SpawnEffect(ballSplatTemplate, ground, MarkRotation()))
        Destroy(splat, 5);
}

void Ball::PlayBounceSound(bool crit, bool slam, bool finalBounce) {
    if (!bounceSource) return;
    // True just when the choice below falls to endBounceSfx, which is played at half volume.
    bool isLast = !crit && !slam && !Scene()->playerSplatBounce && finalBounce;
    bounceSource->clip = crit                         ? critBounceSfx
                         : slam                       ? slamBounceSfx
                         : Scene()->playerSplatBounce ? splatBounceSfx
                         : finalBounce                ? endBounceSfx
                                                      : defaultBounceSfx;
    bounceSource->volume = AudioManager::Instance()->GetSFXVolume() * (isLast ? 0.5f : 1);
    bounceSource->Play();
}

Quat Ball::MarkRotation() const { return ballEffect ? ballEffect->transform.LocalRotation() : Quat(1, 0, 0, 0); }

void Ball::SpawnBounceMark(Vec3 position, bool crit) {
    auto mark = SpawnEffect(crit ? ballCritBounce : ballEffect, position, MarkRotation());
    if (!mark) return;
    if (auto effect = mark->Get<BallBounceEffect>()) effect->Initialize(Vec3(0));
    // A limit for marks without a BallBounceEffect; with one, the mark ends after 0.5 + 1.5 = 2
    // seconds by default.
    Destroy(mark, 5);
}

// Physics.

void Ball::StartEnginePhysics(Vec3 velocity) {
    // Only a kinematic body is released, so a second call adds no further force until
    // StopEnginePhysics has run.
    if (!ballRigidbody || !ballRigidbody->isKinematic) return;
    Vec3 place = Place().Position();
    // Lifted a little, so that the body doesn't start out in the ground.
    if (place.y < 0.1f) Place().SetPosition({place.x, 0.1f, place.z});
    ballRigidbody->isKinematic = false;
    // A velocity of 8 becomes a force of 1, or of 4 after the final bounce.
    ballRigidbody->AddForce(velocity / (finalBounce_ ? 2.0f : 8.0f));
}

void Ball::StopEnginePhysics() {
    if (!ballRigidbody) return;
    ballRigidbody->isKinematic = true;
    ballRigidbody->velocity = ballRigidbody->angularVelocity = Vec3(0);
}

void Ball::OnCollision(const Contact& contact) {
    if (!ballRigidbody || ballRigidbody->isKinematic || contact.other.Owner().tag != "Ground") return;
    // This must come before BallBounce, which resets critShot_. As the bounce is then no longer
    // new, BallBounce adds count and sound but no second mark.
    if (IsNewBounce()) SpawnBounceMark(contact.point, critShot_);
    // Contacts higher than 0.05 leave a mark but don't count as the final bounce.
    if (finalBounce_ || contact.point.y > 0.05f) return;
    finalBounce_ = true;
    BallBounce(contact.point, false, false, true);
}

}
