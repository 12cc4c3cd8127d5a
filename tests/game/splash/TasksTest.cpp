/*
 * Runs the startup tasks for the version check and the game download against scripted settings and
 * web answers, and checks the popups they raise. Execute starts a task and collects what it
 * reports; Press and GoBack then act as the player. A task that waits for a choice reports nothing
 * until the choice is made, so an empty list of reports is itself a result. FetchRun, which joins
 * several fetches into one outcome, is tested directly.
 */
#include "engine/input/Input.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/device/FakeNativeDevice.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/startup/FetchRun.h"
#include "game/core/startup/VersionCheckerTask.h"
#include "game/gameContent/GameDownloadUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/splash/tasks/GameDownloadTask.h"
#include "game/ui/SharedViews.h"
#include "tests/support/ApiTest.h"
#include "tests/support/Screens.h"

using namespace splash;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class TasksTest : public ApiTest {
protected:
    TasksTest() {
        MakeSharedViews();
        SceneObject::Make()->Add<DeviceBackManager>();
        // The version that the settings in the tests are compared with: 2.0.0 is newer, and 1.9.9
        // is just met.
        FakeNativeDevice::Use()->appVersion = "1.9.9";
        app.Step(0);
    }
    template <class T>
    void Execute() {
        // The task is kept in the fixture so that its progress can be read afterwards. Reports are
        // added and never cleared here, so a test that executes several times finds them all in
        // order.
        task = std::make_shared<T>();
        RoutineRunner::IStartRoutine(task->Execute([this](bool status) { reports.push_back(status); }));
        app.Run(1);
    }
    void Press(const char* button) {
        TapButton(button);
        app.Run(1);
    }
    void GoBack() {
        // Escape acts as the back button. The frames between press and release let the press be
        // noticed before it ends.
        Input::Current->Press(Key::Escape);
        app.Run(0.1);
        Input::Current->Release(Key::Escape);
        app.Run(1);
    }

    std::shared_ptr<IBackgroundTaskExecutor> task;
    std::vector<bool> reports;
    int storeVisits = 0;
    Subscription visiting = UrlOpener::OnOpen->Add([this](const std::string&) { ++storeVisits; });
};

TEST_F(TasksTest, ARunOfFetchesEndsOnceWithOnePopupAtMost) {
    struct Case {
        std::vector<int64_t> answers;
        std::vector<bool> reports;
        const char* button;
    };
    // Fewer answers than the three awaited end nothing. Otherwise the first failure decides: 0
    // leads to Retry and no report, 500 to Exit and a report of false. The failures that follow
    // must not raise a second popup, which is why no text may be left after one press.
    for (const Case& row : {Case{{200, 200}, {}, nullptr},
                            {{200, 200, 200}, {true}, nullptr},
                            {{0, 0, 500}, {}, "Retry"},
                            {{500, 404, 0}, {false}, "Exit"}}) {
        reports.clear();
        int retries = 0;
        FetchRun run(3, [&] { ++retries; }, [&](bool status) { reports.push_back(status); });
        for (int64_t code : row.answers) run(code);
        app.Run(1);
        if (row.button) Press(row.button);
        EXPECT_EQ(reports, row.reports);
        // A retry is expected just where the first code is 0, and there exactly once.
        EXPECT_EQ(retries, !row.answers.front());
        EXPECT_THAT(ShownTexts(), IsEmpty());
    }
}

TEST_F(TasksTest, AnAppThatIsTooOldOnlyLeadsToTheStore) {
    LoadRemoteSettings({{"force_update_version", "2.0.0"}});
    Execute<VersionCheckerTask>();
    ExpectNoScreenFaults("update-forced");
    Press("Update");
    // The popup has to survive the visit to the store, so it can be pressed again. The back button
    // doesn't close it either, and the task never reports.
    Press("Update");
    EXPECT_EQ(storeVisits, 2);
    GoBack();
    EXPECT_TRUE(LabelReading("Update Required"));
    EXPECT_THAT(reports, IsEmpty());
}

TEST_F(TasksTest, AnAppThatIsTooOldForTheServersGameLeadsToTheStore) {
    LoadRemoteSettings({{"force_update_version", "2.0.0"}});
    // The download task looks at the required version itself, without the version checker having
    // run.
    Execute<GameDownloadTask>();
    EXPECT_TRUE(LabelReading("Update Required"));
}

TEST_F(TasksTest, AnOptionalUpdateIsOfferedUntilItIsSkippedAndThenRests) {
    // The required version equals the app's own, so nothing is forced and only the offer remains.
    // 2.0 is newer than 1.9.9 even with one part fewer.
    LoadRemoteSettings({{"force_update_version", "1.9.9"}, {"optional_update_version", "2.0"}});
    Execute<VersionCheckerTask>();
    ExpectNoScreenFaults("update-optional");
    Press("Update");
    EXPECT_EQ(storeVisits, 1);
    // Visiting the store leaves the task waiting; only Skip lets it report.
    EXPECT_THAT(reports, IsEmpty());
    Press("Skip");
    EXPECT_THAT(reports, ElementsAre(true));

    // The offer rests after a skip: it is still held back after 23 hours and is due again after
    // 25.
    app.Step(23 * 3600);
    EXPECT_FALSE(VersionCheckerTask::ShouldShowOptionalPopup());
    app.Step(2 * 3600);
    EXPECT_TRUE(VersionCheckerTask::ShouldShowOptionalPopup());
}

TEST_F(TasksTest, AnUnreadableVersionStopsNobody) {
    LoadRemoteSettings({{"force_update_version", "soon"}, {"optional_update_version", ""}});
    Execute<VersionCheckerTask>();
    // A version that can't be read is logged, and the task still reports true, so a bad setting
    // doesn't keep players out.
    EXPECT_THAT(reports, ElementsAre(true));
    EXPECT_TRUE(app.Logged("'soon' can't be compared"));
}

TEST_F(TasksTest, ContentThatDoesntShipIsDownloadedUntilThatHasWorked) {
    app.Expect("Catalog loading status failed");
    auto game = FromJson<std::shared_ptr<gameContent::GameData>>(
        R"({"engineData": {"assetData": {"androidUrl": "https://cdn.test/Android/v7.json", "addressableName": "Arena"}}})");
    gameContent::StaticDataUseCase::Instance()->GameDataArray = {game};
    // No answer is registered for the catalog yet, so this first run fails and the game stays
    // marked as not downloaded.
    Execute<GameDownloadTask>();
    EXPECT_FALSE(gameContent::GameDownloadUtility::IsGameDownloaded(*game));

    // The catalog links the game's addressable name, Arena, to the file to fetch, so the second
    // run needs both answers.
    app.web.On("GET", "https://cdn.test/Android/v7.json",
               {.status = 200, .body = R"({"entries": [{"address": "Arena", "file": "arena.bundle"}]})"});
    app.web.On("GET", "arena.bundle", {.status = 200, .body = "arena"});
    Execute<GameDownloadTask>();
    EXPECT_EQ(task->GetProgress(), 1);
    EXPECT_THAT(analytics->Sent().back(),
                testing::HasSubstr("download_completed str_field2=game_download str_field3=update"));

    // Cleared so that the last check speaks of the third run alone. That run reports success
    // without fetching the bundle or sending an event again.
    analytics->events.clear();
    Execute<GameDownloadTask>();
    EXPECT_THAT(reports, ElementsAre(false, true, true));
    EXPECT_EQ(CountCalls("arena.bundle"), 1);
    EXPECT_THAT(analytics->Sent(), IsEmpty());
}

}
