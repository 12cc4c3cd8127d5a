/*
 * Lists the places of a tournament in a scrolling column, with a second copy of the own row that
 * can be pinned to an edge. PopulateData rebuilds everything: it clears the old rows, sets the
 * mode, adds a row per place, moves those with a score of 0 below the separator and returns to the
 * top. foundSelf, worked out at the end of that, gates both the pinned copy and the click that
 * scrolls to the own row.
 */
#include "game/tournament/spare/TournamentScroller.h"

#include "engine/ui/Layout.h"
#include "engine/ui/Widgets.h"
#include "game/tournament/Standings.h"
#include "game/tournament/spare/StandingsRows.h"
#include "game/ui/build/Build.h"

namespace tournament {

namespace {

constexpr int PlacesInSight = 7;
// Belongs to the 60 that Make takes off the pinned row's width: in a frame 720 wide, (720 - 60) *
// 1.09 is 719.4.
constexpr float PinnedScale = 1.09f;

SceneObject& Notice(SceneObject& parent, const char* text, float size, Color color) {
    SceneObject& notice = Row(parent, {.inset = 10, .align = Align::Center});
    WriteLine(notice, text, size, color);
    notice.SetActive(false);
    return notice;
}

}

Ref<TournamentScroller> TournamentScroller::Make(SceneObject& column) {
    SceneObject& area = Grow(MakeWidget<Rect>("Standings", column)->Owner());
    SceneObject& frame = Stretch(Column(area));
    return frame.Add<TournamentScroller>([&](TournamentScroller& list) {
        list.winQualificationHeader = &Notice(area, "Everybody who qualifies wins", Large, Tone::Gold());
        // The header is 120 high, just the room that ShowMode leaves above the list.
        ui::Pin(*list.winQualificationHeader, {0.5f, 1}, {700, -newTop});
        list.holder = &List(frame, {.gap = 8, .inset = 2});
        list.scrollView = list.holder->GetInParents<ScrollView>();
        list.scrollView->viewport = list.scrollView->Get<Rect>();
        list.entryTemplate = scripts::MakeStandingsRow(*list.holder, false);
        list.noRanked = &Notice(*list.holder, "Nobody has qualified", Normal, Tone::Dim());
        list.rankedSeparator = &Notice(*list.holder, "Not qualified", Small, Tone::Dim());

        list.userEntryOverlay = scripts::MakeStandingsRow(frame, true);
        Rect& pinned = *Stretch(list.userEntryOverlay->Owner()).Get<Rect>();
        // Scaled up, it is as wide as the others.
        pinned.sizeDelta = {-60, scripts::StandingsRowHeight};
        MakeTappable(pinned.Owner())->onClick.Add(&list, &TournamentScroller::ClickSelfRank);
    });
}

void TournamentScroller::PopulateData(const std::vector<AsyncTournamentResult>& results, int maxPlayer,
                                      bool isAsyncWin) {
    ClearEntries();
    ShowMode(isAsyncWin);
    // The lines are in order, so a first one without a rank means that none has one. The notice
    // also waits for the last place to be taken, as a later player might still qualify.
    bool nobodyHasAPlace = !results.empty() && results.front().Rank == AsyncTournamentResult::NoRank;
    SetVisible(noRanked, isAsyncWin && nobodyHasAPlace && std::ssize(results) == maxPlayer);

    std::vector<Ref<TournamentResultListItem>> pointless;
    // Beside a podium the list starts at index 3: 10 places give 7 rows. Indexes past the results
    // become open places.
    for (int index = isAsyncWin ? 0 : TournamentResultListItem::MAX_PODIUM_PLAYER; index < maxPlayer; ++index) {
        const AsyncTournamentResult* line = index < std::ssize(results) ? &results[index] : nullptr;
        auto row = AddPlace(line, index, isAsyncWin);
        if (line && line->Score == 0) pointless.push_back(row);
    }
    if (rankedSeparator) {
        // Each move goes to the end, so the separator goes first and the rows follow in their
        // order. Scores 5, 0, 3, 0 become 5, 3, separator, 0, 0.
        rankedSeparator->SetSiblingIndex(INT_MAX);
        for (const auto& row : pointless) row->Owner().SetSiblingIndex(INT_MAX);
    }
    foundSelf = SelfRow() && maxPlayer > PlacesInSight;
    // The new rows need their layout before a scroll position means anything, and OnScrolled has
    // to see them where they end up.
    UpdateCanvases();
    scrollView->SetVerticalPosition(1);
    OnScrolled();
}

void TournamentScroller::ShowMode(bool isAsyncWin) {
    Rect& rect = *Get<Rect>();
    // Kept from the first call, before it is overwritten. A top of -20 becomes -120 for the header
    // and can then return to -20.
    if (!oldtop) oldtop = rect.OffsetMax().y;
    rect.SetOffsets(rect.OffsetMin(), {rect.OffsetMax().x, isAsyncWin ? newTop : *oldtop});
    SetVisible(winQualificationHeader, isAsyncWin);
    SetVisible(rankedSeparator, isAsyncWin);
}

Ref<TournamentResultListItem> TournamentScroller::AddPlace(const AsyncTournamentResult* line, int index,
                                                           bool isAsyncWin) {
    bool isOwn = line && IsOwn(*line);
    auto row = AddRow(isOwn);
    row->Initialize(line, index, scrollView->viewport, isAsyncWin, false);
    if (isOwn) {
        // The overlay gets the same line, with its winnings on separate lines. Initialize turns it
        // on, so it is hidden again until ShowPinnedRow wants it.
        userEntryOverlay->Initialize(line, index, scrollView->viewport, isAsyncWin, true);
        SetVisible(userEntryOverlay, false);
    }
    return row;
}

void TournamentScroller::ShowPinnedRow() {
    if (!foundSelf) return;
    // The tween starts only when the row appears, so further calls while it is shown don't restart
    // it.
    if (!userEntryOverlay->Owner().ActiveSelf()) {
        SetVisible(userEntryOverlay, true);
        Tween::Scale(userEntryOverlay, PinnedScale, 0.25);
    }
    // Heights grow upwards: an own row lower than the view is pinned to the bottom edge, otherwise
    // to the top. Pivot and anchors move together, which keeps the whole row inside that edge.
    bool isBelow = SelfRow()->Place().Position().y < scrollView->viewport->Place().Position().y;
    Rect& pinned = *userEntryOverlay->Get<Rect>();
    pinned.pivot.y = pinned.anchorMin.y = pinned.anchorMax.y = isBelow ? 0 : 1;
    pinned.anchoredPosition.y = 0;
}

void TournamentScroller::ClickSelfRank() {
    if (foundSelf) ScrollToSelf(Ease::InOutCubic);
}

void TournamentScroller::ClearEntries() {
    ClearRows();
    userEntryOverlay->CleanUp();
    foundSelf = false;
    SetVisible(rankedSeparator, false);
    SetVisible(noRanked, false);
}

}
