#pragma once

#include <memory>
#include <string>

#include "engine/math/Math.h"
#include "engine/object/Object.h"
#include "engine/routine/Routine.h"
#include "game/gear/StatModifiers.h"
#include "game/match/simulation/GameplayCharacterInfo.h"
#include "game/match/simulation/Trajectory.h"

namespace match {

class GameInstance;
struct TrajectoryConfig;

/// One side of a match: its champ's stats, its energy, how it runs, and how it turns a swipe into a shot. The near side
/// is `player1` on the half z > 0.
class DarizePlayer {
public:
    DarizePlayer(GameInstance& game, bool player1) : player1(player1), game(game) {}

    /// Diameter of the circle in which a shot's aim is displaced by chance.
    float inaccuracy = 0;
    bool allowMovement = true;
    bool bot = false;
    std::shared_ptr<character::CharacterModelInfoData> characterConfig;
    GameplayCharacterInfo characterModelInfoData;
    float currentSpeed = 0;
    bool diveShot = false;
    /// No smash for the current shot.
    bool dontSlam = false;
    /// Of the ball at the hit, for typed shots only; 0 for none.
    float heightOverride = 0;
    bool hitBackhand = false;
    bool lobShot = false;
    bool dropShot = false;
    bool moving = false;
    /// The run was ordered by a tap: twice as fast.
    bool tappedMove = false;
    double opponentServeStartTime = 0;
    std::shared_ptr<const Trajectory> opponentServeTrajectory;
    engine::Vec3 opponentServeVelocity{0, 0, 0};
    bool overheadShot = false;
    const bool player1;
    /// Points won; health in a battle, where it may fall below 0.
    int playerPoints = 0;
    bool networkResponsive = true;
    engine::Vec3 position{0, 0, 0};
    bool ready = false;
    /// Degrees; only y is used.
    engine::Vec3 rotation{0, 0, 0};
    bool serving = false;
    float startRallyEnergy = 0;
    /// Zero: none.
    engine::Vec3 targetPosition{0, 0, 0};
    float yPeakDEBUG = 0;
    int BallHitCount = 0;
    /// Power of the last shot; makes the other side's return less exact.
    float LastHitStat = 0;
    bool ShowDamage = false;
    int RoundCrits = 0, RoundSlams = 0;
    int rallies = 0;
    float energy = fullEnergy;
    /// At a mobility of 1 and of 50; lessons change them.
    float minRunSpeed = 5, maxRunSpeed = 7;

    static constexpr engine::Vec3 receiveRightPos{-3.6f, 0, 12.46f};
    static constexpr engine::Vec3 serveRightPos{-2.1f, 0, 12.46f};
    static constexpr float PRIMARY_STAT_MIN_CLAMP = 1;
    static constexpr float LOB_SHOT_SWIPEDISTANCE_THRESHOLD = 0.75f;
    static constexpr float MIN_LOBDROP_SWIPE_DISTANCE = 0.1f;
    static constexpr float maxSwipeDuration = 0.5f;
    static constexpr float fullEnergy = 35;
    static constexpr float ballRange = 2;
    /// A ball that is further behind the champ can't be struck.
    static constexpr float rangeBehind = 1.5f;
    static constexpr float diveRange = 100;
    static constexpr float fullEnergyMinAccuracy = 0.1f, noEnergyMinAccuracy = 2.5f;
    static constexpr float maxAccuracyBase = 6;
    static constexpr float maxHitHeight = 2.8f;
    static constexpr float overheadHeight = 1.9f;
    static constexpr float SwipeTimeLobThreshold = 0.7f;
    static constexpr float critSwipeRange = SwipeTimeLobThreshold;
    static constexpr float minCritChance = 0, maxCritChance = 0.075f;
    static constexpr float minSlamChance = 0.25f, maxSlamChance = 0.4f;
    static constexpr float minInaccSpeed = 18, maxInaccSpeed = 72;
    static constexpr float serveReturnPenaltySpeed = 30, serveReturnPenaltyY = 3;
    static constexpr float minSwipeDistance = 0.1f, maxSwipeDistance = 2.4f;
    static constexpr float minSwipeTime = 0;
    static constexpr float lowStatGravity = -5, highStatGravity = -15;
    static constexpr float highStaminaUsage = 0.5f;
    static constexpr float critGravityBoost = -20;
    static constexpr float GRAVITY_CAP = -35;
    static constexpr float noEnergySpeedMultiplier = 0.35f;
    static constexpr float backwardSpeedMultiplier = 0.5f;

    // Stats, computed at each call.

    /// What the side's gear adds to a stat.
    float Mod(gear::StatModifiers stat) const;
    static float PrimaryStatLerp(float resultAt1, float resultAt50, float value);
    float maxMoveSpeed() const;
    float acceleration() const;
    float totalServePower() const;
    float totalRallyPower() const;
    float DetermineShotMakerBonus() const;
    float critChance() const;
    float slamChance() const;
    /// 0 to 1: how much energy is left for shots, for running and for aim.
    float formEnergy() const { return EnergyFactor(gear::StatModifiers::Form); }
    float fitnessEnergy() const { return EnergyFactor(gear::StatModifiers::Fitness); }
    float finesseEnergy() const { return EnergyFactor(gear::StatModifiers::Finesse); }
    float courtRadius() const;
    float courtStamina() const;
    float minInaccuracy() const;
    float maxInaccuracy() const { return maxAccuracyBase * courtRadius(); }
    float slowRange() const;
    engine::Vec3 ballHitOffset() const;
    engine::Vec3 ballHitPosition() const { return position - ballHitOffset(); }
    int points() const { return std::max(playerPoints, 0); }
    /// Empty without a champ record.
    const std::string& PlayStyle() const { return playStyle_; }
    void SetChamp(std::shared_ptr<character::CharacterModelInfoData> champ);
    uint32_t BallRallyLength() const;
    float GetStatModValue(gear::StatModifiers theModifier) const;
    std::string GetStatModString(gear::StatModifiers theModifier) const;

    // Battle damage.

    int BaseHitPoints() const;
    int BaseDamage() const;
    int BonusDamage() const;
    int CritDamage() const;
    int SlamDamage() const;
    int AceDamage() const;
    /// What winning the point takes from the other side.
    int PointDamage() const;
    int BasePointDamage() const;
    /// Also sends the round to the other machines.
    void SetRallies(int count);
    bool DidVolley() const { return didVolley_; }
    void SetDidVolley(bool did);

    // Running and energy.

    void Tick() { Move(); }
    void Move();
    void SetPosition(engine::Vec3 newPosition);
    void ProcessMovement(engine::Vec3 endPosition);
    void ProcessShot(float velocity);
    void StartEnergyDrain(float duration);
    void StopEnergyDrain() { canDrain_ = false; }
    /// The receiver's run to the ball, after so many seconds of real time.
    void SetPlayerTarget(std::shared_ptr<const Trajectory> trajectory, engine::Vec3 velocity, float delay);
    void SetServeReceiveTarget(std::shared_ptr<const Trajectory> trajectory, engine::Vec3 velocity);
    float GetMoveSpeedMultiplier(engine::Vec3 target) const;
    bool ReachTargetInTime(float& timeToSpare) const;
    void CheckSetBackhand();
    bool InRange(engine::Vec3 target, engine::Vec3 ballPos, float& distance) const;
    bool IsInRange(float& distance) const;
    engine::Vec3 FindInRangeTarget(engine::Vec3 positionTarget, bool closest) const;
    engine::Vec3 GetInRangePosition() const { return FindInRangeTarget(targetPosition, true); }
    void SetServe(bool serve);
    void Ready() { ready = true; }
    void PlayerStatsForBI(bool isPlayer);

    // From a swipe to a shot: DarizePlayerShot.cpp.

    struct Shot {
        engine::Vec3 velocity{0, 0, 0};
        float gravity = 0;
        engine::Vec3 startBallPosition{0, 0, 0};
        /// Longer than the swipe when that keeps the ball out of the net.
        float adjustedSwipeTime = 0;
        bool crit = false;
        std::shared_ptr<const Trajectory> trajectory;
    };
    /// The whole way of a hit. Drag points are in the hitter's own view; the first and the last count. Without
    /// `useAccuracy` nothing is left to chance but the crit.
    Shot GetDragVelocityWithNetCheat(engine::Vec3 playerPosition, engine::Vec3 ballPosition,
                                     const std::vector<engine::Vec3>& dragPositions, float swipeTime,
                                     float swipeDistance, bool useAccuracy);
    engine::Vec3 GetDragVelocity(engine::Vec3 ballPosition, const std::vector<engine::Vec3>& dragPositions,
                                 float swipeTime, float targetDistance, bool useAccuracy, bool crit, float& gravity);
    engine::Vec3 GetVelocityFromDirection(engine::Vec3 ballPosition, engine::Vec3 direction, float swipeTime,
                                          float targetDistance, bool useAccuracy, bool crit, float& gravity);
    /// A velocity that lands at the target.
    engine::Vec3 GetVelocity(engine::Vec3 ballPosition, engine::Vec3 target, float swipeTime, bool crit,
                             float& gravity);
    /// A typed shot; with drag points, they tell where it goes and the config learns the swipe.
    engine::Vec3 GetPlaygroundDragVelocity(const std::vector<engine::Vec3>& dragPositions, float swipeTime,
                                           float swipeDistance, TrajectoryConfig& config, float& gravity,
                                           engine::Vec3& target);
    float GetYPeak(engine::Vec3 ballPosition, float swipeTime, float hitHeight);
    float GetTargetDistance(engine::Vec3 ballPosition, float swipeDistance) const;
    std::shared_ptr<const Trajectory> UpdateTrajectoryWithGear(std::shared_ptr<const Trajectory> trajectory,
                                                               engine::Vec3 startBallPosition, float swipeTime,
                                                               bool crit, engine::Vec3& velocity, bool playerHit);
    /// What the inaccuracy would be now.
    float GetAccuracy(engine::Vec3 ballPosition, float swipeTime, float targetDistance);
    void AddAccuracyEffects(engine::Vec3 ballPosition, float swipeTime, float targetDistance);
    void AddSpeedInaccuracy();
    float AddLobInaccuracy(engine::Vec3 ballPosition, float swipeTime);
    void ReduceInaccuracy(bool lobShot, bool dropShot);
    void AddDistanceInaccuracy(float targetDistance);
    float maxLobHeight() const;
    float minUnderShot() const { return 0; }
    float maxOvershot() const { return serving ? 0.5f : 2; }

private:
    float EnergyFactor(gear::StatModifiers kind) const;
    float NormalizedSwipeTime(float swipeTime) const {
        return (swipeTime - minSwipeTime) / (maxSwipeDuration - minSwipeTime);
    }
    bool ChooseOverhead(engine::Vec3 ballPosition, float normalizedTime);
    void AddInaccuracy(float amount);
    void AvoidNet(Shot& shot, const std::vector<engine::Vec3>& dragPositions, float swipeTime, float targetDistance);
    void ReceiveNow(const std::shared_ptr<const Trajectory>& trajectory, engine::Vec3 velocity);
    /// The side is addressed through its match: it goes when the match is prepared anew.
    static engine::Routine Receive(engine::Ref<GameInstance> game, bool near,
                                   std::shared_ptr<const Trajectory> trajectory, engine::Vec3 velocity, float delay);
    static engine::Routine DrainEnergy(engine::Ref<GameInstance> game, bool near, float duration);

    GameInstance& game;
    std::string playStyle_;
    bool didVolley_ = false;
    bool canDrain_ = false;
};

}
