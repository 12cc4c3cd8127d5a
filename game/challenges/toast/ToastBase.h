#pragma once

#include <functional>

#include "engine/ui/PointerEvent.h"
#include "game/ui/popup/PopupBase.h"

namespace challenges {

/// Slides in and out like a popup, but leaves the screen below it in use. The back key sends it away, and a swipe
/// upward ends all toasts.
class ToastBase : public PopupBase, public IPointerDown, public IDrag {
public:
    using Callback = std::function<void()>;

    float swipeThreshold = 5;

    virtual void Show(float delay, Callback onShow, Callback onHide);
    void Hide(float delay) override;
    void Close() override;
    void OnShowCompleted() override;
    void OnHideCompleted() override;
    /// A toast that isn't in view leaves the key to the screen.
    bool OnDeviceBack() override;
    void OnPointerDown(const PointerEvent& event) override { fingerDownPosition_ = event.position; }
    void OnDrag(const PointerEvent& event) override;

private:
    void Show(float delay) override;
    void PreHide();
    void DetectSwipe();

    Callback onShowComplete_, onHideComplete_;
    Vec2 fingerDownPosition_{0, 0}, fingerUpPosition_{0, 0};
    bool isInView_ = false;
};

}
