#pragma once

#include "engine/animation/Animator.h"
#include "game/Namespaces.h"

namespace ui {

/// Fades its object in and lets a card grow on it; the other way round while the animator plays "Hide". It goes by real
/// time: a popup also shows while the game stands still.
class CardMotion : public Component {
public:
    Ref<Animator> animator;
    Ref<SceneObject> card;

    void OnEnabled() override { Show(0); }
    void OnLateFrame() override;

private:
    void Show(float part);

    float shown_ = 0;
};

}
