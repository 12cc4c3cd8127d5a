/*
 * Leads from a button to the lobby's market page, and does nothing while no lobby is registered.
 */
#include "game/marketplace/spare/BuyFromMarketplace.h"

#include "game/marketplace/spare/ChampsMarketplaceTab.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/panel/UiManager.h"

namespace marketplace {

void BuyFromMarketplace::SwitchToMarketplaceTab() {
    auto lobby = launchpad::ILaunchpadPanel::Registered();
    if (!lobby) return;
    // The sub-tab is named before the page is opened. A page of another type fails the cast and is
    // opened without one.
    if (auto page = lobby->GetTabPage(UiPage::Marketplace).As<platform::ChampsMarketplaceTab>())
        page->SetTabToInitialize(MarketplaceTabs::ToUIString(marketplaceTabToDisplay));
    lobby->NavigateToTab(UiPage::Marketplace, std::string(EnumText(*UiManager::CurrentUiPage)), true);
}

}
