#pragma once

#include <memory>

#include "game/core/presentation/HourGlass.h"
#include "game/settings/cash/LedgerList.h"
#include "game/settings/token/QELStates.h"

namespace settings {

/// The token wallet's tab with the ledger.
class QELHistoryTransactions : public QELStates {
public:
    Ref<LedgerList> ledger;
    /// The currency's name takes the place of their "{0}".
    Ref<Label> noTransactionText, noTransactionSubText;
    Ref<HourGlass> showLoadingGear;

    /// Inactive, over its whole parent.
    static Ref<QELHistoryTransactions> Make(SceneObject& parent);

    void EnterState(const Text& triggerSource) override;
    void ExitState() override;
    void ClearData() override;

    void OnCreated() override;

private:
    void OnPage(const LedgerList::Entries& page);
    void EndWaiting();

    std::shared_ptr<TransactionsPanelBi> transactionsPanelBi_;
    Subscription walletUpdates_;
};

}
