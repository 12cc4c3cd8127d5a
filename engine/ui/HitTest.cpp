/*
 * Turns the painting order into an answer for touches. HitsAt drops graphics that don't catch
 * them, HitAt takes the first of the rest, and TapTargetAt goes on from there to the click
 * handler.
 */
#include "engine/ui/HitTest.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/DoubleTap.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GraphicOrder.h"
#include "engine/ui/Mask.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/TouchHandlers.h"
#include "engine/ui/TouchReceiver.h"

namespace engine {

namespace {

bool TakesTouches(const Canvas& canvas) {
    // A canvas without an enabled receiver is passed over, and what lies below it can still be
    // hit.
    auto receiver = canvas.Get<TouchReceiver>();
    return receiver && receiver->Enabled();
}

bool CutOff(const SceneObject& object, Vec2 point) {
    // Starts at the parent, so a mask cuts off what is below it in the tree but not its own
    // object.
    for (const SceneObject* above = object.ParentObject(); above; above = above->ParentObject()) {
        auto mask = above->Get<Mask>();
        if (mask && mask->Enabled() && !mask->GetRect().Contains(point)) return true;
    }
    return false;
}

}

std::vector<TouchHit> HitsAt(Vec2 point) {
    std::vector<TouchHit> hits;
    for (auto& graphic : GraphicsInOrder(point)) {
        SceneObject& object = graphic->Owner();
        auto canvas = graphic->GetCanvas();
        if (!graphic->catchesTouches || !TakesTouches(*canvas)) continue;
        if (GroupState::Of(object).blocksTouches && !CutOff(object, point)) hits.push_back({&object, graphic, canvas});
    }
    // The graphics come lowest first, while callers read the topmost hit from the front.
    std::reverse(hits.begin(), hits.end());
    return hits;
}

Ref<SceneObject> HitAt(Vec2 point) {
    auto hits = HitsAt(point);
    return hits.empty() ? Ref<SceneObject>() : hits.front().object;
}

Ref<SceneObject> TapTargetAt(Vec2 point) {
    return DoubleTap::Current->Misses(point) ? Ref<SceneObject>() : HandlerOf<IPointerClick>(HitAt(point));
}

bool PointerOverUi() { return static_cast<bool>(HitAt(Input::Current->Position())); }

}
