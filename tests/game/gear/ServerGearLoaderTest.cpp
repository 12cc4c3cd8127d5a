/*
 * Checks where a match server gets its gear from: the services listed in gearServices.json, or the
 * files beside it when they fail. MatchServer gives each test an engine with a fake web client and
 * a folder of its own. Start puts the loader into the scene and lets it work for half a second,
 * after which the shared GearModelInfo store holds the result. Files and web answers therefore
 * have to be in place before Start.
 */
#include "game/gear/ServerGearLoader.h"

#include "engine/storage/DataFolder.h"
#include "engine/web/FakeWebClient.h"
#include "tests/support/Test.h"

using namespace engine;
using gear::GearModelInfo;
using gear::ServerGearLoader;

namespace {

struct MatchServer {
    TestApp app;
    TestFolder folder;
    // Built from folder, so it has to be declared after it.
    DataFolder files{folder.path};

    void Start(std::string gearFolder) {
        // The folder is set while the loader is being added, before it begins to read.
        SceneObject::Make()->Add<ServerGearLoader>([&](ServerGearLoader& loader) { loader.folder = gearFolder; });
        app.Run(0.5);
    }
    std::string Templates() const {
        std::vector<std::string> names;
        for (const auto& item : GearModelInfo::Instance()->GearTemplateData) names.push_back(item->Name);
        return Join(names, " ");
    }
};

// Stage stands first here, yet the loader asks Jupiter first and puts its gear into the store.
constexpr const char* Services =
    R"({"EnvTypeStage": {"url": "https://stage.test/apps/x", "token": "s"}, "EnvJupiter": {"url": "https://jupiter.test/apps/x", "token": "j"}})";

}

TEST(ServerGearLoader, TheShippedFilesAreEnough) {
    MatchServer server;
    server.Start("content/server");
    const GearModelInfo& store = *GearModelInfo::Instance();
    EXPECT_GT(store.GearTemplateData.size(), 10);
    EXPECT_FALSE(store.GearAbilityData.SetMap.IsEmpty() || store.GearSetData.SetMap.IsEmpty());
    EXPECT_TRUE(server.app.web.requests.empty());
}

TEST(ServerGearLoader, AsksTheServicesOfAllEnvironments) {
    MatchServer server;
    FakeWebClient& web = server.app.web;
    server.files.Write("gearServices.json", Services);
    web.On("GET", "stage.test*nftTemplate", {.status = 200, .body = R"([{"name": "staged"}])"});
    web.On("GET", "jupiter.test*nftTemplate", {.status = 200, .body = R"([{"name": "played"}])"});
    // The value is itself JSON written as a string, so it has to be parsed twice.
    web.On("GET", "*GEAR_ABILITIES",
           {.status = 200, .body = R"({"GEAR_ABILITIES": "{\"power\": {\"Id\": \"power\"}}"})"});
    web.On("GET", "*GEAR_SET_ABBREVIATION",
           {.status = 200, .body = R"({"GEAR_SET_ABBREVIATION": "{\"SUN\": {\"Name\": \"Sun\"}}"})"});
    server.Start(server.folder.path);
    EXPECT_EQ(server.Templates(), "played");
    EXPECT_TRUE(GearModelInfo::Instance()->GearAbilityData.GetDataWithKey("power"));
    EXPECT_EQ(GearModelInfo::Instance()->GearSetData.GetDataWithKey("SUN")->Name, "Sun");
    // Two environments with three requests each: templates, abilities and sets.
    EXPECT_EQ(web.requests.size(), 6);
    EXPECT_EQ(web.requests[0].url, "https://jupiter.test/apps/x/nftTemplate");
    EXPECT_EQ(*web.requests[0].headers.Find("QEL-EXTERNAL-SERVICE-AUTH-TOKEN"), "j");

    web.On("GET", "jupiter.test*nftTemplate", {.status = 200, .body = R"([{"name": "late"}])"});
    // Fetching renews what the loader keeps for an environment and leaves the store alone, so the
    // old name is still there. LoadGear is what moves the fetched gear into the store.
    ServerGearLoader::Instance()->FetchGear(core::Environment::EnvJupiter);
    server.app.Run(0.1);
    EXPECT_EQ(server.Templates(), "played");
    ServerGearLoader::Instance()->LoadGear(core::Environment::EnvTypeMoon); // unknown, so the first one
    EXPECT_EQ(server.Templates(), "late");
}

TEST(ServerGearLoader, FilesStandInForBrokenAnswers) {
    // The empty text stands for a service that fails with 503. The other two arrive with 200 and
    // are useless all the same: one can't be parsed, the other has none of the expected content.
    for (const char* answer : {"", "no json", "{}"}) {
        MatchServer server;
        server.app.Expect("Server");
        server.app.web.On("GET", "*", {.status = *answer ? 200 : 503, .body = answer});
        server.files.Write("gearServices.json", Services);
        // The null entry has to be passed over without losing the template after it. There is no
        // such file for the abilities, hence the second message below.
        server.files.Write("nftTemplate.json", R"([null, {"name": "kept"}])");
        server.Start(server.folder.path);
        EXPECT_EQ(server.Templates(), "kept") << answer;
        for (const char* line :
             {"Failed to receive gear from environment: EnvJupiter, attempting load from file backup",
              "Failed to load GEAR_ABILITIES to load gear data"})
            EXPECT_TRUE(server.app.Logged(line)) << line;
    }
}
