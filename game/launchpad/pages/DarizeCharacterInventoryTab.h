/*
 * Declares the lobby's variant of the inventory tab, which adds to the base class a static builder
 * and the handling of header and footer around showing, hiding and closing.
 */
#pragma once

#include "game/inventory/page/CharacterInventoryTab.h"
#include "game/ui/lobby/LobbyPage.h"

namespace launchpad {
class LaunchpadPanel;
}

namespace inventory {

/// The inventory in this game's lobby.
class DarizeCharacterInventoryTab : public CharacterInventoryTab {
public:
    // Null until a ShowTab finds the registered panel.
    Ref<launchpad::LaunchpadPanel> launchpadPanel;

    static void Fill(launchpad::LobbyPage& page);

    void ShowTab(const std::string& triggerSource) override;
    void HideTab() override;

protected:
    void OnInfoPanelClose(UiPage page, bool gotoHome) override;
    void OnHomeButtonClicked() override;

private:
    void ShowBars();
};

}
