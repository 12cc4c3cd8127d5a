/*
 * Runs the contest page. Initialize, reached from the start or the first showing, whichever comes
 * first, fills the bands with cards for the events of their placements, then opens the bands and
 * sets them in place. Enabling the page and returning from a pause look again at the daily contest
 * and at events between two occurrences; a timer brings the cards of the latter back. Layout
 * requests do nothing until the bands are built, which allowParentLayoutRefresh_ marks.
 */
#include "game/launchpad/contest/ContestTab.h"

#include "engine/input/Screen.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Widgets.h"
#include "game/authentication/UserService.h"
#include "game/battle/bi/PlaygroundBi.h"
#include "game/battle/flow/StartLobbyBattle.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/threading/Timer.h"
#include "game/core/platform/Engagement.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/NewEntries.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/launchpad/contest/EventMission.h"
#include "game/launchpad/contest/TournamentEvent.h"
#include "game/launchpad/effects/LerpToPlaceholder.h"
#include "game/launchpad/effects/PlayTransparentEffect.h"
#include "game/launchpad/effects/ReplicateHeight.h"
#include "game/profile/history/MatchHistoryUseCase.h"
#include "game/tournament/lobby/ITournamentLobby.h"
#include "game/ui/OptionalParts.h"

namespace launchpad {

using gameContent::EventDisplayStatus;
using gameContent::PlacementLocation;
using gameContent::StaticDataUseCase;

namespace {

constexpr int HistoryPageSize = 25;
constexpr double SnapSeconds = 1;

gameContent::EventList EventsAt(PlacementLocation placement) {
    return StaticDataUseCase::FilterEventBasedOnABTest(StaticDataUseCase::Instance()->GetGameEventsFor(placement));
}

void LogInterval(const std::string& news) { CustomLogger::Log("[IntervalBasedEvent] : Interval based event " + news); }

// True for an event that is over for now but starts again before its first repetition entry ends.
// It reads that entry, so the event must have one; only cards of interval-based events are asked.
bool IsBetweenOccurrences(gameContent::BattleEvent& event) {
    using enum EventDisplayStatus;
    EventDisplayStatus status = event.GetEventStatus();
    return (status == notToDisplay || status == result || status == concluded) &&
           event.GetNextStartTime() < event.repetitions.front().repetitionKeyValueMap.GetEndTime();
}

/// True once in each of the server's days.
bool TakeTodaysScroll() {
    // The stored launch time is read before and after the save: it differs only if the save wrote
    // a new one, so a second call on the same day gives false.
    Text last = ReaderWriter::GetData(Constant::APP_LAUNCH_TIME);
    TimeUtility::SaveFirstAppLaunchTimeForDay();
    return ReaderWriter::GetData(Constant::APP_LAUNCH_TIME) != last;
}

// Sets both flags for a user whose profile is already complete; without a user, or with an
// incomplete profile, they stay as they are.
void MarkProfileRewarded() {
    auto user = authentication::UserService::RetrieveUser();
    if (!user || !user->IsProfileComplete()) return;
    for (const char* key : {"PROFILE_REWARD_AWARDED", "SHOWN_REWARD_POPUP"}) ReaderWriter::SetBool(key, true);
}

}

void ContestTab::ShowTab(const std::string& triggerSource) {
    LaunchpadtabBase::ShowTab(triggerSource);
    PlaygroundOrContestOpenEvent("contest", nullptr, "", "", "").Send();
    // Held only while the tab is shown; HideTab drops it by assigning an empty subscription.
    tournamentRefresh_ = TournamentEvent::refreshLayout->Add([this] { OnRefreshLayout(); });
    scrollRect->sensitivity = 1;
    scrollRect->decelerationRate = 0.4f;
    Initialize();
    MarkProfileRewarded();
    (*Engagement::Current)->ShowInApp({"Contests"});
}

void ContestTab::HideTab() {
    tournamentRefresh_ = {};
    LaunchpadtabBase::HideTab();
}

// Also called by AwaitNewAttempts, not just by the engine. Before Initialize has run there are no
// cards, so both checks find nothing to do, which is why Initialize repeats them.
void ContestTab::OnEnabled() {
    SetVisible(arenaButton, (*IsArenaAvailable)().value_or(false));
    CheckForDailyCompletedMission();
    CheckForIntervalBasedEvents();
    StaticDataUseCase::Instance()->FetchEntryFeeData();
    StartRoutine(awaitingAttempts_, AwaitNewAttempts());
}

// Another day may have begun meanwhile.
void ContestTab::OnAppPaused(bool paused) {
    if (paused) return;
    CheckForDailyCompletedMission();
    CheckForIntervalBasedEvents();
}

// A card passes its event to open the tournament panel, or null to play the event at its index. In
// the second case a locked event is ignored and a single-player one still goes to the panel; the
// rest start a lobby battle.
void ContestTab::EventSelected(std::shared_ptr<BattleEvent> event, int index) {
    if (event) return LaunchTournamentPanel(std::move(event));
    event = availableEvents.at(index);
    if (event->IsEventLocked()) return;
    if (event->IsSinglePlayerBattleEvent()) return LaunchTournamentPanel(std::move(event));
    battle::StartLobbyBattle(std::move(event), "contest");
}

// ---- bands

void ContestTab::Initialize() {
    // Both OnStart and ShowTab come here, and a second pass would add every card and click handler
    // again.
    if (std::exchange(isInitialized_, true)) return;
    const Screen& screen = *Screen::Current;
    VisibleRegion = Bounds::Around({screen.width / 2, screen.height / 2, 0}, {screen.width, screen.height * 0.8f, 0});
    if (arenaButton) arenaButton->onClick.Add(+[] { (*OnArenaWanted)(); });
    for (PlacementLocation placement : placementLocations)
        if (const ContestTabEvents* band = GetContestTabEvent(placement)) InitBand(*band);
    CheckForIntervalBasedEvents();
    // A band whose arrow stands at 0 counts as closed, so this simulated click opens it.
    for (const ContestTabEvents& band : contestTabEvents) OnEventHeaderClick(band, false);
    SettleBands();
    // Set only now, so that the folding above starts no layout routines while the bands are still
    // being placed.
    allowParentLayoutRefresh_ = true;
    CheckForDailyCompletedMission();
}

const ContestTabEvents* ContestTab::GetContestTabEvent(PlacementLocation placement) const {
    auto band = std::ranges::find(contestTabEvents, placement, &ContestTabEvents::placementLocation);
    return band == contestTabEvents.end() ? nullptr : &*band;
}

// Without events the band stays hidden and gets neither placeholders nor cards. The click handler
// holds its own copy of the band.
void ContestTab::InitBand(const ContestTabEvents& band) {
    if (band.button)
        headerClicks_.push_back(band.button->onClick.Add([this, band] { OnEventHeaderClick(band, false); }));
    gameContent::EventList events = EventsAt(band.placementLocation);
    SetVisible(band.EventHeader, !events.empty());
    SetVisible(band.EventParent, !events.empty());
    if (events.empty()) return;
    // The cards' placeholder goes in before the header's: each new one becomes the first sibling,
    // so the header ends up above its cards.
    AttachPlaceHolder(*band.EventParent);
    if (band.EventHeader) AttachPlaceHolder(*band.EventHeader);
    for (const auto& event : events) AddCard(band, event);
}

void ContestTab::AddCard(const ContestTabEvents& band, const std::shared_ptr<BattleEvent>& event) {
    // A band that can't be folded marks its events to stay, so Fold keeps all their cards and
    // hides the button.
    if (!band.showButton) event->showOnCollapse = true;
    if (band.DailyContest) {
        // Set before the card is initialized, because the card's opening routine reads it to
        // decide on the daily reminder.
        event->IsDailyContest = true;
        if (!ReaderWriter::HasData(event->DailyLimitId())) ReaderWriter::SetInt(event->DailyLimitId(), 0);
    }
    // The order decides: an asynchronous tournament gets the tournament card even if it is
    // single-player too.
    CardTemplate make = event->isAsyncTournament()           ? band.tournamentTemplate
                        : event->IsSinglePlayerBattleEvent() ? singlePlayEventTemplate
                                                             : band.EventTemplate;
    // The index is the list's size before the event is appended, so it equals the event's
    // position: the third card gets 2 and its event lands in availableEvents[2]. Appending first,
    // or removing events later, would make EventSelected pick the wrong one.
    Ref<ContestTabEvent> card = make(*band.EventParent);
    card->Initialize(event, static_cast<int>(availableEvents.size()), WhileAlive(this, &ContestTab::EventSelected),
                     this);
    availableEvents.push_back(event);
    if (!event->IsIntervalBasedEvent()) return;
    LogInterval("added : " + event->displayName);
    intervalBasedEvents_.push_back(card);
}

void ContestTab::OnEventHeaderClick(const ContestTabEvents& band, bool refresh) {
    // A click flips the band: an open one collapses, a closed one opens. With refresh set it
    // collapses in either case.
    band.Fold(refresh || band.IsOpen());
    OnRefreshLayout();
    if (allowParentLayoutRefresh_ && ActiveAndEnabled()) StartRoutine(RefreshChildLayouts());
}

void ContestTab::RefreshEvents() {
    for (const ContestTabEvents& band : contestTabEvents) OnEventHeaderClick(band, true);
}

// Asks for the placement's events anew, so a card that has just retired takes its header along if
// it was the last one.
void ContestTab::ShowEventHeader(PlacementLocation placement) {
    const ContestTabEvents* band = GetContestTabEvent(placement);
    if (!band) return;
    // The list has none that are over or not announced yet.
    bool hasEvents = !EventsAt(placement).empty();
    SetVisible(band->EventHeader, hasEvents);
    SetVisible(band->EventParent, hasEvents);
    SetVisible(band->button, hasEvents);
}

// ---- layout

void ContestTab::AttachPlaceHolder(SceneObject& target) {
    Ref<Rect> place = MakeWidget<Rect>(target.name + "_placeHolder", *placeHolderParent);
    place->pivot = {0.5f, 1};
    place->Owner().SetAsFirstSibling();
    // The placeholder takes on the band's height and asks for a new layout through the callback,
    // while the band itself glides to wherever the list puts the placeholder.
    place->Owner().Add<ReplicateHeight>()->SetSource(target, WhileAlive(this, &ContestTab::OnRefreshLayout));
    target.GetOrAdd<LerpToPlaceholder>()->SetPlaceHolder(&place->Owner());
}

// New bands begin at their places.
void ContestTab::SettleBands() {
    // The order matters: the first update gives the bands their heights, the placeholders copy
    // them, the second update stacks the placeholders, and only then are their positions right for
    // the bands to jump to. Otherwise the bands would glide in from elsewhere.
    UpdateCanvases();
    for (const auto& height : placeHolderParent->GetAllInChildren<ReplicateHeight>()) height->OnFrame();
    UpdateCanvases();
    for (const auto& glider : Owner().GetAllInChildren<LerpToPlaceholder>())
        glider->Place().SetPosition(glider->placeholderTransform->transform.Position());
}

void ContestTab::OnRefreshLayout() {
    if (allowParentLayoutRefresh_ && ActiveAndEnabled()) StartRoutine(refreshing_, RefreshLayout());
}

Routine ContestTab::RefreshLayout() {
    co_await EndOfFrame();
    MarkForRebuild(placeHolderParent);
}

Routine ContestTab::RefreshChildLayouts() {
    // Two ends of frame, so the bands' own columns are marked one frame after the placeholder list
    // that RefreshLayout marks.
    co_await EndOfFrame();
    co_await EndOfFrame();
    for (const ContestTabEvents& band : contestTabEvents) MarkForRebuild(band.EventParent);
}

// ---- events that come again

void ContestTab::CheckForIntervalBasedEvents() {
    for (const auto& card : intervalBasedEvents_) {
        BattleEvent& event = *card->eventData;
        if (!IsBetweenOccurrences(event)) continue;
        // With a next start at 1000 and a server time of 940 the card is revived after 60.
        int64_t delay = event.GetNextStartTime() - TimeUtility::GetServerTime();
        LogInterval("found expired : " + event.displayName);
        LogInterval("found expired with remaining time to activate : " + ToText(delay));
        Timer::Get()->DelayedExecute(static_cast<float>(delay), WhileAlive(this, [this, card] { ReviveCard(card); }));
    }
}

// Its band may have gone with it.
void ContestTab::ReviveCard(const Ref<ContestTabEvent>& card) {
    // The card may have been destroyed while the timer ran.
    if (!card) return;
    for (const ContestTabEvents& band : contestTabEvents) {
        if (band.EventParent != card->Owner().Parent()) continue;
        SetVisible(band.EventHeader, true);
        SetVisible(band.EventParent, true);
    }
    // The card is made active before its transition is played, and the layout is refreshed once it
    // takes up room again.
    card->Owner().SetActive(true);
    if (auto fade = card->Get<PlayTransparentEffect>()) fade->PlayTransition(true);
    OnRefreshLayout();
    LogInterval("activated");
}

/// Another day may begin for the daily contest, too.
Routine ContestTab::AwaitNewAttempts() {
    // The events to wait for are listed by Initialize, so waiting earlier would watch an empty
    // list.
    co_await Until([this] { return isInitialized_; });
    co_await gameContent::UntilNewEntries(availableEvents);
    // OnEnabled starts this routine again, so the wait goes on for the next entries.
    OnEnabled();
}

void ContestTab::CheckForDailyCompletedMission() {
    if (!dailyContestEventTab) return;
    // Expired daily events lose their saved data before the cards below look up how often they
    // were played.
    for (const auto& event : StaticDataUseCase::Instance()->GetExpiredEvents())
        if (event->IsDailyContest) event->ClearSavedData();
    std::vector<Ref<ContestTabEvent>> cards = dailyContestEventTab->Cards();
    // Leaves before TakeTodaysScroll, so the day's one scroll isn't used up while there is no card
    // to scroll to.
    if (cards.empty()) return;
    for (const auto& card : cards) card->UncoverUnlessPlayed();
    if (TakeTodaysScroll()) StartRoutine(SnapTo(&cards.front()->Owner()));

    // The answer may come after a card is gone, so the handler keeps its own list and tests each
    // card. If the history can't be read, no mission changes.
    auto onHistory = [cards](const api::NetworkResponse& response) {
        auto history = profile::MatchHistoryUseCase::Read(response);
        for (const auto& card : cards)
            if (history && card && card->Mission) card->Mission->CheckDailyMissionStatus(*history, *card->eventData);
    };
    profile::MatchHistoryUseCase::Get()->GetUserMatchHistory(onHistory, 0, HistoryPageSize);
}

// To the middle of the view, as far as the list's ends allow.
Routine ContestTab::SnapTo(Ref<SceneObject> card) {
    // The card's distance below the top of the content. With 900 and a view 600 high the target
    // offset is 900 - 300 = 600; with 200 it would be -100, which is raised to 0.
    float below = scrollRect->content->Max().y - scrollRect->content->Place().ToLocal(card->transform.Position()).y;
    co_await NextFrame();
    UpdateCanvases();
    float from = scrollRect->Offset(1), to = std::max(below - scrollRect->ViewSize().y / 2, 0.0f);
    // Less than one unit away isn't worth a tween.
    if (std::abs(to - from) < 1) co_return;
    Tween::Value(from, to, SnapSeconds, [view = scrollRect](float offset) { view->SetOffset(1, offset); })
        .Target(scrollRect)
        .Ease(Ease::Linear);
}

}
