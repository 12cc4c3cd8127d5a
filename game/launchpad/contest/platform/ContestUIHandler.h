#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"
#include "game/launchpad/contest/ITournamentLobby.h"

namespace launchpad::platform {

/// A list of the tournaments, each of which leads to its lobby.
class ContestUIHandler : public Component {
public:
    using Tournament = std::shared_ptr<gameContent::BattleEvent>;

    /// For the tournament lobby; its owner sets it.
    ITournamentLobby::OnStart EventStartClicked;
    Ref<SceneObject> entryListHolder, tournamentEntryHeader;
    /// Makes a row in the holder. Without it the list stays empty.
    std::function<Ref<SceneObject>(SceneObject& holder, Tournament, std::function<void(Tournament)> onSelected)>
        tournamentEntry;

    /// Earlier rows stay.
    void FetchData(const std::string& triggerSource);
    void Clear();
    void EventSelected(Tournament tournament) { ShowTournamentLobby(std::move(tournament), false, EventStartClicked); }

private:
    std::vector<Ref<SceneObject>> addedEntries_;
};

}
