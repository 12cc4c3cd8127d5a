/*
 * Declares the lobby tab that shows the balance and the cash products. The public parts are set by
 * Fill, and the methods use most of them without a null check, so a tab has to come from there.
 */
#pragma once

#include "game/core/payment/RealWallet.h"
#include "game/settings/cash/ProductCashUI.h"
#include "game/settings/token/WalletAddress.h"
#include "game/ui/lobby/LobbyPage.h"
#include "game/ui/tabs/LaunchpadtabBase.h"

namespace shop::spare {

/// A page of the lobby with the player's money, the amounts that he can add, and the way to his token wallet.
class ShopTab : public launchpad::LaunchpadtabBase {
public:
    Ref<Label> balanceText;
    Ref<settings::WalletAddress> walletAddress;
    Ref<SceneObject> productPanel;
    // Its length is fixed by Fill; UpdateUI only shows, hides and refills them.
    std::vector<Ref<settings::ProductCashUI>> cashUIButtons;
    Ref<SceneObject> walletRedDot;

    static void Fill(launchpad::LobbyPage& page);

    launchpad::LaunchpadTabType GetLaunchpadTabType() const override { return launchpad::LaunchpadTabType::Tab3; }
    UiPage GetUiPage() const override { return UiPage::Wallet; }
    void ShowTab(const std::string& triggerSource) override;
    void HideTab() override;

    void FetchCurrentBalance();
    void FetchProductCashData();
    void ShowQELQWallet();

private:
    void OnWalletUpdated(const RealWallet& wallet);
    void ShowBalance(const RealWallet& wallet);
    void UpdateUI();

    // Without featured products, by rising amount; empty until the first answer.
    std::vector<ProductCashItem> products_;
    // Set from ShowTab to HideTab.
    Subscription walletUpdates_;
};

}
