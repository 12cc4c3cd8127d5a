/*
 * Fills the holder with a row for each tournament and remembers the rows so that Clear can destroy
 * them. The header shows only if there are tournaments.
 */
#include "game/launchpad/contest/platform/ContestUIHandler.h"

#include "game/gameContent/StaticDataUseCase.h"
#include "game/ui/OptionalParts.h"

namespace launchpad::platform {

void ContestUIHandler::FetchData(const std::string&) {
    gameContent::EventList tournaments = gameContent::StaticDataUseCase::Instance()->GetGameEventsForTournament();
    addedEntries_.clear();
    SetVisible(tournamentEntryHeader, !tournaments.empty());
    if (!tournamentEntry) return;
    for (const Tournament& tournament : tournaments)
        addedEntries_.push_back(
            tournamentEntry(*entryListHolder, tournament, WhileAlive(this, &ContestUIHandler::EventSelected)));
}

void ContestUIHandler::Clear() {
    // The list is emptied before the first row is destroyed, so nothing can reach a destroyed row
    // through it.
    for (const auto& row : std::exchange(addedEntries_, {})) Destroy(row);
    EventStartClicked = nullptr;
}

}
