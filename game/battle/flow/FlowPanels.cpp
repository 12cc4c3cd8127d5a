#include "game/battle/flow/FlowPanels.h"

#include "game/battle/bi/FueGameStart.h"
#include "game/battle/flow/download/GameDowloadPanel.h"
#include "game/battle/flow/tutorial/TutorialPanel.h"
#include "game/battle/gameplay/screen/GamePlayPanel.h"
#include "game/battle/results/ResultPanels.h"
#include "game/battle/spare/SinglePlayGameTransitionScreen.h"
#include "game/match/lesson/FueDrillPractice.h"
#include "game/ui/panel/PanelManager.h"

namespace battle {

void RegisterFlowPanels() {
    GameDowloadPanel::Register();
    TutorialPanel::Register();
    GamePlayPanel::Register();
    RegisterResultPanels();
    SinglePlayGameTransitionScreen::Register();
    fue::FueDrillPractice::OnPracticeBegun->Add(&FueGameStart);
}

void LeavePanel(PanelType type) {
    if (PanelManager::CheckAvailability(type)) PanelManager::HidePanel(type, true, true);
}

}
