/*
 * Checks the order in which the splash scene runs its startup phases, and what its panel shows
 * meanwhile. Scripted tasks stand in for the real ones and finish only when a test reports for
 * them, so each phase can be stopped and looked at. The pre-splash tasks come first, then the
 * config task, then download, data and user together; the main menu opens once these three are
 * through. The non-blocking task starts when the data task has succeeded.
 */
#include "game/splash/SplashSceneManager.h"

#include "engine/ui/Label.h"
#include "game/bi/FakeStrellBi.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/startup/StartupTask.h"
#include "game/splash/SplashPanel.h"
#include "game/splash/SplashProgressHandler.h"
#include "game/ui/SharedViews.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/support/Screens.h"
#include "tests/support/Test.h"

using namespace splash;
using testing::ElementsAre;

namespace {

/// Reports when the test says so.
struct ScriptedTask : StartupTask {
    explicit ScriptedTask(std::string name) : name(std::move(name)) {}
    std::string Name() const override { return name; }
    float GetProgress() const override { return progress; }
    // Keeps the completion and ends without calling it. A report that is set therefore tells the
    // tests that the task has been started, and nothing counts as finished until a test calls it.
    Routine Execute(Completion OnComplete) override {
        report = std::move(OnComplete);
        co_return;
    }

    std::string name;
    Completion report;
    // Tests set this directly, to be read through GetProgress.
    float progress = 0;
};

std::shared_ptr<ScriptedTask> Scripted(const char* name) { return std::make_shared<ScriptedTask>(name); }

// Gives each phase a fixed list of tasks, whatever the flags say. The tasks are members, so a test
// holds the same objects that the manager runs. Their names turn up in the expected failure
// messages.
struct ScriptedManager : SplashSceneManager {
    BackgroundTasks FetchPreSplashBackgroundTasks(bool) override { return {device, versions}; }
    BackgroundTasks FetchPreLoginTasks(bool) override { return {config}; }
    BackgroundTasks FetchGameAssetDownloadTasks() override { return {download}; }
    BackgroundTasks FetchBlockingBackgroundTask() override { return {data}; }
    BackgroundTasks FetchLoadingScreenBackgroundTasks(bool) override { return {user}; }
    BackgroundTasks FetchNonBlockingBackgroundTasks() override { return {fees}; }

    std::shared_ptr<ScriptedTask> device = Scripted("Device"), versions = Scripted("Versions"),
                                  config = Scripted("Config"), download = Scripted("Download"), data = Scripted("Data"),
                                  user = Scripted("User"), fees = Scripted("Fees");
};

class SplashSceneManagerTest : public testing::Test {
protected:
    // The panel, the scene and the managers are in place before the manager under test is added.
    // The short run then lets it start its first tasks, so Report can be called right away.
    SplashSceneManagerTest() {
        SplashPanel::Register();
        Scenes::Register("MainMenu", [] {}, 1);
        SceneObject::Make()->Add<GameConfigManager>();
        SceneObject::Make()->Add<PanelManager>();
        MakeSharedViews();
        manager = SceneObject::Make()->Add<ScriptedManager>();
        app.Run(0.2);
    }
    void Report(const std::shared_ptr<ScriptedTask>& task, bool status = true) {
        // A failed ASSERT leaves only this helper and not the test. It keeps an empty completion
        // from being called.
        ASSERT_TRUE(task->report) << task->name << " hasn't been started";
        task->report(status);
        // Gives the manager time to start the next phase, so the caller can check it straight
        // after.
        app.Run(0.2);
    }
    void RunToBlockingPhase() {
        // The order matters: config is started only after device and versions have both reported,
        // and Report fails for a task that hasn't been started.
        for (const auto& task : {manager->device, manager->versions, manager->config}) Report(task);
    }
    static bool IsInMainMenu() { return Scenes::Active().index == 1; }

    TestApp app;
    std::shared_ptr<FakeStrellBi> analytics = FakeStrellBi::Use();
    Ref<ScriptedManager> manager;
};

TEST_F(SplashSceneManagerTest, EachPhaseWaitsForEveryTaskOnceWhateverItReports) {
    app.Expect("pre-splash scene tasks failed: Versions");
    Report(manager->device);
    // A second report from the same task must not pass for the missing one: there are two reports
    // for two tasks, but Versions is still open.
    Report(manager->device);
    EXPECT_FALSE(manager->splashPanel || manager->config->report);

    // A failure counts as an answer here, so the flow moves on and the panel appears.
    Report(manager->versions, false);
    EXPECT_TRUE(manager->splashPanel);
    EXPECT_FALSE(manager->download->report || manager->data->report);

    Report(manager->config, false);
    EXPECT_TRUE(manager->download->report && manager->user->report);
    EXPECT_FALSE(manager->fees->report);

    // Fees starts as soon as data is done, although download and user are still open. The menu has
    // to wait for those two, even though both then fail.
    Report(manager->data);
    EXPECT_TRUE(manager->fees->report);
    Report(manager->download, false);
    EXPECT_FALSE(IsInMainMenu());
    Report(manager->user, false);
    EXPECT_TRUE(IsInMainMenu());
    EXPECT_THAT(
        analytics->Sent(),
        ElementsAre("app_launch_flow str_field0=view_open str_field1=pellmar_splash str_field2=new",
                    testing::StartsWith("ping_time"),
                    "app_launch_flow str_field0=view_gone str_field1=pellmar_splash str_field2=new int_field0=1",
                    "app_launch_flow str_field0=view_open str_field1=game_download str_field2=new",
                    "app_launch_flow str_field0=view_gone str_field1=game_download str_field2=new"));
}

TEST_F(SplashSceneManagerTest, ABlockingTaskThatFailsHoldsTheSplash) {
    app.Expect("Game blocking task failed: Data");
    RunToBlockingPhase();
    Report(manager->download);
    Report(manager->user);
    // Unlike the other tasks, data must succeed. Everything else is done by now, so it alone keeps
    // the menu from opening in the five seconds that follow.
    Report(manager->data, false);
    app.Run(5);
    EXPECT_FALSE(IsInMainMenu());
    EXPECT_TRUE(manager->splashPanel->firstSplashGO->ActiveSelf());
}

TEST_F(SplashSceneManagerTest, BothLooksTellHowFarItIs) {
    RunToBlockingPhase();
    ExpectNoScreenFaults("splash-first");
    // The tasks report no progress, yet the bar moves on its own and rests at 70%. With the user
    // task at 0.8 the text below reads 94%, which is 70 + 0.8 × 30.
    app.Run(10);
    EXPECT_TRUE(LabelReading("70%"));
    EXPECT_TRUE(LabelReading("App Initializing"));

    manager->user->progress = 0.8f;
    Report(manager->data);
    EXPECT_TRUE(LabelReading("Downloading assets...94%"));
    ExpectNoScreenFaults("splash-second");

    SplashPanel& panel = *manager->splashPanel;
    // Halves are rounded to the even number: 12.5 gives 12 and 37.5 gives 38. Both values are
    // exact in binary, so the ties are real. A negative value empties the text.
    for (auto [value, text] : {std::pair(0.125f, "12%"), {0.375f, "38%"}, {-1.0f, ""}}) {
        panel.UpdateProgress(value);
        EXPECT_EQ(panel.firstProgressText->text, text);
    }
}

TEST(SplashProgressHandlerTest, TasksBeforeTheCurrentOneCountAsDone) {
    TestApp app;
    auto handler = SplashProgressHandler::Start(3, {});
    for (const char* name : {"One", "Two", "Three"}) handler->StartNewTask(Scripted(name));
    app.Run(10);
    // The first two tasks count in full and the silent third for 0.7, so (2 + 0.7) / 3 = 0.9. Only
    // OnEnd takes the progress to 1.
    EXPECT_NEAR(handler->Progress(), 0.9, 0.001);
    handler->OnEnd();
    app.Run(0.1);
    EXPECT_EQ(handler->Progress(), 1);
}

}
