#include "game/gameContent/events/ReturnToLobby.h"

#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/ui/panel/PanelManager.h"

namespace launchpad {

void ReturnToLobby() {
    PanelManager::ShowPanel(PanelType::LaunchpadPanel);
    if (PanelManager::TopPanel() != PanelType::LaunchpadPanel) return;
    // What was still up below the screen that he leaves would come back after his next match.
    for (const std::string& name : PanelManager::GetStack()) {
        const PanelType type = ParseEnum<PanelType>(name).value_or(PanelType::None);
        Ref<Panel> panel = PanelManager::GetRegisteredPanel(type);
        if (panel && panel->IsShowing && type != PanelType::LaunchpadPanel) PanelManager::HidePanel(type);
    }
    PanelManager::ClearStackAndPush();
    EventModeSelectHooks::LastSelectedBattle = nullptr;
}

}
