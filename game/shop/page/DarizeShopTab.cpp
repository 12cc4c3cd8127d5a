/*
 * Wraps the base tab's steps with a switch of the lobby's bars: off before an item's popup shows,
 * on again after a popup closes or the tab hides.
 */
#include "game/shop/page/DarizeShopTab.h"

#include "game/ui/currency/ICurrencyHeader.h"
#include "game/ui/lobby/ILaunchpadPanel.h"

namespace shop {

void DarizeShopTab::ShowBars(bool show) {
    auto lobby = launchpad::ILaunchpadPanel::Registered();
    // Without a lobby the flag keeps its value. With one, a repeated call ends here, as when
    // `HideTab` follows a closed popup.
    if (!lobby || std::exchange(areBarsShown_, show) == show) return;
    lobby->Counters()->SetInteractable(show);
    show ? lobby->ShowFooter(false) : lobby->HideFooter(false);
}

void DarizeShopTab::ShowShopItemPopup(const Item& item, ShopPurchaseState state, const Response& responseData) {
    ShowBars(false);
    ShopTab::ShowShopItemPopup(item, state, responseData);
}

void DarizeShopTab::OnShopItemPurchasePopupClosed(bool isSuccessful) {
    ShopTab::OnShopItemPurchasePopupClosed(isSuccessful);
    ShowBars(true);
}

void DarizeShopTab::OnShopLootBoxDropsInfoPopupClosed(const Item&) { ShowBars(true); }

void DarizeShopTab::HideTab() {
    ShopTab::HideTab();
    ShowBars(true);
}

}
