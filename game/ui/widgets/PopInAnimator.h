#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// Scales its object along a curve.
class PopInAnimator : public Component {
public:
    /// From seconds to the scale. The last key's own value is never applied, so the usual one rests before its end.
    Curve animCurve{{{0, 0, 0, 8}, {0.18f, 1.15f}, {0.3f, 1}, {0.5f, 1}}};

    /// To the curve's beginning.
    void Initialize() { Place().SetLocalScale(animCurve.At(0)); }
    /// For the owner to run.
    Routine PopInRoutine(float delay);
};

}
