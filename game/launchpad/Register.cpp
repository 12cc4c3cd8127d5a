#include "game/launchpad/Register.h"

#include "engine/render/Camera.h"
#include "game/authentication/UserService.h"
#include "game/inventory/champ/levelup/Register.h"
#include "game/launchpad/MainMenuSceneManager.h"
#include "game/launchpad/announcement/SeasonNotificationPanel.h"
#include "game/launchpad/arena/ArenaScreen.h"
#include "game/launchpad/champ/DarizeCharacterInfoPanel.h"
#include "game/launchpad/events/select/EventModeSelectPanel.h"
#include "game/launchpad/lobby/CollectionNews.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/profile/history/MatchHistoryUseCase.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/build/Style.h"

namespace launchpad {

namespace {

void FillMainMenu() {
    // No page: that would cover the champs.
    SceneObject::Make("Backdrop")->Add<Camera>([](Camera& camera) {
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
    character::DarizeCharacterInfoPanel::Register();
    character::RegisterUpgrade();
    SeasonNotificationPanel::Register();
    RegisterArena();
    NewNotificationHandler::Register();
    authentication::UserService::OnUserChanged->Add(&CollectionNews::ForgetUser);
    profile::MatchHistoryUseCase::Register();
}

}
