/*
 * Tweens the local y from where the object stands to `endValue`, and carries x and z over afresh
 * at each step.
 */
#include "game/launchpad/effects/SlideEffect.h"

namespace launchpad {

void SlideEffect::Move(std::function<void()> onComplete) {
    callback = std::move(onComplete);
    auto moveTo = [this](float y) {
        Vec3 place = Place().LocalPosition();
        Place().SetLocalPosition({place.x, y, place.z});
    };
    auto arrive = [this] {
        // Runs a copy, so a callback that calls `Move` again can replace the field while it runs.
        if (auto last = callback) last();
    };
    Tween::Value(Place().LocalPosition().y, endValue, duration, moveTo)
        .Target(this)
        .Ease(ease)
        .OnComplete(WhileAlive(this, arrive));
}

}
