#pragma once

#include "game/shop/page/ShopTab.h"
#include "game/ui/lobby/LobbyPage.h"

namespace shop {

/// The game's own page. While an item's popup is open, the lobby's header and footer make way for it.
class DarizeShopTab : public ShopTab {
public:
    /// Of the shop's screens, as `AreaHue` takes it.
    static constexpr float Hue = 84;

    static void Fill(launchpad::LobbyPage& page);

    void HideTab() override;

protected:
    void OnShopLootBoxDropsInfoPopupClosed(const Item& item) override;
    void OnShopItemPurchasePopupClosed(bool isSuccessful) override;
    void ShowShopItemPopup(const Item& item, ShopPurchaseState state, const Response& responseData) override;

private:
    void ShowBars(bool show);

    bool areBarsShown_ = true;
};

}
