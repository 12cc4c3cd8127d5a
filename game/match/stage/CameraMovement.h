#pragma once

#include "engine/render/Camera.h"
#include "game/match/scene/SceneParts.h"

namespace match {

/// The match camera: it follows the local player, looks towards where the ball goes, and flies to the winner at the
/// end. Sits on a rig, which is moved; the camera on it is turned and zoomed.
class CameraMovement : public engine::Component, public ICameraMovement {
public:
    engine::Ref<engine::Camera> camera;

    /// Seconds to widen the view, to turn and to move.
    float smoothTime = 0, rotateSmoothTime = 0, translateSmoothTime = 0;
    /// Where the rig stands from the player: `Mod`s are per metre of the player's way from the middle.
    float xPosOffset = 0, xPosMod = 2, xPosServeDamp = 0.25f;
    float yPosOffset = 12, yPosXMod = 0.5f;
    float zPosOffset = 14, zPosXMod = 1;
    /// What draws the look.
    float opponentWeight = 0.5f, receiveWeight = 0.5f, ballBehindWeight = 0;
    /// The rig backs off while the look jumps by more degrees a frame.
    float lookAtZoomThreshold = 0, yPosLookAtMod = 0, zPosLookAtMod = 0;
    float standardFOV = 38, zoomWinnerFOV = 13, zoomDuration = 1;
    float winZoomDelay = 0.25f, winMoveTime = 1, winnerMoveYPos = 4.5f, winnerMoveZPos = -20;

    /// Without a player the camera follows nobody.
    engine::Ref<engine::SceneObject> player, opponent;
    /// Looked at instead of the play.
    engine::Ref<engine::SceneObject> tempLookAt;
    bool zooming = false;
    bool revealWinner = false;

    engine::Vec3 GetLookAt();
    void Zoom(bool zoomIn, float delay = 0);
    void SwitchTargetTemp(engine::Ref<engine::SceneObject> newTarget, float duration);

    void Initialize(engine::Ref<engine::SceneObject> player, engine::Ref<engine::SceneObject> opponent) override;
    void StartMoving() override { SetEnabled(true); }
    void GoHome(bool moveCamera) override;
    void LookAtPlayer(bool isPlayerWin) override;
    void Shake(float duration, float amount, float delay) override;

    void OnStart() override;
    void OnLateFrame() override;

private:
    void TurnTo(engine::Vec3 target);
    void MoveRig(engine::Vec3 player);
    void WidenView(float playerX);
    void ShowView(float fieldOfView);
    void StopTweens();
    engine::Routine ShakeRig(float duration, float amount, float delay);
    engine::Routine LookTemporarily(engine::Ref<engine::SceneObject> target, float duration);

    engine::Vec3 homePosition_{0, 0, 0};
    engine::Quat homeRotation_{1, 0, 0, 0};
    engine::Vec3 oldLookAt_{0, 0, 0}, lastHitPoint_{0, 0, 0};
    /// How far the rig has backed off, 0 to 1.
    float lookAtDebt_ = 0;
    float currentReceiveWeight_ = 0;
    engine::Running shake_, temporaryLook_;
};

}
