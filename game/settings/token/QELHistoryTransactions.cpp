/*
 * Shows the ledger of the token wallet and reports how the player views it. Entering clears old
 * rows, shows the loading sign, listens for wallet updates and asks the ledger for data. The
 * ledger answers through OnPage or OnFailure, and both take the loading sign away. ClearData ends
 * the listening and empties the rows, whether it is called by ExitState or by the wallet's back
 * button.
 */
#include "game/settings/token/QELHistoryTransactions.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/settings/bi/TransactionsPanelBi.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/bi/ShopFlowBi.h"

namespace settings {

namespace {

constexpr const char* TabName = "transaction_history";

void Report(const char* action, const char* value, const char* context, const LedgerList::Entries& entries) {
    launchpad::ShopFlowTransactionEvent(action, value, context, *UiManager::TriggerSource, entries).Send();
}

}

Ref<QELHistoryTransactions> QELHistoryTransactions::Make(SceneObject& parent) {
    SceneObject& box = Stretch(Column(parent));
    box.SetActive(false);
    return box.Add<QELHistoryTransactions>([&](QELHistoryTransactions& tab) {
        tab.ledger = LedgerList::Make(box);
        SceneObject& empty = *tab.ledger->noTransactionsSceneObject;
        tab.noTransactionText = Write(empty, "No {0} transactions yet", Large);
        tab.noTransactionSubText = Write(empty, "Each {0} that you win or spend is listed here.", Normal, Tone::Dim());
        tab.showLoadingGear = Pin(LoadingDots(box), {0.5f, 0.7f}, {120, 40}).Add<HourGlass>();
    });
}

void QELHistoryTransactions::OnCreated() {
    std::string currency = GameConfigManager::Instance->GetRealCurrencyDisplayName(true);
    // Replaces the templates by the finished text, so this works once per label; a second pass
    // would find no "{0}" left.
    for (const Ref<Label>& label : {noTransactionText, noTransactionSubText}) label->text = Fill(label->text, currency);
    ledger->OnPage.Add(this, &QELHistoryTransactions::OnPage);
    ledger->OnFailure.Add(this, &QELHistoryTransactions::EndWaiting);
}

void QELHistoryTransactions::EnterState(const Text& triggerSource) {
    // It may have been left without a word, and then has its pages still.
    ledger->ClearRows();
    if (showLoadingGear) showLoadingGear->Show(true);
    QELStates::EnterState(triggerSource);
    // Must exist before the fetch below, since OnPage uses it without a check.
    transactionsPanelBi_ = std::make_shared<TransactionsPanelBi>();
    Owner().SetActive(true);
    // The subscription lives in a member, so updates reach the ledger just between entering and
    // ClearData. Entering again replaces the old one instead of adding a second.
    walletUpdates_ =
        wallet_and_xp::Wallet::OnWalletUpdatedEvent->Add([this](const RealWallet&) { ledger->HandleWallUpdate(); });
    ledger->FetchData();
}

void QELHistoryTransactions::ExitState() {
    ClearData();
    Owner().SetActive(false);
}

void QELHistoryTransactions::ClearData() {
    // Sent first, because the report carries the loaded entries that ClearRows is about to drop.
    Report("view_gone", TabName, ViewName, ledger->Loaded());
    walletUpdates_ = {};
    ledger->ClearRows();
}

// The first report takes the entries of the page that has just come, the second what the ledger
// has loaded by now.
void QELHistoryTransactions::OnPage(const LedgerList::Entries& page) {
    Report("view_open", TabName, ViewName, page);
    EndWaiting();
    Report("state_change", "transactions_loaded", TabName, ledger->Loaded());
    ledger->ReportPage(*transactionsPanelBi_, *UiManager::TriggerSource);
}

// Also the answer to a failure, so the loading sign doesn't stay up when no page comes.
void QELHistoryTransactions::EndWaiting() {
    if (showLoadingGear) showLoadingGear->Show(false);
}

}
