#include "game/launchpad/champ/DarizeCharacterInfoPanel.h"

#include "game/launchpad/lobby/LaunchpadHandler.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"

namespace character {

using launchpad::LaunchpadHandler;
using launchpad::LaunchpadPanel;

void DarizeCharacterInfoPanel::OnCreated() {
    launchpadPanel = LaunchpadPanel::Registered();
    if (launchpadPanel) CharacterSpawner = launchpadPanel->characterSpawner;
    CharacterInfoPanel::OnCreated();
}

void DarizeCharacterInfoPanel::Show() {
    // He stands on its stage, and it sleeps when another screen has led back here.
    if (launchpadPanel) launchpadPanel->Owner().SetActive(true);
    CharacterInfoPanel::Show();
    if (!launchpadPanel) return;
    launchpadPanel->HideFooter(true);
    launchpadPanel->HideHeader();
    // The champ stands behind the lobby's pages, too.
    launchpadPanel->HideTab(launchpadPanel->CurrentPage());
}

void DarizeCharacterInfoPanel::Hide() {
    CharacterInfoPanel::Hide();
    if (!launchpadPanel) return;
    launchpadPanel->ShowHeader();
    launchpadPanel->ShowFooter(true);
    // No other page shows the champ, and it would be painted behind each.
    ShowStage(launchpadPanel->CurrentPage() == UiPage::Playground);
}

void DarizeCharacterInfoPanel::ShowStage(bool show) {
    if (auto hub = *LaunchpadHandler::Instance) hub->ShowCharacter(show);
}

}
