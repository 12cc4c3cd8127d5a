#pragma once

#include <functional>

#include "game/ui/popup/PopupBase.h"

namespace challenges {

/// Slides in and out like a popup, but leaves the screen below it in use, also where it lies. The back key sends it
/// away, and a swipe upward ends all toasts.
class ToastBase : public PopupBase {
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
    void OnFrame() override;

private:
    void Show(float delay) override;
    void PreHide();

    Callback onShowComplete_, onHideComplete_;
    /// While a finger is down that came down on the toast.
    std::optional<Vec2> fingerDownPosition_;
    bool isInView_ = false;
};

}
