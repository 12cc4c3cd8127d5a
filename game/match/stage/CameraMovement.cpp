/*
 * Every late frame works out a point to look at from the players, the first bounce and the ball,
 * then turns the camera to it and moves the rig after the player. The new point is stored last,
 * because TurnTo measures the jump from the old one. GoHome and LookAtPlayer clear the player,
 * which ends the following and leaves the rig to their own tweens.
 */
#include "game/match/stage/CameraMovement.h"

#include "engine/app/Clock.h"
#include "engine/app/Random.h"
#include "engine/routine/Waits.h"
#include "engine/tween/Tween.h"
#include "game/match/scene/Ball.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/CourtBounds.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

namespace {

float DegreesBetween(Vec3 a, Vec3 b) {
    float lengths = glm::length(a) * glm::length(b);
    // Rounding can push the quotient just past 1, where acos gives NaN, hence the clamp. A vector
    // of length zero counts as no turn.
    return lengths > 0 ? std::acos(std::clamp(glm::dot(a, b) / lengths, -1.0f, 1.0f)) / DegreesToRadians : 0;
}

}

void CameraMovement::OnStart() {
    // Position comes from the rig and rotation from the camera, the same two objects that GoHome
    // moves and turns back.
    homePosition_ = Place().Position();
    if (camera) homeRotation_ = camera->Place().Rotation();
}

void CameraMovement::Initialize(Ref<SceneObject> followed, Ref<SceneObject> other) {
    player = followed;
    opponent = other;
    // LookAtPlayer sets this flag to stop OnLateFrame; a new pair of players needs it cleared to
    // be followed.
    revealWinner = false;
}

// Following.

void CameraMovement::OnLateFrame() {
    if (!player || !camera || revealWinner) return;
    Vec3 followed = player->transform.Position(), target = GetLookAt();
    TurnTo(target);
    MoveRig(followed);
    if (!zooming) WidenView(followed.x);
    oldLookAt_ = target;
}

/// The parts are seen from the camera, and their sum is looked at as a place in the world: so the view stays steep.
Vec3 CameraMovement::GetLookAt() {
    if (tempLookAt) return tempLookAt->transform.Position();
    if (!player || !camera) return oldLookAt_;
    constexpr float baseline = CourtBounds::courtOuterZEdge;
    Vec3 from = camera->Place().Position(), here = player->transform.Position();
    // The max keeps this point at least half a unit behind the player in z, even when the player
    // stands beyond the baseline.
    Vec3 middle(here.x / 2, here.y / 2, (here.z + std::max(baseline, here.z + 1)) / 2);
    Vec3 look = middle - from + opponentWeight * (Vec3(0, 0, -baseline) - from);

    Ref<GameInstance> game = GameManager::CurrentGame();
    if (game && game->ball && game->ball->InPlay() && game->ball->trajectory) {
        Vec3 bounce = game->ball->trajectory->hitPoint();
        // A changed first contact marks a new shot. Its pull starts again from 0 and grows over a
        // second, so the look glides to the new bounce instead of snapping there.
        if (bounce != lastHitPoint_) {
            lastHitPoint_ = bounce;
            currentReceiveWeight_ = 0;
            Tween::Kill("receiveWeight");
            Tween::To(this, &CameraMovement::currentReceiveWeight_, receiveWeight, 1)
                .Ease(Ease::InCubic)
                .Id("receiveWeight");
        }
        look += currentReceiveWeight_ * (bounce - from);
    }
    if (Ref<Ball> ball = *Ball::Instance) {
        Vec3 place = ball->Place().Position();
        // Falls from 1 beside the player to 0 at 8 units: a ball 2 units away in z gives 0.75. It
        // pulls the look only while the ball is behind the player, and not at all with
        // ballBehindWeight 0.
        float near = 1 - std::min(1.0f, std::abs(here.z - place.z) * 0.125f);
        if (place.y > -1 && place.z > here.z) look += near * ballBehindWeight * (place - from);
    }
    return look;
}

void CameraMovement::TurnTo(Vec3 target) {
    Tween::Kill("lookat");
    Tween::LookAt(camera, target, rotateSmoothTime).Id("lookat");
    Vec3 rig = Place().Position();
    bool jumps = DegreesBetween(oldLookAt_ - rig, target - rig) > lookAtZoomThreshold && *Ball::Instance;
    // Grows by the frame's seconds while the look jumps and shrinks at the same rate otherwise, so
    // going from 0 to 1 takes a full second of jumping frames.
    lookAtDebt_ = Clamp01(lookAtDebt_ + (jumps ? 1.0f : -1.0f) * Time().FrameTime());
}

void CameraMovement::MoveRig(Vec3 followed) {
    constexpr float farthestZ = 32;
    // With the default offsets, a player at x 2 puts the rig at x 6, or at x 3 while zooming; its
    // height is 13 above the player either way.
    float aside = std::abs(followed.x), damp = zooming ? xPosServeDamp : 1;
    Vec3 goal(followed.x + xPosOffset + damp * followed.x * xPosMod,
              followed.y + yPosOffset + aside * yPosXMod + lookAtDebt_ * yPosLookAtMod,
              std::min(followed.z + zPosOffset + aside * zPosXMod + lookAtDebt_ * zPosLookAtMod, farthestZ));
    Tween::Kill(Owner());
    // A rig this close to its goal stays put rather than starting a new tween each frame.
    if (glm::length(goal - Place().Position()) <= 0.01f) return;
    Tween::Kill("movecamera");
    Tween::Move(Owner(), goal, translateSmoothTime).Id("movecamera");
}

void CameraMovement::WidenView(float playerX) {
    constexpr float narrow = 38, wide = 39.5f, middle = 3;
    float goal = std::abs(playerX) > middle ? Lerp(narrow, wide, std::abs((playerX - middle) / middle)) : narrow;
    float view = camera->fieldOfView;
    // The tolerance of 0.01 stops a view that has reached its goal from being tweened again every
    // frame.
    if (std::abs(playerX) > middle ? std::abs(view - goal) > 0.01f : view < narrow) ShowView(goal);
}

void CameraMovement::ShowView(float fieldOfView) {
    Tween::Kill("zoom");
    Tween::To(camera, &Camera::fieldOfView, fieldOfView, smoothTime).Id("zoom");
}

// Zooms and shakes.

void CameraMovement::Zoom(bool zoomIn, float delay) {
    // Asking for the state already set does nothing, so repeated calls don't restart the zoom or
    // its delay.
    if (zooming == zoomIn) return;
    zooming = zoomIn;
    if (!camera) return;
    // Completing before killing lets the new zoom start from the end values of the camera's
    // running tweens, not from halfway.
    Tween::Complete(camera);
    Tween::Kill(camera);
    Tween::To(camera, &Camera::fieldOfView, zoomIn ? zoomWinnerFOV : standardFOV, zoomDuration).Delay(delay);
}

void CameraMovement::GoHome(bool moveCamera) {
    // Without a player OnLateFrame returns at once; otherwise it would pull against the tweens
    // home.
    tempLookAt = player = nullptr;
    if (moveCamera && camera) {
        Tween::Move(Owner(), homePosition_, 1.5);
        Tween::RotateTo(camera, homeRotation_, 1.5);
    }
    Zoom(false);
}

void CameraMovement::Shake(float duration, float amount, float delay) {
    // Only one shake runs at a time, so a new one replaces the old instead of adding to it.
    shake_.Stop();
    StartRoutine(shake_, ShakeRig(duration, amount, delay));
}

Routine CameraMovement::ShakeRig(float duration, float amount, float delay) {
    if (delay > 0) co_await Seconds(delay);
    for (float passed = 0; passed < duration; passed += Time().FrameTime()) {
        auto draw = [amount] { return Chance().Range(-amount, amount); };
        // Drawn one by one, since C++ leaves open the order in which constructor arguments are
        // evaluated.
        float x = draw(), y = draw(), z = draw();
        // Each offset adds to the last and isn't taken back here; while a player is followed,
        // MoveRig draws the rig to its goal again.
        Place().SetPosition(Place().Position() + Vec3(x, y, z));
        co_await NextFrame();
    }
}

void CameraMovement::SwitchTargetTemp(Ref<SceneObject> newTarget, float duration) {
    // Left running, an earlier look would zoom out and clear the new target when its own time
    // ended.
    temporaryLook_.Stop();
    StartRoutine(temporaryLook_, LookTemporarily(newTarget, duration));
}

Routine CameraMovement::LookTemporarily(Ref<SceneObject> target, float duration) {
    tempLookAt = target;
    Tween::Kill(camera);
    Zoom(true);
    co_await Seconds(duration);
    Zoom(false);
    tempLookAt = nullptr;
}

// The end of the match.

void CameraMovement::LookAtPlayer(bool isPlayerWin) {
    StopTweens();
    revealWinner = true;
    Zoom(true, winZoomDelay);
    // The winner must be picked before the player is cleared on the next line.
    Ref<SceneObject> winner = isPlayerWin ? player : opponent;
    player = nullptr;
    if (!winner) return;
    tempLookAt = winner;
    Vec3 place = winner->transform.Position();
    // The rig ends 20 units from the winner, towards the other side: a player at z 12 gives z -8,
    // an opponent at z -12 gives z 8.
    Vec3 goal(place.x, winnerMoveYPos, place.z + (isPlayerWin ? winnerMoveZPos : -winnerMoveZPos));
    // OnLateFrame no longer turns the camera here, so the flight itself keeps it aimed slightly
    // above the winner's position.
    Tween::MoveLocal(Owner(), goal, winMoveTime).OnUpdate(WhileAlive(this, [this] {
        if (camera) camera->Place().LookAt(GetLookAt() + Vec3(0, 0.75f, 0));
    }));
}

void CameraMovement::StopTweens() {
    Tween::Kill(camera);
    Tween::Kill(Owner());
}

}
