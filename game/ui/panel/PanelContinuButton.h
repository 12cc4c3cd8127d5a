#pragma once

#include "engine/ui/Button.h"
#include "game/ui/panel/PanelManager.h"

namespace ui {

/// Lets the panel on top go on to what comes next.
class PanelContinuButton : public Button {
public:
    void OnCreated() override {
        Button::OnCreated();
        onClick.Add(this, &PanelContinuButton::Continue);
    }

private:
    void Continue() {
        if (Ref<Panel> panel = PanelManager::LastShownPanel()) panel->OnContinue();
    }
};

}
