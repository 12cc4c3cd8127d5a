/*
 * Sets the marker's width once, at the start, and then slides it to each selected button's x. A
 * reference width of 700 with 7 tabs gives 100. A new selection stops the running slide first.
 */
#include "game/launchpad/footer/LaunchpadFooterTransitioner.h"

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasScaler.h"
#include "game/ui/lobby/ILaunchpadFooter.h"

namespace launchpad {

void LaunchpadFooterTransitioner::OnStart() {
    auto footer = Owner().GetInParents<ILaunchpadFooter>();
    auto scaler = Owner().GetInParents<CanvasScaler>();
    if (footer && footer->TabCount() > 0 && scaler && transitionerRect)
        transitionerRect->sizeDelta.x = scaler->referenceResolution.x / static_cast<float>(footer->TabCount());
}

void LaunchpadFooterTransitioner::TransitionToSelected(const Ref<Rect>& selected) {
    if (!transitionerRect) return;
    Tween::Kill(transitionerRect);
    Tween::MoveAnchoredX(transitionerRect, selected->anchoredPosition.x, SELECTION_TRANSITION_DURATION);
}

}
