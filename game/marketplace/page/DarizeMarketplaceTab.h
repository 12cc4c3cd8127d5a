#pragma once

#include "game/launchpad/lobby/LobbyPage.h"
#include "game/launchpad/tabs/LaunchpadTabControllerBase.h"

namespace marketplace {

/// The lobby's page where players sell champs and passes to each other.
class DarizeMarketplaceTab : public launchpad::LaunchpadTabControllerBase {
public:
    static void Fill(launchpad::LobbyPage& page);

    launchpad::LaunchpadTabType GetLaunchpadTabType() const override { return launchpad::LaunchpadTabType::Tab5; }
    UiPage GetUiPage() const override { return UiPage::Marketplace; }
    void ShowTab(const std::string& triggerSource) override;
    std::function<void()> GetTabInitializer(const Text& name) override;
};

}
