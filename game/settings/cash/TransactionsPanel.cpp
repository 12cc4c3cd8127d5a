/*
 * Shows deposits, winnings and bonus above the ledger, with a button that leads to adding money.
 * Show starts a new analytics object, subscribes to wallet updates and asks for the first page; a
 * page that arrives comes back through OnPage, which sets the floating button and reports the
 * page. Hide ends the subscription and empties the ledger, so the next Show begins at the first
 * page again.
 */
#include "game/settings/cash/TransactionsPanel.h"

#include "game/settings/cash/Cash.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/Wallet.h"

namespace settings {

using wallet_and_xp::Wallet;

void TransactionsPanel::Register() {
    RegisterPanel<TransactionsPanel>(PanelType::TransactionsPanel, "panels/transactions",
                                     {.title = "Transactions", .back = true},
                                     [](TransactionsPanel& panel, Page& page) { panel.Build(page); });
}

void TransactionsPanel::Build(Page& page) {
    SceneObject& parts = Row(page.body);
    auto part = [&](const char* name) {
        SceneObject& box = Share(Column(parts, {.gap = 0, .inset = 16, .color = Tone::Card(), .align = Align::Center}));
        WriteLine(box, name, Small, Tone::Dim());
        return WriteLine(box, "", Large, Tone::Gold());
    };
    depositsAmountText = part("Deposits");
    winningsAmountText = part("Winnings");
    bonusAmountText = part("Bonus");

    // Used twice, inside the view of an empty ledger and below the list. Both buttons run the same
    // handler.
    auto addMoney = [&](SceneObject& parent) {
        Ref<Button> button = Tappable(parent, "Add money", Tone::Good());
        button->onClick.Add(this, &TransactionsPanel::OnAddMoneyPressed);
        return &button->Owner();
    };
    ledger = LedgerList::Make(page.body);
    ledger->OnPage.Add(this, &TransactionsPanel::OnPage);
    Write(*ledger->noTransactionsSceneObject, "No transactions yet", Large);
    Write(*ledger->noTransactionsSceneObject, "Add money to play for cash prizes.", Normal, Tone::Dim());
    addMoney(*ledger->noTransactionsSceneObject);
    floatingButton = addMoney(page.body);
}

void TransactionsPanel::Show() {
    transactionsPanelBi_ = std::make_shared<TransactionsPanelBi>();
    AccountPanel::Show();
    // The view of an empty ledger has a button of its own, so the floating one shows only beside
    // entries.
    SetVisible(floatingButton, !ledger->IsEmpty());
    UpdateWalletData();
    walletUpdates_ = Wallet::OnWalletUpdatedEvent->Add([this](const RealWallet&) {
        UpdateWalletData();
        ledger->HandleWallUpdate();
    });
    ledger->FetchData();
}

void TransactionsPanel::UpdateWalletData() {
    // Without a wallet the labels keep what they had.
    if (auto wallet = Wallet::Instance()->GetWallet())
        ShowBalanceParts(*wallet, depositsAmountText, winningsAmountText, bonusAmountText);
}

void TransactionsPanel::OnPage(const LedgerList::Entries&) {
    SetVisible(floatingButton, !ledger->IsEmpty());
    ledger->ReportPage(*transactionsPanelBi_, triggerSource_);
}

void TransactionsPanel::OnAddMoneyPressed() {
    transactionsPanelBi_->SendAddMoneyClickEvent(ledger->IsEmpty(), ledger->Count(), "add_money");
    GoToAddMoney(UiPage::Wallet, "transactions");
}

void TransactionsPanel::OnBack() { transactionsPanelBi_->SendViewCloseEvent(ledger->IsEmpty(), ledger->Count()); }

void TransactionsPanel::Hide() {
    // Has to end before ClearRows: afterwards an update would make HandleWallUpdate request page 0
    // for a hidden panel.
    walletUpdates_ = {};
    AccountPanel::Hide();
    // Reads the ledger's count, so it comes before ClearRows.
    transactionsPanelBi_->SendAddMoneyClickEvent(ledger->IsEmpty(), ledger->Count(), "close");
    ledger->ClearRows();
}

}
