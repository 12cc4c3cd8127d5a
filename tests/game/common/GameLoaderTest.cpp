/*
 * Sends scene requests and downloads through the single GameLoader and checks what its listener is
 * told. The fixture registers three scenes, a listener that survives scene changes, and web
 * answers for a catalogue and its bundles. Requests are made first and then carried out while the
 * test runs the app. Host turns each reported state into one line of text, so content and order
 * are compared together.
 */
#include "game/common/gameInteraction/GameLoader.h"

#include <filesystem>
#include <fstream>

#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/web/FakeWebClient.h"
#include "game/common/content/ContentAssetLoader.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace common;
using namespace gameInteraction;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class Host : public Component, public IPellmarGameStateListener {
public:
    std::vector<std::string> heard;

    void OnGameStateUpdated(std::shared_ptr<const IPellmarGameState> state) override {
        // A state that has no download data hands back this default, so its line ends after the
        // scene name.
        auto download = state->GetData(GameDownloadState());
        std::string line = EnumName(state->GetState()) + " " + state->GetSceneName();
        if (state->GetState() == GameState::downloadFail) line += " " + download.message;
        // The percentage is added only when a duration is set, which is why some progress lines
        // below end in a number and others do not.
        if (download.downloadDuration) line += fmt::format(" {}", download.downloadPercent);
        heard.push_back(line);
    }
    // Empties the list as it returns it, so each check sees only what came after the previous one.
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }
};

struct GameLoaderTest : testing::Test {
    GameLoaderTest() {
        for (auto name : {"Arena", "Street", "Beach"}) Scenes::Register(name, [] {});
        auto object = SceneObject::Make("host");
        // Opening a scene destroys ordinary objects, and the listener has to be there to hear that
        // the scene was loaded.
        KeepAcrossScenes(object);
        host = object->Add<Host>();
        loader.Init(host);
        app.web.On("GET", "https://cdn/v1/Android/catalog", {.status = 200, .body = R"({"entries": [
            {"address": "Arena", "type": "scene", "file": "arena.bundle", "size": 4},
            {"address": "Crowd", "labels": ["extra"], "file": "crowd.bundle"},
            {"address": "Applause", "labels": ["audio"], "file": "applause.bundle"}]})"});
        // The pattern is only a part of an address, so this one answer serves all three bundles.
        // Its four bytes agree with the size that the catalogue gives for Arena.
        app.web.On("GET", ".bundle", {.status = 200, .body = "1234"});
    }
    static PellmarGameData Game(std::string location, std::string scene) { return {location, scene, {}}; }

    TestApp app;
    Ref<Host> host;
    // Fetched after the app member is built, as members are initialised in the order of their
    // declaration.
    GameLoader& loader = *GameLoader::Instance();
};

}

TEST_F(GameLoaderTest, OpensOnlyTheSceneThatWasAskedForLast) {
    loader.InitGame(Game("https://cdn/v1/Android/catalog", "Arena"));
    loader.InitGame(Game("https://cdn/v1/Android/catalog", "Street"));
    loader.InitGame(Game("https://cdn/v1/Android/catalog", "Beach"));
    EXPECT_TRUE(*GameLoader::IsSceneLoading);
    app.Run(1);
    // Arena is already under way and finishes. Street is still waiting when Beach takes its place,
    // so it is cancelled without being opened.
    EXPECT_THAT(host->Heard(), ElementsAre("loadingCancelled Street", "loaded Arena", "loaded Beach"));
    EXPECT_FALSE(*GameLoader::IsSceneLoading);
    EXPECT_EQ(Scenes::Active().name, "Beach");

    // With the catalogue known, the scenes themselves queue.
    for (auto scene : {"Arena", "Street", "Beach"}) loader.InitGame(Game("https://cdn/v1/Android/catalog", scene));
    app.Run(1);
    // Street's cancellation is now told after Arena has loaded, while in the first round it came
    // before.
    EXPECT_THAT(host->Heard(), ElementsAre("loaded Arena", "loadingCancelled Street", "loaded Beach"));
}

TEST_F(GameLoaderTest, AFailureIsToldAndTheNextGameStillOpens) {
    app.Expect("Catalog loading status failed");
    app.Expect("Scene loading failed Nowhere");
    app.Expect("there is no scene");
    loader.InitGame(Game("https://cdn/v1/Android/missing", "Arena"));
    loader.InitGame(Game("https://cdn/v1/Android/catalog", "Nowhere"));
    app.Run(1);
    // Each failure is reported under its own scene, and the failed catalogue does not take the
    // second request down with it.
    EXPECT_THAT(host->Heard(), ElementsAre("loadingFailed Arena", "loadingFailed Nowhere"));
    EXPECT_FALSE(*GameLoader::IsSceneLoading);
    // A game without a catalogue address is reported as failed, and the request behind it still
    // goes through.
    loader.InitGame(Game("", "Arena"));
    loader.InitGame(Game("https://cdn/v1/Android/catalog", "Street"));
    app.Run(1);
    EXPECT_THAT(host->Heard(), ElementsAre("loadingFailed Arena", "loaded Street"));
}

TEST_F(GameLoaderTest, DownloadsTheSceneThenEachLabel) {
    PellmarGameData game{"https://cdn/v1/Android/catalog", "Arena", std::vector<std::string>{"extra", "audio"}};
    loader.DownloadGame(game);
    app.Step(0.1);
    app.Step(0.1);
    app.web.Hold();
    app.Run(0.9, 0.1);
    // About 1.1 s of frames bring only two reports, so progress is told at intervals and not in
    // every frame.
    EXPECT_THAT(host->Heard(), ElementsAre("downloadProgress Arena", "downloadProgress Arena"));
    app.web.Release();
    app.Run(1, 0.1);
    // Progress counts from 0 to 1, but the final state says 100. The scene and each label end with
    // a report of 1 before the next one begins.
    EXPECT_THAT(host->Heard(), ElementsAre("downloadProgress Arena 1", "downloadExtraProgress Arena",
                                           "downloadExtraProgress Arena 1", "downloadExtraProgress Arena",
                                           "downloadExtraProgress Arena 1", "downloadComplete Arena 100"));
    std::vector<std::string> files;
    for (auto& request : app.web.requests)
        if (request.url.ends_with(".bundle")) files.push_back(request.url);
    EXPECT_THAT(files, ElementsAre("https://cdn/v1/arena.bundle", "https://cdn/v1/crowd.bundle",
                                   "https://cdn/v1/applause.bundle"));
}

TEST_F(GameLoaderTest, AFailedDownloadEndsThere) {
    app.Expect("Catalog loading status failed");
    app.Expect("Download failed for Arena");
    loader.DownloadGame(Game("https://cdn/v1/Android/missing", "Arena"));
    app.Run(1);
    EXPECT_THAT(host->Heard(),
                ElementsAre(AllOf(
                    HasSubstr("downloadFail Arena Catlog download fail::exception:https://cdn/v1/Android/missing"),
                    HasSubstr("::result:null::status: Failed"))));
    // This answer takes precedence over the general one for ".bundle", so the scene downloads and
    // its first label fails.
    app.web.On("GET", "crowd.bundle", {.status = 503});
    loader.DownloadGame({"https://cdn/v1/Android/catalog", "Arena", std::vector<std::string>{"extra", "audio"}});
    app.Run(1);
    // Progress lines may come before the failure, so only the last line is checked. Its being last
    // also shows that nothing is reported for the label "audio" afterwards.
    EXPECT_THAT(host->Heard().back(), HasSubstr("downloadFail Arena content predownload fail::exception:"));
}

TEST_F(GameLoaderTest, ACatalogueThatShipsWithTheAppIsReadFromThere) {
    TestFolder packaged;
    Device::Current->packaged = packaged.path;
    std::filesystem::create_directories(packaged.path + "/Android");
    std::ofstream(packaged.path + "/Android/local.json") << R"({"entries": [{"address": "Beach"}]})";
    // Until a catalogue has been loaded, the path is the packaged folder.
    EXPECT_EQ(ContentAssetLoader::LoadPath(), packaged.path);

    loader.InitGame(Game("https://cdn/v1/Android/catalog", "Arena"));
    app.Run(1);
    EXPECT_EQ(ContentAssetLoader::LoadPath(), "https://cdn/v1");
    // The web has no answer for this address, but the packaged Android folder has a file of the
    // same name, and that one is read. The load path then returns to the packaged folder, away
    // from the web path that the first game set.
    loader.InitGame(Game("https://cdn/v1/Android/local.json", "Beach"));
    app.Run(1);
    EXPECT_EQ(ContentAssetLoader::LoadPath(), packaged.path);
    EXPECT_THAT(host->Heard(), ElementsAre("loaded Arena", "loaded Beach"));
}
