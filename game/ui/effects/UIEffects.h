#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/tween/Ease.h"
#include "game/Namespaces.h"

namespace ui {

/// Brings items in one after the other, each time it is enabled.
class UIEffects : public Component {
public:
    /// They come from `moveStart` to `moveEnd`; else they grow out of nothing.
    bool tweenMove = false;
    Vec2 moveStart{0, 0}, moveEnd{0, 0};
    std::vector<Ref<SceneObject>> itemsToScale;
    Ease easeType = Ease::OutBack;
    float timeGap = 0.4f;
    float effectTime = 0.7f;

    Routine PlayEffect(bool moves);

    void OnEnabled() override;
    void OnDisabled() override { effectRoutine_.Stop(); }

private:
    Running effectRoutine_;
};

}
