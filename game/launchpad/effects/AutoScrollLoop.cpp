/*
 * Swaps two animated pictures in an endless loop, which runs while the component is enabled.
 */
#include "game/launchpad/effects/AutoScrollLoop.h"

#include "game/ui/OptionalParts.h"

namespace launchpad {

void AutoScrollLoop::ChangeFace(const Ref<Animator>& child) {
    if (child && !m_mockProfilePics.empty()) SetSprite(child->Owner().Get<Image>(), Chance().Pick(m_mockProfilePics));
}

Routine AutoScrollLoop::Rotate() {
    for (;; showFirst_ = !showFirst_) {
        Ref<Animator> coming = showFirst_ ? m_animFirstChild : m_animSecondChild;
        ChangeFace(coming);
        Trigger(showFirst_ ? m_animSecondChild : m_animFirstChild, "Hide");
        Trigger(coming, "Show");
        // The extra tenth of a second lets the clip finish before the roles change.
        co_await Seconds(m_clipInfo.length + 0.1);
    }
}

}
