/*
 * Asks for the lobby, and resets the panel stack only if it came out on top.
 */
#include "game/launchpad/lobby/ReturnToLobby.h"

#include "game/ui/panel/PanelManager.h"

namespace launchpad {

void ReturnToLobby() {
    PanelManager::ShowPanel(PanelType::LaunchpadPanel);
    if (PanelManager::TopPanel() == PanelType::LaunchpadPanel) PanelManager::ClearStackAndPush();
}

}
