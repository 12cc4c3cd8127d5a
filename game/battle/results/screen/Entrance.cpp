/*
 * Lets an object grow and fade in after a delay whenever it is enabled.
 */
#include "game/battle/results/screen/Entrance.h"

#include "engine/tween/Tween.h"
#include "engine/tween/TweenSequence.h"
#include "engine/ui/CanvasGroup.h"

namespace battle {

SceneObject& Entrance::Give(SceneObject& object, float fromScale, double delay) {
    object.Add<Entrance>([&](Entrance& made) { made.fromScale = fromScale, made.delay = delay; });
    return object;
}

void Entrance::OnEnabled() {
    auto group = Owner().GetOrAdd<CanvasGroup>();
    // Hidden and scaled at once, or the object would stand there finished until the delay is over.
    group->alpha = 0;
    Place().SetLocalScale(fromScale);
    coming_ = TweenSequence()
                  .Insert(delay, Tween::Scale(this, 1, seconds).Ease(Ease::OutBack))
                  .Insert(delay, Tween::Fade(group, 1, seconds / 2));
}

}
