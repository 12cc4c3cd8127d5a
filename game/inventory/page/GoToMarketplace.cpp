/*
 * Takes the player from a card's button to the market tab of the lobby. The tap is announced
 * first, then the screens on top are closed, and only then is the lobby asked to change its tab.
 */
#include "game/inventory/page/GoToMarketplace.h"

#include "game/character/EnumExtensions.h"
#include "game/character/model/References.h"
#include "game/gameContent/events/ReturnToLobby.h"
#include "game/ui/lobby/ILaunchpadFooter.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"

namespace inventory {

void GoToMarketplace::OnCreated() {
    goToMarketplaceButton->onClick.Add(this, &GoToMarketplace::SwitchToMarketplaceTab);
}

void GoToMarketplace::SwitchToMarketplaceTab() {
    (*OnGoToMarketplaceButtonClicked)();
    // Hides the panel only if it is on top, and tells whether it was. The order of the calls
    // therefore matters: the champ's screen has to go before a tournament lobby beneath it can
    // count as the top.
    auto leave = [](PanelType type) {
        bool isOnTop = PanelManager::TopPanel() == type;
        if (isOnTop) PanelManager::HidePanel(type, true, true);
        return isOnTop;
    };
    if (triggerSource == Gear) leave(PanelType::CharacterInfoPanel);
    auto references = *character::References::Instance;
    // The call to leave stands first in the condition, so the panel closes even when there are no
    // references.
    if (leave(PanelType::TournamentLobbyPanel) && references) references->BattleEventFilterSet = nullptr;

    auto lobby = launchpad::ILaunchpadPanel::Registered();
    // Without a market tab the way ends here, with the screens above already closed.
    if (!lobby || !lobby->HasTab(UiPage::Marketplace)) return;
    // The list of events may lie below the screens that have closed.
    if (PanelManager::TopPanel() != PanelType::LaunchpadPanel) launchpad::ReturnToLobby();
    lobby->NavigateToTab(UiPage::Marketplace, EnumExtensions::ToBiString(*UiManager::CurrentUiPage), true);
    auto footer = lobby->GetLaunchpadFooter();
    if (footer && !footer->IsVisible()) lobby->ShowFooter(false);
}

}
