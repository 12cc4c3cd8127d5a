/*
 * Fills a recycling list with event cards and keeps it up to date while it is open. The derived
 * list supplies the events, the template names and the drawing; this base keeps the filled events,
 * and the list view asks for items by their index in it. Returning events, status changes and the
 * app's resume lead to `AppendListView`, which refills the list. Taps arrive through an event that
 * all cards share and go on to the derived list's `TellChoice`.
 */
#include "game/launchpad/events/select/EventListContent.h"

#include "engine/routine/Calls.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/DoubleTap.h"
#include "engine/ui/Layout.h"
#include "game/common/threading/Timer.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/NewEntries.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/bi/GameEventClickEvent.h"
#include "game/launchpad/events/lock/EventLockInfoPopup.h"
#include "game/launchpad/events/select/EventModeSelectPanel.h"
#include "game/ui/panel/UiManager.h"

namespace launchpad {

using gameContent::BattleEvent;
using gameContent::EventList;
using enum gameContent::EventDisplayStatus;

// ---- opening and leaving

void EventListContent::Initialize() {
    // Set up once with no items, since a list can be opened again; the real count comes from
    // `FillList`.
    if (!loopGridView->Initialized()) loopGridView->Init(0, WhileAlive(this, &EventListContent::OnGetItemByItemIndex));
    // Stopped before the jump, or a fling left from the last visit could carry the list away from
    // its top.
    ScrollRect()->StopMovement();
    ScrollRect()->SetOffset(1, 0);
    FillList();
    RunIntervalBasedEvent();
    StartRoutine(layingOut_, LayOut());
    StartRoutine(followingEntries_, FollowEntries());
    HoldTouches();
}

/// A quick second tap was meant for what was there before, and PLAY takes its fee at once. Swipes still reach the list.
void EventListContent::HoldTouches() {
    // The old hold goes first: its callback gives touches back, which would undo the next lines if
    // it ran after them.
    holdingTouches_.Kill();
    auto group = ScrollRect()->content->Owner().GetOrAdd<CanvasGroup>();
    group->blocksTouches = false;
    // Unscaled, so a slowed or halted game clock can't prolong the hold. `OnKill` gives touches
    // back also when the hold is cut short, and the group is checked as it may be gone by then.
    holdingTouches_ = TweenSequence().AppendInterval(DoubleTap::Seconds).Unscaled().OnKill([group] {
        if (group) group->blocksTouches = true;
    });
}

/// Since the player was here, events with new entries for him may have begun.
Routine EventListContent::FollowEntries() {
    gameContent::StaticDataUseCase::Instance()->FetchEntryFeeData();
    // The events are asked for anew in each round, so ones placed since are followed too. The loop
    // has no end of its own and runs until its routine is stopped.
    for (;;) co_await gameContent::UntilNewEntries(PlacedEvents());
}

Routine EventListContent::LayOut() {
    co_await EndOfFrame();
    co_await EndOfFrame();
    for (const auto& box : rectTransformToRebuild) ForceRebuild(box);
    co_await EndOfFrame();
    // Read and cleared in one step, so later openings skip the pop-in and hand `OnLaidOut` a null.
    // If the routine is stopped before this point, the next opening still has its pop-in.
    bool popsIn = std::exchange(animateCards_, false);
    if (popsIn) AnimateOnShow();
    OnLaidOut(popsIn ? &cardsPopInSequence_ : nullptr);
}

void EventListContent::AnimateOnShow() {
    TweenSequence all;
    float delay = 0;
    // Hidden cards are passed over and take no delay: at 0.1 a card, three visible ones start at
    // 0, 0.1 and 0.2, even with a hidden one between them.
    for (const auto& card : modeCards_) {
        if (!card || !card->Owner().ActiveInHierarchy()) continue;
        card->InitializeAnimation();
        all.Insert(0, card->GetAnimationSequence(delay));
        delay += delayBetweenCardsPoppingIn;
    }
    cardsPopInSequence_ = all;
}

void EventListContent::OnAllModeCardsAnimationComplete() {
    for (const auto& card : modeCards_) card->PlayFinalAnimations();
}

void EventListContent::OnAppPaused(bool paused) {
    // Statuses may have moved on while the app was away. A hidden list needs nothing here, as
    // opening fills it.
    if (!paused && loopGridView->Initialized() && Owner().ActiveInHierarchy()) AppendListView();
}

void EventListContent::OnDisabled() {
    // The map is emptied before the timers end, so nothing that runs meanwhile finds a
    // half-cleared one. `Initialize` sets the timers again.
    for (const auto& [id, timer] : std::exchange(eventTimers_, {})) timer->EndDelayedExecuteTimer();
}

// ---- the cards

EventList EventListContent::Displayable(EventList events) {
    std::erase_if(events, [](const EventPtr& event) {
        auto status = event->GetEventStatus();
        // An event with a result keeps its card, unless it comes at intervals: that one leaves and
        // returns by its timer.
        bool isOver =
            status == notToDisplay || status == concluded || (status == result && event->IsIntervalBasedEvent());
        if (isOver) CustomLogger::Log("Event : Found expired  event");
        return isOver;
    });
    return events;
}

void EventListContent::AppendListView() {
    // `Initialize` calls `FillList` alone, because `FollowEntries` makes this request on opening.
    gameContent::StaticDataUseCase::Instance()->FetchEntryFeeData();
    FillList();
}

void EventListContent::FillList() {
    // Replaced before the list view hears of the new count, since it asks for items by their index
    // in here.
    events_ = GetEvents();
    OnFilled(events_);
    // Each card is then drawn once, and none that stays is left with its old event.
    loopGridView->ClearShown();
    loopGridView->SetCount(static_cast<int>(events_.size()));
}

Ref<ListItem> EventListContent::OnGetItemByItemIndex(int index) {
    if (index < 0 || index >= std::ssize(events_)) return {};
    EventPtr event = events_[index];
    Ref<ListItem> item = loopGridView->NewItem(TemplateFor(*event));
    Ref<EventModeSelectCard> card = item ? item->Get<EventModeSelectCard>() : nullptr;
    if (!card) return item;
    // Items are reused, so a card is noted at its first use alone; otherwise it would stand in
    // `modeCards_` several times.
    if (item->FirstUse()) modeCards_.push_back(card);
    Draw(*card, event);
    return item;
}

void EventListContent::Bind(EventModeSelectCard& card, const EventPtr& event) {
    // Must come before the listener is added below: it empties `OnEventStatusChanged`, which also
    // keeps a reused card from telling the list twice.
    card.Reset();
    card.Initialize(event, WhileAlive(this, &EventListContent::OnLockedEventClickedListener));
    if (event->IsIntervalBasedEvent()) card.OnEventStatusChanged.Add(this, &EventListContent::OnIntervalEventChanged);
}

int EventListContent::PlaceOf(const EventPtr& event) const {
    // Compares pointers, not ids: another object with the same id gives -1. `ScrollTo` goes by id
    // instead.
    auto place = std::ranges::find(events_, event);
    return place == events_.end() ? -1 : static_cast<int>(place - events_.begin());
}

void EventListContent::ScrollTo(int eventId) {
    auto event = std::ranges::find(events_, eventId, [](const EventPtr& one) { return one->id; });
    if (event != events_.end()) loopGridView->MoveTo(static_cast<int>(event - events_.begin()));
}

int EventListContent::IndexOfCard(const BattleEvent& battleEvent) const {
    auto card = std::ranges::find_if(modeCards_, [&](const auto& one) {
        return one && one->BattleEvent() && one->BattleEvent()->id == battleEvent.id;
    });
    return card == modeCards_.end() ? -1 : static_cast<int>(card - modeCards_.begin());
}

// ---- events that come at intervals

void EventListContent::RunIntervalBasedEvent() {
    for (const EventPtr& event : PlacedEvents()) {
        if (!event->IsIntervalBasedEvent() || event->GetEventStatus() == live) continue;
        AwaitReturn(*event);
    }
}

void EventListContent::AwaitReturn(const BattleEvent& event) {
    // With a next start at 1000, 60 extra and a server time of 700, the wait is 240 and the event
    // returns at 940. Nothing is armed for a moment that has passed.
    int64_t wait = event.GetNextStartTime() - event.extraTimeBeforeStart - TimeUtility::GetServerTime();
    if (wait <= 0) return;
    // An event that is awaited again gets the timer it already has, not a second one.
    std::shared_ptr<Timer>& timer = eventTimers_[event.id];
    if (!timer) timer = Timer::Get();
    timer->DelayedExecute(static_cast<float>(wait),
                          WhileAlive(this, &EventListContent::IntervalEventWaitTimeCompleted));
    CustomLogger::Log(Fill("Event : Found expired Interval based event with remaining time to activate : {0}", wait));
}

void EventListContent::IntervalEventWaitTimeCompleted() {
    RunIntervalBasedEvent();
    AppendListView();
}

/// In the next frame: the card that tells may be about to show another event, and others may tell the same.
void EventListContent::OnIntervalEventChanged() {
    if (!Owner().ActiveInHierarchy()) return;
    StartRoutine(refilling_, CallAfter(0, [this] {
                     // Timers are set before the refill, which replaces `events_` and may leave
                     // out the very event that has just ended.
                     for (const EventPtr& event : events_)
                         if (event->IsIntervalBasedEvent() && event->eventDisplayStatus != live) AwaitReturn(*event);
                     AppendListView();
                 }));
}

// ---- taps

void EventListContent::ListenToCards(bool alone) {
    // `alone` drops the listeners of everyone else too. Removing our own before adding it keeps a
    // repeated call from handling each tap twice.
    if (alone) *EventModeSelectCard::OnModeSelected = {};
    StopListeningToCards();
    EventModeSelectCard::OnModeSelected->Add(this, &EventListContent::OnModeSelected);
}

void EventListContent::StopListeningToCards() {
    EventModeSelectCard::OnModeSelected->Remove(this, &EventListContent::OnModeSelected);
}

void EventListContent::OnModeSelected(Chosen data, bool forceOpenPretourney) {
    // Reported first, while the card's index and the trigger source are still those of the tap.
    SendEventClickBI(*data->CurrentBattleEvent, "");
    OnEventChanged(data->CurrentBattleEvent);
    TellChoice(data, forceOpenPretourney);
}

void EventListContent::OnLockedEventClickedListener(Ref<EventModeSelectCard> eventCard,
                                                    Ref<EventLockedView> eventLockedView) {
    BattleEvent& event = *eventCard->BattleEvent();
    // A tap on an event without lock data shows no popup but is still reported.
    if (lockedTooltip && !event.EventLockDataList.empty()) lockedTooltip->ShowPopupAt(eventCard, eventModeSelectPanel);
    SendEventClickBI(event, eventLockedView->GetLockedText());
}

void EventListContent::SendEventClickBI(BattleEvent& battleEvent, const std::string& lockedText) const {
    if (!loopGridView->Initialized()) return;
    GameEventClickEvent(battleEvent, battleEvent.isAsyncTournament() ? "tournament" : "battle", "regular",
                        IndexOfCard(battleEvent), *UiManager::TriggerSource, SectionOf(battleEvent), lockedText)
        .Send();
}

}
