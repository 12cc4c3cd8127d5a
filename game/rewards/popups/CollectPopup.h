#pragma once

#include <functional>
#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/popup/PopupBase.h"

namespace rewards {

/// A popup that announces one reward. After its button or the back key it hides, calls back and destroys itself.
class CollectPopup : public PopupBase {
public:
    static constexpr float HideTime = 0.5f;

    Ref<Label> titleText;
    Ref<Button> collectButton;
    /// For a chain: the pause before it comes in.
    float nextPopupDelay = 0.2f;
    std::function<void()> onHide;

    void ShowPopup(float delay, std::function<void()> onHideCallback);
    void SetTitleText(std::string title);
    void OnCollectButtonClicked() { Hide(HideTime); }

    void Show(float delay) override;
    void Hide(float delay) override;
    void OnHideCompleted() override;

private:
    bool isHiding_ = false;
    Subscription collecting_;
};

}
