/*
 * Builds the marketplace page: a tab bar, the champs and passes sections, and a spot for remarks
 * near the bottom. Everything else the page does is inherited.
 */
#include "game/launchpad/pages/DarizeMarketplaceTab.h"

#include "engine/ui/Widgets.h"
#include "game/marketplace/page/CharacterMarketplaceChampsInfo.h"
#include "game/marketplace/page/MarketplaceTabs.h"
#include "game/marketplace/passes/MarketplacePassesInfo.h"
#include "game/ui/build/Build.h"

namespace marketplace {

void DarizeMarketplaceTab::Fill(launchpad::LobbyPage& page) {
    page.root.Add<DarizeMarketplaceTab>([&](DarizeMarketplaceTab& tab) {
        tab.tabController = TabBar(page.body);
        using enum MarketplaceTabs::Enum;
        for (auto sub : {CHAMPS, PASSES}) AddTab(tab.tabController, MarketplaceTabs::ToUIString(sub));
        tab.marketplaceChampsInfo = CharacterMarketplaceChampsInfo::Make(page.body);
        tab.mintInfo = MarketplacePassesInfo::Make(page.body);
        // Both sections share the page's body, so the passes start hidden and the champs are seen
        // first.
        tab.mintInfo->Owner().SetActive(false);
        // The strip is 420 wide, centred, and 32 above the footer, so remarks don't cover it.
        tab.bottomScreenToastParent = &Pin(MakeWidget<Rect>("Remarks", page.body)->Owner(), {0.5f, 0}, {420, Touchable},
                                           {0, launchpad::LobbyPage::FooterHeight + 32});
        tab.toast = character::Toast::MakeTemplate(*tab.bottomScreenToastParent);
    });
}

}
