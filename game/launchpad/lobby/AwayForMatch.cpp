#include "game/launchpad/lobby/AwayForMatch.h"

#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/match/scene/MatchScene.h"
#include "game/ui/panel/PanelManager.h"

namespace launchpad {

bool IsAwayForMatch() {
    return battle::BattleFlowCoordinator::Instance()->IsUnderWay() || Scenes::Active().name == match::MatchScene::name;
}

Routine UntilBackFromMatch() {
    co_await Until([] { return !IsAwayForMatch() && PanelManager::TopPanel() != PanelType::None; });
    // The lobby comes first, then the screens that lay over it.
    for (int frame = 0; frame < 2; ++frame) co_await NextFrame();
}

}
