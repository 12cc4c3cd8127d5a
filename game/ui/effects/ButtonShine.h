#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// Sweeps a gleam across a button now and then, for ever.
class ButtonShine : public Component {
public:
    /// It goes from `-offset` to `offset` along its x.
    Ref<SceneObject> shine;
    float offset = 0;
    float duration = 0;
    /// Before each sweep.
    float minDelay = 0, maxDelay = 0;

    void OnStart() override { Sweep(); }

protected:
    void Sweep();
};

}
