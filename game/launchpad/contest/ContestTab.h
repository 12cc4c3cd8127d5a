#pragma once

#include "engine/event/Query.h"
#include "engine/math/Bounds.h"
#include "engine/ui/ScrollView.h"
#include "game/launchpad/contest/ContestTabEvents.h"
#include "game/ui/tabs/LaunchpadtabBase.h"

namespace launchpad {

/// The lobby's page of contests: bands of cards, built once. The bands stand in no layout: each glides after a
/// placeholder that does.
class ContestTab : public LaunchpadtabBase {
public:
    using BattleEvent = gameContent::BattleEvent;

    // For the arena. Its button is hidden while nobody answers.
    static inline Global<Query<bool>> IsArenaAvailable;
    static inline Global<Event<>> OnArenaWanted;

    CardTemplate singlePlayEventTemplate = nullptr;
    std::vector<ContestTabEvents> contestTabEvents;
    /// The bands that are built; a later one stands above the earlier ones.
    std::vector<gameContent::PlacementLocation> placementLocations;
    Ref<SceneObject> placeHolderParent;
    std::optional<ContestTabEvents> dailyContestEventTab;
    Ref<ScrollView> scrollRect;
    Ref<Button> arenaButton;

    /// The pixels within which a card counts as seen.
    Bounds VisibleRegion;
    /// By their cards' indices.
    std::vector<std::shared_ptr<BattleEvent>> availableEvents;

    LaunchpadTabType GetLaunchpadTabType() const override { return LaunchpadTabType::Tab1; }
    UiPage GetUiPage() const override { return UiPage::EventSelection; }
    void ShowTab(const std::string& triggerSource) override;
    void HideTab() override;

    // For the cards.
    void EventSelected(std::shared_ptr<BattleEvent> event, int index);
    void OnRefreshLayout();
    /// A band shows while one of its events isn't over.
    void ShowEventHeader(gameContent::PlacementLocation placement);
    /// A hidden card of an event that comes at intervals shows again with its next occurrence.
    void CheckForIntervalBasedEvents();

    /// Collapses all bands.
    void RefreshEvents();

    void OnStart() override { Initialize(); }
    void OnEnabled() override;
    void OnAppPaused(bool paused) override;

private:
    void Initialize();
    void InitBand(const ContestTabEvents& band);
    void AddCard(const ContestTabEvents& band, const std::shared_ptr<BattleEvent>& event);
    const ContestTabEvents* GetContestTabEvent(gameContent::PlacementLocation placement) const;
    void OnEventHeaderClick(const ContestTabEvents& band, bool refresh);
    void AttachPlaceHolder(SceneObject& target);
    void SettleBands();
    Routine RefreshLayout();
    Routine RefreshChildLayouts();
    void ReviveCard(const Ref<ContestTabEvent>& card);
    Routine AwaitNewAttempts();
    void CheckForDailyCompletedMission();
    Routine SnapTo(Ref<SceneObject> card);

    bool isInitialized_ = false, allowParentLayoutRefresh_ = false;
    std::vector<Ref<ContestTabEvent>> intervalBasedEvents_;
    Running refreshing_, awaitingAttempts_;
    Subscription tournamentRefresh_;
    std::vector<Subscription> headerClicks_;
};

}
