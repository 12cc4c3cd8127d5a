/*
 * Watches the button each frame and starts or stops the hop when its state changes.
 * `jumpAnimPlaying_` keeps a running hop from being started again every frame.
 */
#include "game/ui/effects/CollectButtonShine.h"

namespace ui {

bool CollectButtonShine::ShouldStartToHop() const {
    return collectButton->interactable && !disabledBg->ActiveSelf() && !jumpAnimPlaying_;
}

void CollectButtonShine::OnStart() {
    // OnFrame starts no sweep, so a button that isn't ready here may hop later but doesn't gleam.
    if (!ShouldStartToHop()) return shine->SetActive(false);
    Sweep();
    jumpAnimPlaying_ = true;
    buttonEffectsJumpStretchSqueeze->StartAnimation();
}

void CollectButtonShine::OnFrame() {
    if (ShouldStartToHop()) {
        jumpAnimPlaying_ = true;
        buttonEffectsJumpStretchSqueeze->StartAnimation();
    } else if (!collectButton->interactable && jumpAnimPlaying_) {
        jumpAnimPlaying_ = false;
        buttonEffectsJumpStretchSqueeze->StopAnimation();
    }
}

}
