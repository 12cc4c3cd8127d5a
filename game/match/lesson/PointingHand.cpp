/*
 * Hop runs Hide first, which kills the old tween and puts the hand back at 0, so hops never stack.
 */
#include "game/match/lesson/PointingHand.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Rect.h"

namespace fue {

void PointingHand::Hop(float height, double seconds) {
    Hide();
    Owner().SetActive(true);
    Tween::MoveAnchoredY(hand, height, seconds).BackAndForth();
}

void PointingHand::Hide() {
    Tween::Kill(hand);
    hand->Get<Rect>()->anchoredPosition.y = 0;
    Owner().SetActive(false);
}

}
