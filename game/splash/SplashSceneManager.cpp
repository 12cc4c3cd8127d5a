/*
 * Takes the app from launch to the main menu. ProcessBackgroundTasks is the spine: it starts
 * groups of tasks, waits for some at once and lets others, such as the asset downloads, run on
 * until a later step needs them. Tasks report through callbacks that update the group's completed
 * set or a counter, and the waits poll those. The order matters, since later steps use the panel,
 * the login and the settings that earlier ones bring. On a reload of the app the one-time steps
 * are left out.
 */
#include "game/splash/SplashSceneManager.h"

#include "engine/content/Content.h"
#include "engine/render/GraphicsSettings.h"
#include "engine/text/Strings.h"
#include "game/authentication/AccessAndRefreshTokenTask.h"
#include "game/authentication/UserService.h"
#include "game/bi/StrellBiIntegration.h"
#include "game/bi/attribution/FacebookEventHelper.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/FueExperienceData.h"
#include "game/core/configuration/Config.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/content/DynamicContent.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/platform/Attribution.h"
#include "game/core/platform/CloudPlatform.h"
#include "game/core/platform/CrashReporter.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/startup/SplashScreenTasks.h"
#include "game/core/startup/StartupHooks.h"
#include "game/core/startup/VersionCheckerTask.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/launchpad/MainMenuSceneManager.h"
#include "game/onboarding/signin/DeviceRegistrationTask.h"
#include "game/onboarding/signin/GuestLoginTask.h"
#include "game/onboarding/util/OnBoardingUtil.h"
#include "game/splash/GoOnAfter.h"
#include "game/splash/SplashPanel.h"
#include "game/splash/SplashProgressHandler.h"
#include "game/splash/tasks/ABTestInitializeTask.h"
#include "game/splash/tasks/ConfigFetchTask.h"
#include "game/splash/tasks/FirebaseInitialiseTask.h"
#include "game/splash/tasks/GameDataFetchTask.h"
#include "game/splash/tasks/GameDownloadTask.h"
#include "game/splash/tasks/LoggedInUserDataBackgroundFetchTask.h"
#include "game/splash/tasks/LoggedInUserDataFetchTask.h"
#include "game/splash/tasks/MainMenuAdvancedloadTask.h"
#include "game/splash/tasks/PingIPsTask.h"
#include "game/splash/tasks/ProfilePicLoaderTask.h"
#include "game/splash/tasks/StaticDataFetchTask.h"
#include "game/splash/tasks/VersionDataFetchTask.h"
#include "game/ui/panel/PanelManager.h"

namespace splash {

using authentication::UserService;

namespace {

void Log(std::string_view message) { CustomLogger::Log(Constant::DBG_STARTUP, message); }

template <class... Tasks>
BackgroundTasks Make() {
    // With no types this gives an empty list, which the phases below use for "nothing to do".
    return {std::make_shared<Tasks>()...};
}

void Append(BackgroundTasks& tasks, const BackgroundTasks& more) {
    tasks.insert(tasks.end(), more.begin(), more.end());
}

void InitializeContentAndAnalytics() {
    // The address is read each time a file name is transformed, not when the hook is set, so a
    // later change of ContentRemoteLoadUrl takes effect.
    Content::TransformFile = [](std::string file) {
        return Replace(file, "Pellmar.Core.DynamicContent.ContentRemoteLoadUrl", *DynamicContent::ContentRemoteLoadUrl);
    };
    const BiConfig& config = GameConfigManager::Instance->configData->GetBiConfig();
    StrellBiIntegration::SetShouldShowLogs(false);
    StrellBiIntegration::Initialise(config.appId, config.appToken, true, !Config::IsProductionEnv());
    StrellBiIntegration::AddCommonParamsWithKey("spl_field8", UserService::GetDeviceResolution(), false);
}

// Has to run after the guest login, or the parameter would describe the user as they were before
// it.
void SendUserLoginInfoToBI() {
    StrellBiIntegration::AddCommonParamsWithKey(Constant::USER_LOGIN_FIELD_FOR_BI,
                                                UserService::IsGuestUser() ? "0" : "1", true);
}

void InitializeAdjust() {
    const GameConfigManager& build = **GameConfigManager::Instance;
    (*Attribution::Current)
        ->Start({.appToken = build.GetAdjustKey(),
                 .sandbox = !Config::IsProductionEnv(),
                 .facebookAppId = build.configData->facebookAppId,
                 .sessionParameters = {{"strellAppSpecificIdentifier", DeviceUtils::GetDeviceID()}}});
}

void LoadMainMenu() {
    Scenes::Load(launchpad::MainMenuSceneManager::SceneIndex);
    FacebookEventHelper::Instance()->LogAppOpenEvent();
}

}

// Data cached from one environment must not be used in another, so a change of environment empties
// the cache before any task of OnStart can read it.
void SplashSceneManager::OnCreated() {
    constexpr const char* Key = "current_env";
    std::string environment = EnumName(Config::GetEnvironment());
    Log("Current environment: " + environment);
    if (ReaderWriter::GetData(Key) == environment) return Log("Environment unchanged.");
    Log("Detected new environment. Resetting cached data.");
    gameContent::StaticDataUseCase::ClearAllCachedData(true);
    // Saved only after the clearing: if the app stops in between, the next start still sees a
    // difference and clears again.
    ReaderWriter::SaveData(Key, environment);
}

void SplashSceneManager::OnStart() {
    (*CloudPlatform::Current)->Crashes().SetMetadata("environment", Config::GetEnvironmentName());
    // A rate of 0 or below isn't usable, and the current target then stays.
    if (int rate = DeviceUtils::GetDeviceFrameRate(); rate > 0) GraphicsSettings::Current->targetFrameRate = rate;
    // A reload happens in an app that is already running, where the services and the analytics
    // have been set up.
    if (!*Config::IsReloading) {
        GameServices::Init();
        InitializeContentAndAnalytics();
    }
    StartRoutine(ProcessBackgroundTasks());
}

// ---- who belongs to which phase

BackgroundTasks SplashSceneManager::FetchPreSplashBackgroundTasks(bool isReloadingApp) {
    if (isReloadingApp) return {};
    return Make<FirebaseInitialiseTask, authentication::DeviceRegistrationTask, VersionDataFetchTask>();
}

BackgroundTasks SplashSceneManager::FetchPreLoginTasks(bool isReloadingApp) {
    // A reload keeps the configuration and game data it has and goes only through the token task.
    if (isReloadingApp) return Make<authentication::AccessAndRefreshTokenTask>();
    return Make<ConfigFetchTask, GameDataFetchTask, authentication::AccessAndRefreshTokenTask>();
}

BackgroundTasks SplashSceneManager::FetchGameAssetDownloadTasks() { return Make<GameDownloadTask>(); }

BackgroundTasks SplashSceneManager::FetchBlockingBackgroundTask() {
    return Make<VersionCheckerTask, StaticDataFetchTask>();
}

BackgroundTasks SplashSceneManager::FetchLoadingScreenBackgroundTasks(bool isReloadingApp) {
    // Asked when the phase begins, after a possible guest login, so a guest who has just been let
    // in gets their data loaded too.
    BackgroundTasks tasks = UserService::MayPlay() ? Make<LoggedInUserDataFetchTask>() : Make<>();
    Append(tasks, isReloadingApp ? Make<MainMenuAdvancedloadTask>() : Make<ProfilePicLoaderTask>());
    return tasks;
}

BackgroundTasks SplashSceneManager::FetchNonBlockingBackgroundTasks() {
    return UserService::MayPlay() ? Make<LoggedInUserDataBackgroundFetchTask>() : Make<>();
}

// Null when no object is assigned or it has no such component; the callers then run the common
// tasks alone.
Ref<SplashScreenTasks> SplashSceneManager::GameTasks() const {
    return gameSplashScreenTasks ? gameSplashScreenTasks->Get<SplashScreenTasks>() : nullptr;
}

// ---- the phases

Routine SplashSceneManager::ProcessBackgroundTasks() {
    double startLoadTime = Time().realTime;
    // Read once, before the registration and login steps, so that all events of this start-up
    // describe the same kind of launch.
    isFirstLaunch = !UserService::IsRegisteredUser();
    appLaunchFlowBi_.SendFirstViewOpenBi(isFirstLaunch);
    co_await RunPreSplash();
    co_await RunPreLogin();

    // Nothing waits for this task, so it gets no completion.
    StartRoutine(std::make_shared<PingIPsTask>()->Execute(nullptr));
    FacebookEventHelper::Instance()->Initialize();
    // The flag is read only after the pre-login phase, in which ConfigFetchTask runs.
    if (GameServices::RemoteConfig().GetBool("enable_kinoa_flow")) (*StartupHooks::SetUpLiveOps)();
    // Started early so that the downloads run alongside the login and the blocking tasks; they are
    // waited for only before the hand-off.
    StartAssetDownloads();
    if (onboarding::OnBoardingUtil::GetFueExperience().EnableGuestLoginAtStart()) co_await LogInAsGuest();
    SendUserLoginInfoToBI();
    co_await SetUpABTests();

    blockingProfiler_.Start();
    // From here on splashPanel is used without a check. That holds because SetUpABTests has waited
    // for it, so these calls can't move above it.
    StartLoadingScreenTasks();
    StartBlockingTasks();
    // Only the blocking group is waited for here. The loading screen tasks may still be running
    // and are waited for together with the downloads.
    co_await GoOnAfter([this] { return blocking_.IsDone(); });
    blockingProfiler_.End();
    (*StartupHooks::OnChampDataReceived)();

    ShowSecondSplash();
    // Their results are ignored and the hand-off doesn't wait for them.
    for (const Task& task : FetchNonBlockingBackgroundTasks()) StartRoutine(task->Execute([](bool) {}));
    co_await GoOnAfter([this] { return assetDownloadsLeft_ < 1 && loadingScreen_.IsDone(); });
    HandOff();
    Log(Fill("Total startup time: {0} secs.", Time().realTime - startLoadTime));
}

Routine SplashSceneManager::RunPreSplash() {
    TimeProfiler profiler("Presplash background tasks [blocking]");
    profiler.Start();
    preSplash_.tasks = FetchPreSplashBackgroundTasks(*Config::IsReloading);
    StartAll(preSplash_.tasks, &SplashSceneManager::OnPreSplashTask);
    // Written right after the starts, so it counts only tasks that have reported by then.
    Log(Fill("Presplash tasks complete: {0}, total: {1}", preSplash_.completed.size(), preSplash_.tasks.size()));
    co_await GoOnAfter([this] { return preSplash_.IsDone(); });
    profiler.End();
}

Routine SplashSceneManager::RunPreLogin() {
    Log("Splash Scene Start");
    PanelManager::ShowContentPanel<SplashPanel>(
        PanelType::SplashPanel, true, {}, PanelManager::LastSibling,
        WhileAlive(this, [this](Ref<SplashPanel> panel) { splashPanel = panel; }));
    TimeProfiler profiler("Pre login tasks [blocking]");
    profiler.Start();
    preLogin_.tasks = FetchPreLoginTasks(*Config::IsReloading);
    StartAll(preLogin_.tasks, &SplashSceneManager::OnPreLoginTask);
    co_await GoOnAfter([this] { return preLogin_.IsDone(); });
    profiler.End();
}

void SplashSceneManager::StartAssetDownloads() {
    assetDownloads_ = FetchGameAssetDownloadTasks();
    if (Ref<SplashScreenTasks> game = GameTasks()) {
        Log("Adding game related non blocking tasks.");
        Append(assetDownloads_, game->GetNonBlockingTasks());
    }
    // Set before the tasks start, because each report lowers it. Set afterwards, it would wipe out
    // the report of a task that finishes at once.
    assetDownloadsLeft_ = std::ssize(assetDownloads_);
    assetProfiler_.Start();
    StartAll(assetDownloads_, &SplashSceneManager::OnAssetDownloadTask);
}

Routine SplashSceneManager::LogInAsGuest() {
    TimeProfiler profiler("Guest login [blocking]");
    profiler.Start();
    Log("Performing guest login.");
    // Goes on once the login has reported, whether it succeeded or not.
    co_await GoOnAfter(StartAndWatch(std::make_shared<authentication::GuestLoginTask>()));
    profiler.End();
}

Routine SplashSceneManager::SetUpABTests() {
    // Started before the wait for the panel, so that the two waits overlap.
    std::function<bool()> isSetUp = StartAndWatch(std::make_shared<ABTestInitializeTask>());
    // A plain Until: a popup holds up the next phase, but not the arrival of the panel.
    co_await Until([this] { return static_cast<bool>(splashPanel); });
    // Clears the percentage, as this step has no progress to show.
    splashPanel->UpdateProgress(-1);
    co_await GoOnAfter(isSetUp);
}

void SplashSceneManager::StartLoadingScreenTasks() {
    loadingScreen_.tasks = FetchLoadingScreenBackgroundTasks(*Config::IsReloading);
    // The handler needs the number of tasks for each one's weight, so the list has to be complete
    // before this, and the handler has to exist before the loop.
    progress_ = SplashProgressHandler::Start(loadingScreen_.tasks.size(), Ref<IProgressUpdater>(splashPanel));
    for (const Task& task : loadingScreen_.tasks) {
        Log(Fill("Loading screen blocking task {0}", task->Name()));
        // The loop doesn't wait between tasks, so once it is over the bar reads the progress of
        // the last one and counts those before it as done.
        progress_->StartNewTask(task);
        Start(task, &SplashSceneManager::OnLoadingScreenTask);
    }
}

void SplashSceneManager::StartBlockingTasks() {
    blocking_.tasks = FetchBlockingBackgroundTask();
    if (Ref<SplashScreenTasks> game = GameTasks()) {
        Log("Adding game related splash screen tasks.");
        Append(blocking_.tasks, game->GetBlockingTasks());
    }
    for (const Task& task : blocking_.tasks) {
        Log("Starting process " + task->Name());
        // Each pass overwrites the line, so the last task of the list decides what stays.
        splashPanel->UpdateInfo(task->GetProcessInfo());
        // A download among the blocking tasks moves the bar itself. The listener is added before
        // the start so that it misses no early progress.
        if (auto download = std::dynamic_pointer_cast<GameDownloadTask>(task))
            download->AddOnProgressUpdateAction(WhileAlive(this, &SplashSceneManager::UpdateDownloadProgress),
                                                isFirstLaunch);
        Start(task, &SplashSceneManager::OnBlockingTask);
        Log("SplashSceneManager::Finish Splash Scene Task " + task->Name());
    }
}

void SplashSceneManager::ShowSecondSplash() {
    // The panel switches first, so that the reset and the analytics event apply to the second
    // look.
    splashPanel->SetSecondSplash();
    splashPanel->UpdateProgress(0);
    appLaunchFlowBi_.SendBiEventforSecondSplash(isFirstLaunch);
}

void SplashSceneManager::HandOff() {
    blockingProfiler_.End();
    // The full bar has to be shown here, since OnEnd ends the handler without telling the display.
    splashPanel->UpdateProgress(1);
    progress_->OnEnd();
    appLaunchFlowBi_.SecondSplashGoneBiEvent(isFirstLaunch);
    InitializeAdjust();
    Log("Finished splash scene loading.");
    LoadMainMenu();
    (*StartupHooks::InitFueStepData)();
    // Cleared last, because the phases read the flag to choose their tasks. The next start counts
    // as a fresh one unless something sets it again.
    Config::IsReloading = false;
}

void SplashSceneManager::UpdateDownloadProgress(float progress) {
    // Progress can arrive at a time when the panel isn't there, so it is checked here.
    if (splashPanel) splashPanel->UpdateProgress(progress);
}

// ---- starting tasks and counting their reports

void SplashSceneManager::Start(const Task& task, Report report) {
    // The name is copied into the callback, so the report doesn't need the task when it comes.
    StartRoutine(task->Execute(
        WhileAlive(this, [this, report, name = task->Name()](bool status) { (this->*report)(name, status); })));
}

void SplashSceneManager::StartAll(const BackgroundTasks& tasks, Report report) {
    for (const Task& task : tasks) {
        Log("Starting process " + task->Name());
        Start(task, report);
    }
}

// Returns a condition for a wait. The flag is shared between the callback and the condition, as
// either may outlive the other, and the condition also holds the task so that it lives while
// someone waits. The status is dropped: a failure counts as reported.
std::function<bool()> SplashSceneManager::StartAndWatch(const Task& task) {
    auto hasReported = std::make_shared<bool>(false);
    StartRoutine(task->Execute([hasReported](bool) { *hasReported = true; }));
    return [task, hasReported] { return *hasReported; };
}

void SplashSceneManager::OnPreSplashTask(const std::string& name, bool status) {
    // The number is taken before this task is added, so the first one to finish logs 0.
    Log(Fill("Completed pre-splash task: {0} with status: {1} numComplete: {2}", name, status,
             preSplash_.completed.size()));
    // A failed task is counted as well, so a failure is logged and doesn't hold up the phase.
    preSplash_.completed.insert(name);
    if (!status) CustomLogger::LogError(Constant::DBG_STARTUP, "pre-splash scene tasks failed: " + name);
}

void SplashSceneManager::OnPreLoginTask(const std::string& name, bool status) {
    Log(Fill("Completed pre-login task: {0} with status: {1}", name, status));
    // The status goes only into the log; either way the task counts as completed.
    preLogin_.completed.insert(name);
}

void SplashSceneManager::OnAssetDownloadTask(const std::string& name, bool status) {
    Log(Fill("Completed {0} with status: {1}", name, status));
    // Failures lower the count too. The profiler ends with the last report, which is also when the
    // wait in ProcessBackgroundTasks sees the downloads as over.
    if (--assetDownloadsLeft_ < 1) assetProfiler_.End();
}

void SplashSceneManager::OnLoadingScreenTask(const std::string& name, bool) {
    Log(Fill("Loading screen blocking task {0} completed", name));
    loadingScreen_.completed.insert(name);
}

void SplashSceneManager::OnBlockingTask(const std::string& name, bool status) {
    Log("Game blocking task completed: " + name);
    // Unlike in the other groups, a failed task stays out of the completed set here.
    if (!status) return CustomLogger::LogError(Constant::DBG_STARTUP, "Game blocking task failed: " + name);
    blocking_.completed.insert(name);
}

}
