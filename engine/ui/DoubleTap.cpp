#include "engine/ui/DoubleTap.h"

#include "engine/app/Clock.h"
#include "engine/input/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/TouchHandlers.h"

namespace engine {

namespace {

/// How far apart two taps at one place may be.
constexpr float Inches = 0.3f;

}

void DoubleTap::Begin(Vec2 point) {
    Ref<SceneObject> target = TapTargetAt(point);
    if (!target) return;
    time_ = Time().realTime;
    point_ = point;
    target_ = target;
    layer_ = HitsAt(point).front().canvas->SortingCanvas();
}

bool DoubleTap::Misses(Vec2 point) const {
    // What is seen after a long frame may have happened at its beginning.
    double now = Time().realTime - static_cast<double>(Time().UnscaledFrameTime());
    if (now >= time_ + Seconds || glm::distance(point, point_) > Inches * Screen::Current->dpi) return false;
    if (target_ && HandlerOf<IPointerClick>(HitAt(point_)) == target_) return false; // it is still there
    auto hits = HitsAt(point);
    return !hits.empty() && hits.front().canvas->SortingCanvas() != layer_;
}

}
