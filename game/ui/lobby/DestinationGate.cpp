/*
 * Makes a button's canvas group interactable when its panel can be opened or the registered lobby
 * has its page. LeadsTo sets one destination and leaves the other as it was.
 */
#include "game/ui/lobby/DestinationGate.h"

#include "engine/ui/CanvasGroup.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/panel/PanelManager.h"

namespace launchpad {

void DestinationGate::Check() {
    Ref<ILaunchpadPanel> lobby = ILaunchpadPanel::Registered();
    Owner().GetOrAdd<CanvasGroup>()->interactable = PanelManager::CanOpen(panel) || (lobby && lobby->HasTab(page));
}

void LeadsTo(const Ref<Component>& button, PanelType panel) {
    button->Owner().GetOrAdd<DestinationGate>()->panel = panel;
}

void LeadsTo(const Ref<Component>& button, UiPage page) { button->Owner().GetOrAdd<DestinationGate>()->page = page; }

}
