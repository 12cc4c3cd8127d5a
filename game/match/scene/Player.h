#pragma once

#include <memory>

#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Image.h"
#include "game/match/scene/Part.h"
#include "game/match/scene/SceneParts.h"
#include "game/match/simulation/Trajectory.h"

namespace match {

class DarizePlayer;
class GameInstance;
class GameManager;

/// The local player's hand in the match: a swipe becomes a shot, a tap sends the champ somewhere.
class Player : public engine::Component {
public:
    // Set by the scene.

    /// Runs out while the finger swipes.
    engine::Ref<engine::Animator> indicator;
    engine::Ref<engine::Image> powerIndicatorFill, accuracyFill;
    /// Around the champ while the ball can be hit.
    engine::Ref<engine::Animator> rangeCircle;
    engine::Ref<engine::Animator> swipeLabel, startPanel;
    engine::Ref<engine::SceneObject> gamePanel, scoreTexts;
    engine::Ref<engine::SceneObject> positionTapMarker;
    float minHitHeight = 2;
    /// Pixels that a finger moves before its touch is a swipe.
    float dragDistance = 40;
    uint32_t tapLayerMask = engine::Physics::AllLayers;
    /// Widgets on this layer keep taps for themselves.
    int nonTappableUiLayer = 9;

    // Why a point was lost.

    bool missedLastShot = false;
    bool playerWasInRange = false;

    /// Time may slow down near the player, except while a released swipe waits for the ball.
    bool AllowSlowdown() const { return swipe_ != Swipe::Released; }

    void ResetShot(bool hideFingerTrail);
    /// The player's shot, or a swing at the air, was accepted.
    void HitAnimation(engine::Vec3 velocity, bool missed);

    void OnFrame() override;
    void OnFixedStep() override;

private:
    enum class Swipe { None, Pressed, Moving, Released };

    /// Null while there is nothing to play.
    engine::Ref<GameInstance> Match() const;
    /// In a match, and with a champ on the court.
    bool Plays() const;
    GameManager& Scene() const;
    DarizePlayer& Side() const;

    void ShowStamina();
    void FollowServe();
    bool TakesTouches() const;

    void CheckSwipe();
    bool CanHit() const;
    bool HasMoved() const { return glm::distance(endDragPosition_, startScreenPos_) > dragDistance; }
    void Press();
    void Hold();
    void HoldPastTheBall();
    void BeginSwipe();
    void Release();
    void ReleaseSwipe();
    void Tap();
    bool ShouldRejectTap() const;

    void CheckBallRange();
    void PauseBall(bool inRange);
    void CanHitBall();
    engine::Vec3 FindBallHitPosition();
    void MeasureSwipe();
    void ComputeShot(engine::Vec3 ballPosition, bool updatesDragTime);
    void ShowTrajectory(const Trajectory& flight);
    void SendHit();
    engine::Routine JudgeShot(bool isGood, double delay);
    engine::Routine Swing(engine::Vec3 velocity, bool missed, bool serves);

    float SwipeInches() const;
    /// The ground below a point of the screen.
    engine::Vec3 GetWorldTouchPosition(engine::Vec2 screenPosition);

    Swipe swipe_ = Swipe::None;
    engine::Vec2 startScreenPos_{0, 0}, endDragPosition_{0, 0};
    engine::Vec3 startWorldPos_{0, 0, 0}, endWorldPos_{0, 0, 0}, lastPosition_{0, 0, 0};
    double startTime_ = 0;
    float dragTime_ = 0;
    /// When a swipe that is still held is released for the player.
    double waitingForHitRelease_ = 0;
    /// Where and when the shot will meet the ball.
    engine::Vec3 ballHitPosition_{0, 0, 0};
    float ballHitTime_ = 0;
    bool hitSent_ = false;
    bool wasMoving_ = false;
    /// In the last step.
    float ballDistance_ = 0;
    float lastStamina_ = 0;
    int swipeLabelCount_ = 0;
};

}
