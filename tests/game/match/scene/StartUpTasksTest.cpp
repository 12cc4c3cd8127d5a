/*
 * Runs the tasks of the splash screen against a fake web client and checks what they report. The
 * fixture serves a catalogue with four models, starts one task at a time and gathers its reports
 * in a list, so that a missing or a doubled report shows. The model task is judged by which assets
 * are loaded under given remote settings, the fetch of the champs by its answers to silence, a
 * retry, an error and an unreadable body.
 */
#include "engine/content/Content.h"
#include "engine/routine/Routines.h"
#include "engine/scene/Templates.h"
#include "game/authentication/UserService.h"
#include "game/character/model/References.h"
#include "game/match/scene/CharacterPreloader.h"
#include "game/match/scene/GameSplashScreenTasks.h"
#include "game/match/scene/RalvantoCharacterInfoFetchTask.h"
#include "game/ui/SharedViews.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/popup/PopUpConfig.h"
#include "tests/game/character/ChampTest.h"
#include "tests/support/Screens.h"

using namespace match;

namespace {

/// Also with champ models to download.
struct StartUpTasks : ChampTest {
    StartUpTasks() {
        app.web.On("GET", "https://content.test/list.json",
                   {.status = 200,
                    .body = R"({"entries": [{"address": "Models", "file": "https://content.test/models.json"}]})"});
        app.web.On("GET", "https://content.test/models.json", {.status = 200, .body = R"({"ModelOptions": [
            {"Name": "Rex", "ModelAsset": "Rex"}, {"Name": "Darize Girl", "ModelAsset": "Girl"},
            {"Name": "Ada", "ModelAsset": "Ada"}, {"Name": "Lost", "ModelAsset": "Lost"}]})"});
        Content::LoadCatalogue("https://content.test/list.json");
        // Lost gets no template, which makes it the model that is listed but can't be loaded.
        for (const char* model : {"Rex", "Girl", "Ada"}) Templates::Register(model, [] { return SceneObject::Make(); });
        app.Run(0.1);
        SceneObject::Make()->Add<References>([](References& references) { references.characterModels = {"Models"}; });
    }
    // Starts the task and returns a copy of what it reported within half a second. A task that
    // still waits goes on adding to the member, which may be read later.
    std::vector<bool> Run(std::shared_ptr<splash::IBackgroundTaskExecutor> task) {
        reports.clear();
        StartPersistent(task->Execute([this](bool success) { reports.push_back(success); }));
        app.Run(0.5);
        return reports;
    }

    std::vector<bool> reports;
};

}

TEST_F(StartUpTasks, ModelsAreLoadedAsTheSettingsSayAndReportedOnce) {
    // With no names the limit decides, and Girl comes first although Rex leads the list. Names are
    // matched without regard to case and outer spaces, and unknown ones are skipped; two named
    // models load in spite of a limit of 1. If no named model can be loaded, as with Lost, Girl
    // steps in.
    struct {
        const char* names;
        int most;
        std::vector<std::string> loaded;
    } cases[] = {
        {"", 1, {"Girl"}},     {"", 3, {"Girl", "Rex", "Ada"}},
        {"", 0, {}},           {" darize girl, ADA,nobody", 1, {"Girl", "Ada"}},
        {"Lost", 1, {"Girl"}},
    };
    for (const auto& [names, most, loaded] : cases) {
        SetRemote("characters_to_preload", Json(names).ToString());
        SetRemote("max_characters_to_preload", std::to_string(most));
        (*References::Instance)->characterModels.Release();
        EXPECT_THAT(Run(std::make_shared<CharacterPreloader>()), testing::ElementsAre(true)) << names;
        std::vector<std::string> found;
        for (auto& option : (*References::Instance)->characterModels.Asset()->ModelOptions)
            if (option.ModelAsset.IsLoaded()) found.push_back(option.ModelAsset.address);
        EXPECT_THAT(found, testing::UnorderedElementsAreArray(loaded)) << names;
    }
}

TEST_F(StartUpTasks, ChampsAreFetchedAndReportedOnce) {
    ui::MakeSharedViews();
    app.Step(0);
    auto answer = [&](int status) {
        app.web.On("GET", "*fetchUserCharactersMetadata*", {.status = status, .body = "[]"});
    };
    // Status 0 is neither success nor failure to the task: it reports nothing and waits for the
    // Retry button. The tap below therefore completes this same run.
    answer(0);
    EXPECT_THAT(Run(std::make_shared<RalvantoCharacterInfoFetchTask>()), testing::IsEmpty());
    answer(200);
    app.Run(0.3);
    TapButton("Retry");
    app.Step(0.1);
    EXPECT_THAT(reports, testing::ElementsAre(true));
    answer(500);
    EXPECT_THAT(Run(std::make_shared<RalvantoCharacterInfoFetchTask>()), testing::ElementsAre(false));
    EXPECT_THAT(ui::PopUp::lastUsedConfig->message, testing::EndsWith("500"));
    // A good status isn't enough, since a body that isn't JSON must be reported as a failure too.
    app.web.On("GET", "*fetchUserCharactersMetadata*", {.status = 200, .body = "<html>"});
    EXPECT_THAT(Run(std::make_shared<RalvantoCharacterInfoFetchTask>()), testing::ElementsAre(false));
}

TEST_F(StartUpTasks, OnlyASignedInPlayerHasChampsToFetch) {
    auto count = [] { return SceneObject::Make()->Add<GameSplashScreenTasks>()->GetBlockingTasks().size(); };
    EXPECT_EQ(count(), 1u) << "he isn't invited yet";
    authentication::UserService::SetIsUserAllowedGameplayWithoutAccessCode(true);
    EXPECT_EQ(count(), 2u);
    // A fresh app takes the place of the first, and the permission given above must not carry over
    // to it.
    TestApp newPhone;
    EXPECT_EQ(count(), 1u);
}
