#pragma once

#include <memory>

#include "engine/animation/Animator.h"
#include "engine/tween/TweenHandle.h"
#include "engine/ui/Image.h"
#include "game/Namespaces.h"
#include "game/match/simulation/Trajectory.h"

namespace match {

class CameraMovement;
class DarizePlayer;
class GameInstance;
class TrajectoryPlayground;

/// Stands on the playground's court: turns swipes and typed figures into shots as a match does, and goes where the
/// court is tapped.
class PlaygroundPlayer : public Component {
public:
    Ref<TrajectoryPlayground> playground;
    Ref<Animator> indicator;
    Ref<Image> powerIndicatorFill;
    Ref<CameraMovement> cameraMovement;
    /// Pixels that a finger moves before its touch is a swipe.
    float dragDistance = 60;

    /// The champ as the match knows it; there from the start on.
    std::unique_ptr<DarizePlayer> player;
    /// Of the last shot.
    Vec3 dragVelocity{0, 0, 0};
    float gravity = 0;

    PlaygroundPlayer();
    ~PlaygroundPlayer() override;

    /// Hits as the typed figures say.
    void Simulate();
    void ResetShot(bool hideFingerTrail);
    /// The ground below a point of the screen; the last one when there is none.
    Vec3 GetWorldTouchPosition(Vec2 screenPosition);

    /// Moves the marker to where a receiver who stands there would meet the ball.
    void SetTarget(const Trajectory& trajectory);
    /// The highest or the lowest place of the path within reach of a receiver.
    static Vec3 FindInRangeTarget(const Trajectory& trajectory, Vec3 positionTarget, bool closest);
    static bool InRange(Vec3 target, Vec3 ballPos, float& distance);

    void OnStart() override;
    void OnFrame() override;

private:
    void FollowFinger();
    void Press();
    void Hold();
    void Release();
    void BeginSwipe();
    void GoTo(Vec2 screenPosition);
    /// Where the racket meets the ball.
    Vec3 BallHitPosition() const;
    Vec3 GetDragVelocity();
    void ShowTrajectory();

    /// For its ball only.
    std::shared_ptr<GameInstance> game_;
    Vec2 startScreenPos_{0, 0}, endDragPosition_{0, 0};
    Vec3 lastPosition_{0, 0, 0};
    double startTime_ = 0;
    float dragTime_ = 0;
    bool dragDownStarted_ = false, dragStarted_ = false, dragEnded_ = false;
    TweenHandle powerLeft_;
};

}
