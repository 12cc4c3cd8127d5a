#pragma once

#include <vector>

#include "engine/event/Event.h"
#include "engine/ui/list/ListView.h"
#include "game/settings/cash/TransactionItemRow.h"

namespace settings {

class TransactionsPanelBi;

/// The player's ledger as rows. It asks for each page once, the next one when its end is in sight, and stops at the
/// first that is empty or doesn't come.
class LedgerList : public Component {
public:
    using Entries = std::vector<wallet_and_xp::WalletLedgerEntry>;
    static constexpr int PageSize = 10;

    /// Its items are `TransactionItemRow`s.
    Ref<ListView> list;
    Ref<ScrollView> scrollRect;
    Ref<SceneObject> transactionsListSceneObject, noTransactionsSceneObject;
    /// Shows when not even the first page has come.
    Ref<SceneObject> failureText;

    /// With the page's entries, which are in the list by then.
    Event<const Entries&> OnPage;
    Event<> OnFailure;

    /// It takes the room that is left. Its view of an empty ledger is a column for the owner to fill.
    static Ref<LedgerList> Make(SceneObject& column);

    const Entries& Loaded() const { return walletLedgerEntries_; }
    int Count() const { return static_cast<int>(walletLedgerEntries_.size()); }
    bool IsEmpty() const { return walletLedgerEntries_.empty(); }

    void FetchData();
    void HandleWallUpdate();
    /// Back to before the first page. What is on its way is dropped.
    void ClearRows();
    /// While there is one page the view counts as opened, else as extended.
    void ReportPage(TransactionsPanelBi& analytics, const Text& triggerSource) const;

    void OnCreated() override { list->Init(0, WhileAlive(this, &LedgerList::RowAt)); }

private:
    void OnScrollRectValueChange(Vec2 position);
    void AddPage(Entries page);
    Ref<ListItem> RowAt(int index);

    Entries walletLedgerEntries_;
    int currentPageNumber_ = 0, lastFetchedPage_ = -1;
    int clearings_ = 0;
    bool hasGrown_ = false;
};

}
