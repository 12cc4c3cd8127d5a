#pragma once

#include <string>

#include "engine/object/Ref.h"
#include "game/ui/panel/UiPage.h"

namespace ui {
class ICurrencyHeader;
}

namespace launchpad {

class ILaunchpadFooter;
class LaunchpadtabBase;

/// The lobby, as the screens see it that lead to one of its pages.
class ILaunchpadPanel {
public:
    /// The page that opens when the lobby is shown next.
    UiPage currentSavedTab = UiPage::None;

    /// None while there is no lobby.
    static Ref<ILaunchpadPanel> Registered();

    virtual ~ILaunchpadPanel() = default;

    virtual Ref<ILaunchpadFooter> GetLaunchpadFooter() const = 0;
    /// In its header.
    virtual Ref<ICurrencyHeader> Counters() const = 0;
    /// Shown, or on its way.
    virtual UiPage CurrentPage() const = 0;
    virtual bool HasTab(UiPage page) const = 0;
    /// Throws when the strip has no such page.
    virtual Ref<LaunchpadtabBase> GetTabPage(UiPage page) const = 0;
    virtual void NavigateToTab(UiPage page, const std::string& triggerSource, bool snapping = false) = 0;
    virtual void ShowChooseContest(const std::string& triggerSource, bool highlightPaidEvents = false) = 0;
    /// This platform asks for none.
    virtual void RequestAppTrackingAuthorization() {}
    virtual void ShowFooter(bool immediately) = 0;
    virtual void HideFooter(bool immediately) = 0;
};

}
