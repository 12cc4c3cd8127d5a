#pragma once

#include "engine/ui/Label.h"
#include "game/ui/lobby/LobbyPage.h"
#include "game/ui/tabs/LaunchpadtabBase.h"

namespace core {
struct ProductCashItem;
}
namespace settings {
class WithdrawPopup;
}

namespace launchpad {

/// The lobby's page of the player's real money. Its amounts follow the wallet while it is shown.
class WalletTab : public LaunchpadtabBase {
public:
    Ref<Label> depositsAmountText, winningsAmountText, bonusAmountText, balanceAmountText;
    Ref<settings::WithdrawPopup> withdrawPopup;

    static void Fill(LobbyPage& page);

    LaunchpadTabType GetLaunchpadTabType() const override { return LaunchpadTabType::Tab3; }
    UiPage GetUiPage() const override { return UiPage::Wallet; }
    void ShowTab(const std::string& triggerSource) override;
    void HideTab() override;

    void OnDepositClicked() { AddMoney("add_money"); }
    void OnBonusClicked() { AddMoney("get_bonus_cash"); }
    void OnWinningsClicked();
    void OnBalanceClicked();
    /// For a list of amounts on the page.
    void HandleCashOptionTapped(const ProductCashItem& product, bool isNudgePack);

    void OnEnabled() override;

private:
    void FetchSummary();
    void AddMoney(const char* option);

    Subscription walletUpdates_;
};

}
