/*
 * Holds the state of the ball: the flight worked out at the last hit, the bounces so far and the
 * marks of a running rally. HitBall checks a hit, computes the whole path at once and sets the
 * ball's clock to the wind-up. GetBallPosition turns a time into a place on that path and passes
 * contacts to ProcessAllCollisions, which has them classified and, if the rally is over,
 * officiated. When the path is used up, a client's view goes on with engine physics. Roles split
 * the work: a server refuses hits and officiates, a client drives the view.
 */
#include "game/match/simulation/BallStatus.h"

#include "engine/app/Clock.h"
#include "engine/text/Parse.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gear/GearAbilityManager.h"
#include "game/match/simulation/CourtBounds.h"
#include "game/match/simulation/CourtOption.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/Flight.h"
#include "game/match/simulation/GameInstance.h"
#include "game/match/simulation/IMatchSession.h"
#include "game/match/simulation/MatchView.h"

namespace match {

namespace {

// A path holds one position for each fixed step, so a time divided by this gives its index.
constexpr float dt = Clock::FixedStep;

/// An area of the court between the heights -1 and 2, its faces included.
struct Area {
    float left, right, nearZ, farZ;

    bool Contains(Vec3 point) const {
        return point.x >= left && point.x <= right && point.z >= nearZ && point.z <= farZ && point.y >= -1 &&
               point.y <= 2;
    }
    // The edges swap places as well as signs, so that left stays the smaller one: 1 to 4 becomes
    // -4 to -1.
    Area Mirrored(bool mirror) const { return mirror ? Area{-right, -left, nearZ, farZ} : *this; }
};

Area PlayingArea(bool playerBounds, bool leftBounds, bool serving) {
    using B = CourtBounds;
    // In open play both halves stop short of z 0, so a point right at the net belongs to neither
    // and GetCollisionType can call it a net hit.
    constexpr float netEdge = 0.02501f;
    if (!serving) {
        return playerBounds ? Area{B::courtLeftXEdge, B::courtRightXEdge, netEdge, B::courtOuterZEdge}
                            : Area{B::courtLeftXEdge, B::courtRightXEdge, -B::courtOuterZEdge, -netEdge};
    }
    Area box = playerBounds ? Area{B::serveBoxInnerXEdge, B::serveBoxOuterXEdge, 0, B::serveBoxOuterZEdge}
                            : Area{-B::serveBoxOuterXEdge, -B::serveBoxInnerXEdge, -B::serveBoxOuterZEdge, 0};
    // The player's box is written for leftBounds true and the opponent's for false; the other case
    // is its mirror image across x.
    return box.Mirrored(leftBounds != playerBounds);
}

}

BallStatus::BallStatus(GameInstance& game)
    : remoteRallyLength(GameServices::RemoteConfig().GetInt("long_rally_length", 20)), game_(game) {}

std::shared_ptr<const Trajectory> BallStatus::GetTrajectory(Vec3 ballStartPos, Vec3 force, float grav, bool serving,
                                                            bool byPlayer) const {
    using enum gear::StatModifiers;
    // The hitter's play style picks the court's bounce and friction, and his own modifiers the
    // spin and bounce height, so the same force can fly differently for the two sides.
    const DarizePlayer& hitter = game_.Side(byPlayer);
    const CourtOption& court = game_.Court();
    FlightRules rules{
        .gravity = grav,
        .serving = serving,
        .bounce = court.GetBounce(hitter.PlayStyle()),
        .friction = court.GetFriction(hitter.PlayStyle()),
        .topSpin = hitter.Mod(TopSpin),
        .backSpin = hitter.Mod(BackSpin),
        .bounceHeight = hitter.Mod(BounceHeight),
    };
    return std::make_shared<Trajectory>(ComputeFlight(ballStartPos, force, rules));
}

// True when a contact has to be handled now. On its exact step a bounce counts unless the call
// before had the same step, so asking twice doesn't bounce twice. A bounce that was stepped over
// counts at the next call: with one due at step 40 and calls for 38 and 43, step 43 is the
// contact. A dedicated server treats each step as one.
bool BallStatus::IsContactStep(int step) const {
    if (game_.role.IsDedicated()) return true;
    const auto& contacts = trajectory->bouncePositions;
    bool isContact = std::any_of(contacts.begin(), contacts.end(), [&](const auto& one) { return one.step == step; });
    if (isContact && step != lastShownIndex) return true;
    auto next = static_cast<size_t>(std::max<int16_t>(currentBounces, 0));
    return next < contacts.size() && step >= contacts[next].step;
}

Vec3 BallStatus::GetBallPosition(float time, bool processCollisions) {
    // Cleared on each call and set again only on the ways out that leave the ball to the engine.
    useEnginePhysics = false;
    float steps = time / dt;
    auto step = static_cast<uint16_t>(static_cast<int>(std::floor(steps)));
    if (!trajectory) {
        useEnginePhysics = true;
        game_.Log("PVP MATCH", "The ball's position was asked for without a trajectory at {0}", time);
        if (game_.role.IsPureClient()) game_.view->StartEnginePhysics(Vec3(0), false);
        return position;
    }
    // Shares ownership, so the path stays alive through this call even if handling a contact
    // replaces the trajectory.
    auto path = trajectory;
    if (step >= path->positions.size()) return PastTheEnd(processCollisions);

    Vec3 place = path->positions[step];
    if (game_.gameMode == GameMode::Bullseye && game_.role.client && playerHit && place.z < -12) {
        useEnginePhysics = true;
        game_.view->StartEnginePhysics(path->endingVelocity, false);
    }
    if (IsContactStep(step)) {
        // Its step may have been left out, and a smash is far behind the line one step later.
        auto next = static_cast<size_t>(std::max<int16_t>(currentBounces, 0));
        bool isLate = next < path->bouncePositions.size() && path->bouncePositions[next].step < step;
        Vec3 contact = isLate ? path->bouncePositions[next].point : place;
        if (game_.role.client) {
            game_.view->HideServiceCourt();
            game_.view->BallBounce(contact, critShot, slamShot);
        }
        // The bounce is shown and counted even when the caller doesn't want it judged.
        if (processCollisions) ProcessAllCollisions(contact);
        ++currentBounces;
    }
    // IsContactStep compares with the step of the call before, so this is stored only after it has
    // run.
    lastShownIndex = step;
    if (step + 1u >= path->positions.size()) return PastTheEnd(processCollisions);
    // The fraction blends two neighbouring positions: 12.25 steps lie a quarter of the way from 12
    // to 13. The lift of 0.13 goes into the returned place only; contacts are judged without it.
    float between = steps - static_cast<float>(step);
    return Slerp(place, path->positions[step + 1u], between) + Vec3(0, 0.13f, 0);
}

Vec3 BallStatus::PastTheEnd(bool processCollisions) {
    auto path = trajectory;
    if (!path) return position;
    useEnginePhysics = true;
    // The last bounce stands for the end of the path, so a trajectory that gets here must have at
    // least one.
    Vec3 end = path->bouncePositions.back().point;
    if (processCollisions) ProcessAllCollisions(end);
    if (game_.role.server)
        game_.Log("PVP MATCH", "********* Accessing the ball Instance on server not allowed");
    else
        game_.view->StartEnginePhysics(path->endingVelocity, false);
    return end;
}

void BallStatus::ReturnToEnginePhysics(bool netHit) {
    if (!game_.role.client || !game_.view->HasBall() || !trajectory) return;
    useEnginePhysics = true;
    // After a net hit the ending velocity is turned round, so the ball comes back from the net
    // instead of going through.
    game_.view->StartEnginePhysics(netHit ? -trajectory->endingVelocity : trajectory->endingVelocity, netHit);
}

// Decides for HitBall whether a server takes a hit. Reach and arrival are enforced on a dedicated
// server only, the turn and the ball's state on other servers too. In open play the ball must be
// in play and last struck by the other side; during a serve, a ball that still waits for the
// players to go home is refused as well.
bool BallStatus::AcceptsHit(Vec3 startPos, Vec3 hitVelocity, bool byPlayer) const {
    const DarizePlayer& hitter = game_.Side(byPlayer);
    auto refuse = [&](std::string_view why) {
        game_.LogWarning("PVP MATCH", why);
        return false;
    };
    float distance;
    if (ballState != BallState::UNSERVED && !hitter.InRange(hitter.position, startPos, distance) &&
        game_.role.IsDedicated()) {
        return refuse(
            Fill("Player attempted to hit out of range ball. distance: {0} player: {1}, player position: "
                 "{2}, startPos: {3}, velocity: {4}, ball state: {5}",
                 distance, byPlayer, Show(hitter.position), Show(startPos), Show(hitVelocity), EnumName(ballState)));
    }
    // playerHit still names the last hitter here, so equality means a second hit by the same side.
    bool twice = byPlayer == playerHit;
    // A second hit by the same side skips this check, so that it is refused below with its own
    // reason.
    if (game_.role.IsDedicated() && InPlay() && !twice && !HasCome(startPos))
        return refuse("Player attempted to hit a ball that is still far away");
    if (!game_.serving) {
        if (ballState != BallState::INPLAY) return refuse("Attempted to hit an out of play ball");
        return !twice || refuse("Player attempted to hit the ball twice in a row");
    }
    if (ballState == BallState::UNSERVED && game_.Side(!byPlayer).serving)
        return refuse("Wrong player attempted to serve!");
    if (ballState == BallState::INPLAY && twice) return refuse("Player attempted to hit the ball twice in a row");
    if (ballState == BallState::WAITINGFORPLAYERSTOHOME) return refuse("Attempted to hit ball before ready for serve");
    return true;
}

/// A phone strikes as soon as its champ can reach the ball, or later. The road there and back, and slow motion, only
/// make it late; but it may take the other one's wind-up for a shorter one.
bool BallStatus::HasCome(Vec3 place) const {
    constexpr float MostAhead = 0.3f;
    if (!trajectory) return true;
    float latest = ballTime + MostAhead, arrival, distance;
    Vec3 crossing;
    // The first test is the moment when the path crosses the hit's z: at a ball time of 0.5, an
    // arrival up to 0.8 passes.
    if (trajectory->GetHorizontalPosition(place.z, crossing, arrival) && arrival <= latest) return true;
    // During the wind-up the sum can be negative: -0.65 + 0.3 counts as 0 and leaves just the
    // first position to test.
    auto steps = static_cast<size_t>(std::max(latest, 0.0f) / dt) + 1;
    // The window covers the whole path, so no hit can be too early.
    if (steps >= trajectory->positions.size()) return true;
    const DarizePlayer& receiver = game_.Side(!playerHit);
    return std::ranges::any_of(std::span(trajectory->positions).first(steps),
                               [&](Vec3 ball) { return receiver.InRange(receiver.position, ball, distance); });
}

/// A hit starts its ball time below 0, so that the ball leaves the racket after the swing.
float BallStatus::WindUp(bool byPlayer) const {
    const DarizePlayer& hitter = game_.Side(byPlayer);
    // The feed in this mode has no swing to wait for.
    if (game_.gameMode == GameMode::Bullseye && !byPlayer) return 0;
    // A ball not yet in play is being served and gets the longest swing, whatever the overhead and
    // dive flags say.
    if (ballState != BallState::INPLAY) return -0.65f;
    if (hitter.overheadShot) return -0.24f;
    if (hitter.diveShot) return -0.35f;
    return byPlayer ? -0.2f : -0.15f;
}

// A refused hit returns before any of the ball's state is touched. Practice games and pure clients
// skip the check.
bool BallStatus::HitBall(Vec3 startPos, Vec3 hitVelocity, float hitGravity, bool byPlayer, float, bool crit) {
    if (game_.role.server && !game_.practiceGame() && !AcceptsHit(startPos, hitVelocity, byPlayer)) return false;
    DarizePlayer& hitter = game_.Side(byPlayer);
    DarizePlayer& receiver = game_.Side(!byPlayer);

    continueToCollision = motionPaused = false;
    game_.HitReset();
    critShot = crit;
    bool wasUnserved = ballState == BallState::UNSERVED;
    // Has to be read while ballState is still that of the moment before the hit; with INPLAY
    // already set, a serve would get the short swing of a return.
    ballTime = WindUp(byPlayer);
    if (hitter.overheadShot) ++hitter.RoundSlams;
    // A critical smash counts as a slam alone, and a critical dive shot as neither.
    if (crit && !hitter.overheadShot && !hitter.diveShot) ++hitter.RoundCrits;

    // Read before currentBounces goes back to 0 below; after that, each return would look like a
    // volley.
    bool isVolley = currentBounces == 0 && !game_.serving;
    // A hit that was planned for after the bounce may be taken before the ball is shown to land.
    bool skippedBounce = game_.role.IsSingleplayer() && InPlay() && !bouncedInBounds && !game_.serving;
    // A shot usually lengthens the rally when it lands, in Classify. One that is struck before its
    // landing was handled is counted here instead.
    if (isVolley || skippedBounce) IncreaseRallyLength();
    hitter.SetDidVolley(isVolley);
    currentBounces = 0;
    lastShownIndex = 0;
    playerHit = byPlayer;
    gravity = hitGravity;
    position = ballHitStart = startPos;
    velocity = hitVelocity;
    // A server hears of a return, but not that the serve has landed.
    bool isReturn = InPlay() && byPlayer != game_.playerLastServed;
    // A return that comes while the serving flag is still set flies by the rules of a rally, not
    // of a serve.
    trajectory = GetTrajectory(startPos, hitVelocity, hitGravity, game_.serving && !isReturn, byPlayer);
    game_.player->ready = game_.opponent->ready = false;
    if (game_.role.client) ShowHit(byPlayer, wasUnserved);

    hitter.ProcessShot(glm::length(hitVelocity));
    // The negated ball time is the length of the swing, such as 0.2 seconds for the player's plain
    // return.
    receiver.SetPlayerTarget(trajectory, hitVelocity, -ballTime);
    hitter.SetRallies(game_.serving ? 0 : hitter.rallies + 1);

    ballState = BallState::INPLAY;
    motionPaused = bouncedInBounds = inBounds = false;
    // The receiver's hit ends the serve even if its landing was never handled.
    if (game_.playerLastServed != byPlayer) game_.serving = false;
    // Needs the serving flags, so it must run before they are cleared below. The comparison fits
    // both sides: true and true when the player serves, false and false when the opponent does.
    if (game_.player->serving == byPlayer && game_.serving) {
        rallyLength = 0;
        hitsSinceServe = 0;
        game_.player->SetRallies(0);
        game_.opponent->SetRallies(0);
        game_.BallServed(byPlayer);
    }
    // Comes after the reset above, so the serve itself is hit 1.
    ++hitsSinceServe;
    game_.player->serving = game_.opponent->serving = false;
    return true;
}

void BallStatus::ShowHit(bool byPlayer, bool wasUnserved) {
    DarizePlayer& hitter = game_.Side(byPlayer);
    game_.processCollisionInProgress = false;
    if (wasUnserved || !game_.view->HasBall()) game_.view->CreateBall(position, byPlayer);
    // Kept beyond this call, because the view is given it again when the ball bounces.
    slamShot = hitter.overheadShot;
    lobShot = hitter.lobShot;
    auto tell = [&](const char* modifier) {
        game_.session->SendGenericMessage(GenericGameMessageType::HitModifier, modifier);
    };
    if (slamShot && byPlayer) tell("slam");
    if (critShot && byPlayer) tell("crit");
    game_.view->BallHit({byPlayer, velocity, std::abs(ballTime), slamShot, lobShot, critShot, wasUnserved});
    bool isReturn = InPlay(); // maybe before the serve has landed
    if (game_.serving && !isReturn) {
        game_.view->SetServeSpeedometer(glm::length(velocity));
        playerServed = byPlayer;
    }
}

// Pause, hit state and time scale are reset in any case. False means that no ball was in play, and
// then no miss is shown.
bool BallStatus::MissBall(bool byPlayer) {
    motionPaused = false;
    game_.HitReset();
    game_.SetTimeScale(1);
    continueToCollision = true;
    if (ballState != BallState::INPLAY) return false;
    if (game_.role.client) {
        game_.view->BallMissed(byPlayer, velocity, position);
        game_.processCollisionInProgress = false;
    }
    game_.Log("Gameplay", "Missed ball");
    return true;
}

void BallStatus::IncreaseRallyLength() {
    ++rallyLength;
    // Equality reports a long rally once, at exactly the set length, and not again with each later
    // shot.
    if (rallyLength == static_cast<uint32_t>(remoteRallyLength)) game_.OnLongRally(true);
}

// A dedicated server walks the path's bounces in order and stops at the first that ends the rally;
// only if none does is the given point judged too. Other roles judge the given point alone, and
// without the server role not while motion is paused.
void BallStatus::ProcessAllCollisions(Vec3 collisionPoint) {
    if (game_.role.IsDedicated()) {
        if (auto path = trajectory)
            for (const auto& contact : path->bouncePositions)
                if (ProcessCollision(contact.point)) return;
        ProcessCollision(collisionPoint);
    } else if (game_.role.server || !motionPaused) {
        ProcessCollision(collisionPoint);
    }
}

bool BallStatus::ProcessCollision(Vec3 collisionPoint) {
    // Classify writes its verdict into this copy. ballState stays as it is here, and the verdict
    // travels on as an argument.
    BallState state = ballState;
    lastCollisionPoint = collisionPoint;
    continueToCollision = false;
    CollisionType type = GetCollisionType(collisionPoint);
    if (game_.role.client) game_.view->HideServiceCourt();

    bool ended = Classify(type, state);
    if (ended && game_.role.server) {
        game_.Officiate(playerHit, state, game_.serving, game_.firstServe, game_.lastServeTurn);
    } else if (ended) {
        game_.session->ClientOfficiate(playerHit, state, game_.serving, game_.firstServe, game_.lastServeTurn);
        // The point of contact is reported only for a ball that the opponent struck. The mark set
        // here is cleared by ShowHit or MissBall.
        if (!playerHit) {
            game_.processCollisionInProgress = true;
            game_.session->ClientCollision(collisionPoint, ballTime);
        }
    }
    // Raised only while the rally goes on after a good bounce; a contact that ends it is
    // officiated instead.
    if (!ended && bouncedInBounds && inBounds) onCollision(ballState, playerHit, collisionPoint);
    return ended;
}

// Returns true when the contact ends the rally, with the reason in `state`. A contact with nothing
// also returns true if the ball wasn't in play, and then `state` keeps its value.
bool BallStatus::Classify(CollisionType type, BallState& state) {
    switch (type) {
        case CollisionType::Net:
            if (game_.role.client) {
                // The opponent's half has negative z, so a slow +0.5 sends the player's ball back
                // to his own side.
                velocity = {0, 0, playerHit ? 0.5f : -0.5f};
                game_.view->BallHitNet();
                ReturnToEnginePhysics(true);
            }
            state = BallState::NET;
            return true;
        case CollisionType::PlayerBounds:
        case CollisionType::OpponentBounds:
            if (!game_.serving && !game_.firstServe) game_.player->serving = game_.opponent->serving = false;
            // Asked before the serving flag is cleared below, so the landing of a serve doesn't
            // lengthen the rally.
            if (!game_.serving) IncreaseRallyLength();
            if (game_.role.client) game_.view->PlayerBoundsHit();
            // Good is the half across from the hitter: the player's ball in OpponentBounds
            // compares true with true, the opponent's in PlayerBounds false with false.
            inBounds = (type == CollisionType::OpponentBounds) == playerHit;
            // Tested before the side: a good ball that spins back over the net is DOUBLE, not
            // NOTOVER.
            if (bouncedInBounds) {
                game_.Log("PVP MATCH", "I think the ball bounced twice.");
                continueToCollision = true;
                state = BallState::DOUBLE;
                return true;
            }
            if (inBounds) {
                game_.Log("PVP MATCH", "I think the ball bounced in-bounds for the first time.");
                bouncedInBounds = true;
                game_.serving = false;
                return false;
            }
            game_.Log("PVP MATCH", "The ball didn't even make it over to the other side, you fool.");
            state = BallState::NOTOVER;
            return true;
        case CollisionType::GroundBack:
        case CollisionType::GroundLeft:
        case CollisionType::GroundRight:
            game_.Log("PVP MATCH", bouncedInBounds ? "I think the ball bounced twice." : "I think the ball is OOB.");
            // After a good bounce the receiver was too late; before one, the shot itself was out.
            state = bouncedInBounds ? BallState::DOUBLE : BallState::OOB;
            return true;
        case CollisionType::None:
            if (ballState != BallState::INPLAY) return true;
            game_.serving = false;
            return false;
    }
    return false;
}

// The order decides: the court areas come first, then the net, then the ground around. Outside
// both areas, (5, 0, 3) gives GroundLeft, but (5, 0, 13) gives GroundBack, since depth is tested
// before width. GroundRight also takes what lands nearer the middle, such as a serve outside its
// box.
CollisionType BallStatus::GetCollisionType(Vec3 point) {
    if (IsInBounds(point, true, game_.playerRightPosition, game_.serving)) return CollisionType::PlayerBounds;
    if (IsInBounds(point, false, !game_.playerRightPosition, game_.serving)) return CollisionType::OpponentBounds;
    if (std::abs(point.x) < 7 && std::abs(point.z) < 0.1f && point.y > 0) return CollisionType::Net;
    if (std::abs(point.x) > 4.2f || point.y <= 0 || std::abs(point.z) > 12) {
        if (std::abs(point.z) > 12) return CollisionType::GroundBack;
        return point.x > 4.2f ? CollisionType::GroundLeft : CollisionType::GroundRight;
    }
    return CollisionType::None;
}

bool BallStatus::IsInBounds(Vec3 point, bool playerBounds, bool leftBounds, bool serving) {
    if (!PlayingArea(playerBounds, leftBounds, serving).Contains(point)) return false;
    // More than a test: the first landing in the opponent's area may also raise the risky affair.
    // Later bounces can't.
    if (!playerBounds && !bouncedInBounds) TestRiskyAffair(point, leftBounds, serving);
    return true;
}

void BallStatus::TestRiskyAffair(Vec3 point, bool leftBounds, bool serving) {
    using B = CourtBounds;
    // A setting that doesn't read as a number falls back to courtLineEdge.
    float width = Parse<float>(GameServices::RemoteConfig().GetString("risk_affair_unit")).value_or(B::courtLineEdge);
    std::array<Area, 3> strips;
    if (serving) {
        strips = {Area{-B::serveBoxOuterXEdge, -B::serveBoxOuterXEdge + width, -B::serveBoxOuterZEdge, 0},
                  Area{B::serveBoxInnerXEdge, B::serveBoxInnerXEdge + width, -B::serveBoxOuterZEdge, 0},
                  Area{-B::serveBoxOuterXEdge, -B::serveBoxInnerXEdge, -B::serveBoxOuterZEdge,
                       -B::serveBoxOuterZEdge + width}};
    } else {
        strips = {Area{B::courtLeftXEdge, B::courtLeftXEdge + width, -B::courtOuterZEdge, 0},
                  Area{B::courtRightXEdge - width, B::courtRightXEdge + width, -B::courtOuterZEdge, 0},
                  Area{B::courtLeftXEdge, B::courtRightXEdge, -B::courtOuterZEdge, -B::courtOuterZEdge + width}};
    }
    for (const Area& strip : strips) {
        // Only a serve's box changes sides; in open play the strips belong to the whole half and
        // stay as they are.
        if (!strip.Mirrored(serving && leftBounds).Contains(point)) continue;
        game_.OnRiskyAffair();
        // One match is enough, so a ball in a corner where two strips overlap is reported once.
        return;
    }
}

}
