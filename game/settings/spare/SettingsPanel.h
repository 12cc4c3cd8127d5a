#pragma once

#include "engine/app/Global.h"
#include "game/settings/panel/SettingsPanelBase.h"

namespace ui {
struct Page;
}

namespace settings {
class WithdrawPopup;
}

namespace settings::platform {

/// The platform's settings, which also show the player's cash. No scene of this game has them.
class SettingsPanel : public SettingsPanelBase {
public:
    /// The ads service opens its own check of how it is built in.
    static inline Global<Event<>> OnAdsTestSuiteWanted;

    std::string TicketCurrencyType = "TICKET";
    Ref<WithdrawPopup> withdrawPopup;
    Ref<Label> depositsAmountText, winningsAmountText, bonusAmountText, balanceAmountText;

    static Ref<SettingsPanel> Make();

    void Show() override;
    void Hide() override;
    void OnDepositClicked() { AddMoney("add_money"); }
    void OnBonusClicked() { AddMoney("get_bonus_cash"); }
    void OnWinningsClicked();
    void OnBalanceClicked();
    void OnShareClicked() override;
    void OnLaunchISTestSuiteClicked() { (*OnAdsTestSuiteWanted)(); }

private:
    void Build(Page& page);
    void UpdateWalletData();
    void FetchSummary();
    void AddMoney(const char* option);
};

}
