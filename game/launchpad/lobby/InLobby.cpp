#include "game/launchpad/lobby/InLobby.h"

#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/match/scene/MatchScene.h"
#include "game/splash/StartScene.h"
#include "game/ui/panel/PanelManager.h"

namespace launchpad {

bool IsInLobby() {
    const Scenes::Scene& scene = Scenes::Active();
    return authentication::UserService::IsRegisteredUser() && scene.index != splash::StartScene::Index &&
           scene.name != match::MatchScene::name && !battle::BattleFlowCoordinator::Instance()->IsUnderWay();
}

Routine UntilInLobby() {
    co_await Until([] { return IsInLobby() && std::ranges::count(PanelManager::GetStack(), "LaunchpadPanel") > 0; });
    // The screens that lay over it come a moment later.
    for (int frame = 0; frame < 2; ++frame) co_await NextFrame();
}

}
