/*
 * Connects the battle flow with the panel system: it registers the flow's panels, links the start
 * of a practice drill to analytics and hides panels on request.
 */
#include "game/battle/flow/FlowPanels.h"

#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/download/GameDowloadPanel.h"
#include "game/battle/flow/tutorial/TutorialPanel.h"
#include "game/battle/gameplay/screen/GamePlayPanel.h"
#include "game/battle/results/ResultPanels.h"
#include "game/battle/spare/SinglePlayGameTransitionScreen.h"
#include "game/fue/bi/FueBi.h"
#include "game/match/lesson/FueDrillPractice.h"
#include "game/ui/panel/PanelManager.h"

namespace battle {

namespace {

// A practice can begin outside any battle. Asking HasInstance first avoids reaching for a
// coordinator that doesn't exist, and the report then gets a null session.
void ReportPractice(const Text& tooltipText, const Text& stepName) {
    using Flow = BattleFlowCoordinator;
    const BattleSession* session = Flow::HasInstance() ? Flow::Instance()->battleSession.get() : nullptr;
    fue::FueBi().FueGameStart(session, tooltipText, stepName);
}

}

void RegisterFlowPanels() {
    GameDowloadPanel::Register();
    TutorialPanel::Register();
    GamePlayPanel::Register();
    RegisterResultPanels();
    SinglePlayGameTransitionScreen::Register();
    fue::FueDrillPractice::OnPracticeBegun->Add(&ReportPractice);
}

void LeavePanel(PanelType type) {
    // The availability is checked first so that HidePanel is never asked for a panel that isn't
    // loaded.
    if (PanelManager::CheckAvailability(type)) PanelManager::HidePanel(type, true, true);
}

}
