/*
 * A click goes back when the target is None, and otherwise opens the target through the call that
 * fits where its panel comes from.
 */
#include "game/ui/panel/PanelNavigationButton.h"

#include "game/ui/panel/PanelManager.h"

namespace ui {

void PanelNavigationButton::OnCreated() {
    Button::OnCreated();
    // A given name replaces targetPanel, and one that matches no member gives None, so that button
    // leads back.
    if (!panelTypeStr.empty()) targetPanel = ParseEnum<PanelType>(panelTypeStr).value_or(PanelType::None);
    onClick.Add(this, &PanelNavigationButton::Navigate);
}

void PanelNavigationButton::Navigate() {
    if (targetPanel == PanelType::None)
        PanelManager::PrevPanel();
    else if (isInstantiable)
        PanelManager::ShowInstantiatablePanel(targetPanel, hidePreviousPanel);
    else
        PanelManager::ShowPanel(targetPanel, hidePreviousPanel);
}

}
