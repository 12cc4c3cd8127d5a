#pragma once

#include <string>

#include "game/ui/panel/UiPage.h"

namespace launchpad {

/// The bar of page buttons, as the lobby sees it.
class ILaunchpadFooter {
public:
    virtual ~ILaunchpadFooter() = default;

    virtual int TabCount() const = 0;
    /// Lights the page's button without tapping it.
    virtual void Select(UiPage page) = 0;
    virtual std::string GetCurrentTabName() const = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual bool IsVisible() const = 0;
};

}
