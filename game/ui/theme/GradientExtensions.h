#pragma once

#include "engine/scene/SceneObject.h"
#include "game/ui/theme/CurveGradient.h"

namespace ui {

class GradientExtensions {
public:
    /// Nothing happens without an object or without an effect on it.
    static void GetGradient2AndUpdate(const Gradient& gradient, const Ref<SceneObject>& object) {
        if (!object) return;
        if (auto effect = object->Get<CurveGradient>()) effect->gradient = gradient;
    }
};

}
