/*
 * Moves one number between 0 and 1 from frame to frame and derives alpha, card size and touch
 * blocking from it.
 */
#include "game/ui/build/CardMotion.h"

#include "engine/tween/Ease.h"
#include "engine/ui/CanvasGroup.h"

namespace ui {

void CardMotion::OnLateFrame() {
    constexpr float Duration = 0.18f;
    const AnimationClip* clip = animator ? animator->Clip() : nullptr;
    bool leaving = clip && clip->name == "Hide";
    // A frame of 0.018 s moves it by a tenth, and it can turn round midway.
    Show(Clamp01(shown_ + (leaving ? -1.0f : 1.0f) * Time().UnscaledFrameTime() / Duration));
    // Must follow Show, which turns blocking on.
    Get<CanvasGroup>()->blocksTouches = !leaving || shown_ > 0;
}

void CardMotion::Show(float part) {
    shown_ = part;
    auto group = Owner().GetOrAdd<CanvasGroup>();
    group->alpha = part;
    group->blocksTouches = true;
    if (card) card->transform.SetLocalScale(0.8f + 0.2f * Eased(Ease::OutBack, part));
}

}
