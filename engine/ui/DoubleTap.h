#pragma once

#include "engine/app/Global.h"
#include "engine/math/Math.h"
#include "engine/object/Ref.h"

namespace engine {

class Canvas;
class SceneObject;

/// Whoever taps a button twice means that button both times. The second tap must not reach what lay below its popup,
/// nor what has come up above it since: that may be another button, and cost money.
class DoubleTap {
public:
    /// Later than this, a tap is meant for what is seen now.
    static constexpr double Seconds = 0.5;

    /// A finger comes down here, and doesn't miss.
    void Begin(Vec2 point);
    /// It would reach another layer than the tap before it.
    bool Misses(Vec2 point) const;

    static inline Global<DoubleTap> Current;

private:
    double time_ = -Seconds;
    Vec2 point_{0, 0};
    Ref<SceneObject> target_;
    Ref<Canvas> layer_;
};

}
