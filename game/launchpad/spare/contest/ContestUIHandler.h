#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"
#include "game/tournament/lobby/ITournamentLobby.h"
#include "game/tournament/spare/TournamentsListEntry.h"

namespace launchpad::platform {

/// A list of the tournaments, each of which leads to its lobby.
class ContestUIHandler : public Component {
public:
    using Tournament = std::shared_ptr<gameContent::BattleEvent>;

    /// For the tournament lobby; its owner sets it.
    ITournamentLobby::OnStart EventStartClicked;
    Ref<SceneObject> entryListHolder, tournamentEntryHeader;
    Ref<tournament::TournamentsListEntry> tournamentEntry;

    /// A list that takes the room that is left in the column.
    static Ref<ContestUIHandler> Make(SceneObject& column);

    /// Earlier rows stay.
    void FetchData(const std::string& triggerSource);
    void Clear();
    void EventSelected(Tournament tournament) { ShowTournamentLobby(std::move(tournament), false, EventStartClicked); }

private:
    std::vector<Ref<SceneObject>> addedEntries_;
};

}
