/*
 * Routes the device's back key into `GoBack` and reports the press as handled, even while the
 * panel is leaving.
 */
#include "game/profile/ProfilePanel.h"

#include "game/ui/panel/PanelManager.h"

namespace profile {

bool ProfilePanel::OnDeviceBack() {
    GoBack();
    return true;
}

void ProfilePanel::ListenToBackKey(bool listen) {
    // Asking for the current state again does nothing, which keeps registering and unregistering
    // in pairs.
    if (std::exchange(isListening_, listen) == listen) return;
    listen ? RegisterBackButtonListener() : UnregisterBackButtonListener();
}

void ProfilePanel::Leave() { PanelManager::HidePanel(type, true, true); }

}
