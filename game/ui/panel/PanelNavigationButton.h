#pragma once

#include <string>

#include "engine/ui/Button.h"
#include "game/ui/panel/PanelType.h"

namespace ui {

/// Leads to a panel, or back when it has no target.
class PanelNavigationButton : public Button {
public:
    PanelType targetPanel = PanelType::None;
    /// By this name the scene gives the target.
    std::string panelTypeStr;
    bool hidePreviousPanel = true;
    /// The panel comes with the content.
    bool isInstantiable = false;

    void ChangeTarget(PanelType newTarget) { targetPanel = newTarget; }

    void OnCreated() override;

private:
    void Navigate();
};

}
