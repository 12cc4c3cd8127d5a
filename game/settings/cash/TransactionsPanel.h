/*
 * Ties a wallet summary and a LedgerList into one account panel, and keeps the analytics and the
 * wallet subscription that its methods share.
 */
#pragma once

#include <string>

#include "game/settings/AccountPanel.h"
#include "game/settings/bi/TransactionsPanelBi.h"
#include "game/settings/cash/LedgerList.h"

namespace ui {
struct Page;
}

namespace settings {

/// The parts of the player's cash, and below them what went in and out.
class TransactionsPanel : public AccountPanel {
public:
    Ref<LedgerList> ledger;
    // Visible only while the ledger has entries.
    Ref<SceneObject> floatingButton;
    Ref<Label> depositsAmountText, winningsAmountText, bonusAmountText;

    static void Register();

    void Show() override;
    void Hide() override;
    void OnBack() override;
    void SetTriggerSource(const std::string& triggerSource) { triggerSource_ = triggerSource; }
    void OnAddMoneyPressed();

private:
    void Build(Page& page);
    void UpdateWalletData();
    void OnPage(const LedgerList::Entries&);

    std::string triggerSource_ = "settings";
    // Set from the start, so that Hide and OnBack have one to report to even before Show replaces
    // it.
    std::shared_ptr<TransactionsPanelBi> transactionsPanelBi_ = std::make_shared<TransactionsPanelBi>();
    // Held from Show to Hide.
    Subscription walletUpdates_;
};

}
