#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/event/Event.h"
#include "game/gameContent/data/Repetition.h"

// A namespace of its own keeps the name apart from the engine's.
namespace gameContent::model {

/// Something that the server offers for a time. The first repetition decides; without one it is over.
struct Event {
    int32_t id = 0;
    Text eventDescription;
    /// Seconds for which it is announced, and for which its results show.
    int32_t extraTimeBeforeStart = 0, extraTimeAfterEnd = 0;
    std::vector<std::string> enabledCountryCodes;
    /// The rule that says to whom it is offered.
    Text jsonLogicFilters;
    /// A JSON array of what a player needs to enter.
    Text unlockLogic;
    Text eventCategory;
    bool forceInvisible = false;
    Text backgroundImageUrl;
    Text title;
    std::optional<int64_t> resultDelayDuration;
    Text appId;
    std::vector<Repetition> repetitions;
    Text currencyCode;

    /// What `GetEventStatus` found last. It changes only when somebody asks.
    std::optional<EventDisplayStatus> eventDisplayStatus;
    engine::Event<EventDisplayStatus, bool> OnEventStatusChanged;

    EventDisplayStatus GetEventStatus();
    /// When the status changes next, or `Repetition::Never`.
    int64_t GetMinimumTime() const;
    /// "Starts in 05m 07s", "Ends in 3d", "Event Ended" or nothing.
    std::string GetRemainingTimeText(bool uppercase);
    /// "1d 02h 03m 04s"; empty when no change comes.
    std::string GetRemainingTime() const;
    /// Seconds until the current occurrence ends.
    int64_t CurrentEventResultTime() const;
    int64_t GetNextStartTime() const;
    std::string GetEventOccurenceId() const;
    /// The number of the occurrence that runs or is announced, from 0.
    int64_t GetEventHappenedTime() const;
    bool IsIntervalBasedEvent() const;
    int64_t GetStartTimeGap() const;
    // These two look at all repetitions.
    int64_t GetCurrentOrFutureStartTime(int64_t now) const;
    int64_t GetFirstStartTime() const;

private:
    const Repetition& Schedule() const;
};
RECORD(Event, id, eventDescription, extraTimeBeforeStart, extraTimeAfterEnd, enabledCountryCodes, jsonLogicFilters,
       unlockLogic, eventCategory, forceInvisible, backgroundImageUrl, title, resultDelayDuration, appId, repetitions,
       currencyCode, eventDisplayStatus)

}
