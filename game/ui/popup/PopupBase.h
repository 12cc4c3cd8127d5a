#pragma once

#include "engine/data/Enum.h"
#include "engine/tween/TweenHandle.h"
#include "engine/ui/Image.h"
#include "game/Namespaces.h"
#include "game/core/device/IDeviceBackListener.h"

namespace ui {

ENUM(ShowTweenTypes, NONE, FromLeft, FromRight, FromDown, FromUp)
ENUM(HideTweenTypes, NONE, ToLeft, ToRight, ToUp, ToDown)

/// The base of feature popups: slides in from a side of the screen over a dimming background, and out again. The
/// phone's back key hides it.
class PopupBase : public Component, public IDeviceBackListener {
public:
    // Set by the scene.

    Ref<Image> transparentBGImage;
    Color transparentBGColor;
    /// The part that slides.
    Ref<Rect> popupRoot;
    ShowTweenTypes showTweenType{};
    float showTweenDuration = 0.25f;
    Ease showEase = Ease::InOutSine;
    HideTweenTypes hideTweenType{};
    float hideTweenDuration = 0.25f;
    Ease hideEase = Ease::InOutSine;
    float backgroundFadeDuration = 0.2f;
    Vec3 hidePosOffset{0, 0, 0};

    /// Puts it where its slide begins.
    virtual void PreShow();
    virtual void Show(float delay);
    /// Does nothing while it is leaving already.
    virtual void Hide(float delay);
    /// At once and for good.
    virtual void Close();
    bool OnDeviceBack() override;
    virtual void OnShowCompleted() {}
    virtual void OnHideCompleted() {}

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void SlideIn(float delay);
    /// To that far from the popup's own place.
    void SlideOut(Vec3 offset, float delay);

private:
    Vec3 startPos_{0, 0, 0}, targetPos_{0, 0, 0};
    TweenHandle leaving_;
    bool isOpen_ = false;
};

}
