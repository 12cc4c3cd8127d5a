/*
 * Turns the finger into practice shots. OnFrame follows it through Press, Hold and Release, which
 * tell a tap, which moves the player, from a swipe, which yields a velocity and a gravity.
 * ShowTrajectory computes the flight from these two, draws it, launches the ball and moves the
 * receiver's marker. Simulate takes the same way with a drag from the settings.
 */
#include "game/match/devtools/playground/PlaygroundPlayer.h"

#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/tween/Tween.h"
#include "engine/ui/HitTest.h"
#include "game/match/devtools/playground/PlaygroundBall.h"
#include "game/match/devtools/playground/TrajectoryPlayground.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/TrajectoryDisplay.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/match/stage/CameraMovement.h"

namespace match {

// Constructor and destructor stand here because the owning pointers need their types complete.
PlaygroundPlayer::PlaygroundPlayer() = default;
PlaygroundPlayer::~PlaygroundPlayer() = default;

void PlaygroundPlayer::OnStart() {
    // The game comes first, since the ball and the players refer to it. Shots are computed from
    // `player`, not from the game's own one.
    game_ = std::make_shared<GameInstance>();
    game_->ball = std::make_unique<BallStatus>(*game_);
    game_->player = std::make_unique<DarizePlayer>(*game_, true);
    player = std::make_unique<DarizePlayer>(*game_, true);
    GameplayCharacterInfo& champ = player->characterModelInfoData;
    champ.Name = "Athlete ♀";
    champ.Animation = "Posing";
    champ.Stamina = champ.Mobility = champ.Power = champ.Accuracy = champ.Crit = 30;
    player->position = DarizePlayer::serveRightPos;
    cameraMovement->Initialize(&Owner(), playground->target);
}

void PlaygroundPlayer::OnFrame() {
    // Copied before the finger is followed, because a release in this frame computes its shot from
    // them. A tap's move reaches the player in the next frame.
    player->position = player->targetPosition = Place().Position();
    player->serving = playground->serving();
    FollowFinger();
    // dragEnded_ stays set after a swipe, so it is the display's flag that keeps the shot from
    // being launched again in each frame.
    if (!dragEnded_ || playground->trajectoryDisplay->showing) return;
    ShowTrajectory();
    playground->UpdateInputs();
}

void PlaygroundPlayer::Simulate() {
    TrajectoryConfig& config = playground->trajectoryConfig;
    // The call asks for it, but nothing here reads it.
    Vec3 target;
    dragVelocity = player->GetPlaygroundDragVelocity({}, config.DragTime, config.DragDistance, config, gravity, target);
    ShowTrajectory();
}

void PlaygroundPlayer::ResetShot(bool hideFingerTrail) {
    dragStarted_ = dragEnded_ = false;
    playground->trajectoryDisplay->Hide();
    if (hideFingerTrail) playground->fingerTrail->Hide();
    indicator->SetBool("Active", false);
}

// The finger.

void PlaygroundPlayer::FollowFinger() {
    const Input& input = *Input::Current;
    if (input.Pressed()) Press();
    // Also skips the rest of a touch that began on the UI, since Press didn't take it.
    if (!dragDownStarted_) return;
    if (input.Held()) Hold();
    if (input.Released()) Release();
}

/// A touch on the figures is none on the court: it would take away what it has just shown.
void PlaygroundPlayer::Press() {
    if (PointerOverUi()) return;
    ResetShot(false);
    startScreenPos_ = Input::Current->Position();
    startTime_ = Time().GameTime();
    dragDownStarted_ = true;
}

void PlaygroundPlayer::Hold() {
    // Up to this distance from its start, a touch still counts as a tap.
    if (!dragStarted_ && glm::distance(startScreenPos_, Input::Current->Position()) > dragDistance) BeginSwipe();
}

void PlaygroundPlayer::BeginSwipe() {
    dragStarted_ = true;
    dragEnded_ = false;
    dragVelocity = Vec3(0);
    // The time runs from here, so resting the finger before the swipe doesn't count. The length is
    // still measured from the first touch.
    startTime_ = Time().GameTime();
    if (indicator->GetBool("Active")) return;
    indicator->SetBool("Active", true);
    powerIndicatorFill->fillAmount = 1;
    // Runs the bar down from full to a tenth within a second; Release stops it where it is.
    powerLeft_ = Tween::To(powerIndicatorFill, &Image::fillAmount, 0.1f, 1).Delay(0.05);
}

// A tap clears the last shot and moves the player. A swipe only computes its velocity here, and
// OnFrame draws it.
void PlaygroundPlayer::Release() {
    endDragPosition_ = Input::Current->Position();
    dragDownStarted_ = false;
    if (!dragStarted_) {
        ResetShot(true);
        return GoTo(endDragPosition_);
    }
    dragTime_ = static_cast<float>(Time().GameTime() - startTime_);
    dragEnded_ = true;
    dragVelocity = GetDragVelocity();
    powerLeft_.Kill();
}

void PlaygroundPlayer::GoTo(Vec2 screenPosition) {
    auto hit = Physics::Current->CastRay(Camera::Main()->ScreenToRay(screenPosition), 50);
    // Keeps the player on the side where z is positive: a tap at z -4 leads to 0.1.
    if (hit && !PointerOverUi()) Place().SetPosition({hit->point.x, 0, std::max(0.1f, hit->point.z)});
}

Vec3 PlaygroundPlayer::GetWorldTouchPosition(Vec2 screenPosition) {
    auto ground = Camera::Main()->ScreenToRay(screenPosition).Meet({0, 1, 0});
    // A ray that misses the ground gives the last point that was hit.
    return lastPosition_ = ground.value_or(lastPosition_);
}

// The shot.

Vec3 PlaygroundPlayer::BallHitPosition() const {
    Vec3 place = player->ballHitPosition();
    place.y = playground->trajectoryConfig.BallHeight;
    return place;
}

Vec3 PlaygroundPlayer::GetDragVelocity() {
    // In inches, so that a swipe counts alike on screens of any density: 600 pixels at 300 dpi are
    // 2.
    float inches = glm::distance(endDragPosition_, startScreenPos_) / Screen::Current->dpi;
    std::vector<Vec3> swipe{GetWorldTouchPosition(startScreenPos_), GetWorldTouchPosition(endDragPosition_)};
    auto shot =
        player->GetDragVelocityWithNetCheat(player->position, BallHitPosition(), swipe, std::min(dragTime_, 1.0f),
                                            std::min(inches, DarizePlayer::maxSwipeDistance), false);
    // Stored besides the returned velocity, since ShowTrajectory needs both from the same shot.
    gravity = shot.gravity;
    dragTime_ = shot.adjustedSwipeTime;
    return shot.velocity;
}

/// Up to where it lands.
void PlaygroundPlayer::ShowTrajectory() {
    Vec3 start = BallHitPosition();
    auto flight = game_->ball->GetTrajectory(start, dragVelocity, gravity, false, true);
    const std::vector<Vec3>& path = flight->positions;
    // Compares exactly, so the landing is found only if it is one of the path's points. If it
    // isn't, the whole path is shown, with zero as the landing.
    auto landing = std::ranges::find(path, flight->hitPoint());
    bool lands = landing != path.end();
    playground->trajectoryDisplay->Show({path.begin(), lands ? landing + 1 : landing}, lands ? *landing : Vec3(0), 0);
    playground->ball->HitBall(start, dragVelocity, gravity, *game_);
    SetTarget(*flight);
}

void PlaygroundPlayer::SetTarget(const Trajectory& trajectory) {
    Transform& marker = playground->target->transform;
    const Vec3 receiver = marker.Position();
    const auto& bounces = trajectory.bouncePositions;
    // The second bounce if there is one, else the first landing. With the receiver at z -10, a
    // depth of -12 makes it take the ball where it crosses its line; a depth of -10.5 doesn't.
    float depth = bounces.size() > 1 ? bounces[1].point.z : trajectory.hitPoint().z;

    Vec3 goal = trajectory.receiveTarget, crossing;
    float ballTime;
    if (std::abs(receiver.z) < 6.5f && !playground->serving())
        goal = trajectory.GetNetCrowdTarget(receiver);
    else if (std::abs(depth) > std::abs(receiver.z) + 1 &&
             trajectory.GetHorizontalPosition(receiver.z, crossing, ballTime))
        goal = crossing;
    // Such a goal is too high or on the wrong side, so it gives way to the highest point within
    // reach.
    if (goal.y >= 3 || goal.z > 0) {
        Vec3 reached = FindInRangeTarget(trajectory, goal, true);
        goal.x = reached.x;
        goal.z = reached.z;
    }
    // Stands 0.8 beside the ball and stays in its half: a goal at x 10 and z -0.5 becomes 8.5 and
    // -1.
    marker.SetPosition({std::clamp(goal.x - 0.8f, -8.5f, 8.5f), 0, std::clamp(goal.z, -16.0f, -1.0f)});
}

// Measures over the ground, leaving height to its own limit. From (0, 0, -10), a ball at (3, 2,
// -11) is about 3.16 away and in range. The distance is set even when the answer is no.
bool PlaygroundPlayer::InRange(Vec3 target, Vec3 ballPos, float& distance) {
    distance = glm::distance(Vec2(target.x, target.z), Vec2(ballPos.x, ballPos.z));
    return ballPos.z <= 0 && distance < 3.5f && ballPos.y < 3;
}

// Goes by height: `closest` takes the highest point in range, otherwise the lowest is taken, the
// later one if two are equal. Without such a point the flight's own receive target is returned.
Vec3 PlaygroundPlayer::FindInRangeTarget(const Trajectory& trajectory, Vec3 positionTarget, bool closest) {
    std::optional<Vec3> found;
    float distance;
    for (Vec3 place : trajectory.positions)
        if (InRange(positionTarget, place, distance) &&
            (!found || (closest ? place.y > found->y : place.y <= found->y)))
            found = place;
    return found.value_or(trajectory.receiveTarget);
}

}
