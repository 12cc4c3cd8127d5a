/*
 * Ties the main menu into the app: its scene, its panels, and listeners on the hooks through which
 * other code asks for the lobby or passes on a link. Those two listeners look up their singletons
 * only when called, so neither has to exist at registration. Opening the scene runs FillMainMenu,
 * which makes a camera and the manager that picks the first screen.
 */
#include "game/launchpad/Register.h"

#include "engine/render/Camera.h"
#include "game/authentication/UserService.h"
#include "game/launchpad/MainMenuSceneManager.h"
#include "game/launchpad/announcement/SeasonNotificationPanel.h"
#include "game/launchpad/arena/ArenaScreen.h"
#include "game/launchpad/badges/FeatureBadges.h"
#include "game/launchpad/champ/DarizeCharacterInfoPanel.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"
#include "game/launchpad/events/select/EventModeSelectPanel.h"
#include "game/launchpad/lobby/CollectionNews.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/ui/build/Style.h"
#include "game/ui/lobby/LobbyHooks.h"

namespace launchpad {

namespace {

void FillMainMenu() {
    // No page: that would cover the champs.
    SceneObject::Make("Backdrop")->Add<Camera>([](Camera& camera) {
        // With a mask of 0 it draws no objects and only lays the background colour, and its low
        // depth puts it behind cameras of a higher one.
        camera.depth = -1;
        camera.background = Tone::Back();
        camera.cullingMask = 0;
    });
    SceneObject::Make("MainMenuSceneManager")->Add<MainMenuSceneManager>();
}

}

void Register() {
    Scenes::Register("MainMenu", &FillMainMenu, MainMenuSceneManager::SceneIndex);
    LaunchpadPanel::Register();
    EventModeSelectPanel::Register();
    LobbyHooks::OnLobbyWanted->Add(+[] { MainMenuSceneManager::Instance()->ShowLaunchPad(); });
    DeeplinkHooks::OnLink->Add(
        +[](const DeeplinkNavigationDependencies& request) { DeeplinkManager::Instance()->HandleDeeplink(request); });
    character::DarizeCharacterInfoPanel::Register();
    SeasonNotificationPanel::Register();
    RegisterArena();
    FeatureBadges::Register();
    // What was noted for one user must not carry over to the next.
    authentication::UserService::OnUserChanged->Add(&CollectionNews::ForgetUser);
}

}
