/*
 * Slides the popup in once the base's preparation is done, and slides it out by a whole screen's
 * width or height, as measured at the moment of hiding.
 */
#include "game/rewards/levelup/LevelUpPopupBase.h"

#include "engine/input/Screen.h"

namespace profile {

using enum ShowTweenTypes;

void LevelUpPopupBase::Show(float delay) {
    PreShow();
    SlideIn(delay);
}

void LevelUpPopupBase::Hide(float delay) {
    Vec2 screen = Screen::Current->Size();
    Vec3 offset(0);
    if (HideTweenType == FromLeft || HideTweenType == FromRight)
        offset.x = showTweenType == FromRight ? -screen.x : screen.x;
    if (HideTweenType == FromDown || HideTweenType == FromUp) offset.y = HideTweenType == FromUp ? -screen.y : screen.y;
    SlideOut(offset, delay);
}

}
