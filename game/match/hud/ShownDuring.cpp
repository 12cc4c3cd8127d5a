/*
 * Shows and hides displays by fading them, either by the state an animator is in or by a condition
 * that the caller works out each frame.
 */
#include "game/match/hud/ShownDuring.h"

#include "game/match/scene/ClipFollower.h"

namespace match {

void ShownDuring::OnCreated() { Owner().GetOrAdd<CanvasGroup>()->alpha = 0; }

void ShownDuring::OnLateFrame() {
    const AnimationClip& clip = *animator->Clip();
    float seconds = animator->NormalizedTime() * clip.length;
    bool shown = std::ranges::count(states, clip.State()) > 0 && seconds < atMost;
    FadeTowards(*Get<CanvasGroup>(), shown);
    if (shown && pops) Place().SetLocalScale(PopScale(seconds));
}

void FadeTowards(CanvasGroup& group, bool shown) {
    constexpr float perSecond = 7;
    // A full fade takes a seventh of a second, in unscaled time so that slow motion doesn't
    // stretch it.
    group.alpha = group.alpha + (shown ? perSecond : -perSecond) * Time().UnscaledFrameTime();
    group.blocksTouches = shown;
}

}
