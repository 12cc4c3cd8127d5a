/*
 * Writes amounts of cash as text, fills the labels for the three parts of a balance, and leads the
 * player to the lobby's page for adding money.
 */
#include "game/settings/cash/Cash.h"

#include "game/bi/DepositsBi.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/WalletUtility.h"

namespace settings {

std::string CashText(Decimal amount, const Text& currencyCode) {
    return wallet_and_xp::WalletUtility::ConvertPrizeToString(amount, true, currencyCode.Str(), true, true);
}

// All three labels must be set, as none is checked. Each amount is written in the wallet's own
// currency.
void ShowBalanceParts(const RealWallet& wallet, const Ref<Label>& deposits, const Ref<Label>& winnings,
                      const Ref<Label>& bonus) {
    deposits->text = CashText(wallet.depositAmount, wallet.currencyCode);
    winnings->text = CashText(wallet.winningsAmount, wallet.currencyCode);
    bonus->text = CashText(wallet.bonusAmount, wallet.currencyCode);
}

void GoToAddMoney(UiPage page, const std::string& triggerSource) {
    // Else the screen that led here would stay below the lobby.
    PanelManager::PopPanelsTill(PanelType::LaunchpadPanel, true);
    PanelManager::ShowContentPanel(PanelType::LaunchpadPanel, true);
    // Looked up after the lobby's panel has been requested. If no lobby is registered, the change
    // of tab is skipped, but the view is still reported below.
    if (auto lobby = launchpad::ILaunchpadPanel::Registered()) lobby->NavigateToTab(page, triggerSource, true);
    DepositsBi::Instance->SendViewOpenEvent("add_money_view", triggerSource);
}

}
