#pragma once

#include "engine/ui/Rect.h"
#include "game/match/scene/SceneParts.h"

namespace match {

/// Marks the score as a new high score until the next match.
class NewHighscoreNotificationOnScoreMeter : public engine::Component, public INewHighscoreNotice {
public:
    // Set by the scene.

    engine::Ref<engine::SceneObject> newHighscoreNotification;
    engine::Ref<engine::Rect> newHighscoreNotificationRect;
    float slideInMoveDuration = 0.25f;
    engine::Vec2 moveFromPosition{0, 0};

    void Initialize() override;
    void Reset();
    void HideImmediately();
    void Show(float, const Done& onCompleteCallback) override { Show(onCompleteCallback); }
    void Show(const Done& onCompleteCallback);

private:
    void PutAt(engine::Vec2 position);

    engine::Vec2 initialPosition_{0, 0};
};

}
