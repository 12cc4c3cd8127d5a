#pragma once

#include "game/profile/tab/MyProfileTab.h"

namespace launchpad {
class LaunchpadPanel;
struct LobbyPage;
}

namespace profile {

/// The profile page of the game's lobby. It makes way for the champ's screen.
class DarizeProfileTab : public MyProfileTab {
public:
    Ref<launchpad::LaunchpadPanel> launchpadPanel;

    /// Builds the page.
    static void Fill(launchpad::LobbyPage& page);

    void ShowHeaderFooter(bool enable) override;
    void OnCreated() override;

private:
    void HandleCharacterInfoPanelShow();
    void HandleCharacterInfoPanelHide(UiPage uiPage, bool gotoHome);
};

}
