/*
 * Attaches the market tab to the root of a lobby page and puts its tab bar into the page's body,
 * with the labels taken from MarketplaceTabs.
 */
#include "game/marketplace/page/DarizeMarketplaceTab.h"

#include "game/marketplace/page/MarketplaceTabs.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/tabs/TabController.h"

namespace marketplace {

void DarizeMarketplaceTab::Fill(launchpad::LobbyPage& page) {
    page.root.Add<DarizeMarketplaceTab>([&](DarizeMarketplaceTab& tab) {
        tab.tabController = TabBar(page.body);
        using enum MarketplaceTabs::Enum;
        // The order here is the order in which the tabs are added. The enumeration's other two
        // values get no tab.
        for (auto sub : {CHAMPS, PASSES}) AddTab(tab.tabController, MarketplaceTabs::ToUIString(sub));
        Spacer(page.body);
    });
}

void DarizeMarketplaceTab::ShowTab(const std::string& triggerSource) {
    UiManager::SetUiPage(GetUiPage());
    LaunchpadTabControllerBase::ShowTab(triggerSource);
}

std::function<void()> DarizeMarketplaceTab::GetTabInitializer(const Text&) { return nullptr; }

}
