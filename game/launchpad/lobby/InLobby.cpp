#include "game/launchpad/lobby/InLobby.h"

#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/common/gameInteraction/GameLoader.h"
#include "game/launchpad/MainMenuSceneManager.h"
#include "game/launchpad/lobby/LaunchpadHandler.h"
#include "game/match/scene/MatchScene.h"
#include "game/splash/StartScene.h"
#include "game/ui/panel/PanelManager.h"

namespace launchpad {

static bool IsLobbyThere() { return std::ranges::count(PanelManager::GetStack(), "LaunchpadPanel") > 0; }

bool AreChampsOnTheirWay() {
    Ref<LaunchpadHandler> home = *LaunchpadHandler::Instance;
    return home && home->characterScroller && home->characterScroller->Owner().ActiveInHierarchy() &&
           !*character::CharacterDataHandler::AreAllCharactersLoaded;
}

bool IsInLobby() {
    // A match whose search was left at once still opens its scene, which would take his next screen with it.
    if (AreChampsOnTheirWay() || *gameInteraction::GameLoader::IsSceneLoading) return false;
    const Scenes::Scene& scene = Scenes::Active();
    // After a match or its search this scene is there before the lobby, which would cover whatever opens meanwhile.
    if (scene.index == MainMenuSceneManager::SceneIndex && !IsLobbyThere()) return false;
    return authentication::UserService::IsRegisteredUser() && scene.index != splash::StartScene::Index &&
           scene.name != match::MatchScene::name && !battle::BattleFlowCoordinator::Instance()->IsUnderWay();
}

Routine UntilInLobby() {
    co_await Until([] { return IsInLobby() && IsLobbyThere(); });
    // The screens that lay over it come a moment later.
    for (int frame = 0; frame < 2; ++frame) co_await NextFrame();
}

}
