/*
 * Picks the player's next screen and finds the way to the lobby from whichever scene is open.
 * OnStart sends a user who may play to OnboardingFlowCompleted and others to the sign-in module;
 * InitializeAndShowLaunchpad reaches the same method after fetching the user's data. That method
 * may ask for a name first, then chooses between tutorial and lobby. ShowLaunchPad may have to
 * load the main-menu scene, whose OnStart then runs the whole choice again, so these steps must
 * bear being repeated.
 */
#include "game/launchpad/MainMenuSceneManager.h"

#include "game/authentication/UserService.h"
#include "game/battle/flow/GameOnUtility.h"
#include "game/battle/flow/tutorial/TutorialPanel.h"
#include "game/bi/engagement/MoEngageHelper.h"
#include "game/common/gameInteraction/GameLoader.h"
#include "game/common/lifetime/GlobalEvents.h"
#include "game/common/logging/LogUtil.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/Config.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Utility.h"
#include "game/fue/FueManager.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/GameData.h"
#include "game/launchpad/lobby/LaunchpadController.h"
#include "game/onboarding/controller/OnBoardingController.h"
#include "game/splash/GoOnAfter.h"
#include "game/splash/tasks/LoggedInUserDataBackgroundFetchTask.h"
#include "game/splash/tasks/LoggedInUserDataFetchTask.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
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

// Goes on through Instance() because the object that runs this may be such a copy: a routine or
// callback bound to it would be lost with the scene.
void MainMenuSceneManager::OnStart() {
    // Each load of the scene brings a copy, which ends with it.
    if (UserService::MayPlay()) return Instance()->OnboardingFlowCompleted();
    onboarding::OnBoardingController::Instance()->ShowModule();
}

void MainMenuSceneManager::InitializeAndShowLaunchpad(std::function<void()> onLoaded) {
    CustomLogger::Log(Tag, "MainMenuSceneManager InitializeAndShowLaunchpad");
    StartRoutine(FetchUserData(std::move(onLoaded)));
}

Routine MainMenuSceneManager::FetchUserData(std::function<void()> onLoaded) {
    // Shared by both lambdas, so the flag stays valid whichever ends last, the task or this
    // routine.
    auto hasEnded = std::make_shared<bool>(false);
    // The result is ignored and only the end counts, so a failed fetch leads on as well.
    StartRoutine(
        std::make_shared<splash::LoggedInUserDataFetchTask>()->Execute([hasEnded](bool) { *hasEnded = true; }));
    // Not waited for: its data may still be on the way when the lobby opens.
    StartRoutine(std::make_shared<splash::LoggedInUserDataBackgroundFetchTask>()->Execute(nullptr));
    co_await splash::GoOnAfter([hasEnded] { return *hasEnded; });
    // Hidden before going on, since the next step may put up a loading screen of its own, which
    // hiding later would take away.
    LoadingScreen::HideSpinner();
    LoadingScreen::HideGenericLoading();
    OnboardingFlowCompleted();
    if (onLoaded) onLoaded();
}

void MainMenuSceneManager::OnboardingFlowCompleted() {
    CustomLogger::Log(Tag, "MainMenuSceneManager OnboardingFlowCompleted");
    // A new player had not signed in yet when the start-up asked for his steps.
    fue::FueManager& firstSteps = *fue::FueManager::Instance();
    firstSteps.InitStepData();
    // Skipped once it is initialized, because this method runs again with each load of the scene
    // and after a name was given.
    if (!firstSteps.IsInitialized()) firstSteps.Init({});
    MoEngageHelper::Instance()->SendData();
    auto user = UserService::RetrieveUser();
    // Stops here only if somebody listens; otherwise the callback would never come and the player
    // would be stuck. The callback starts this method from the top, and with the name set it
    // passes this point.
    if (user && !user->IsUserNameSet() && OnUserNameWanted->HasListeners())
        return (*OnUserNameWanted)(WhileAlive(this, &MainMenuSceneManager::OnboardingFlowCompleted));

    auto game = gameContent::StaticDataUseCase::Instance()->GameData();
    // Who had an account before has slides to see at most: a lesson in a match is made of his first steps.
    bool isThereOne = game && (game->GetTutorialType() != gameContent::TutorialType::InGame || firstSteps.HasLesson());
    // An InGame tutorial without a lesson makes isThereOne false, so the lobby comes. Any other
    // type goes on to the two checks here, and a tutorial that was completed before is not shown
    // again.
    if (isThereOne && battle::GameOnUtility::CanShowTutorialAfterOnboarding(*game) &&
        !ReaderWriter::GetBool(Constant::FUE_TUTORIAL_COMPLETE)) {
        CustomLogger::Log(Tag, "MainMenuSceneManager OnboardingFlowCompleted ShowTutorialScreen");
        ShowTutorialScreen(game);
    } else {
        CustomLogger::Log(Tag, "MainMenuSceneManager OnboardingFlowCompleted ShowLaunchPad");
        ShowLaunchPad();
    }
    // Reached on both paths, even while the tutorial's panel is still loading. Set before the
    // event, so that its listeners already read true.
    Config::IsOnboardingCompleted = true;
    (*GlobalEvents::OnBoardingCompleted)();
}

void MainMenuSceneManager::ShowTutorialScreen(std::shared_ptr<gameContent::GameData> gameData) {
    // Already on top, it is left as it is. Opened earlier in this run but no longer on top, it
    // gives way to the lobby.
    if (PanelManager::TopPanel() == PanelType::TutorialPanel) return;
    if (*IsTutorialLoaded) return ShowLaunchPad();
    CustomLogger::Log(Tag, "MainMenuSceneManager ShowTutorialScreen");
    LogUtil::Instance()->SendLog("MainMenuSceneManger::ShowTutorialScreen");
    auto show = [this, gameData](Ref<battle::TutorialPanel> panel) {
        LoadingScreen::HideGenericLoading();
        if (!panel) return ShowLaunchPad();
        // Set only once there is a panel, so a failed attempt does not count as shown.
        IsTutorialLoaded = true;
        panel->SetViewModel(std::make_shared<battle::TutorialViewModel>(gameData, this, battle::CommonBiInfo(),
                                                                        battle::TriggerInfo{"onboarding", "", 0}));
        PanelManager::ShowPanel(PanelType::TutorialPanel, false);
    };
    // Must come before the request: if the panel is answered at once, show hides the loading
    // screen again, and nothing would hide one put up later.
    LoadingScreen::ShowGenericLoading("Loading...");
    PanelManager::GetOrInstantiatePanel<battle::TutorialPanel>(PanelType::TutorialPanel, WhileAlive(this, show));
}

void MainMenuSceneManager::OnTutorialsNextStep(std::shared_ptr<battle::EmbeddedGameHandler>) {
    // Set before the lobby opens, so that whatever opens with it can already read it.
    IsTutorialClosed = true;
    ShowLaunchPad();
    LoadingScreen::ShowMmLoading(false);
    // Without practice matches the tutorial counts as the first match.
    if (!GameServices::RemoteConfig().GetBool(RemoteConfig::FUE_PRACTICE_MATCH_ENABLED))
        Utility::SetFueMatchCompleted();
}

void MainMenuSceneManager::ShowLaunchPad() {
    const Scenes::Scene& scene = Scenes::Active();
    CustomLogger::Log(Fill("ShowLaunchPad called sceneName: {0}, index: {1}, IsSceneLoading: {2}", scene.name,
                           scene.index, *GameLoader::IsSceneLoading));
    // A second load is not started during a running one; the routine waits for its end first.
    if (*GameLoader::IsSceneLoading) {
        StartRoutine(WaitAndLoadLaunchPad());
    } else if (scene.index == SceneIndex) {
        // One that is there already shows the page that was left last, and names it itself.
        Ref<ILaunchpadPanel> lobby = ILaunchpadPanel::Registered();
        // Before ShowModule, because the lobby names its own page there and a later call would
        // overwrite that.
        if (lobby) UiManager::SetUiPage(UiPage::Playground);
        LaunchpadController::Instance()->ShowModule();
        if (lobby) return;
    } else {
        // For a user who may play, the new scene's OnStart leads back to this method, then with
        // the matching index, and the lobby is shown.
        LoadMainMenu();
        LoadingScreen::ShowGenericLoading("");
    }
    // Skipped only for a lobby that was there already; a new one and both ways of loading the
    // scene start on this page.
    UiManager::SetUiPage(UiPage::Playground);
}

Routine MainMenuSceneManager::WaitAndLoadLaunchPad() {
    LoadingScreen::ShowGenericLoading("");
    co_await Until([] { return !*GameLoader::IsSceneLoading; });
    LoadMainMenu();
}

}
