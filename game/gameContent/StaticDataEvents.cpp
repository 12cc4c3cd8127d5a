// The lobby's lists of events, and which of them are new.

#include "game/common/logging/LogUtil.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/common/threading/Timer.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/abtest/ABTestHandler.h"
#include "game/gameContent/data/BattleEvent.h"

namespace gameContent {

using enum EventDisplayStatus;

namespace {

/// The events that a variant of the contest test shows, in their order.
struct ContestEventABData {
    // These ids come from the test's own data. The list stays empty when the player has no test or
    // the data lacks its key, and the filter then lets all events through.
    std::vector<int32_t> eventsIds;
};
RECORD((ContestEventABData, ExactCase), eventsIds)

const ServerABTestVariantData* ContestTest() {
    // Null means that the player is outside the test, so callers check it before they read the
    // variant.
    return ABTestHandler::Instance()->GetDataFor(RemoteConfig::CONTEST_EVENTS_FILTER_ABTEST);
}

// The list comes in by value, so erasing here leaves the caller's list as it was. The order of
// those that remain doesn't change.
template <class F>
EventList Those(EventList events, F belongs) {
    std::erase_if(events, [&](const auto& event) { return !belongs(*event); });
    return events;
}

/// Equal ones keep the server's order.
template <class F>
EventList SortedBy(EventList events, F keyOf) {
    // The empty braces stand for the usual "less than", so a smaller key comes first. A key may be
    // a pair, which is compared part by part.
    std::ranges::stable_sort(events, {}, [&](const auto& event) { return keyOf(*event); });
    return events;
}

/// Real fees first, then the smaller one; a fee without an amount before all that have one.
std::pair<int, std::optional<Decimal>> FeeKey(const BattleEvent& event) {
    // Pairs compare by their first part, so a real fee of 50 gives {0, 50} and still comes before
    // a virtual fee of 10 with {1, 10}. An event without any fee gets {1, Decimal()} and so
    // follows all real fees.
    if (event.entryFee()) return {0, event.entryFee()->Amount};
    return {1, event.virtualEntryFees().empty() ? Decimal() : event.virtualEntryFees().front().Amount};
}

/// None when the event isn't placed there.
std::optional<int32_t> PriorityAt(const BattleEvent& event, std::string_view placement) {
    // The first match in the event's own list decides. With an empty placement, an event that is
    // both daily and seasonal gets the priority of whichever is listed first.
    for (const auto& [location, priority] : event.placementDataList) {
        bool isPlayground = location == PlacementLocation::Daily || location == PlacementLocation::Seasonal;
        if (placement.empty() ? isPlayground : EnumName(location) == placement) return priority;
    }
    return std::nullopt;
}

bool Lists(const std::vector<std::string>& ids, const std::string& id) { return std::ranges::count(ids, id) > 0; }

/// Only the first copy leaves.
void MoveId(const std::string& id, std::vector<std::string>& from, std::vector<std::string>& to) {
    // The id is added even if it wasn't in the list it leaves, but never twice. It must not refer
    // to an element of either list, since both steps may move elements; the callers pass a copy of
    // their own.
    if (!Lists(to, id)) to.push_back(id);
    if (auto found = std::ranges::find(from, id); found != from.end()) from.erase(found);
}

// This flag is stored apart from the list of new ids: that list can grow without raising it.
void SetNewEventAdded(bool added) { ReaderWriter::SetBool(Constant::NEW_EVENT_ADDED, added); }

}

// ---- the lists

EventList StaticDataUseCase::SortEvents(EventList events, std::string_view placementLocation) {
    return SortedBy(std::move(events), [&](const BattleEvent& event) {
        // An event that isn't placed there counts as priority 1. Priority outweighs the fee: a
        // virtual fee at priority 1 comes before a real fee at priority 2, and fees are compared
        // only between equal priorities.
        return std::pair(PriorityAt(event, placementLocation).value_or(1), FeeKey(event));
    });
}

EventList StaticDataUseCase::GetGameEvents(std::string_view placementLocation) {
    // Each group is sorted on its own, so a high priority can't lift an upcoming event above a
    // live one. Events with other statuses, such as concluded, fall into no group and are left
    // out.
    EventList open, upcoming, ended;
    for (const auto& event : GetValidGameEvents()) {
        if (!PriorityAt(*event, placementLocation)) continue;
        // The status is read once, so that an event whose status changes meanwhile can't land in
        // two groups.
        EventDisplayStatus status = event->GetEventStatus();
        if (status == live) open.push_back(event);
        if (status == beforeStart) upcoming.push_back(event);
        if (status == result || status == resultPending) ended.push_back(event);
    }
    EventList all;
    for (const EventList* group : {&open, &upcoming, &ended})
        std::ranges::move(SortEvents(*group, placementLocation), std::back_inserter(all));
    return all;
}

EventList StaticDataUseCase::GetGameEventsFor(PlacementLocation placementLocation) {
    return GetGameEvents(EnumName(placementLocation));
}

EventList StaticDataUseCase::GetGameEventsFor(PlacementLocation placementLocation, bool isAsyncEnabled) {
    auto belongs = [&](const BattleEvent& event) {
        // The check for an empty list must come first, as the first placement is read right after
        // it. The sort below reads that placement unchecked and relies on this filter.
        return !event.placementDataList.empty() && event.placementDataList[0].placementLocation == placementLocation &&
               event.isAsyncEnabled == isAsyncEnabled;
    };
    return SortedBy(Those(GetValidGameEvents(), belongs), [](const BattleEvent& event) {
        // Here the fee outweighs the priority, the other way round from SortEvents.
        return std::pair(FeeKey(event), event.placementDataList[0].placementPriority);
    });
}

EventList StaticDataUseCase::GetGameEventsForTournament() {
    // Neither the placement nor the status matters here, so tournaments that haven't started are
    // in the list too.
    return SortedBy(Those(GetValidGameEvents(), std::mem_fn(&BattleEvent::isAsyncTournament)), FeeKey);
}

EventList StaticDataUseCase::GetMissionEvents() {
    // This order is also the order in which missions fall due: the stored progress is an index
    // into this list. A change of the sorting or of the filter changes which mission a stored
    // number means.
    return SortEvents(Those(GetValidGameEvents(), std::mem_fn(&BattleEvent::IsMissionEvent)),
                      EnumName(PlacementLocation::Mission));
}

EventList StaticDataUseCase::GetExpiredEvents() const {
    // This asks all events held, not the player's filtered ones. Whatever isn't live counts,
    // upcoming events included, and so does a live one that is forced invisible.
    return Those(BattleEvents,
                 [](BattleEvent& event) { return event.GetEventStatus() != live || event.forceInvisible; });
}

int32_t StaticDataUseCase::GetContestEventsABTestVariant() { return ContestTest() ? ContestTest()->VariantNo : -1; }

std::vector<int32_t> StaticDataUseCase::GetContestEventsABTestData() {
    ContestEventABData listed;
    // The value may be JSON itself or a text that holds JSON; a text is parsed first.
    if (const Json* data = ContestTest() ? ContestTest()->Data.Find("contestABTestData") : nullptr)
        TryReadJson(data->IsText() ? data->AsJson() : *data, listed);
    return listed.eventsIds;
}

EventList StaticDataUseCase::FilterEventBasedOnABTest(const EventList& events) {
    std::vector<int32_t> ids = GetContestEventsABTestData();
    // Without a variant or without ids the events pass unchanged. Ids that match no event are
    // another case: the result is then empty.
    if (GetContestEventsABTestVariant() == -1 || ids.empty()) return events;
    EventList listed;
    // The loop goes over the ids, not the events, so the variant's order wins. With ids 7, 9, 3
    // and events 3, 5, 7 the result is 7, 3.
    for (int32_t id : ids)
        if (auto found = std::ranges::find(events, id, &BattleEvent::id); found != events.end())
            listed.push_back(*found);
    return listed;
}

void StaticDataUseCase::filterBattleEvents() {
    // Despite its name this method removes nothing from any list. The counts start again from
    // zero, so it can run after each load without adding up.
    TotalRealCurrencyEventCount = TotalVirtualCurrencyEventCount = TotalFreeEventCount = 0;
    LockedRealCurrencyEventCount = LockedVirtualCurrencyEventCount = 0;
    LogUtil::Instance()->SendLog(fmt::format("[StaticDataUseCase] battle Events :: {}", BattleEvents.size()));
    for (const auto& event : GetValidGameEvents()) {
        bool isReal = event->entryFee() && event->entryFee()->AmountValue() > 0;
        bool isVirtual = !event->virtualEntryFees().empty() && event->virtualEntryFees()[0].AmountValue() > 0;
        // The lock is asked for only when there is a fee above zero. An event with both kinds of
        // fee counts in both totals, and when locked in both locked counts.
        bool isLocked = (isReal || isVirtual) && event->IsEventLocked();
        TotalRealCurrencyEventCount += isReal;
        LockedRealCurrencyEventCount += isReal && isLocked;
        TotalVirtualCurrencyEventCount += isVirtual;
        LockedVirtualCurrencyEventCount += isVirtual && isLocked;
        TotalFreeEventCount += event->IsFreeBattle();
    }
}

int StaticDataUseCase::GetMissionEventProgress() { return ReaderWriter::GetInt(Constant::USER_MISSION_PROGRESS); }

void StaticDataUseCase::OnMissionWon(int32_t eventId) {
    EventList missions = GetMissionEvents();
    int done = GetMissionEventProgress();
    // The progress is the number of missions won and so the index of the one due. With three
    // missions and a progress of 2, only the third one's id moves it to 3; after that the index is
    // past the end and no id changes it.
    if (done >= 0 && done < std::ssize(missions) && missions[done]->id == eventId)
        ReaderWriter::SetInt(Constant::USER_MISSION_PROGRESS, done + 1);
}

// ---- new events

void StaticDataUseCase::MarkNewEvents() {
    // This goes through all events held, so it needs no rule data and doesn't build the filtered
    // list.
    for (const auto& event : BattleEvents) {
        std::string id = std::to_string(event->id);
        // With an empty placement only daily and seasonal events have a priority, so an event
        // placed elsewhere never becomes new.
        if (Lists(lastSeenEventIds, id) || !PriorityAt(*event, "")) continue;
        NewEventIds.push_back(id);
        EventDisplayStatus status = event->GetEventStatus();
        // The id is listed as new in any case, but the flag goes up only for an event that can
        // still be shown. Events at intervals raise it later, when they open.
        if (status != notToDisplay && status != result && status != concluded && !event->IsIntervalBasedEvent())
            SetNewEventAdded(true);
    }
}

void StaticDataUseCase::checkNewEventNotfication() {
    MarkNewEvents();
    RunIntervalBasedEvents();
}

bool StaticDataUseCase::IsNewEvent(const std::string& id) const { return Lists(NewEventIds, id); }

void StaticDataUseCase::ClearNewEventId(std::string id) {
    // Only the seen ids are stored, so the move must come before the save.
    MoveId(id, NewEventIds, lastSeenEventIds);
    SaveLastSeenEventIds();
}

void StaticDataUseCase::ClearLastSeenEventId(std::string id) {
    // The way back: the event counts as new again, also after a restart, because the stored list
    // no longer has it.
    MoveId(id, lastSeenEventIds, NewEventIds);
    SaveLastSeenEventIds();
}

void StaticDataUseCase::ClearAllNewEvents() {
    // The exchange empties the new ids in the same step that hands them over, so no id stays
    // behind as new.
    std::ranges::move(std::exchange(NewEventIds, {}), std::back_inserter(lastSeenEventIds));
    SaveLastSeenEventIds();
    SetNewEventAdded(false);
}

// FetchBattlesData reads the list back under this same key, so both must change together.
void StaticDataUseCase::SaveLastSeenEventIds() const { ReaderWriter::SaveData("lastSeenEventIds", lastSeenEventIds); }

// ---- events that come at intervals

void StaticDataUseCase::RunIntervalBasedEvents() {
    // The empty placement stands for daily and seasonal events, so those placed only elsewhere get
    // no timer here.
    EventList events = Those(GetGameEvents(""), std::mem_fn(&BattleEvent::IsIntervalBasedEvent));
    CustomLogger::Log(fmt::format("RunIntervalBasedEvents {}", events.size()));
    for (const auto& event : events) AwaitNextOccurrence(*event);
}

void StaticDataUseCase::AwaitNextOccurrence(const BattleEvent& event) {
    // The first access makes an entry with both times at 0, which means that nothing is awaited or
    // announced yet.
    IntervalTimer& wait = intervalTimers_[event.id];
    int64_t now = TimeUtility::GetServerTime();
    // A timer that is due keeps its turn: two events may open in the same second.
    if (wait.start > wait.announced && wait.start <= now) return;

    // The timer's clock may be a moment ahead of the server's.
    int64_t start = event.GetNextStartTime();
    // If an occurrence at 1000 has just been announced and the event still names 1000 as its next
    // start, a gap of 600 makes it 1600. Without this step the same opening would be announced
    // twice.
    if (start == wait.announced) start += event.GetStartTimeGap();
    // No timer is set for a start that has passed, or for one at or after the end of the first
    // repetition. The event needs at least one repetition here.
    if (start <= now || start >= event.repetitions.front().repetitionKeyValueMap.GetEndTime()) return;

    CustomLogger::Log(
        fmt::format("Event : Found expired Interval based event with remaining time to activate : {}", start - now));
    if (!wait.timer) wait.timer = Timer::Get();
    // OnOccurrenceOpened copies this start into the announced one, so it must be set before the
    // timer can fire.
    wait.start = start;
    // The callback keeps the id and not the event, because a new load may replace the event
    // objects while the timer runs.
    wait.timer->DelayedExecute(static_cast<float>(start - now),
                               WhileAlive(this, [this, id = event.id] { OnOccurrenceOpened(id); }));
}

void StaticDataUseCase::OnOccurrenceOpened(int32_t id) {
    // This comes first, even if the event turns out to be gone: it frees the entry for the next
    // occurrence, which AwaitNextOccurrence would otherwise refuse as still due.
    intervalTimers_[id].announced = intervalTimers_[id].start;
    // A load or a new filtering may have removed the event since the timer was set; then nothing
    // is announced.
    std::shared_ptr<BattleEvent> event = FindValidGameEvent(id);
    if (!event || !event->IsIntervalBasedEvent()) return;
    SetNewEventAdded(true);
    // The seen ids aren't asked, so an event that the player already knows becomes new again with
    // each opening.
    if (!IsNewEvent(std::to_string(id))) NewEventIds.push_back(std::to_string(id));
    CustomLogger::Log("RunIntervalBasedEvents NEW_PLAYGROUND_EVENTS sent from RunIntervalBasedEvents");
    (*OnNewPlaygroundEvents)();
    // This event is asked directly, whatever its status is now, while the call after it covers
    // only those that the lobby lists.
    AwaitNextOccurrence(*event);
    RunIntervalBasedEvents();
}

}
