#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/GradientEffect.h"
#include "game/Namespaces.h"

namespace ui {

class GradientExtensions {
public:
    /// Nothing happens without an object or without an effect on it.
    static void GetGradient2AndUpdate(const Gradient& gradient, const Ref<SceneObject>& object) {
        if (!object) return;
        if (auto effect = object->Get<GradientEffect>()) effect->gradient = gradient;
    }
};

}
