/*
 * Slides a popup in and out while its background fades. Show places the root at its starting
 * point, tells UiManager that a popup is active and starts the slide; Hide withdraws that at once
 * and slides out, after which OnHideCompleted is called. Device back means Hide without delay. The
 * isOpen_ flag remembers whether UiManager still has to be told when the object is disabled, and
 * leaving_ holds the movement out.
 */
#include "game/ui/popup/PopupBase.h"

#include "engine/input/Screen.h"
#include "engine/tween/Tween.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/UiManager.h"

namespace ui {

namespace {

Vec3 HideStep(HideTweenTypes type) {
    Vec2 screen = Screen::Current->Size();
    switch (type) {
        case HideTweenTypes::NONE:
            break;
        case HideTweenTypes::ToLeft:
            return {-screen.x, 0, 0};
        case HideTweenTypes::ToRight:
            return {screen.x, 0, 0};
        case HideTweenTypes::ToUp:
            return {0, screen.y, 0};
        case HideTweenTypes::ToDown:
            return {0, -screen.y, 0};
    }
    return Vec3(0);
}

}

void PopupBase::OnEnabled() {
    startPos_ = targetPos_ = Vec3(0);
    DeviceBackManager::RegisterListener(this);
}

/// It may go with its page or scene while it is open.
void PopupBase::OnDisabled() {
    DeviceBackManager::UnregisterListener(this);
    // After Hide the flag is already false, so UiManager is not told a second time.
    if (std::exchange(isOpen_, false)) UiManager::SetPopupActive(false);
}

// Puts the root at its start before the first frame of the slide. With a root at (30, 50) and a
// screen 1920 wide, FromRight starts at (1920, 50) and ends at (0, 50): the axis of movement ends
// at 0 and the other keeps its value. Types without a direction start where the root stands and
// keep the present target, which OnEnabled set to zero.
void PopupBase::PreShow() {
    SetColor(transparentBGImage, transparentBGColor.WithAlpha(0));
    if (!popupRoot) return;
    using enum ShowTweenTypes;
    Vec2 screen = Screen::Current->Size();
    startPos_ = popupRoot->Place().LocalPosition();
    if (showTweenType == FromLeft || showTweenType == FromRight) {
        targetPos_ = {0, startPos_.y, 0};
        startPos_.x = showTweenType == FromRight ? screen.x : -screen.x;
    } else if (showTweenType == FromDown || showTweenType == FromUp) {
        targetPos_ = {startPos_.x, 0, 0};
        startPos_.y = showTweenType == FromUp ? screen.y : -screen.y;
    }
    popupRoot->Place().SetLocalPosition(startPos_);
}

void PopupBase::Show(float delay) {
    PreShow();
    isOpen_ = true;
    UiManager::SetPopupActive(true);
    SlideIn(delay);
    AudioManager::Instance()->PlaySFX("callout_woosh");
}

void PopupBase::SlideIn(float delay) {
    // Otherwise the movement out would go on and end in OnHideCompleted.
    leaving_.Kill(); // what is shown again stays
    TweenSequence()
        .Append(Tween::Fade(transparentBGImage, transparentBGColor.a, backgroundFadeDuration))
        .Join(Tween::MoveLocal(popupRoot, targetPos_, showTweenDuration).Ease(showEase))
        .Delay(delay)
        .OnComplete(WhileAlive(this, [this] { OnShowCompleted(); }));
}

void PopupBase::Hide(float delay) {
    isOpen_ = false;
    UiManager::SetPopupActive(false);
    SlideOut(hidePosOffset + HideStep(hideTweenType), delay);
}

void PopupBase::SlideOut(Vec3 offset, float delay) {
    // A second Hide during the movement neither restarts it nor moves its goal further away.
    if (leaving_) return;
    Vec3 goal = Place().LocalPosition() + offset;
    leaving_ = TweenSequence()
                   .Append(Tween::MoveLocal(popupRoot, goal, hideTweenDuration).Ease(hideEase))
                   .Join(Tween::Fade(transparentBGImage, 0, backgroundFadeDuration))
                   .Delay(delay)
                   .OnComplete(WhileAlive(this, [this] { OnHideCompleted(); }));
}

void PopupBase::Close() {
    UiManager::SetPopupActive(false);
    DestroyNow(Ref(&Owner()));
}

bool PopupBase::OnDeviceBack() {
    Hide(0);
    return true;
}

}
