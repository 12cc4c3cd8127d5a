#pragma once

#include <string>

#include "game/ui/popup/PopupBase.h"

namespace launchpad {
class LaunchpadHeaderBase;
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

private:
    bool isLeaving_ = false;
    Ref<launchpad::LaunchpadHeaderBase> header_;
};

}
