/*
 * Chains sweeps without end: each waits a random delay, crosses, and on completion jumps back to
 * the left and starts the next.
 */
#include "game/ui/effects/ButtonShine.h"

#include "engine/tween/Tween.h"

namespace ui {

void ButtonShine::Sweep() {
    Tween::MoveLocalX(shine, offset, duration)
        .Ease(Ease::Linear)
        .Delay(Chance().Range(minDelay, maxDelay))
        .OnComplete(WhileAlive(this, [this] {
            Vec3 place = shine->transform.LocalPosition();
            shine->transform.SetLocalPosition({-offset, place.y, place.z});
            Sweep();
        }));
}

}
