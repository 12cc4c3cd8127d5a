/*
 * Wraps small scene operations. The highlight pair gives an object a canvas and a touch receiver
 * and takes them off again, and the flight adds a mover that lasts until arrival.
 */
#include "game/core/utilities/SceneHelpers.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Rect.h"
#include "engine/ui/TouchReceiver.h"
#include "game/common/utilities/LerpObject.h"

namespace core {

void TransformExtensions::DestroyAllChildren(Ref<SceneObject> transform) { DestroyChildren(transform); }

void TransformExtensions::LerpToDestination(Ref<SceneObject> transformToMove, Ref<SceneObject> destination,
                                            float duration, float delay, std::function<void()> onComplete) {
    if (!transformToMove) return;
    auto mover = transformToMove->Add<LerpObject>();
    // The mover is removed before onComplete runs, so the callback may start the next flight on
    // the same object.
    mover->Move(destination, duration, delay, [mover, onComplete] {
        Destroy(mover);
        if (onComplete) onComplete();
    });
}

void SceneObjectExtensions::HighlightObject(Ref<SceneObject> target, int sortingOrder) {
    if (!target) return;
    target->SetActive(false);
    // An existing canvas is reused, so a second call with another order just changes the order.
    auto canvas = target->GetOrAdd<Canvas>();
    target->GetOrAdd<TouchReceiver>();
    target->SetActive(true);
    canvas->overrideSorting = true;
    canvas->sortingOrder = sortingOrder;
}

void SceneObjectExtensions::UnHighlightObject(Ref<SceneObject> target) {
    if (!target) return;
    for (Ref<Component> added : {Ref<Component>(target->Get<TouchReceiver>()), Ref<Component>(target->Get<Canvas>())}) {
        if (!added) continue;
        // Disabled first, so that it stops working even if Destroy takes effect later.
        added->SetEnabled(false);
        Destroy(added);
    }
}

void RectTransformExtensions::SetPivot(Ref<Rect> rectTransform, Vec2 pivot) {
    if (rectTransform) rectTransform->MovePivot(pivot);
}

void GraphicExtensions::SetAlpha(Ref<Graphic> graphic, float alpha) {
    if (graphic) graphic->color.a = alpha;
}

}
