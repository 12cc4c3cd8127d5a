#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// Lets something rise, spring to its size and fade in, when it is told to.
class AnimIntro : public Component {
public:
    bool animateTranslate = true, animateScale = true;
    /// Of the canvas group and the sprite on its own object.
    bool animateAlpha = true, animateAlphaSpriteRenderer = false;
    Ref<SceneObject> introTransform;
    float duration = 1;
    float delay = 0;
    /// In the world.
    float endY = 0;
    Vec3 endScale{0, 0, 0};

    void animate();
};

}
