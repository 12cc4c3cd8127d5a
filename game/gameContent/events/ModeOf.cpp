/*
 * Derives the mode of a battle event, and separately the mode whose icon stands for it, from its
 * first placement and its game mode.
 */
#include "game/gameContent/events/ModeOf.h"

#include <set>

#include "game/character/EnumExtensions.h"
#include "game/gameContent/data/BattleEvent.h"

namespace launchpad {

using gameContent::EventSelectModeType;

namespace {

// Ids of the events already logged as having no mode.
Global<std::set<int32_t>> EventsWithoutMode;

}

EventSelectModeType ModeOf(const gameContent::BattleEvent& event) {
    if (event.placementDataList.empty()) return EventSelectModeType::OneVsOne;
    gameContent::PlacementLocation first = event.placementDataList.front().placementLocation;
    try {
        return EnumExtensions::GetEventGameMode(first);
    } catch (const std::out_of_range&) {
        // The second part of the result is true just when the id is new, so repeated calls for one
        // event log a single line.
        if (EventsWithoutMode->insert(event.id).second)
            CustomLogger::Log(Fill("Event {0}: its first placement, {1}, names no mode", event.id, EnumName(first)));
        return EventSelectModeType::OneVsOne;
    }
}

EventSelectModeType IconModeOf(const gameContent::BattleEvent& event) {
    using enum EventSelectModeType;
    // Comes before the placement check, so a racket battle placed under Mission still gets a
    // battle icon.
    if (IsRacketBattle(event)) return event.IsMultiEntryTournament() ? BattleMultiEntry : Battle;
    const auto& places = event.placementDataList;
    bool isMission = !places.empty() && places.front().placementLocation == gameContent::PlacementLocation::Mission;
    return isMission ? Mission : ModeOf(event);
}

bool IsRacketBattle(const gameContent::BattleEvent& event) { return event.GetGameMode() == "racket_battle"; }

}
