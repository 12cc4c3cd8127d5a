/*
 * Takes the player from a chosen event to the tournament lobby, or straight into the tournament
 * where that panel can't open. Only the direct way tests the event's lock here.
 */
#include "game/launchpad/contest/ITournamentLobby.h"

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

void LaunchTournamentPanel(std::shared_ptr<gameContent::BattleEvent> event) {
    CustomLogger::LogWarning(event->displayName + " selected!");
    if (PanelManager::CanOpen(PanelType::TournamentLobbyPanel)) {
        PanelManager::ShowContentPanel<ITournamentLobby>(
            PanelType::TournamentLobbyPanel, true, {}, PanelManager::LastSibling, [event](Ref<ITournamentLobby> lobby) {
                // The callback holds its own share of the event, which therefore lives until the
                // panel is shown.
                if (lobby) lobby->Initialize(event, &EventStartClicked);
            });
    } else if (!event->IsEventLocked()) {
        EventStartClicked(std::move(event));
    }
}

}
