/*
 * Lists the tournaments as rows cloned from one template entry. Make builds the header and the
 * template, FetchData clones and fills a row for each tournament, and a chosen row leads to
 * EventSelected. Clear destroys the rows of the latest fetch and drops the start callback.
 */
#include "game/launchpad/spare/contest/ContestUIHandler.h"

#include "engine/scene/Clone.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace launchpad::platform {

Ref<ContestUIHandler> ContestUIHandler::Make(SceneObject& column) {
    SceneObject& list = List(column, {.gap = 16});
    return list.Add<ContestUIHandler>([&](ContestUIHandler& handler) {
        handler.entryListHolder = &list;
        handler.tournamentEntryHeader = &WriteLine(list, "Tournaments", Large)->Owner();
        handler.tournamentEntry = tournament::TournamentsListEntry::Make(list);
    });
}

void ContestUIHandler::FetchData(const std::string&) {
    gameContent::EventList tournaments = gameContent::StaticDataUseCase::Instance()->GetGameEventsForTournament();
    addedEntries_.clear();
    SetVisible(tournamentEntryHeader, !tournaments.empty());
    for (const Tournament& tournament : tournaments) {
        auto card = Clone(tournamentEntry, entryListHolder);
        // EventSelected reads EventStartClicked only when it is called, so the owner may set that
        // after the rows are made.
        card->Initialize(tournament, WhileAlive(this, &ContestUIHandler::EventSelected));
        addedEntries_.push_back(&card->Owner());
    }
}

void ContestUIHandler::Clear() {
    // The member is emptied before the first row is destroyed, so it holds no dead rows meanwhile.
    for (const auto& row : std::exchange(addedEntries_, {})) Destroy(row);
    EventStartClicked = nullptr;
}

}
