#include "game/launchpad/Register.h"

#include "game/launchpad/LaunchpadPanel.h"
#include "game/launchpad/MainMenuSceneManager.h"
#include "game/ui/build/Build.h"

namespace launchpad {

namespace {

void FillMainMenu() {
    MakePage("Backdrop", {.order = SortingOrder::Screen - 1});
    SceneObject::Make("MainMenuSceneManager")->Add<MainMenuSceneManager>();
}

}

void Register() {
    Scenes::Register("MainMenu", &FillMainMenu, MainMenuSceneManager::SceneIndex);
    LaunchpadPanel::Register();
}

}
