#pragma once

#include "engine/scene/SceneObject.h"
#include "game/ui/panel/PanelType.h"
#include "game/ui/panel/UiPage.h"

namespace launchpad {

/// Keeps a button switched off unless the app has the panel, or the lobby the page, that it leads to. The button's own
/// `interactable` stays free for other reasons.
class DestinationGate : public Component {
public:
    PanelType panel = PanelType::None;
    UiPage page = UiPage::None;

    void OnEnabled() override { Check(); }
    void OnStart() override { Check(); }

private:
    void Check();
};

// Put a gate on a button.
void LeadsTo(const Ref<Component>& button, PanelType panel);
void LeadsTo(const Ref<Component>& button, UiPage page);

}
