#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/tween/TweenHandle.h"
#include "game/Namespaces.h"

namespace battle {

/// Lets its object spring into its place whenever it is shown.
class Entrance : public Component {
public:
    float fromScale = 0.5f;
    double delay = 0, seconds = 0.35;

    static SceneObject& Give(SceneObject& object, float fromScale, double delay = 0);

    void OnEnabled() override;
    void OnDisabled() override { coming_.Complete(); }

private:
    TweenHandle coming_;
};

}
