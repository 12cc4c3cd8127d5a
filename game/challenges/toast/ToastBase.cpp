/*
 * Adds callbacks, the back key and an upward swipe to a popup's slide in and out. Show stores the
 * callbacks, and each runs when its slide has ended.
 */
#include "game/challenges/toast/ToastBase.h"

#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/ui/TouchDispatcher.h"
#include "game/challenges/toast/ToastManager.h"

namespace challenges {

void ToastBase::Show(float delay, Callback onShow, Callback onHide) {
    onShowComplete_ = std::move(onShow);
    onHideComplete_ = std::move(onHide);
    Show(delay);
}

void ToastBase::Show(float delay) {
    PreShow();
    SlideIn(delay);
}

void ToastBase::PreHide() {
    using enum HideTweenTypes;
    Vec2 screen = Screen::Current->Size();
    // Moves the offset by one whole screen in the tween's direction: on a screen 1920 high, ToUp
    // adds 1920 to y and leaves x alone.
    hidePosOffset.x += screen.x * float((hideTweenType == ToRight) - (hideTweenType == ToLeft));
    hidePosOffset.y += screen.y * float((hideTweenType == ToUp) - (hideTweenType == ToDown));
}

void ToastBase::Hide(float delay) {
    PreHide();
    SlideOut(hidePosOffset, delay);
}

void ToastBase::Close() { Destroy(Ref(&Owner())); }

void ToastBase::OnShowCompleted() {
    isInView_ = true;
    // Called through a copy, because the callback may destroy this toast and with it the stored
    // function.
    if (Callback shown = onShowComplete_) shown();
}

void ToastBase::OnHideCompleted() {
    if (Callback hidden = onHideComplete_) hidden();
}

bool ToastBase::OnDeviceBack() {
    // Clearing the flag here lets a second press during the slide out reach the screen.
    if (!std::exchange(isInView_, false)) return false;
    Hide(0);
    return true;
}

/// Touches go through to the screen, so it looks for the swipe itself.
void ToastBase::OnFrame() {
    const Input& input = *Input::Current;
    Vec2 finger = input.Position();
    if (!input.Held() || (input.Pressed() && !popupRoot->Contains(finger))) return fingerDownPosition_.reset();
    if (input.Pressed()) fingerDownPosition_ = finger;
    float least = std::max(swipeThreshold, TouchDispatcher::DragThreshold); // a tap may wander a little
    if (!fingerDownPosition_ || finger.y - fingerDownPosition_->y <= least) return;
    // Forgotten at once, so that one swipe doesn't fire again on the next frame while the finger
    // is still down.
    fingerDownPosition_.reset();
    Hide(0.1f);
    ToastManager::Instance()->HideToast();
}

}
