/*
 * Loads the match history page by page and keeps its rows sorted in two sections. FetchData() asks
 * for currentPage_; OnResponse() makes a row of each entry, moves on to the next page and has
 * Populate() put all rows in order. Scrolling to the end asks for more. lastFetchedPage_ stops a
 * page from being requested twice, and resets_ marks answers that a ResetUI() has made stale.
 * Playing a tournament again may hide the header and footer, which hasHiddenBars_ remembers until
 * they are given back.
 */
#include "game/profile/history/MatchHistoryUIHandler.h"

#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "game/character/EnumExtensions.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/presentation/HourGlass.h"
#include "game/profile/history/HistoryRows.h"
#include "game/profile/history/MatchHistoryUIEntity.h"
#include "game/profile/history/MatchHistoryUseCase.h"
#include "game/profile/history/PlayAgain.h"
#include "game/profile/tab/MyProfileTab.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/Turning.h"

namespace profile {

namespace {

constexpr const char* NoMatches = "No matches yet. Go and play one!";
constexpr const char* NotLoaded = "Your matches couldn't be loaded.";

/// Waiting matches, waiting tournaments, then all that is over; within each the newest first, and those without a time
/// last.
bool StandsAbove(const UserMatchHistoryResponse& one, const UserMatchHistoryResponse& other) {
    auto group = [](const UserMatchHistoryResponse& entry) {
        // A pending match gives 0, a pending tournament 1, and whatever is over 2, a finished
        // tournament included.
        return !entry.IsAsyncPendingMatch() ? 2 : entry.IsTournamentHistory() ? 1 : 0;
    };
    // An empty optional is less than one with a value, so ordering by "greater" puts entries
    // without a time at the end of their group.
    return group(one) != group(other) ? group(one) < group(other) : one.Timestamp > other.Timestamp;
}

// Hands back two objects: the section, which is shown or hidden together with its heading, and the
// container inside it, which takes the rows alone.
void AddSection(SceneObject& parent, const char* heading, Ref<SceneObject>& section, Ref<SceneObject>& container) {
    section = &Column(parent);
    Write(*section, heading, Normal, Tone::Dim());
    container = &Column(*section);
}

}

Ref<MatchHistoryUIHandler> MatchHistoryUIHandler::Make(SceneObject& parent, MyProfileTab& tab) {
    SceneObject& column = Column(parent);
    return column.Add<MatchHistoryUIHandler>([&](MatchHistoryUIHandler& list) {
        list.myProfileTab = &tab;
        Write(column, "Match history", Large);
        list.withMatchesView = &Column(column, {.gap = 16});
        AddSection(*list.withMatchesView, "In progress", list.pendingSection, list.pendingContainer);
        AddSection(*list.withMatchesView, "Completed", list.completedSection, list.historyContainer);
        list.noMatchesView = &Row(column, {.gap = 20, .inset = 22, .color = Tone::Card()});
        Icon(*list.noMatchesView, "Racket", 64);
        list.noMatchesText = Share(Write(*list.noMatchesView, NoMatches, Normal, Tone::Dim()));
        SceneObject& waiting = Centered(column);
        Icon(waiting, "hourglass", 72)->Owner().Add<Turning>();
        list.hourGlass = waiting.Add<HourGlass>();
        // Everything starts hidden; a fetch or a reset decides what is shown.
        for (SceneObject* view : {&waiting, &*list.withMatchesView, &*list.noMatchesView}) view->SetActive(false);
        tab.scrollRect->onChanged.Add(&list, &MatchHistoryUIHandler::OnScrollRectValueChange);
    });
}

// ---- fetching

void MatchHistoryUIHandler::FetchData(bool showLoadingGear, bool isFirstTimeFetch) {
    if (isFirstTimeFetch) SetVisible(noMatchesView, false);
    // The order matters: an inactive list returns before the exchange, so the page can still be
    // asked for later. With page 0 loaded, currentPage_ is 1 and lastFetchedPage_ 0: the first
    // call stores 1 and sends the request, and a second finds 1 and returns.
    if (!Owner().ActiveInHierarchy() || std::exchange(lastFetchedPage_, currentPage_) == currentPage_) return;
    if (showLoadingGear) hourGlass->Show(true);
    // The lambda keeps the number of resets at the time of asking. If ResetUI() runs before the
    // answer comes, the numbers differ and the rows of the old list aren't added to the new one.
    auto onResponse = [this, asked = resets_](const api::NetworkResponse& response) {
        if (asked == resets_) OnResponse(response);
    };
    MatchHistoryUseCase::Get()->GetUserMatchHistory(WhileAlive(this, onResponse), currentPage_, EntriesPerPage);
}

void MatchHistoryUIHandler::OnScrollRectValueChange(Vec2 position) {
    // This can fire many times near the end of the list; the page check in FetchData() keeps it to
    // one request per page.
    if (position.y <= 0.01f) FetchData(false, false);
}

// Also taken while another screen has hidden the lobby: the page wouldn't be asked for again.
void MatchHistoryUIHandler::OnResponse(const api::NetworkResponse& response) {
    hourGlass->Show(false);
    std::optional<MatchHistory> page = MatchHistoryUseCase::Read(response);
    if (!page) {
        ShowNoMatches(NotLoaded);
        return RebuildLayout();
    }
    for (UserMatchHistoryResponse& entry : *page) Add(std::move(entry));
    // An empty page marks the end: currentPage_ stays equal to lastFetchedPage_, so FetchData()
    // sends nothing more until a reset. Only an empty page 0 means that there are no matches at
    // all.
    if (!page->empty()) {
        ++currentPage_;
        Populate();
    } else if (currentPage_ == 0) {
        ShowNoMatches(NoMatches);
    }
    RebuildLayout();
    // Sent once after each reset, with the first page that could be read, even an empty one.
    if (!std::exchange(MatchHistoryFetched, true)) myProfileTab->SendEventOnSelfProfileOpen();
}

// ---- the rows

void MatchHistoryUIHandler::Add(UserMatchHistoryResponse received) {
    // The row and matches_ share this one entry, so sorting reads the same data that the row
    // shows.
    auto entry = std::make_shared<const UserMatchHistoryResponse>(std::move(received));
    Ref<HistoryRow> row = MakeHistoryRow(entry->IsAsyncPendingMatch() ? *pendingContainer : *historyContainer, entry);
    // Only rows of finished matches have the event; a pending row gives no such reference.
    if (auto finished = row.As<MatchHistoryUIEntity>())
        finished->OnPlayAgainClicked.Add(this, &MatchHistoryUIHandler::OnPlayAgainClicked);
    matches_.push_back({entry, row});
}

void MatchHistoryUIHandler::Populate() {
    std::vector<Match> sorted = matches_;
    // The sort is stable, so entries that compare equal keep the order in which they arrived.
    std::ranges::stable_sort(sorted, StandsAbove, [](const Match& match) -> auto& { return *match.entry; });
    // Sending each row to the end in turn leaves every container in sorted order. Rows never
    // change containers here, so the two sections don't mix.
    for (const Match& match : sorted) match.row->Owner().SetAsLastSibling();
    // Pending entries sort first, so the front tells whether there is a pending one and the back
    // whether there is a finished one. matches_ must not be empty, which OnResponse() ensures by
    // adding a page's rows before it calls this.
    SetVisible(pendingSection, sorted.front().entry->IsAsyncPendingMatch());
    SetVisible(completedSection, !sorted.back().entry->IsAsyncPendingMatch());
    SetVisible(noMatchesView, false);
    SetVisible(withMatchesView, true);
}

void MatchHistoryUIHandler::ShowNoMatches(const char* text) {
    SetText(noMatchesText, text);
    SetVisible(noMatchesView, true);
}

void MatchHistoryUIHandler::RebuildLayout() {
    ForceRebuild(Ref<SceneObject>(&Owner()));
    OnLayoutRebuild();
}

void MatchHistoryUIHandler::ResetUI() {
    ++resets_;
    // An answer still under way will be dropped and so can't hide the hourglass itself.
    hourGlass->Show(false);
    ShowNoMatches(NoMatches);
    SetVisible(withMatchesView, false);
    // matches_ is emptied in the same step, so it keeps no reference to a destroyed row.
    for (const Match& match : std::exchange(matches_, {})) Destroy(&match.row->Owner());
    currentPage_ = 0;
    // Differs from page 0, so the next FetchData() on an active list asks again.
    lastFetchedPage_ = -1;
    MatchHistoryFetched = false;
}

// ---- playing a tournament again

void MatchHistoryUIHandler::OnPlayAgainClicked(HistoryRow::Entry entry) {
    // The first callback leads back to the tab, the second hides the bars and notes that it did.
    // ShowTab() does nothing unless the second has run.
    PlayTournamentAgain(*entry, WhileAlive(this, &MatchHistoryUIHandler::ShowTab), WhileAlive(this, [this] {
        hasHiddenBars_ = true;
        myProfileTab->ShowHeaderFooter(false);
    }));
    AudioManager::Instance()->PlaySFX("Generic_Button");
}

void MatchHistoryUIHandler::ShowTab() {
    // A match may have led him to another page meanwhile.
    if (!hasHiddenBars_) return;
    GiveBarsBack();
    myProfileTab->ShowTab(EnumExtensions::ToBiString(UiPage::PreTourney));
}

void MatchHistoryUIHandler::GiveBarsBack() {
    // The flag is cleared as it is read, so the bars are given back once and further calls do
    // nothing.
    if (std::exchange(hasHiddenBars_, false)) myProfileTab->ShowHeaderFooter(true);
}

}
