/*
 * Connects the lobby's tab handling with the market's views. Fill creates the component and sets
 * its public fields, the overrides choose and open a view, and the private handlers answer buy
 * presses and late results while the page is shown.
 */
#pragma once

#include "game/inventory/champ/cards/Toast.h"
#include "game/marketplace/buy/MarketplaceItemPurchasePopupBase.h"
#include "game/ui/lobby/LobbyPage.h"
#include "game/ui/tabs/LaunchpadTabControllerBase.h"

namespace inventory {
class CharacterInventoryGearInfo;
}

namespace marketplace {
class CharacterMarketplaceChampsInfo;
class MarketplacePassesInfo;
}

namespace marketplace::platform {

/// The platform's market page. Beside champs and passes it has the player's own gear, and a sub-tab that is to come.
class ChampsMarketplaceTab : public launchpad::LaunchpadTabControllerBase {
public:
    Ref<CharacterMarketplaceChampsInfo> marketplaceChampsInfo;
    Ref<MarketplacePassesInfo> passesInfo;
    Ref<inventory::CharacterInventoryGearInfo> gearInfo;
    Ref<character::Toast> toast;
    Ref<SceneObject> topScreenToastParent;

    static void Fill(launchpad::LobbyPage& page);

    launchpad::LaunchpadTabType GetLaunchpadTabType() const override { return launchpad::LaunchpadTabType::Tab5; }
    UiPage GetUiPage() const override { return UiPage::Marketplace; }
    void ShowTab(const std::string& triggerSource) override;
    void HideTab() override;
    std::function<void()> GetTabInitializer(const Text& name) override;
    void InitializeTab(bool available, const std::function<void()>& initializer) override;

    void OnCreated() override;

private:
    void Open(const Ref<launchpad::ITabInfo>& view);
    void HandleBuyButtonClicked(const character::Item& record);
    void OnLateResult();

    // From the last buy press; the gear view receives it, and HideTab clears it.
    character::Item nftInfoForMarketplacePopup_;
    // Kept so that the next available tab can delete a toast that is still there.
    Ref<character::Toast> topScreenToastInstance_;
    // Set first in ShowTab and HideTab, so event handlers see the new value during the rest of the
    // switch.
    bool isShown_ = false;
};

}
