/*
 * Builds the event list and fills its cards. GetEvents gathers the events slot by slot, OnFilled
 * picks the one to recommend, and Draw dresses a card for its event, so the recommendation has to
 * be set before a card is drawn. Listening to the cards starts in Initialize and ends in Reset,
 * which OnDisabled runs when the list goes away. Drawing an event takes away its mark as new, and
 * leaving clears the remaining marks.
 */
#include "game/launchpad/events/select/EventModeSelectInfo.h"

#include <ranges>

#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/events/ModeOf.h"
#include "game/launchpad/events/select/Recommendation.h"
#include "game/ui/badges/NewNotificationHandler.h"

namespace launchpad {

using gameContent::BattleEvent;
using gameContent::EventList;
using gameContent::StaticDataUseCase;
using ModeType = EventModeSelectCard::ModeType;

namespace {

constexpr const char* MissionSlot = "mission";
// Counted in letters, not bytes; a title of exactly eight already gets the double-line card.
constexpr int LongTitle = 8;

EventList NextMission() {
    EventList missions = StaticDataUseCase::Instance()->GetMissionEvents();
    // The progress serves as an index: at 2 of 5 missions, missions[2], the third one, is next. A
    // negative progress, or 5 of 5, gives an empty list.
    int done = StaticDataUseCase::GetMissionEventProgress();
    return done >= 0 && done < std::ssize(missions) ? EventList{missions[done]} : EventList();
}

}

void EventModeSelectInfo::Initialize() {
    ListenToCards(true);
    EventListContent::Initialize();
    ReaderWriter::SetBool(Constant::NEW_EVENT_ADDED, false);
}

EventList EventModeSelectInfo::PlacedEvents() const { return StaticDataUseCase::Instance()->GetGameEvents(""); }

EventList EventModeSelectInfo::GetEvents() const {
    const auto& slots = StaticDataUseCase::Instance()->EventPlacementData;
    // Without placement slots the seasonal and daily events stand alone, and no mission is listed.
    if (!slots || slots->empty()) return GetSeasonalAndDailyEvents();
    EventList events;
    for (const auto& slot : *slots)
        std::ranges::move(ToLower(slot.Placement.Str()) == MissionSlot ? NextMission() : GetSeasonalAndDailyEvents(),
                          std::back_inserter(events));
    return events;
}

std::string EventModeSelectInfo::GetMissionEventsProgressText() {
    // Progress counts from zero, so 2 is shown as the third mission.
    return Fill("Mission {0}/{1}", StaticDataUseCase::GetMissionEventProgress() + 1,
                StaticDataUseCase::Instance()->GetMissionEvents().size());
}

// ---- the cards

std::string EventModeSelectInfo::CardTemplateName(bool hasLongTitle, int requirementCount) {
    // The count indexes this array directly, so it must lie between 0 and 3. A long title with two
    // requirements gives "EventCardDoubleLineDescriptionTwoRequirement".
    constexpr const char* Counts[] = {"None", "One", "Two", "Three"};
    return Fill("EventCard{0}LineDescription{1}Requirement", hasLongTitle ? "Double" : "Single",
                Counts[requirementCount]);
}

std::string EventModeSelectInfo::GetEventCardTemplateName(const BattleEvent& eventData) {
    // In UTF-8 the bytes that continue a letter have the form 10xxxxxx and are skipped: "Été"
    // takes five bytes but counts as three letters.
    auto beginsLetter = [](char byte) { return (byte & 0xC0) != 0x80; };
    return CardTemplateName(std::ranges::count_if(eventData.title.Str(), beginsLetter) >= LongTitle,
                            EventRequirements::CountOf(eventData));
}

std::string EventModeSelectInfo::TemplateFor(BattleEvent& event) const {
    event.InitLockCondition();
    return GetEventCardTemplateName(event);
}

void EventModeSelectInfo::OnFilled(const EventList& events) { recommended_ = RecommendedOf(events); }

void EventModeSelectInfo::Draw(EventModeSelectCard& card, const EventPtr& event) {
    auto icon = std::ranges::find(eventScreenIcon, IconModeOf(*event), &EventIcon::ModeType);
    if (icon != eventScreenIcon.end()) card.SetModeData(*icon);
    card.StandOut(event == recommended_);
    Bind(card, event);
    if (event->IsMissionEvent()) card.SetTimerOrMission(true, GetMissionEventsProgressText());
    StaticDataUseCase& data = *StaticDataUseCase::Instance();
    if (std::string id = ToText(event->id); data.IsNewEvent(id)) data.ClearNewEventId(id);
}

const char* EventModeSelectInfo::SectionOf(const BattleEvent& event) const {
    return event.IsDailyEvent() ? "daily" : "seasonal";
}

Routine EventModeSelectInfo::BringEventToFront(EventPtr battleEvent, bool bringToFront, OnCard onCardDrawn) {
    int index = PlaceOf(battleEvent);
    if (index >= 0) loopGridView->MoveTo(index);
    // The card may be drawn only some frames after the move, so the end of each frame is tried
    // until a second of game time has passed. After that the routine ends without calling
    // onCardDrawn.
    for (double limit = Time().GameTime() + 1; Time().GameTime() <= limit;) {
        co_await EndOfFrame();
        Ref<ListItem> item = loopGridView->ShownItem(index);
        if (!item) continue;
        Ref<EventModeSelectCard> card = item->Get<EventModeSelectCard>();
        card->BringToFront(bringToFront);
        if (onCardDrawn) onCardDrawn(card);
        co_return;
    }
}

// ---- leaving

void EventModeSelectInfo::Reset() {
    StopListeningToCards();
    ResetCards();
}

void EventModeSelectInfo::ResetCards() {
    for (const auto& card : ModeCards() | std::views::reverse)
        if (card) card->OnCardSeen();
}

void EventModeSelectInfo::OnDisabled() {
    Reset();
    EventListContent::OnDisabled();
    // A list that was never set up has shown nothing, so the marks of new events stay.
    if (!loopGridView || !loopGridView->Initialized()) return;
    StaticDataUseCase::Instance()->ClearAllNewEvents();
    // The home page came back while the list was sliding out, and still took them for new.
    NewNotificationHandler::Instance()->Notify(NewNotificationId::NEW_PLAYGROUND_EVENTS, false);
}

}
