/*
 * Tries the popup that takes a callback and the separate market page, neither of which the other
 * market tests open. Both are built by hand on top of a running app, because they need a signed-in
 * player and the served offers.
 */
#include "engine/ui/Widgets.h"
#include "game/inventory/spare/CharacterInfoCard.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/marketplace/spare/ChampsMarketplaceTab.h"
#include "game/marketplace/spare/MarketplaceItemPopup.h"
#include "game/ui/build/Build.h"
#include "tests/stories/market/MarketTest.h"

using namespace marketplace;

TEST_F(MarketTest, ThePopupWithACallbackTellsHowItClosed) {
    Serve({});
    EnterMarket();
    // Read from the same JSON that the server would send, so no request is needed.
    auto champ = FromJson<character::Item>(Write({.champ = "Vega"}));
    std::vector<bool> closed;
    auto show = [&](MarketplacePurchaseState state) {
        MarketplaceItemPopup::Make()->Show(champ, state, nullptr, [&](bool refresh) { closed.push_back(refresh); });
    };
    show(MarketplacePurchaseState::Unowned);
    ExpectNoScreenFaults("spare-popup");
    phone.Tap("×");
    // Lets the first popup go, so that GOT IT belongs to the second.
    phone.Run(1);
    show(MarketplacePurchaseState::Failed);
    phone.Tap("GOT IT");
    phone.Run(1);
    // Closing with the cross asks for no refresh, while closing after a failed purchase does, as
    // the offers may be out of date.
    EXPECT_THAT(closed, testing::ElementsAre(false, true));
}

TEST_F(MarketTest, ThePlatformsPageHasGearAndASubTabToCome) {
    Serve({{.champ = "Vega"}});
    EnterMarket();
    // Hides the lobby, whose market would otherwise show the same texts and catch the taps.
    launchpad::LaunchpadPanel::Registered()->Owner().SetActive(false);
    launchpad::LobbyPage page =
        launchpad::MakeLobbyPage(ui::MakeLayer("Platform", ui::SortingOrder::Overlay), "Market");
    platform::ChampsMarketplaceTab::Fill(page);
    page.root.Get<platform::ChampsMarketplaceTab>()->ShowTab("");
    phone.WaitForText("Vega");
    phone.Tap("Other");
    phone.WaitForText("Coming Soon");
    phone.Tap("Gear");
    phone.Run(1);
    ExpectNoScreenFaults("spare-page");
    (*character::CharacterInfoCard::BuyButtonClicked)(FromJson<character::Item>(Write({.champ = "Finn"})));
    // The event alone opens the popup, even for Finn, whom the server did not offer.
    phone.WaitForText("BUY THIS CHAMP?");
}
