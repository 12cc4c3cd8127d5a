#pragma once

#include "game/inventory/champ/panel/CharacterInfoPanel.h"

namespace launchpad {
class LaunchpadPanel;
}

namespace character {

/// The champ's screen of this game. The lobby's page and its bars make room for it.
class DarizeCharacterInfoPanel : public CharacterInfoPanel {
public:
    Ref<launchpad::LaunchpadPanel> launchpadPanel;

    /// Its template.
    static void Register();

    void Show() override;
    void Hide() override;
    void OnCreated() override;

protected:
    void ShowStage(bool show) override;
};

}
