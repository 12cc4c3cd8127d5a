/*
 * Gives the enabled animators the game time that passed since the last turn, once per frame in the
 * app's animation phase.
 */
#include "engine/animation/Animators.h"

#include <algorithm>

#include "engine/app/App.h"

namespace engine {

Animators::Animators() : gameTime_(Time().GameTime()) {
    App::Current().EachFrame(Phase::Animation, [this] { Frame(); });
}

void Animators::Remove(Animator& animator) {
    std::erase_if(animators_, [&](const Ref<Animator>& other) { return !other || other == &animator; });
}

void Animators::Frame() {
    double seconds = Time().GameTime() - std::exchange(gameTime_, Time().GameTime());
    // Works on a copy, because an Add or Remove during an animator's frame would upset a loop over
    // the list itself.
    auto animators = animators_;
    for (auto& animator : animators)
        if (animator && animator->ActiveAndEnabled()) animator->Frame(seconds);
}

}
