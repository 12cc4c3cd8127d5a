/*
 * Works out one side's stats, battle damage, running and the place where it meets the ball.
 * Champion stats and gear modifiers are summed and sent through one curve, which yields speed,
 * acceleration and crit chances. An incoming path reaches ReceiveNow by way of SetPlayerTarget;
 * that sets targetPosition, and Move then runs there frame by frame, spending energy. SetServe
 * readies the side for an exchange: it sends the side home and clears the counters that the damage
 * sums read.
 */
#include "game/match/simulation/DarizePlayer.h"

#include "engine/app/Clock.h"
#include "engine/routine/Waits.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/gear/GearAbilityManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/CourtOption.h"
#include "game/match/simulation/GameInstance.h"
#include "game/match/simulation/IMatchSession.h"
#include "game/match/simulation/MatchView.h"

namespace match {

using gear::GearAbilityManager;
using gear::StatModifiers;

namespace {

/// Halves go to the even neighbour. The settings of a battle come from a client: no sum of damage may overflow.
int Rounded(float value) { return RoundToInt(std::clamp(value, -1e6f, 1e6f)); }
// Multiplies as floats, because the product of two ints could overflow before Rounded gets to
// clamp it.
int Times(int count, int damage) { return Rounded(static_cast<float>(count) * static_cast<float>(damage)); }

}

// Stats.

float DarizePlayer::Mod(StatModifiers stat) const {
    // Without gear abilities each modifier counts as 0, so the sums below fall back to the
    // champion's own stats.
    return game.gearAbilities ? game.gearAbilities->GetStatModification(stat, player1, true) : 0;
}

float DarizePlayer::PrimaryStatLerp(float resultAt1, float resultAt50, float value) {
    // Gear can push a stat very low, so the value is raised to PRIMARY_STAT_MIN_CLAMP before it
    // enters the curve.
    return GearAbilityManager::ExpErp(0, 50, resultAt1, resultAt50, 0.985f, 0, 580,
                                      std::max(value, PRIMARY_STAT_MIN_CLAMP));
}

float DarizePlayer::maxMoveSpeed() const {
    return PrimaryStatLerp(minRunSpeed, maxRunSpeed, characterModelInfoData.Mobility + Mod(StatModifiers::Mobility));
}

float DarizePlayer::acceleration() const {
    // Mobility counts half here and traction in full: mobility 20 with modifiers of 4 and 3 gives
    // 10 + 2 + 3 = 15.
    float value =
        0.5f * characterModelInfoData.Mobility + 0.5f * Mod(StatModifiers::Mobility) + Mod(StatModifiers::Traction);
    return PrimaryStatLerp(10, 20, value) * Lerp(0.5f, 1.0f, fitnessEnergy());
}

float DarizePlayer::totalServePower() const {
    return characterModelInfoData.Power + Mod(StatModifiers::Power) + Mod(StatModifiers::Serve);
}

float DarizePlayer::totalRallyPower() const {
    return characterModelInfoData.Power + Mod(StatModifiers::Power) + Mod(StatModifiers::Rally);
}

float DarizePlayer::DetermineShotMakerBonus() const {
    float bonus = Mod(StatModifiers::Ace);
    // The stroke bonus is for plain ground strokes. Dives, serves and overheads keep the ace
    // modifier alone.
    if (!diveShot && !serving && !overheadShot)
        bonus += Mod(hitBackhand ? StatModifiers::Backhand : StatModifiers::Forehand);
    return bonus;
}

float DarizePlayer::critChance() const {
    float value = characterModelInfoData.Crit + Mod(StatModifiers::Crit) + DetermineShotMakerBonus();
    return PrimaryStatLerp(minCritChance, maxCritChance, value);
}

float DarizePlayer::slamChance() const {
    float value = characterModelInfoData.Crit + Mod(StatModifiers::Crit) + DetermineShotMakerBonus();
    return PrimaryStatLerp(minSlamChance, maxSlamChance, value);
}

float DarizePlayer::EnergyFactor(StatModifiers kind) const {
    float stamina = Mod(kind) + 0.5f * Mod(StatModifiers::Stamina);
    float threshold = std::min(1.0f, 35 / PrimaryStatLerp(1, 2, stamina));
    // Full energy gives 1 whatever the stamina. At zero energy 1 - threshold is left, so a lower
    // threshold softens the loss.
    return 1 - threshold + threshold * energy / fullEnergy;
}

float DarizePlayer::courtRadius() const { return game.Court().GetRadiusMultiplier(playStyle_); }
float DarizePlayer::courtStamina() const { return game.Court().GetStaminaMultiplier(playStyle_); }

float DarizePlayer::minInaccuracy() const {
    return courtRadius() * Lerp(noEnergyMinAccuracy, fullEnergyMinAccuracy, finesseEnergy());
}

float DarizePlayer::slowRange() const {
    // The far side reaches a quarter further than the near side.
    return ballRange * GearAbilityManager::ExErp_Frac(Mod(StatModifiers::Awareness)) * (player1 ? 1 : 1.25f);
}

Vec3 DarizePlayer::ballHitOffset() const { return player1 ? Vec3(0.45f, -2.5f, 0.67f) : Vec3(-0.45f, -2.5f, -0.67f); }

void DarizePlayer::SetChamp(std::shared_ptr<character::CharacterModelInfoData> champ) {
    characterConfig = std::move(champ);
    // The style is kept here because the court lookups need it. Without a champion it is empty,
    // which selects the court's own values.
    playStyle_ = characterConfig ? characterConfig->GetNftPlayStyle() : "";
}

uint32_t DarizePlayer::BallRallyLength() const { return game.ball ? game.ball->rallyLength : 0; }

// Battle damage.

int DarizePlayer::BaseHitPoints() const { return game.BattleMatch ? game.BattleMatch->StartingHealth : 0; }

namespace {

/// Grows with every round.
int RoundDamage(const GameInstance& game, int gameContent::BattleMatch::* field) {
    // The field is passed as a member pointer, so base and bonus damage share one formula. With
    // base 10, RoundPercent 0.5 and Rounds 3 the result is 0.5 * 30 + 10 = 25.
    if (!game.BattleMatch) return 0;
    auto base = static_cast<float>((*game.BattleMatch).*field);
    return Rounded(game.BattleMatch->RoundPercent * (base * static_cast<float>(game.Rounds)) + base);
}

}

int DarizePlayer::BaseDamage() const { return RoundDamage(game, &gameContent::BattleMatch::BaseDamage); }
int DarizePlayer::BonusDamage() const { return RoundDamage(game, &gameContent::BattleMatch::BonusDamage); }

int DarizePlayer::CritDamage() const {
    if (!game.BattleMatch) return 0;
    // The damage of one crit is rounded before it is multiplied by the count: base damage 25 at a
    // multiplier of 0.5 gives 12.5, rounded to 12, so three crits make 36.
    return Times(RoundCrits, Rounded(game.BattleMatch->CritMultiplier * static_cast<float>(BaseDamage())));
}

int DarizePlayer::SlamDamage() const {
    if (!game.BattleMatch) return 0;
    return Times(RoundSlams, Rounded(game.BattleMatch->SlamMultiplier * static_cast<float>(BaseDamage())));
}

int DarizePlayer::AceDamage() const {
    // An ace needs a side that has no rallies since SetServe, and a ball that is in play or has
    // ended as DOUBLE.
    bool counts = rallies == 0 && game.BattleMatch && game.ball &&
                  (game.ball->InPlay() || game.ball->ballState == BallState::DOUBLE);
    if (!counts) return 0;
    // Takes off the rally bonus that PointDamage adds, so the two cancel out. With base 20,
    // multiplier 2, rally length 1 and bonus 5 this is 40 - 5 = 35, and the point comes to 35 + 20
    // + 5 = 60 before crits and slams.
    return Rounded(game.BattleMatch->AceMultiplier * static_cast<float>(BaseDamage())) -
           Times(static_cast<int>(BallRallyLength()), BonusDamage());
}

int DarizePlayer::PointDamage() const {
    return AceDamage() + BaseDamage() + Times(static_cast<int>(BallRallyLength()), BonusDamage()) + CritDamage() +
           SlamDamage();
}

int DarizePlayer::BasePointDamage() const {
    // Stays 0 from SetServe until ShowDamage is set again. The sum leaves out the ace part.
    if (!ShowDamage) return 0;
    return BaseDamage() + Times(static_cast<int>(BallRallyLength()), BonusDamage()) + CritDamage() + SlamDamage();
}

void DarizePlayer::SetRallies(int count) {
    // Each call sends an update. SetServe writes the field directly instead and sends once, after
    // all its counters are cleared.
    rallies = count;
    game.SendBattleRoundUpdate();
}

void DarizePlayer::SetDidVolley(bool did) {
    didVolley_ = did;
    // Only setting the flag refreshes the shown damage; clearing it leaves the display as it is.
    if (did && game.role.client) game.view->UpdateDamage(player1, !player1);
}

// Running.

void DarizePlayer::Move() {
    float restingAngle = player1 ? 180 : 0;
    // A target of exactly zero means that there is none. The side then stands still and faces its
    // resting angle.
    if (!allowMovement || targetPosition == Vec3(0)) {
        currentSpeed = 0;
        rotation.y = restingAngle;
        return;
    }
    // A stored serve is answered 0.65 seconds after it was noted; a start time of 0 means that
    // none is waiting.
    if (opponentServeStartTime > 0 && Time().GameTime() > opponentServeStartTime + 0.65 && !game.practiceGame()) {
        // Cleared before the call, so the serve is taken up once and a new start time set by
        // ReceiveNow is not wiped. That happens when the ball is still unserved.
        opponentServeStartTime = 0;
        SetPlayerTarget(opponentServeTrajectory, opponentServeVelocity, 0);
    }

    float frame = Time().FrameTime();
    Vec3 goal(targetPosition.x, 0, targetPosition.z);
    bool wasMoving = moving;
    // Within 5 cm of the goal the side counts as arrived, which keeps it from jittering around the
    // exact point.
    moving = glm::length(goal - position) > 0.05f;
    if (moving) {
        float pace = game.serving ? 1 : GetMoveSpeedMultiplier(goal);
        // A tapped move doubles both the top speed and the acceleration.
        float boost = tappedMove ? 2 : 1;
        float top = boost * pace * Lerp(noEnergySpeedMultiplier, 1.0f, fitnessEnergy()) * maxMoveSpeed();
        // The clamp also works downwards: when the top speed drops, the current speed follows in
        // the same frame.
        currentSpeed = std::clamp(currentSpeed + boost * pace * acceleration() * frame, 0.0f, top);
        Vec3 next = MoveTowards(position, goal, frame * currentSpeed);
        rotation.y = goal.x < position.x ? -90 : 90;
        // Must come before position changes, because the energy cost is measured from the old
        // position to the new one.
        if (game.ball->InPlay()) ProcessMovement(next);
        position = next;
    } else {
        currentSpeed = 0;
        rotation.y = restingAngle;
    }
    // Reports the end of a run once, in the frame in which the near side stops.
    if (player1 && wasMoving && !moving && game.role.IsPureClient())
        game.session->EndRun(position, true, energy, inaccuracy);
}

float DarizePlayer::GetMoveSpeedMultiplier(Vec3 target) const {
    Vec3 way = position - target;
    float length = glm::length(way);
    // The share of the way that leads away from the net. A near side going straight from z = 8 to
    // z = 12 gets -4 / 4 * -1 = 1, the full backward multiplier; a sideways run gets 0 and keeps
    // its speed. Zero length is kept out of the division.
    float backwards = length > 0 ? way.z / length * (player1 ? -1 : 1) : 0;
    return Lerp(1.0f, backwardSpeedMultiplier, backwards);
}

void DarizePlayer::SetPosition(Vec3 newPosition) {
    // The step is charged before the position is overwritten, since the cost depends on the
    // distance between the two.
    if (!game.role.client) ProcessMovement(newPosition);
    position = newPosition;
}

void DarizePlayer::ProcessMovement(Vec3 endPosition) {
    // Running is free outside play and in practice games.
    if (!game.ball || !game.ball->InPlay() || game.practiceGame()) return;
    energy -= glm::length(endPosition - position) * highStaminaUsage * courtStamina();
    energy = std::clamp(energy, 0.0f, fullEnergy);
}

void DarizePlayer::ProcessShot(float velocity) {
    // Shot speed is charged at a fifth of the rate of a metre run, without the court's factor: a
    // shot at 20 costs 4 * highStaminaUsage.
    energy = std::clamp(energy - highStaminaUsage * velocity / 5, 0.0f, fullEnergy);
}

void DarizePlayer::StartEnergyDrain(float duration) { game.StartRoutine(DrainEnergy(&game, player1, duration)); }

// Takes the game by Ref and the side as a flag, so the game stays alive while the routine waits
// between frames.
Routine DarizePlayer::DrainEnergy(Ref<GameInstance> game, bool near, float duration) {
    DarizePlayer* side = &game->Side(near);
    side->canDrain_ = true;
    float rate = GearAbilityManager::ExpErp(-10, 10, -10, 10, 0.925f, -72, 72, side->Mod(StatModifiers::EnergyFlow));
    // For a negative rate this is the floor: energy 50 at -4 per second for 3 seconds stops at 38,
    // even when the last frame is long.
    float goal = side->energy + rate * duration;
    // Clearing canDrain_ ends the drain before its time is up.
    for (float passed = 0; passed < duration && side->canDrain_; passed += Time().FrameTime()) {
        float change = rate * Time().FrameTime();
        side->energy = std::max({side->energy + change, goal, 0.0f});
        game->Log("GEAR_ABILITIES", "Energy Drain of {0} processed! Current Stamina: {1}", change, side->energy);
        co_await NextFrame();
    }
}

// Receiving.

void DarizePlayer::SetPlayerTarget(std::shared_ptr<const Trajectory> trajectory, Vec3 velocity, float delay) {
    game.StartRoutine(Receive(&game, player1, std::move(trajectory), velocity, delay));
}

Routine DarizePlayer::Receive(Ref<GameInstance> game, bool near, std::shared_ptr<const Trajectory> trajectory,
                              Vec3 velocity, float delay) {
    if (delay > 0) co_await RealSeconds(delay);
    // The ball is looked up after the wait, as it may be gone by then. The path is held by shared
    // pointer and outlives the delay.
    if (game->ball) game->Side(near).ReceiveNow(trajectory, velocity);
}

void DarizePlayer::SetServeReceiveTarget(std::shared_ptr<const Trajectory> trajectory, Vec3 velocity) {
    opponentServeTrajectory = std::move(trajectory);
    opponentServeVelocity = velocity;
    opponentServeStartTime = Time().GameTime();
}

void DarizePlayer::ReceiveNow(const std::shared_ptr<const Trajectory>& trajectory, Vec3 velocity) {
    // A tutorial or a missing path leaves the earlier target in place.
    if (game.tutorialGame() || !trajectory) return;
    // A path that arrives before the serve is struck is only stored. Move hands it back here after
    // its delay, and if the ball is still unserved the wait starts again.
    if (game.gameMode != GameMode::Bullseye && game.ball->ballState == BallState::UNSERVED) {
        SetServeReceiveTarget(trajectory, velocity);
        return;
    }
    const auto& bounces = trajectory->bouncePositions;
    // The second bounce tells how deep the ball goes; a path with fewer than two bounces uses its
    // hit point.
    float depth = bounces.size() >= 2 ? bounces[1].point.z : trajectory->hitPoint().z;
    Vec3 target = trajectory->receiveTarget, crossing;
    float ballTime;
    // Close to the net the side takes a target meant for that place. Further back, a ball landing
    // more than a metre behind it is met where the path crosses its own depth: at z = 10 with a
    // second bounce at z = 12, the crossing at z = 10 is used.
    if (std::abs(position.z) < 6.5f && !game.serving)
        target = trajectory->GetNetCrowdTarget(position);
    else if (std::abs(depth) > std::abs(position.z) + 1 &&
             trajectory->GetHorizontalPosition(position.z, crossing, ballTime))
        target = crossing;
    float distance;
    // Measured against itself the target has distance 0, so this tests just its side of the net
    // and its height. A target that fails is replaced by a reachable point of the path.
    if (!InRange(target, target, distance)) target = FindInRangeTarget(target, true);

    // The side stands next to the ball, not on it: a near side meeting a ball at x = 2, z = 9 goes
    // to x = 2.45, z = 9.67. The clamps hold it between 1 and 16 metres from the net on its own
    // half.
    Vec3 beside = target + ballHitOffset();
    targetPosition = {std::clamp(beside.x, -8.5f, 8.5f), 0,
                      player1 ? std::clamp(beside.z, 1.0f, 16.0f) : std::clamp(beside.z, -16.0f, -1.0f)};
    // Needs the new targetPosition, so it can't move above the assignment.
    CheckSetBackhand();
    inaccuracy = minInaccuracy();
}

bool DarizePlayer::InRange(Vec3 target, Vec3 ballPos, float& distance) const {
    // Measured on the ground, and written before any test so that the caller gets it even when the
    // answer is false.
    distance = glm::length(Vec2(target.x - ballPos.x, target.z - ballPos.z));
    if (player1 ? ballPos.z < 0 : ballPos.z > 0) return false;
    // Half a metre of leeway in reach and height, for both sides on a dedicated server and for the
    // far side elsewhere.
    float tolerance = game.role.IsDedicated() || !player1 ? 0.5f : 0;
    return distance < ballRange + tolerance && ballPos.y < maxHitHeight + tolerance;
}

bool DarizePlayer::IsInRange(float& distance) const {
    return InRange(position, game.ball->position, distance) && game.ball->InPlay();
}

Vec3 DarizePlayer::FindInRangeTarget(Vec3 positionTarget, bool closest) const {
    const auto& path = game.ball ? game.ball->trajectory : nullptr;
    if (!path) return positionTarget;
    // With the ball out of play no point is searched for and the path's own receive target serves.
    if (!game.ball->InPlay()) return path->receiveTarget;
    const Vec3* best = nullptr;
    for (const Vec3& point : path->positions) {
        float distance;
        bool nearerNet = player1 ? point.z < positionTarget.z : point.z > positionTarget.z;
        // The plain height limit is tested first, so the height leeway of InRange has no effect
        // here.
        if (point.y >= maxHitHeight || !nearerNet || !InRange(positionTarget, point, distance)) continue;
        if (!best || (closest ? point.z > best->z : point.z <= best->z)) best = &point;
    }
    return best ? *best : path->receiveTarget;
}

bool DarizePlayer::ReachTargetInTime(float& timeToSpare) const {
    timeToSpare = 0;
    if (!game.ball) return false;
    Vec3 ground(targetPosition.x, 0, targetPosition.z);
    // An estimate at top speed, without the time to accelerate, and only up to the edge of the
    // reach. With 6 metres to go, a reach of 2 and a speed of 4 it is 1 second; a ball 15 metres
    // away at speed 10 takes 1.5, which leaves 0.5 to spare.
    float runTime =
        std::abs(glm::length(position - ground) - ballRange) / (GetMoveSpeedMultiplier(ground) * maxMoveSpeed());
    float ballTime = glm::length(game.ball->position - targetPosition) / glm::length(game.ball->velocity);
    timeToSpare = ballTime - runTime;
    return runTime <= ballTime;
}

void DarizePlayer::CheckSetBackhand() {
    hitBackhand = false;
    float timeToSpare;
    if (!ReachTargetInTime(timeToSpare)) return;
    bool isLeft = player1 ? targetPosition.x >= position.x : targetPosition.x <= position.x;
    // A backhand is for a tight but reachable ball: 0.3 seconds to spare gives one, 0.5 or more
    // does not. The flag later picks the gear bonus in DetermineShotMakerBonus.
    hitBackhand = isLeft && timeToSpare < 0.5f;
    if (hitBackhand) game.Log("", "BACKHAND! player1={0}, timeToSpare={1}", player1, timeToSpare);
}

void DarizePlayer::SetServe(bool serve) {
    serving = serve;
    ready = ShowDamage = tappedMove = false;
    if (game.firstServe) energy = startRallyEnergy = fullEnergy;
    // Practice keeps its place, accuracy and counters; only the flags above and, on a first serve,
    // the energy are reset.
    if (game.practiceGame()) return;
    inaccuracy = minInaccuracy();
    if (game.role.client) game.view->ResetShot();

    Vec3 home = serve ? serveRightPos : receiveRightPos;
    // The comparison holds for exactly one of the two sides, whichever value playerRightPosition
    // has, so one x is mirrored and the other is not.
    if (player1 == game.playerRightPosition) home.x = -home.x;
    if (!player1) home.z = -home.z;
    targetPosition = home;
    // A dedicated server puts the side in place at once; elsewhere just the target is set.
    if (game.role.IsDedicated()) position = home;
    RoundCrits = RoundSlams = rallies = 0;
    game.SendBattleRoundUpdate();
}

// Read-outs.

float DarizePlayer::GetStatModValue(StatModifiers theModifier) const {
    using enum StatModifiers;
    const CourtOption& court = game.Court();
    float mod = Mod(theModifier);
    switch (theModifier) {
        case Mobility:
            return characterModelInfoData.Mobility + mod;
        case Power:
            return characterModelInfoData.Power + mod;
        case Stamina:
            return characterModelInfoData.Stamina + mod;
        case Crit:
            return characterModelInfoData.Crit + mod;
        case Accuracy:
            // Accuracy, MaxLob and ShotHeight report current values of the side and do not add the
            // modifier here.
            return minInaccSpeed;
        case Forehand:
        case Backhand:
        case Ace:
            return characterModelInfoData.Crit + Mod(Crit) + mod;
        case TopSpin:
            // The modifier scales the court's friction up for top spin and down for back spin:
            // friction 1 with 0.2 gives 1.2 and 0.8.
            return court.GetFriction(playStyle_) * (1 + mod);
        case BackSpin:
            return court.GetFriction(playStyle_) * (1 - mod);
        case BounceHeight:
            // A bounce of 0.8 with a modifier of -0.6 would be 0.2 and is raised to 0.3.
            return std::clamp(court.GetBounce(playStyle_) + mod, 0.3f, 10.0f);
        case MaxLob:
            return maxLobHeight();
        case ShotHeight:
            return yPeakDEBUG;
        case Awareness:
            return game.ball ? game.MaxSlowTime() : 0;
        case Serve:
        case Rally:
        case Tramline:
        case Baseline:
        case Dropshot:
        case Finesse:
        case Fitness:
        case Form:
            return mod;
        default:
            return 0;
    }
}

std::string DarizePlayer::GetStatModString(StatModifiers theModifier) const {
    using enum StatModifiers;
    auto clamped = [](float value) {
        // Shows the raw sum and notes the clamp, because PrimaryStatLerp calculates with the
        // raised value.
        return ToText(value) +
               (value < PRIMARY_STAT_MIN_CLAMP ? Fill(" [CLAMPED TO {0}]", PRIMARY_STAT_MIN_CLAMP) : "");
    };
    float value = GetStatModValue(theModifier);
    switch (theModifier) {
        case Mobility:
        case Power:
        case Stamina:
        case Crit:
            return clamped(value);
        case Serve:
            // Serve and rally show the total power, while GetStatModValue returns their modifier
            // alone.
            return clamped(totalServePower());
        case Rally:
            return clamped(totalRallyPower());
        case Accuracy:
            return Fill("Min: {0}, Max: {1}", minInaccSpeed, maxInaccSpeed);
        case Tramline:
        case Baseline:
        case Dropshot:
            return "Shot Mod has no base Value";
        case EnergyFlow:
            return "Energy Drain has no base Value";
        case Awareness:
            return Fill("SlowRange: {0}, MaxSlowTime: {1}", slowRange(), value);
        case CurseDefense:
            return "Curse Defense has no base Value";
        case Forehand:
        case Backhand:
        case Ace:
        case TopSpin:
        case BackSpin:
        case BounceHeight:
        case MaxLob:
        case ShotHeight:
        case Finesse:
        case Fitness:
        case Form:
            return ToText(value);
        default:
            return "";
    }
}

void DarizePlayer::PlayerStatsForBI(bool isPlayer) {
    if (!game.gearAbilities) return;
    auto stats = game.gearAbilities->GetAffectedStatModifiers(isPlayer);
    for (auto stat : {StatModifiers::Mobility, StatModifiers::Power, StatModifiers::Stamina, StatModifiers::Accuracy,
                      StatModifiers::Crit})
        stats.push_back(stat);
    // The argument picks the side that is read, not the object the method is called on.
    const DarizePlayer& side = game.Side(isPlayer);
    for (auto stat : stats) game.gearAbilities->UpdateStatJson(stat, isPlayer, side.GetStatModValue(stat));
}

}
