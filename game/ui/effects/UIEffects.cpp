/*
 * Puts all items at their start, waits a frame and then brings them in. With the default times an
 * item takes 0.7 seconds and the next follows after 0.4, so neighbours overlap.
 */
#include "game/ui/effects/UIEffects.h"

#include "engine/tween/Tween.h"

namespace ui {

void UIEffects::OnEnabled() {
    if (!itemsToScale.empty()) StartRoutine(effectRoutine_, PlayEffect(tweenMove));
}

Routine UIEffects::PlayEffect(bool moves) {
    const auto items = itemsToScale;
    for (const Ref<SceneObject>& item : items) {
        // A tween left from an earlier run would pull the item away from its start.
        Tween::Kill(item);
        moves ? item->transform.SetLocalPosition({moveStart, 0}) : item->transform.SetLocalScale(0);
    }
    co_await NextFrame();
    for (const Ref<SceneObject>& item : items) {
        (moves ? Tween::MoveAnchored(item, moveEnd, effectTime) : Tween::Scale(item, 1, effectTime)).Ease(easeType);
        co_await Seconds(timeGap);
    }
    co_await NextFrame();
}

}
