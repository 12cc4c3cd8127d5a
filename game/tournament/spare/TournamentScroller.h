#pragma once

#include "game/tournament/spare/TournamentResultListItem.h"
#include "game/ui/widgets/PinnedSelfList.h"

namespace tournament {

/// The places of a tournament that aren't on its podium. Where everybody can win there is no podium, and those without
/// a point stand below a line.
class TournamentScroller : public PinnedSelfList<TournamentResultListItem> {
public:
    /// Leaves room for the header.
    static constexpr float newTop = -120;

    // These may be absent.
    Ref<SceneObject> rankedSeparator, noRanked, winQualificationHeader;

    /// It takes the room that is left in the column.
    static Ref<TournamentScroller> Make(SceneObject& column);

    /// The lines are in the order of their places.
    void PopulateData(const std::vector<AsyncTournamentResult>& results, int maxPlayer, bool isAsyncWin);
    void ClearEntries();
    void ClickSelfRank();

private:
    void ShowMode(bool isAsyncWin);
    Ref<TournamentResultListItem> AddPlace(const AsyncTournamentResult* line, int index, bool isAsyncWin);
    void ShowPinnedRow() override;
    void UpdatePicture(TournamentResultListItem& row) override { row.ScrollUpdated(); }

    /// The list is long enough to pin the own row.
    bool foundSelf = false;
    std::optional<float> oldtop;
};

}
