#pragma once

#include <memory>

#include "engine/event/Event.h"
#include "game/match/simulation/MatchTypes.h"
#include "game/match/simulation/Trajectory.h"

namespace match {

class GameInstance;

/// The match's ball: its flight, what it has touched and what that means. Nobody simulates it while it flies: its place
/// is read from the path that was computed when it was hit.
class BallStatus {
public:
    explicit BallStatus(GameInstance& game);

    BallState ballState = BallState::UNSERVED;
    /// Seconds since contact; negative while the racket swings.
    float ballTime = 0;
    /// On the receiver's side, in this exchange.
    bool bouncedInBounds = false;
    /// Flies on to its next contact although the rally is lost already.
    bool continueToCollision = false;
    /// Contacts of the path that were processed.
    int16_t currentBounces = 0;
    float gravity = 0;
    /// The last contact lay on the side opposite the hitter.
    bool inBounds = false;
    uint16_t lastShownIndex = 0;
    bool lobShot = false;
    bool motionPaused = true;
    /// A shot bounced in bounds for the first time: the ball's state, who hit, where.
    engine::Event<BallState, bool, engine::Vec3> onCollision;
    /// The near side hit last.
    bool playerHit = false;
    bool playerServed = false;
    uint32_t rallyLength = 0;
    /// Accepted ones, the serve among them.
    int hitsSinceServe = 0;
    bool critShot = false;
    bool slamShot = false;
    std::shared_ptr<const Trajectory> trajectory;
    /// Rolls out by physics and no longer follows its path.
    bool useEnginePhysics = false;
    engine::Vec3 velocity{0, 0, 0};
    engine::Vec3 position{0, 0, 0};
    engine::Vec3 ballHitStart{0, 0, 0};
    engine::Vec3 lastCollisionPoint{0, 0, 0};
    int remoteRallyLength = 20;

    bool InPlay() const { return ballState == BallState::INPLAY; }

    /// The flight of a shot. `playerHit` names the hitter, whose style and gear shape the bounces.
    std::shared_ptr<const Trajectory> GetTrajectory(engine::Vec3 ballStartPos, engine::Vec3 force, float grav,
                                                    bool serving, bool playerHit) const;
    /// Where the ball is at this time. Contacts on the way are processed when asked for.
    engine::Vec3 GetBallPosition(float ballTime, bool processCollisions);

    /// Applies a hit when the rules accept it.
    bool HitBall(engine::Vec3 startPos, engine::Vec3 hitVelocity, float hitGravity, bool byPlayer, float hitDelta,
                 bool crit);
    /// A swing that missed: the ball flies on to the contact that decides the point.
    bool MissBall(bool byPlayer);
    void IncreaseRallyLength();

    void ProcessAllCollisions(engine::Vec3 collisionPoint);
    /// True when the contact ended the exchange.
    bool ProcessCollision(engine::Vec3 collisionPoint);
    CollisionType GetCollisionType(engine::Vec3 collisionPoint);
    bool IsInBounds(engine::Vec3 collisionPoint, bool playerBounds, bool leftBounds, bool serving);

    /// Hands a flying ball to physics.
    void ReturnToEnginePhysics(bool netHit);

private:
    bool AcceptsHit(engine::Vec3 startPos, engine::Vec3 hitVelocity, bool byPlayer) const;
    bool HasCome(engine::Vec3 place) const;
    float WindUp(bool byPlayer) const;
    void ShowHit(bool byPlayer, bool wasUnserved);
    bool IsContactStep(int step) const;
    engine::Vec3 PastTheEnd(bool processCollisions);
    /// The contact as a verdict; false when the exchange goes on.
    bool Classify(CollisionType type, BallState& state);
    void TestRiskyAffair(engine::Vec3 point, bool leftBounds, bool serving);

    GameInstance& game_;
};

}
