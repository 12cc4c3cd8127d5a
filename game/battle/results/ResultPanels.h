#pragma once

#include <memory>

#include "game/Namespaces.h"
#include "game/ui/panel/PanelType.h"

namespace battle {

class ResultViewModelBase;

/// The results of a match of two, of a single player and of a tournament.
void RegisterResultPanels();

/// Over the panel that shows, which may be hidden for it. A result that can't be shown closes its battle.
void ShowResult(PanelType type, std::shared_ptr<ResultViewModelBase> viewModel, bool hidePreviousPanel = false);

}
