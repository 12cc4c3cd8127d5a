#include "game/launchpad/MainMenuSceneManager.h"

#include "game/authentication/UserService.h"
#include "game/bi/engagement/MoEngageHelper.h"
#include "game/common/gameInteraction/GameLoader.h"
#include "game/common/lifetime/GlobalEvents.h"
#include "game/core/configuration/Config.h"
#include "game/onboarding/controller/OnBoardingController.h"
#include "game/splash/GoOnAfter.h"
#include "game/splash/tasks/LoggedInUserDataBackgroundFetchTask.h"
#include "game/splash/tasks/LoggedInUserDataFetchTask.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace launchpad {

using authentication::UserService;
using gameInteraction::GameLoader;

namespace {

constexpr const char* Tag = "Onboarding";

void LoadMainMenu() { LoadingScreen::LoadScene(MainMenuSceneManager::SceneIndex, "LOADING..."); }

}

void MainMenuSceneManager::OnCreated() {
    PersistentComponentSingleton::OnCreated();
    PanelManager::Reset();
}

void MainMenuSceneManager::OnStart() {
    if (MayUserPlay()) return OnboardingFlowCompleted();
    onboarding::OnBoardingController::Instance()->ShowModule();
}

bool MainMenuSceneManager::MayUserPlay() {
    return UserService::IsRegisteredUser() &&
           (UserService::IsWhitelistedUser() || UserService::IsUserAllowedGameplayWithoutAccessCode() ||
            UserService::IsUserUsedAccessCode());
}

void MainMenuSceneManager::InitializeAndShowLaunchpad(std::function<void()> onLoaded) {
    CustomLogger::Log(Tag, "MainMenuSceneManager InitializeAndShowLaunchpad");
    StartRoutine(FetchUserData(std::move(onLoaded)));
}

Routine MainMenuSceneManager::FetchUserData(std::function<void()> onLoaded) {
    auto hasEnded = std::make_shared<bool>(false);
    StartRoutine(
        std::make_shared<splash::LoggedInUserDataFetchTask>()->Execute([hasEnded](bool) { *hasEnded = true; }));
    StartRoutine(std::make_shared<splash::LoggedInUserDataBackgroundFetchTask>()->Execute(nullptr));
    co_await splash::GoOnAfter([hasEnded] { return *hasEnded; });
    LoadingScreen::HideSpinner();
    LoadingScreen::HideGenericLoading();
    OnboardingFlowCompleted();
    if (onLoaded) onLoaded();
}

void MainMenuSceneManager::OnboardingFlowCompleted() {
    CustomLogger::Log(Tag, "MainMenuSceneManager OnboardingFlowCompleted");
    MoEngageHelper::Instance()->SendData();
    CustomLogger::Log(Tag, "MainMenuSceneManager OnboardingFlowCompleted ShowLaunchPad");
    ShowLaunchPad();
    Config::IsOnboardingCompleted = true;
    (*GlobalEvents::OnBoardingCompleted)();
}

void MainMenuSceneManager::ShowLaunchPad() {
    const Scenes::Scene& scene = Scenes::Active();
    CustomLogger::Log(Fill("ShowLaunchPad called sceneName: {0}, index: {1}, IsSceneLoading: {2}", scene.name,
                           scene.index, *GameLoader::IsSceneLoading));
    if (*GameLoader::IsSceneLoading) {
        StartRoutine(WaitAndLoadLaunchPad());
    } else if (scene.index == SceneIndex) {
        PanelManager::ShowContentPanel(PanelType::LaunchpadPanel);
    } else {
        LoadMainMenu();
        LoadingScreen::ShowGenericLoading("");
    }
    UiManager::SetUiPage(UiPage::Playground);
}

Routine MainMenuSceneManager::WaitAndLoadLaunchPad() {
    LoadingScreen::ShowGenericLoading("");
    co_await Until([] { return !*GameLoader::IsSceneLoading; });
    LoadMainMenu();
}

}
