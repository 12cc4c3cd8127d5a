#pragma once

#include <vector>

#include "game/core/payment/RealWallet.h"
#include "game/settings/AccountPanel.h"
#include "game/settings/cash/ProductCashUI.h"

namespace ui {
struct Page;
}

namespace settings {

/// The player's cash balance and the amounts that he can add. A tap on one is reported; it starts no payment.
class WalletPanel : public AccountPanel {
public:
    Ref<Label> balanceText;
    Ref<ProductCashUI> featuredCashUI;
    std::vector<Ref<ProductCashUI>> cashUIButtons;

    static void Register();

    void Show() override;
    void Hide() override;
    static void HandleCashOptionTapped(const ProductCashItem& item, bool isNudgePack);

private:
    void Build(Page& page);
    void ShowBalance(const RealWallet& wallet);
    void FetchProductCashData();
    void UpdateUI();

    std::vector<ProductCashItem> products_;
    Subscription walletUpdates_;
};

}
