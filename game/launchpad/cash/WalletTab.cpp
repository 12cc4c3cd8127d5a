/*
 * Builds the lobby's wallet page and keeps its four amounts current. Fill makes the cards, hands
 * their labels to the tab and ties each button to a handler. FetchSummary then writes the amounts
 * when the page is enabled, when it is shown and on wallet updates until HideTab. The buttons lead
 * to the deposit panel, the ledger or the withdrawal popup, and those that open a panel report the
 * tap first.
 */
#include "game/launchpad/cash/WalletTab.h"

#include "game/bi/DepositsBi.h"
#include "game/core/payment/CurrencyUtility.h"
#include "game/settings/bi/SettingsViewBi.h"
#include "game/settings/cash/TransactionsPanel.h"
#include "game/settings/cash/WalletPanel.h"
#include "game/settings/cash/WithdrawPopup.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/lobby/DestinationGate.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/Wallet.h"

namespace launchpad {

using settings::SettingsViewBi;
using settings::TransactionsPanel;
using wallet_and_xp::Wallet;

namespace {

constexpr const char* TriggerSource = "wallet_tab";

struct AmountCard {
    Ref<Label> amount;
    Ref<Button> button;
};

// Returns just the two parts that change or react; the picture and the name stay as built. The
// "0.00" stands until FetchSummary finds a wallet.
AmountCard MakeAmountCard(SceneObject& list, const char* picture, const char* name, const char* action, Color color) {
    SceneObject& card = Row(list, {.gap = 20, .inset = 22, .color = Tone::Card()});
    Icon(card, picture, 76);
    SceneObject& texts = Share(Column(card, {.gap = 0}));
    Write(texts, name, Normal, Tone::Dim());
    return {WriteLine(texts, "0.00", Title, Tone::Gold()), FixSize(Tappable(card, action, color), {200, -1})};
}

}

void WalletTab::Fill(LobbyPage& page) {
    page.root.Add<WalletTab>([&](WalletTab& tab) {
        SceneObject& list = List(page.body, {.gap = 16});
        AmountCard balance = MakeAmountCard(list, "purse", "Total balance", "History", Tone::Accent());
        Write(list, "What it is made of", Normal, Tone::Dim());
        AmountCard deposits = MakeAmountCard(list, "cash", "Deposits", "Add money", Tone::Good());
        AmountCard winnings = MakeAmountCard(list, "trophy", "Winnings", "Withdraw", Tone::Accent());
        AmountCard bonus = MakeAmountCard(list, "gift", "Bonus", "Get bonus", Tone::Gold());
        tab.balanceAmountText = balance.amount;
        tab.depositsAmountText = deposits.amount;
        tab.winningsAmountText = winnings.amount;
        tab.bonusAmountText = bonus.amount;
        // The popup is made under the page's root and not in the list, so it is no row among the
        // cards.
        tab.withdrawPopup = settings::WithdrawPopup::Make(page.root);
        balance.button->onClick.Add(&tab, &WalletTab::OnBalanceClicked);
        deposits.button->onClick.Add(&tab, &WalletTab::OnDepositClicked);
        winnings.button->onClick.Add(&tab, &WalletTab::OnWinningsClicked);
        bonus.button->onClick.Add(&tab, &WalletTab::OnBonusClicked);
        // The winnings' button is left out here, since it opens a popup and no panel.
        LeadsTo(balance.button, PanelType::TransactionsPanel);
        LeadsTo(deposits.button, PanelType::WalletPanel);
        LeadsTo(bonus.button, PanelType::WalletPanel);
    });
}

// It is seen while it slides in, before it counts as shown.
void WalletTab::OnEnabled() { FetchSummary(); }

void WalletTab::ShowTab(const std::string& triggerSource) {
    UiManager::SetUiPage(UiPage::Wallet);
    LaunchpadtabBase::ShowTab(triggerSource);
    // The event tells only of later changes, so the amounts are also fetched right after. The
    // lambda holds a bare this, so the subscription must not outlive the tab; HideTab drops it by
    // assigning an empty one.
    walletUpdates_ = Wallet::OnWalletUpdatedEvent->Add([this](const RealWallet&) { FetchSummary(); });
    FetchSummary();
}

void WalletTab::HideTab() {
    LaunchpadtabBase::HideTab();
    walletUpdates_ = {};
}

void WalletTab::FetchSummary() {
    std::optional<RealWallet> wallet = Wallet::Instance()->GetWallet();
    // Without a wallet the labels keep their last text and do not fall back to zero.
    if (!wallet) return;
    // One symbol serves all four amounts: with "$", 12.5 is written as "$12.50".
    std::string symbol = CurrencyUtility::GetCurrencySymbol(wallet->currencyCode.Str());
    SetText(depositsAmountText, symbol + ToText(wallet->depositAmount, "N2"));
    SetText(winningsAmountText, symbol + ToText(wallet->winningsAmount, "N2"));
    SetText(bonusAmountText, symbol + ToText(wallet->bonusAmount, "N2"));
    SetText(balanceAmountText, symbol + ToText(wallet->Balance(), "N2"));
}

// Deposit and bonus both come here and open the same panel; only the reported option tells them
// apart.
void WalletTab::AddMoney(const char* option) {
    SettingsViewBi::Instance->SendSettingOptionClicked(option);
    PanelManager::ShowContentPanel(PanelType::WalletPanel, false);
    DepositsBi::Instance->SendViewOpenEvent("add_money_view", TriggerSource);
}

void WalletTab::OnWinningsClicked() { withdrawPopup->ShowIfEnoughIsWon(); }

void WalletTab::OnBalanceClicked() {
    SettingsViewBi::Instance->SendSettingOptionClicked("go_to_ledger");
    // The source can be set only once the ledger has loaded, and the callback allows for getting
    // none.
    auto onLoaded = [](Ref<TransactionsPanel> ledger) {
        if (ledger) ledger->SetTriggerSource(TriggerSource);
    };
    PanelManager::ShowContentPanel<TransactionsPanel>(PanelType::TransactionsPanel, false, {},
                                                      PanelManager::LastSibling, onLoaded);
}

void WalletTab::HandleCashOptionTapped(const ProductCashItem& product, bool isNudgePack) {
    settings::WalletPanel::HandleCashOptionTapped(product, isNudgePack);
}

}
