/*
 * Fades an item's whole group to 1 or 0 and reports when the tween ends.
 */
#include "game/ui/tabs/LaunchpadTransitionFadeItem.h"

#include "engine/tween/Tween.h"

namespace launchpad {

void LaunchpadTransitionFadeItem::OnCreated() {
    LaunchpadTransitionItemBase::OnCreated();
    // Called for its effect: an object without a group gets one now.
    Group();
}

void LaunchpadTransitionFadeItem::Transition(bool show, std::function<void()> onComplete) {
    onTransitionComplete = std::move(onComplete);
    Tween::Fade(Group(), show ? 1.f : 0.f, fadeDuration).OnComplete(WhileAlive(this, [this] { TransitionComplete(); }));
}

}
