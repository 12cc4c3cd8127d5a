/*
 * Runs a swell and a shrink as one sequence, whose handle lets a new call end the old one.
 */
#include "game/ui/effects/Pulse.h"

#include "engine/tween/TweenSequence.h"

namespace ui {

void Pulse::Play(Ref<SceneObject> object, float growth, double seconds, Ease ease) {
    // Must come before the scale is read: the kill restores the resting size, which a restart
    // halfway would otherwise miss.
    Stop();
    if (!object) return;
    Vec3 rest = object->transform.LocalScale();
    swelling_ = TweenSequence()
                    .Append(Tween::Scale(object, rest + growth, seconds))
                    .Append(Tween::Scale(object, rest, seconds))
                    .Ease(ease)
                    .OnKill([object, rest] {
                        if (object) object->transform.SetLocalScale(rest);
                    });
}

}
