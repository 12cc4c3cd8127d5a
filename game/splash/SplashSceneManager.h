#pragma once

#include <memory>
#include <set>
#include <string>

#include "engine/scene/SceneObject.h"
#include "game/common/logging/TimeProfiler.h"
#include "game/core/startup/IBackgroundTaskExecutor.h"
#include "game/splash/AppLaunchFlowBi.h"

namespace splash {

class SplashPanel;
class SplashProgressHandler;
class SplashScreenTasks;

/// Starts the app: runs its tasks phase by phase, those of a phase side by side, and then opens the main menu. Only a
/// blocking task stops the start-up by failing; any other one by never reporting, or by its popup.
class SplashSceneManager : public Component {
public:
    /// May carry the game's `SplashScreenTasks`.
    Ref<SceneObject> gameSplashScreenTasks;
    /// None until it is shown.
    Ref<SplashPanel> splashPanel;
    /// Nobody was signed in when the start-up began.
    bool isFirstLaunch = false;

    /// Forgets what another environment has left, before any start hook stores something.
    void OnCreated() override;
    void OnStart() override;

    void UpdateDownloadProgress(float progress);

protected:
    virtual BackgroundTasks FetchPreSplashBackgroundTasks(bool isReloadingApp);
    virtual BackgroundTasks FetchPreLoginTasks(bool isReloadingApp);
    virtual BackgroundTasks FetchGameAssetDownloadTasks();
    virtual BackgroundTasks FetchBlockingBackgroundTask();
    virtual BackgroundTasks FetchLoadingScreenBackgroundTasks(bool isReloadingApp);
    virtual BackgroundTasks FetchNonBlockingBackgroundTasks();

private:
    /// A task that reports again, as after a retry, counts once.
    struct Phase {
        BackgroundTasks tasks;
        std::set<std::string> completed;

        bool IsDone() const { return completed.size() >= tasks.size(); }
    };
    using Task = std::shared_ptr<IBackgroundTaskExecutor>;
    using Report = void (SplashSceneManager::*)(const std::string& name, bool status);

    Routine ProcessBackgroundTasks();
    Routine RunPreSplash();
    Routine RunPreLogin();
    void StartAssetDownloads();
    Routine LogInAsGuest();
    Routine SetUpABTests();
    void StartLoadingScreenTasks();
    void StartBlockingTasks();
    void ShowSecondSplash();
    void HandOff();

    void Start(const Task& task, Report report);
    void StartAll(const BackgroundTasks& tasks, Report report);
    /// Tells whether the task has reported, whatever it said.
    std::function<bool()> StartAndWatch(const Task& task);
    void OnPreSplashTask(const std::string& name, bool status);
    void OnPreLoginTask(const std::string& name, bool status);
    void OnAssetDownloadTask(const std::string& name, bool status);
    void OnLoadingScreenTask(const std::string& name, bool status);
    void OnBlockingTask(const std::string& name, bool status);

    Ref<SplashScreenTasks> GameTasks() const;

    AppLaunchFlowBi appLaunchFlowBi_;
    Phase preSplash_, preLogin_, loadingScreen_, blocking_;
    BackgroundTasks assetDownloads_;
    ptrdiff_t assetDownloadsLeft_ = 0;
    std::shared_ptr<SplashProgressHandler> progress_;
    TimeProfiler assetProfiler_{"Game Asset Download tasks [non-blocking]"};
    TimeProfiler blockingProfiler_{"Blocking tasks [blocking]"};
};

}
