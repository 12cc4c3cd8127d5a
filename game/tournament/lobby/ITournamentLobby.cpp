/*
 * Opens the lobby panel for a tournament and, once the panel has loaded, hands it the event and
 * what its start button should run. `LaunchTournamentPanel` does this with the start that leads
 * into the battle.
 */
#include "game/tournament/lobby/ITournamentLobby.h"

#include "game/battle/flow/BattleUtility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/panel/Panel.h"
#include "game/ui/panel/PanelManager.h"

namespace launchpad {

namespace {

void EventStartClicked(std::shared_ptr<gameContent::BattleEvent> event) {
    battle::BattleUtility::StartTournament(nullptr, std::move(event));
}

}

void ShowTournamentLobby(std::shared_ptr<gameContent::BattleEvent> event, bool hidePreviousPanel,
                         ITournamentLobby::OnStart onStart) {
    // Reads the event at once, so it must not be null.
    CustomLogger::LogWarning(event->displayName + " selected!");
    // Holds its own copies of the event and the start action, as the panel may finish loading
    // after this function returns. Without a panel nothing is started.
    auto onLoaded = [event, onStart](Ref<ITournamentLobby> lobby) {
        if (lobby) lobby->Initialize(event, onStart);
    };
    PanelManager::ShowContentPanel<ITournamentLobby>(PanelType::TournamentLobbyPanel, hidePreviousPanel, {},
                                                     PanelManager::LastSibling, onLoaded);
}

void LaunchTournamentPanel(std::shared_ptr<gameContent::BattleEvent> event) {
    ShowTournamentLobby(std::move(event), true, &EventStartClicked);
}

}
