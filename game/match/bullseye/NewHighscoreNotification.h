#pragma once

#include "engine/tween/Ease.h"
#include "engine/tween/TweenHandle.h"
#include "engine/ui/Rect.h"
#include "game/match/scene/SceneParts.h"

namespace match {

/// Tells of a new high score: slides onto the screen before a turning sunburst, and then into what shows the score.
class NewHighscoreNotification : public engine::Component, public INewHighscoreNotice {
public:
    // Set by the scene.

    engine::Ref<engine::SceneObject> newHighscoreNotification;
    engine::Ref<engine::Rect> newHighscoreNotificationRect, sunburst;
    engine::Ease slideInEaseType = engine::Ease::OutBounce;
    float slideInMoveDuration = 0.5f;
    float slideOutMoveDuration = 0.3f;
    float slideOutScaleDuration = 0.4f;
    engine::Vec2 offscreenPosition{0, 300};
    /// None: it just disappears.
    engine::Ref<engine::Rect> targetRectToMoveTowards;

    void Initialize() override;
    void Reset();
    void HideImmediately();
    void Show(float displayTime, const Done& onCompleteCallback) override;

private:
    void PutAt(engine::Vec2 position);

    engine::Vec2 initialPosition_{0, 0};
    engine::TweenHandle slide_, turn_;
};

}
