#pragma once

#include "game/profile/history/HistoryRow.h"

namespace api {
struct NetworkResponse;
}
namespace core {
class HourGlass;
}

namespace profile {

class MyProfileTab;

/// The player's matches on his profile page: those that still wait, then those that are over, the newest first. It
/// fetches the next page whenever the list's end is in sight.
class MatchHistoryUIHandler : public Component {
public:
    static constexpr int EntriesPerPage = 10;

    Ref<SceneObject> noMatchesView, withMatchesView;
    Ref<Label> noMatchesText;
    /// Each has its heading and its container.
    Ref<SceneObject> pendingSection, completedSection;
    Ref<SceneObject> pendingContainer, historyContainer;
    Ref<MyProfileTab> myProfileTab;
    Ref<HourGlass> hourGlass;

    Event<> OnLayoutRebuild;
    /// The first page has come.
    bool MatchHistoryFetched = false;

    /// In a column of the tab's scroll view.
    static Ref<MatchHistoryUIHandler> Make(SceneObject& parent, MyProfileTab& tab);

    int32_t MatchHistoryEntitiesCount() const { return static_cast<int32_t>(matches_.size()); }
    /// Each page is asked for once between two resets.
    void FetchData(bool showLoadingGear, bool isFirstTimeFetch);
    void ResetUI();
    void OnScrollRectValueChange(Vec2 position);

    void OnPlayAgainClicked(HistoryRow::Entry entry);
    /// Back from the tournament's screen.
    void ShowTab();
    /// The lobby's header and footer, if that screen has taken them: a match doesn't always lead back to it.
    void GiveBarsBack();

private:
    struct Match {
        HistoryRow::Entry entry;
        Ref<HistoryRow> row;
    };

    void OnResponse(const api::NetworkResponse& response);
    void ShowNoMatches(const char* text);
    void Add(UserMatchHistoryResponse entry);
    void Populate();
    void RebuildLayout();

    /// In the order of their arrival.
    std::vector<Match> matches_;
    int currentPage_ = 0, lastFetchedPage_ = -1;
    /// An answer counts only for the list that asked.
    int resets_ = 0;
    bool hasHiddenBars_ = false;
};

}
