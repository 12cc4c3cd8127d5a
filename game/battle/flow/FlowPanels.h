#pragma once

#include "game/ui/panel/PanelType.h"

namespace battle {

/// Makes the panels of the download, the tutorial, the match and its results known to the app.
void RegisterFlowPanels();

/// Hides a panel, and takes it off the stack when it is on top. Nothing for one that was never loaded.
void LeavePanel(PanelType type);

}
