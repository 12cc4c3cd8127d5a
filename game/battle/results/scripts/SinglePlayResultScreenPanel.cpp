/*
 * Reports and pays out an event played alone, then offers ways out that also close the panel by
 * its type.
 */
#include "game/battle/results/scripts/SinglePlayResultScreenPanel.h"

#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/FlowPanels.h"

namespace battle {

void SinglePlayResultScreenPanel::Show() {
    if (!gameResultViewModel) return;
    SendViewOpenBi(false);
    GameResultScreenPanel::Show();
    UpdateProgressOfMissionEvent();
}

void SinglePlayResultScreenPanel::CreateRewardValues() {
    CreateOwnRewards();
    GameResultScreenPanel::CreateRewardValues();
}

void SinglePlayResultScreenPanel::NewGameClick() {
    SendNewGameBi(false);
    GameResultScreenPanel::NewGameClick();
}

void DarizeSinglePlayResultScreenPanel::NewGameClick() {
    SinglePlayResultScreenPanel::NewGameClick();
    // The view model is looked at again after the base has handled the click; if there is none
    // now, the panel is left here.
    if (!gameResultViewModel) LeavePanel(type);
}

void DarizeSinglePlayResultScreenPanel::ShowSelectMode() {
    // The panel is closed before the lobby is asked for its Playground page.
    OnBack();
    LeavePanel(type);
    (*BattleFlowCoordinator::OnLobbyPageWanted)(UiPage::Playground, "");
}

}
