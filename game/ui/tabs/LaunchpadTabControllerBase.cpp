/*
 * Ties a page's coming and going to its sub-tabs: showing opens the chosen one, leaving forgets
 * it.
 */
#include "game/ui/tabs/LaunchpadTabControllerBase.h"

#include "game/ui/widgets/BlockScreen.h"

namespace launchpad {

void LaunchpadTabControllerBase::ShowTab(const std::string& triggerSource) {
    LaunchpadtabBase::ShowTab(triggerSource);
    OpenChosenTab();
}

void LaunchpadTabControllerBase::HideTab() {
    ForgetChoice();
    SelectedTabName = "";
}

void LaunchpadTabControllerBase::OnTabSelected(int index, const Text& name, bool available) {
    SubTabs::OnTabSelected(index, name, available);
    // Taps on unavailable sub-tabs block the screen too.
    BlockScreen(screenBlockDuration);
}

}
