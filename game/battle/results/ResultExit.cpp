/*
 * Gathers what decides where "continue" leads, then picks the way from it. `Of` asks the settings
 * and panels up front, so `Choose` needs only the fields and the event.
 */
#include "game/battle/results/ResultExit.h"

#include "game/battle/results/NewPlayer.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/tournament/pre/PreTourneyScreenPanel.h"
#include "game/ui/panel/PanelManager.h"

namespace battle {

ResultExit ResultExit::Of(const gameContent::BattleEvent* event, bool isStory) {
    return {.event = event,
            .isStory = isStory,
            .isNewPlayer = launchpad::IsNewPlayerWantedAtHome(),
            .switchesToHome = GameServices::RemoteConfig().GetBool(Constant::SWITCH_TO_HOME_SCREEN),
            .hasEventSelection = PanelManager::CanOpen(PanelType::EventModeSelectPanel),
            .hasTournamentLobby =
                PanelManager::CanOpen<tournament::PreTourneyScreenPanel>(PanelType::TournamentLobbyPanel)};
}

ResultExit::Way ResultExit::Choose() const {
    // A missing event must end here, since the lines below read it.
    if (!event || isStory || isNewPlayer || switchesToHome) return Way::Lobby;
    if (event->isFue || event->IsPlacedAt(gameContent::PlacementLocation::QuickPlay)) return Way::Lobby;
    // A tournament without its lobby falls back to the main lobby, even if the event selection
    // could open.
    if (event->IsMultiEntryTournament()) return hasTournamentLobby ? Way::TournamentLobby : Way::Lobby;
    return hasEventSelection ? Way::EventSelection : Way::Lobby;
}

}
