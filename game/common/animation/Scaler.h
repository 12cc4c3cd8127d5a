/*
 * Puts its object back to the start of the animation as soon as it is created; growth waits for a
 * call to Play.
 */
#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/tween/Ease.h"
#include "game/common/animation/IAnimation.h"

namespace common {

/// Grows its object to full size.
class Scaler : public engine::Component, public IAnimation {
public:
    float intialScale = 0;
    float finalScale = 1;
    float duration = 0.5f;
    engine::Ease ease = engine::Ease::OutBounce;

    void OnCreated() override { Rewind(); }
    void Play() override;
    void Rewind() override;
};

}
