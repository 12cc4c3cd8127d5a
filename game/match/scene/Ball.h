#pragma once

#include <memory>
#include <string>

#include "engine/animation/Animator.h"
#include "engine/animation/Curve.h"
#include "engine/app/Global.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/TrailRenderer.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Image.h"
#include "game/match/scene/BallBounceEffect.h"

namespace character {
struct GearVFX;
}

namespace match {

class DarizePlayer;

/// The ball as a player sees it: it is led along the computed path, and when a rally is over physics lets it roll out.
/// There is at most one.
class Ball : public engine::Component {
public:
    static inline engine::Global<engine::Ref<Ball>> Instance;

    engine::Ref<engine::RigidBody> ballRigidbody;
    engine::Ref<engine::TrailRenderer> trail, critTrail;
    engine::Ref<engine::Animator> circle;
    engine::Ref<engine::Image> slowMoIndicator;
    /// Templates.
    engine::Ref<engine::SceneObject> ballEffect, ballCritBounce, ballSplatTemplate;
    engine::Ref<engine::SceneObject> ballHit, ballHitSlam, ballHitCrit, ballHitLob;
    /// Carried along while such a shot flies.
    engine::Ref<engine::SceneObject> ballSlamLoop, ballCritLoop, ballWitchLoop, ballLongRally;
    engine::Ref<engine::AudioSource> bounceSource;
    std::shared_ptr<engine::AudioClip> defaultBounceSfx, endBounceSfx, critBounceSfx, slamBounceSfx, splatBounceSfx;
    engine::Curve serveAnimation;
    /// None: all rackets hit alike.
    std::shared_ptr<const character::GearVFX> gearVFXAssets;

    bool lastPlayerHit = false;
    /// Tossed up for a serve.
    bool animatingServe = false;
    int NumBounces = 0;

    void AnimateServe();
    void ShowBallHitVfx(engine::Vec3 velocity, float delay, bool slam, bool lob, bool crit, const DarizePlayer& hitter);
    void BallBounce(engine::Vec3 position, bool crit, bool slam, bool finalBounce);
    void StartLongRally();
    void ClearTrails();

    /// Lets the ball go where physics takes it.
    void StartEnginePhysics(engine::Vec3 velocity);
    void StopEnginePhysics();

    void OnCreated() override;
    void OnFrame() override;
    void OnCollision(const engine::Contact& contact) override;

private:
    struct Looks {
        engine::Ref<engine::SceneObject> hit, loop;
    };

    Looks LooksOf(bool slam, bool lob, bool crit, bool isStrongServe) const;
    /// What the hitter's racket adds.
    void ShowRacketHit(const std::string& racketEffect, engine::Quat rotation);
    engine::Routine ShowHit(float delay, Looks looks, std::string racketEffect, bool slam, bool crit,
                            engine::Quat rotation);
    void PlayBounceSound(bool crit, bool slam, bool finalBounce);
    void SpawnBounceMark(engine::Vec3 position, bool crit);
    /// All marks lie as the usual one does.
    engine::Quat MarkRotation() const;
    bool IsNewBounce();

    engine::Ref<engine::SceneObject> carriedLoop_;
    bool critShot_ = false;
    bool finalBounce_ = false;
    double lastBounceTime_ = 0;
    engine::Color standardSpeedColor_;
};

}
