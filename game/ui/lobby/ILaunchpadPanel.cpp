/*
 * Finds the lobby in the PanelManager's table under its own panel type.
 */
#include "game/ui/lobby/ILaunchpadPanel.h"

#include "game/ui/panel/PanelManager.h"

namespace launchpad {

Ref<ILaunchpadPanel> ILaunchpadPanel::Registered() {
    return PanelManager::GetRegisteredPanel<ILaunchpadPanel>(PanelType::LaunchpadPanel);
}

}
