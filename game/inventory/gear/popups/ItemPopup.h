#pragma once

#include <optional>
#include <string>

#include "engine/ui/Button.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/ui/popup/PopupBase.h"

namespace ui {
class ICurrencyHeader;
}

namespace inventory {

/// The base of the popups about one item of the player's. One that is leaving ignores another `Hide`.
class ItemPopup : public PopupBase {
public:
    void Show(float delay) override;
    void Hide(float delay) override;

    /// Lifts the player's balances above the popup, where the screen shows them.
    void HighlightHeader();
    void UnHighlightHeader();
    void OnDestroyed() override { UnHighlightHeader(); }

    bool IsLeaving() const { return isLeaving_; }

    /// The analytics event of whatever the popup was opened from.
    static std::string EventNameOf(const std::string& triggerSource);

protected:
    // Who has confirmed stays until he has seen what that has brought: the back key does nothing.

    /// When the server doesn't answer, he can leave by this button after a while.
    void HoldUntilAnswer(const Ref<Button>& exit);
    void Hold();
    void LetGo();
    bool IsHeld() const { return held_.has_value(); }

private:
    bool isLeaving_ = false;
    std::optional<core::BackKeyBlock> held_;
    Running patience_;
    Ref<ICurrencyHeader> header_;
};

}
