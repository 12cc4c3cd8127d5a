/*
 * Loads the player's ledger page by page into a scrolling list. Scrolling to the end or a wallet
 * update leads to FetchData, whose answer goes through AddPage into walletLedgerEntries_, and
 * RowAt fills rows from there. currentPageNumber_ is the next page to ask for and lastFetchedPage_
 * the last one asked for; while they are equal nothing more is requested. ClearRows takes all of
 * this back to the start.
 */
#include "game/settings/cash/LedgerList.h"

#include "engine/ui/Layout.h"
#include "game/settings/bi/TransactionsPanelBi.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"

namespace settings {

using wallet_and_xp::WalletLedgerEntry;

namespace {

constexpr float EndOfList = 0.01f;

/// Pages count from the newest entry, so a new one pushes the end of what is loaded onto the next page.
void DropRepeated(const LedgerList::Entries& loaded, LedgerList::Entries& page) {
    auto isSame = [](const WalletLedgerEntry& a, const WalletLedgerEntry& b) { return WriteJson(a) == WriteJson(b); };
    // Tries the longest overlap first: with a, b, c loaded and a page of b, c, d, the match comes
    // at count 2 and only d is left.
    for (auto count = std::ssize(page); count > 0; --count) {
        if (count > std::ssize(loaded) || !std::equal(loaded.end() - count, loaded.end(), page.begin(), isSame))
            continue;
        page.erase(page.begin(), page.begin() + count);
        return;
    }
}

}

Ref<LedgerList> LedgerList::Make(SceneObject& column) {
    SceneObject& box = Grow(Column(column));
    return box.Add<LedgerList>([&](LedgerList& list) {
        list.list = LongList(box, {.itemHeight = 120, .item = {.gap = 18, .inset = 18, .color = Tone::Card()}},
                             &TransactionItemRow::Fill);
        list.scrollRect = list.list->scroll;
        list.scrollRect->onChanged.Add(&list, &LedgerList::OnScrollRectValueChange);
        list.transactionsListSceneObject = &list.scrollRect->Owner();
        list.noTransactionsSceneObject = &Column(box, {.gap = 20, .inset = 48, .align = Align::Center});
        Icon(Centered(*list.noTransactionsSceneObject), "purse", 160);
        list.failureText = &Column(box, {.inset = 48, .align = Align::Center});
        Write(*list.failureText, "Your transactions couldn't be loaded. Please try again later.", Normal, Tone::Dim());
        list.ClearRows();
    });
}

// A page is marked as asked for before its answer comes, so scroll events in between don't ask
// twice. An empty page or a failure leaves both numbers equal, which ends the loading until
// ClearRows.
void LedgerList::FetchData() {
    if (std::exchange(lastFetchedPage_, currentPageNumber_) == currentPageNumber_) return;
    // An answer that was asked for before a ClearRows carries an older count and is ignored.
    auto add = [this, asked = clearings_](const Entries& page) {
        if (asked == clearings_) AddPage(page);
    };
    auto fail = [this, asked = clearings_] {
        if (asked != clearings_) return;
        SetVisible(failureText, IsEmpty());
        OnFailure();
    };
    wallet_and_xp::UserWalletUseCase::Instance()->FetchLedgerData(currentPageNumber_, PageSize, WhileAlive(this, add),
                                                                  WhileAlive(this, fail));
}

void LedgerList::HandleWallUpdate() {
    // AddPage reads this when a page arrives, so one that is already on its way is compared too.
    hasGrown_ = true;
    FetchData();
}

void LedgerList::OnScrollRectValueChange(Vec2 position) {
    if (position.y <= EndOfList) FetchData();
}

void LedgerList::AddPage(Entries page) {
    // Counted before repeats are dropped: a page made up of repeats has still come, and the one
    // after it has to be asked for next.
    if (!page.empty()) ++currentPageNumber_;
    if (hasGrown_) DropRepeated(walletLedgerEntries_, page);
    walletLedgerEntries_.insert(walletLedgerEntries_.end(), page.begin(), page.end());
    SetVisible(transactionsListSceneObject, !IsEmpty());
    SetVisible(noTransactionsSceneObject, IsEmpty());
    list->SetCount(Count());
    OnPage(page);
}

Ref<ListItem> LedgerList::RowAt(int index) {
    auto item = list->NewItem(LongListItem);
    item->Get<TransactionItemRow>()->Initialize(walletLedgerEntries_[index]);
    ForceRebuild(&item->Owner()); // long descriptions make it higher
    return item;
}

void LedgerList::ClearRows() {
    ++clearings_;
    currentPageNumber_ = 0;
    lastFetchedPage_ = -1;
    hasGrown_ = false;
    walletLedgerEntries_.clear();
    list->SetCount(0);
    for (const auto& view : {transactionsListSceneObject, noTransactionsSceneObject, failureText})
        SetVisible(view, false);
}

void LedgerList::ReportPage(TransactionsPanelBi& analytics, const Text& triggerSource) const {
    if (currentPageNumber_ == 1)
        analytics.SendViewOpenEvent(triggerSource, IsEmpty(), IsEmpty(), Count());
    else
        analytics.SendEventOnAdditionalTransactions(IsEmpty(), Count());
}

}
