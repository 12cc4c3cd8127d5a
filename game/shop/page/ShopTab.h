#pragma once

#include "game/launchpad/tabs/LaunchpadtabBase.h"

namespace shop {

/// The lobby's page on which everything is for sale.
class ShopTab : public launchpad::LaunchpadtabBase {
public:
    launchpad::LaunchpadTabType GetLaunchpadTabType() const override { return launchpad::LaunchpadTabType::Tab6; }
    UiPage GetUiPage() const override { return UiPage::SeasonalShop; }
    void ShowTab(const std::string& triggerSource) override;
};

}
