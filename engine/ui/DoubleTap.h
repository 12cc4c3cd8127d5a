#pragma once

#include <vector>

#include "engine/app/Global.h"
#include "engine/math/Math.h"
#include "engine/object/Ref.h"

namespace engine {

class Canvas;
class SceneObject;

/// Whoever taps a popup's button twice means that button both times. When the popup has gone by then, the second tap
/// must not reach what it had covered: that may be another button, and cost money.
class DoubleTap {
public:
    /// Later than this, a tap is meant for what is seen now.
    static constexpr double Seconds = 0.5;

    /// A finger comes down here, and doesn't fall through.
    void Begin(Vec2 point);
    bool FallsThrough(Vec2 point) const;

    static inline Global<DoubleTap> Current;

private:
    double time_ = -Seconds;
    Vec2 point_{0, 0};
    Ref<SceneObject> target_;
    std::vector<Ref<Canvas>> covered_;
};

}
