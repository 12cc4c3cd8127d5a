/*
 * Moves a panel between 0, where it is seen, and `BasePosition`, where it rests inactive, by a
 * tween or at once; each move first ends the one before.
 */
#include "game/inventory/champ/info/SlidingPanel.h"

#include "engine/tween/Tween.h"

namespace character {

void SlidingPanel::Slide(bool show, std::function<void()> onEnd) {
    slide_.Kill();
    if (show) Owner().SetActive(true);
    // Going down, the panel stays active until the tween is complete, or it would vanish instead
    // of sliding. Going up, it must be active from the start.
    slide_ = Tween::MoveAnchoredY(this, show ? 0 : BasePosition, tweenTimer)
                 .OnComplete(WhileAlive(this, [this, show, onEnd = std::move(onEnd)] {
                     Owner().SetActive(show);
                     if (onEnd) onEnd();
                 }));
}

void SlidingPanel::PutAway() {
    slide_.Kill();
    Get<Rect>()->anchoredPosition = {0, BasePosition};
    Owner().SetActive(false);
}

}
