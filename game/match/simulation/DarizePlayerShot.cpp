// How a side turns a swipe into the launch of a shot.

#include "engine/app/Random.h"
#include "game/gear/GearAbilityManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/CourtBounds.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/match/simulation/TrajectoryConfig.h"

namespace match {

using gear::GearAbilityManager;
using gear::StatModifiers;

namespace {

// Drops the height, so lengths taken of the result are distances or speeds along the court.
Vec3 Ground(Vec3 place) { return {place.x, 0, place.z}; }

/// 0 to 1: how much of the longest swipe it is. Longer ones count as that.
float SwipeFraction(float inches) {
    using P = DarizePlayer;
    // Only the upper end is capped: 1.25 gives (1.25 - 0.1) / 2.3 = 0.5, while a swipe shorter
    // than `minSwipeDistance` gives a negative fraction.
    return (std::min(inches, P::maxSwipeDistance) - P::minSwipeDistance) / (P::maxSwipeDistance - P::minSwipeDistance);
}

/// Of a swipe in degrees about the vertical axis, turned to the other half of the court.
float FoldedAngle(Vec3 first, Vec3 last) {
    // Forward and backward swipes of the same slant fold onto one angle: (1, -1) and (1, 1) in x
    // and z both give 135. The result lies between 90 and 270, so a caller that needs to tell the
    // two apart must compare the z values itself.
    float angle = -std::atan2(last.z - first.z, last.x - first.x) / DegreesToRadians + 90;
    if (angle < 90) return 180 - angle;
    return angle > 270 ? 540 - angle : angle;
}

bool TouchesNetFirst(const Trajectory& flight) {
    // The net stands at z = 0. A contact there counts only above the ground, which keeps a bounce
    // at the foot of the net apart from a net hit.
    Vec3 contact = flight.hitPoint();
    return contact.y > 0 && std::abs(contact.z) < 0.1f;
}

}

DarizePlayer::Shot DarizePlayer::GetDragVelocityWithNetCheat(Vec3 playerPosition, Vec3 ballPosition,
                                                             const std::vector<Vec3>& dragPositions, float swipeTime,
                                                             float swipeDistance, bool useAccuracy) {
    Shot shot{.startBallPosition = ballPosition, .adjustedSwipeTime = swipeTime};
    // Leaves before any member changes. The shot then has zero velocity and a null trajectory.
    if (dragPositions.empty()) return shot;
    // `AvoidNet` sets this to give up a smash; without the reset, one netted smash would bar
    // smashes from later shots too.
    dontSlam = false;
    game.Log("", "incoming total speed is {0}; x+z-speed is {1}", glm::length(game.ball->velocity),
             glm::length(Ground(game.ball->velocity)));

    // In the hitter's own view z grows towards the hitter, so this is a swipe pulled back.
    bool isBackwards = dragPositions.back().z > dragPositions.front().z && swipeDistance > MIN_LOBDROP_SWIPE_DISTANCE;
    game.Log("LOB", "Should be a Lob Or Dropshot: {0}; Swipe Distance: {1:0.00}", isBackwards, swipeDistance);
    // A pull of 1.0 is a lob and one of 0.5 a drop shot; exactly 0.75 is neither, and so is any
    // serve.
    lobShot = isBackwards && !serving && swipeDistance > LOB_SHOT_SWIPEDISTANCE_THRESHOLD;
    dropShot = isBackwards && !serving && swipeDistance < LOB_SHOT_SWIPEDISTANCE_THRESHOLD;

    // Reads `lobShot`, `dropShot` and `serving`, so the swipe must be classified first.
    float targetDistance = GetTargetDistance(ballPosition, swipeDistance);
    if (useAccuracy && serving) diveShot = false;
    // Works out a peak through `GetYPeak`, which may turn `lobShot` on for a fast incoming ball.
    // That rules out a crit below, but `targetDistance` is already fixed by the swipe alone.
    if (useAccuracy && !serving) AddAccuracyEffects(ballPosition, swipeTime, targetDistance);
    if (!serving) {
        diveShot = glm::length(Ground(ballPosition) - playerPosition) > diveRange;
        if (useAccuracy)
            game.Log(
                "",
                "{0} need to dive {1}. playerPosition = {2}, position = {3}, ballPosition = {4}, ball position = {5}",
                player1, diveShot, Show(playerPosition), Show(position), Show(ballPosition), Show(game.ball->position));
    }
    if (diveShot) {
        // Replaces whatever the accuracy effects computed: a dive gets the largest displacement.
        inaccuracy = maxAccuracyBase * courtRadius();
        game.Log("", "Adding inaccuracy. Player at {0} is diving for ball at {1}", Show(playerPosition),
                 Show(ballPosition));
    }
    // The swipe must take less than 0.7 * 0.5 = 0.35 seconds. The chance is drawn only once the
    // conditions before it hold, so reordering them changes how many random numbers a shot uses.
    shot.crit = !diveShot && !lobShot && !dropShot && NormalizedSwipeTime(swipeTime) < critSwipeRange &&
                Chance().Value() <= critChance() && game.gameMode != GameMode::Bullseye;

    shot.velocity =
        GetDragVelocity(ballPosition, dragPositions, swipeTime, targetDistance, useAccuracy, shot.crit, shot.gravity);
    shot.trajectory = game.ball->GetTrajectory(ballPosition, shot.velocity, shot.gravity, false, player1);
    // May replace `shot.velocity` as well, so that launch and trajectory keep matching.
    shot.trajectory =
        UpdateTrajectoryWithGear(shot.trajectory, ballPosition, swipeTime, shot.crit, shot.velocity, player1);
    AvoidNet(shot, dragPositions, swipeTime, targetDistance);
    // The trajectory is computed with the velocity as it was; only the returned velocity is turned
    // half a circle about the vertical axis for the far side.
    if (!player1) shot.velocity = {-shot.velocity.x, shot.velocity.y, -shot.velocity.z};
    return shot;
}

/// While the flight would end in the net, tries a slightly longer swipe, at most 20 times; gives up a smash first, and
/// hits the net when nothing helps.
void DarizePlayer::AvoidNet(Shot& shot, const std::vector<Vec3>& dragPositions, float swipeTime, float targetDistance) {
    float time = swipeTime;
    int tries = 0;
    // A swipe beyond `maxSwipeDuration` gets no retry: `GetVelocity` caps the time there, so a
    // longer one would change nothing.
    while (TouchesNetFirst(*shot.trajectory) && time <= maxSwipeDuration && tries < 20) {
        // More time raises the peak of an ordinary shot. For a smash it lowers the downward speed,
        // which flattens the flight.
        time += 0.005f;
        if (time > critSwipeRange) shot.crit = false;
        shot.adjustedSwipeTime = time;
        // Aims anew from the drag points without scatter, so a retried shot also loses the bounce
        // that gear may have moved.
        shot.velocity = GetDragVelocity(shot.startBallPosition, dragPositions, time, targetDistance, false, shot.crit,
                                        shot.gravity);
        shot.trajectory = game.ball->GetTrajectory(shot.startBallPosition, shot.velocity, shot.gravity, false, player1);
        ++tries;
        if (overheadShot && shot.trajectory->hitPoint().y > 0) {
            // Keeps trying as a smash until the 19th try or the end of the swipe range. After that
            // the count and time start over with smashes barred, so an ordinary shot gets its own
            // full set of tries.
            if (tries != 19 && time < maxSwipeDuration) continue;
            dontSlam = true;
            tries = 0;
            time = swipeTime;
        } else if (tries == 19 && TouchesNetFirst(*shot.trajectory)) {
            game.Log("", "Failed to net cheat, sending net hit instead.");
            // With `tries` at 19 one more pass remains. It runs without a crit at `swipeTime` +
            // 0.005, close to the player's real swipe.
            shot.crit = false;
            time = swipeTime;
        }
    }
    game.Log("", "Netcheat chose hitpoint.y {0} and swipe time {1}", shot.trajectory->hitPoint().y, time);
}

float DarizePlayer::GetTargetDistance(Vec3 ballPosition, float swipeDistance) const {
    float swipe = SwipeFraction(swipeDistance);
    // Distances run from the ball along the shot's direction. With the ball at z = 12, the
    // shortest flat swipe of 0.1 gives 12 + 4 = 16, which is 4 past the net if hit straight.
    float toNet = std::abs(ballPosition.z);
    float field = serving ? CourtBounds::serveBoxLength : CourtBounds::courtLength;
    if (dropShot) return Lerp(toNet + 1.25f, toNet + field / 3, swipe);
    return Lerp(lobShot ? toNet : toNet + 4, toNet + field + maxOvershot(), swipe);
}

Vec3 DarizePlayer::GetDragVelocity(Vec3 ballPosition, const std::vector<Vec3>& dragPositions, float swipeTime,
                                   float targetDistance, bool useAccuracy, bool crit, float& gravity) {
    Vec3 first = dragPositions.front(), last = dragPositions.back();
    float angle = FoldedAngle(first, last);
    // A pulled-back swipe works like a slingshot: drag (1, 1) folds to 135, is negated, and sends
    // the near side's ball towards (-0.7, -0.7), opposite to the drag. Forward drag (1, -1) sends
    // it along the drag.
    float yaw = (last.z > first.z ? -angle : angle) * DegreesToRadians;
    // Turns the direction half a circle for the far side, which plays towards positive z.
    float side = player1 ? 1 : -1;
    Vec3 direction(side * std::sin(yaw), 0, side * std::cos(yaw));

    Vec3 velocity =
        GetVelocityFromDirection(ballPosition, direction, swipeTime, targetDistance, useAccuracy, crit, gravity);
    // A peak below the hit height makes `GetVelocity` take the root of a negative number. The
    // fixed velocity keeps NaN out of the trajectory; `gravity` keeps its computed value.
    if (std::isnan(velocity.y)) {
        if (game.logger)
            game.logger->GameLogError(Fill(
                "GetDragVelocity(swipetime: {0}, targetDistance: {1}) : velocity: {2}, gravity: {3}, direction: {4}",
                swipeTime, targetDistance, Show(velocity), gravity, Show(direction)));
        return {0, 0, 1};
    }
    game.Log(
        "",
        "GetDragVelocity. ballPosition = {0}, swipeTime = {1:F3}, targetDistance = {2}, useAccuracy = {3}, gravity = "
        "{4}, crit = {5} :: velocity = {6}",
        Show(ballPosition), swipeTime, targetDistance, useAccuracy, gravity, crit, Show(velocity));
    return velocity;
}

Vec3 DarizePlayer::GetVelocityFromDirection(Vec3 ballPosition, Vec3 direction, float swipeTime, float targetDistance,
                                            bool useAccuracy, bool crit, float& gravity) {
    // An inaccuracy of 2 moves the target by at most 1. Without `useAccuracy` no random number is
    // drawn here.
    Vec2 scatter = useAccuracy ? Chance().InUnitDisc() * inaccuracy * 0.5f : Vec2(0);
    // The target keeps the ball's height, so the distance measured in `GetVelocity` is purely
    // horizontal.
    Vec3 target = ballPosition + direction * targetDistance + Vec3(scatter.x, 0, scatter.y);
    game.Log("",
             "GetVelocityFromDirection. target = {0} playerPosition = {1}, direction = {2}, targetDistance = {3}, "
             "hitOffset = {4}, shotAccuracy = {5}",
             Show(target), Show(position), Show(direction), targetDistance, Show({scatter.x, 0, scatter.y}),
             inaccuracy);
    return GetVelocity(ballPosition, target, swipeTime, crit, gravity);
}

// Fixes the vertical motion first, from gravity and peak, then picks the forward speed that covers
// the distance before the ball lands. From height 1.8 with peak 5 and gravity -10: up = 8, flight
// time = (8 + 10) / 10 = 1.8 s, so 18 units need a speed of 10.
Vec3 DarizePlayer::GetVelocity(Vec3 ballPosition, Vec3 target, float swipeTime, bool crit, float& gravity) {
    game.Log("", "GetVelocity. ballPosition = {0}, target = {1}, swipeTime = {2}, crit = {3}", Show(ballPosition),
             Show(target), swipeTime, crit);
    swipeTime = std::min(swipeTime, maxSwipeDuration);
    // The other side reads this in `AddSpeedInaccuracy` for its return. Without energy, a power of
    // 40 counts as 14.
    LastHitStat = (serving ? totalServePower() : totalRallyPower()) * Lerp(noEnergySpeedMultiplier, 1.0f, formEnergy());
    gravity = PrimaryStatLerp(lowStatGravity, highStatGravity, LastHitStat);

    float height = std::max(ballPosition.y, 0.25f);
    // Must come before `up` is computed, since it also decides `overheadShot`.
    float peak = GetYPeak(ballPosition, swipeTime, height);
    // The peak stays the same while the ball falls faster, so the flight is shorter and the
    // forward speed higher. At a stat of 50 this gives -15 - 20 = -35, just at the cap.
    if (crit) gravity += critGravityBoost;
    if (gravity < GRAVITY_CAP) {
        game.Log("GEAR_ABILITIES", "Gravity is {0}. Capping at {1}.", gravity, GRAVITY_CAP);
        gravity = GRAVITY_CAP;
    }
    float distance = glm::length(target - ballPosition);
    float up = std::sqrt(-2 * gravity * (peak - height));
    // A smash leaves downwards: in the example above, up = -8 gives 0.2 s of flight instead of
    // 1.8.
    if (overheadShot) up = -up;
    game.Log("", "GetVelocity. targetDistance = {0}, yPeak = {1}, ySpeed = {2}, hitHeight = {3}, gravity = {4}",
             distance, peak, up, height, gravity);
    float flightTime = (up + std::sqrt(up * up - 2 * gravity * height)) / -gravity;
    float forward = distance / flightTime;
    game.Log("", "GetVelocity. xSpeed = {0}", forward);
    Vec3 way = Ground(target - ballPosition);
    float length = glm::length(way);
    // A target straight above or below the ball has no ground direction; the check avoids dividing
    // by zero.
    return (length > 0 ? way / length * forward : Vec3(0)) + Vec3(0, up, 0);
}

Vec3 DarizePlayer::GetPlaygroundDragVelocity(const std::vector<Vec3>& dragPositions, float swipeTime,
                                             float swipeDistance, TrajectoryConfig& config, float& gravity,
                                             Vec3& target) {
    // These settings stay on the side after the call, and `serving` and the power feed the
    // formulas used below.
    heightOverride = config.BallHeight;
    serving = config.Serving;
    characterModelInfoData.Power = config.HandedStat;
    Vec3 ball = ballHitPosition();
    if (heightOverride > 0) ball.y = heightOverride;

    target = config.Target;
    if (!dragPositions.empty()) {
        config.DragDistance = swipeDistance;
        config.DragTime = swipeTime;
        float yaw = FoldedAngle(dragPositions.front(), dragPositions.back()) * DegreesToRadians;
        float toNet = std::abs(ball.z);
        float field = serving ? CourtBounds::serveBoxLength : CourtBounds::courtLength;
        float distance = Lerp(toNet, toNet + field + maxOvershot(), SwipeFraction(swipeDistance));
        // Measured from the champ, not the ball, and replaces the configured target.
        target = position + Vec3(std::sin(yaw), 0, std::cos(yaw)) * distance;
    }
    return GetVelocity(ball, target, swipeTime, false, gravity);
}

// Draws afresh on each call that reaches the chance, so two calls for one shot can disagree; the
// latest result counts.
bool DarizePlayer::ChooseOverhead(Vec3 ballPosition, float normalizedTime) {
    if (diveShot || dontSlam) return false;
    if (std::abs(position.z) < 12 && ballPosition.y > overheadHeight && !serving && normalizedTime < critSwipeRange &&
        Chance().Value() <= slamChance())
        return true;
    return serving && totalServePower() >= 40;
}

// More than a query: it sets `overheadShot` and may set `lobShot`, both of which later steps of
// the shot read.
float DarizePlayer::GetYPeak(Vec3 ballPosition, float swipeTime, float hitHeight) {
    float time = NormalizedSwipeTime(swipeTime);
    overheadShot = ChooseOverhead(ballPosition, time);
    float room = maxLobHeight() - hitHeight;
    float gear = GearAbilityManager::ExpErp(-5, 5, -5, 5, 0.875f, -28, 28, Mod(StatModifiers::ShotHeight));
    float slow = std::pow(time, 1.5f);
    // With room 6 and half the longest swipe time, a flat shot adds 6 * 0.5 * 0.354 = 1.06, a lob
    // 2.12 before gear and a drop shot 2.4. For a smash the added height only sets the downward
    // speed, so quicker swipes strike harder.
    float peak = hitHeight;
    if (overheadShot)
        peak += gear + Lerp(0.0f, room / 3, 1 - time);
    else if (diveShot)
        peak += Lerp(0.0f, room, slow);
    else if (lobShot)
        peak += gear + Lerp(0.0f, room, slow);
    else if (dropShot)
        peak += Lerp(0.0f, room / 1.25f, time);
    else
        peak += Lerp(0.0f, room * 0.5f, slow);
    yPeakDEBUG = peak;
    if (player1)
        game.Log("LOB", "isLob: {0}, swipeTime: {1}, lobSwipeThreshold: {2}", lobShot, time, SwipeTimeLobThreshold);
    if (serving) return peak;

    // A hard ball that comes in lifts its return.
    float incoming = glm::length(Ground(game.ball->velocity));
    // An incoming ground speed of 45 gives a lift of 1.5.
    float lift = Lerp(0.0f, serveReturnPenaltyY, (incoming - serveReturnPenaltySpeed) / serveReturnPenaltySpeed);
    game.Log("", "Lobbing a serve return. Adjusting yPeak {0} with {1} for ball with ground velocity {2}", peak, lift,
             incoming);
    if (player1 && lobShot) game.Log("LOB", "isLob: {0}, Lobbing a serve return.", lobShot);
    // The lift softens a smash instead; at the hit height it leaves level.
    if (overheadShot) return std::max(peak - lift, hitHeight);
    // Stays set, so the next call for this shot takes the lob branch unless it dives or smashes.
    if (incoming > serveReturnPenaltySpeed) lobShot = true;
    return std::min(peak + lift, maxLobHeight());
}

float DarizePlayer::maxLobHeight() const {
    return 6 + GearAbilityManager::ExpErp(0, 15, 0, 15, 0.75f, -15, 34, Mod(StatModifiers::MaxLob));
}

// Accuracy.

void DarizePlayer::AddInaccuracy(float amount) {
    // `std::clamp` needs the minimum not to exceed the maximum, which the stat formulas must
    // ensure.
    inaccuracy = std::clamp(inaccuracy + amount, minInaccuracy(), maxInaccuracy());
}

void DarizePlayer::AddAccuracyEffects(Vec3 ballPosition, float swipeTime, float targetDistance) {
    if (game.tutorialGame()) return;
    // Starts from the minimum so that nothing carries over from the previous shot. The reduction
    // comes last because it scales the sum.
    inaccuracy = minInaccuracy();
    AddSpeedInaccuracy();
    AddLobInaccuracy(ballPosition, swipeTime);
    ReduceInaccuracy(lobShot, targetDistance < 4);
}

void DarizePlayer::AddSpeedInaccuracy() {
    // With limits 1 and 5, an opposing hit of 75 adds half the span, 2.
    AddInaccuracy(Lerp(0.0f, maxInaccuracy() - minInaccuracy(), game.Side(!player1).LastHitStat / 150));
}

float DarizePlayer::AddLobInaccuracy(Vec3 ballPosition, float swipeTime) {
    float peak = GetYPeak(ballPosition, swipeTime, std::max(ballPosition.y, 0.25f));
    // A peak at half the lob limit gives 0, at three quarters 0.5, at the limit 1.
    float fraction = (peak / maxLobHeight() - 0.5f) * 2;
    AddInaccuracy(Lerp(0.0f, (maxInaccuracy() - minInaccuracy()) * 0.5f, fraction));
    return fraction;
}

void DarizePlayer::ReduceInaccuracy(bool isLob, bool isDrop) {
    StatModifiers kind = isLob    ? StatModifiers::LobAccuracy
                         : isDrop ? StatModifiers::DropshotAccuracy
                                  : StatModifiers::FlatShotAccuracy;
    float accuracy = characterModelInfoData.Accuracy + Mod(StatModifiers::Accuracy) + Mod(kind);
    // An accuracy of 50 takes off a fifth, 5 becoming 4, but not below the minimum.
    inaccuracy = std::clamp(inaccuracy * (1 - PrimaryStatLerp(0, 0.2f, accuracy)), minInaccuracy(), maxInaccuracy());
}

void DarizePlayer::AddDistanceInaccuracy(float targetDistance) {
    // Grows both ways from 4: distances of 14 and 2 both give 0.5.
    float far = targetDistance > 4 ? (targetDistance - 4) / 20 : (4 - targetDistance) * 0.25f;
    AddInaccuracy(Lerp(0.0f, (maxInaccuracy() - minInaccuracy()) * 0.25f, far));
}

float DarizePlayer::GetAccuracy(Vec3 ballPosition, float swipeTime, float targetDistance) {
    float before = inaccuracy;
    AddAccuracyEffects(ballPosition, swipeTime, targetDistance);
    // Puts back only `inaccuracy`; the shot flags stay as `GetYPeak` left them.
    return std::exchange(inaccuracy, before);
}

// Gear.

/// Some gear moves the first bounce to a line or behind the net.
std::shared_ptr<const Trajectory> DarizePlayer::UpdateTrajectoryWithGear(std::shared_ptr<const Trajectory> trajectory,
                                                                         Vec3 startBallPosition, float swipeTime,
                                                                         bool crit, Vec3& velocity, bool playerHit) {
    const DarizePlayer& hitter = game.Side(playerHit);
    auto reach = [&](StatModifiers stat, float scale) {
        float mod = hitter.Mod(stat);
        // Approaches 1 as the stat grows: with scale 6.6, a stat of 13.2 reaches 0.5. At or below
        // the scale the result is 0 or negative, and a negative reach matches no bounce.
        return mod > 0 ? (mod - scale) / mod : mod;
    };
    float drop = reach(StatModifiers::Dropshot, 6.6f), line = reach(StatModifiers::Tramline, 6.6f),
          back = reach(StatModifiers::Baseline, 12);
    Vec3 bounce = trajectory->hitPoint(), wanted = bounce;
    bool isMoved = false;
    auto move = [&](std::string_view name, float x, float z) {
        wanted.x = x;
        wanted.z = z;
        isMoved = true;
        game.Log("GEAR_ABILITIES",
                 "Ball Trajectory adjusted with {0} statModifier of {1}. New first bounce position is: {2}, {3}, {4}",
                 name, playerHit ? "Player" : "Opponent", wanted.x, wanted.y, wanted.z);
    };
    auto isNear = [&](float x, float z, float within) { return glm::length(bounce - Vec3(x, 0, z)) <= within; };

    // A stronger stat lands closer to the net: reach 0.5 gives z = -0.5, reach 0.9 is held at
    // -0.225.
    if (bounce.z < 0 && std::abs(bounce.z) <= drop) move("Dropshot", wanted.x, std::clamp(drop - 1, -1.0f, -0.225f));
    // Each later match overwrites both coordinates from the original bounce, so the last one wins
    // and moves don't add up.
    if (isNear(CourtBounds::courtLeftXEdge, bounce.z, line)) move("Tramline", CourtBounds::courtLeftXEdge, bounce.z);
    if (isNear(CourtBounds::courtRightXEdge, bounce.z, line)) move("Tramline", CourtBounds::courtRightXEdge, bounce.z);
    if (isNear(bounce.x, -CourtBounds::courtOuterZEdge, back))
        move("Baseline", bounce.x, -CourtBounds::courtOuterZEdge);
    if (!isMoved) return trajectory;

    float gravity;
    // The new gravity needs no return to the caller: stats, energy and crit are those of the first
    // launch, so it comes out the same.
    velocity = GetVelocity(startBallPosition, wanted, swipeTime, crit, gravity);
    return game.ball->GetTrajectory(startBallPosition, velocity, gravity, serving, playerHit);
}

}
