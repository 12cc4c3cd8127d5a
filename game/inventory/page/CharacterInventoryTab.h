#pragma once

#include "game/launchpad/lobby/LobbyPage.h"
#include "game/launchpad/tabs/LaunchpadTabControllerBase.h"

namespace inventory {

/// The lobby's page of what the player owns: champs, passes and gear.
class CharacterInventoryTab : public launchpad::LaunchpadTabControllerBase {
public:
    static void Fill(launchpad::LobbyPage& page);

    launchpad::LaunchpadTabType GetLaunchpadTabType() const override { return launchpad::LaunchpadTabType::Tab3; }
    UiPage GetUiPage() const override { return UiPage::CharacterInventory; }
    void ShowTab(const std::string& triggerSource) override;
    std::function<void()> GetTabInitializer(const Text& name) override;
};

}
