/*
 * Tests how a match server fills its gear store from web services and from files in a folder. A
 * test writes the files and sets the web answers first, then adds the loader, lets the app run and
 * reads the store. The services file names the environments to ask, and files in the same folder
 * step in where an answer can't be used.
 */
#include "game/gear/ServerGearLoader.h"

#include "engine/storage/DataFolder.h"
#include "tests/game/champs/ChampTest.h"

using gear::GearModelInfo;
using gear::ServerGearLoader;

namespace {

/// A match server in whose folder lies what a test writes there.
class ServerGearTest : public ChampTest {
protected:
    // Files and web answers must be in place before this call, since the loader gets to work while
    // the app runs here.
    void Start() {
        SceneObject::Make()->Add<ServerGearLoader>([this](ServerGearLoader& loader) { loader.folder = folder.path; });
        app.Run(0.5);
    }
    std::string Templates() {
        std::vector<std::string> names;
        for (const auto& item : GearModelInfo::Instance()->GearTemplateData) names.push_back(item->Name);
        return Join(names, " ");
    }

    // Must stay above files, which is built from its path.
    TestFolder folder;
    DataFolder files{folder.path};
};

constexpr const char* Services =
    R"({"EnvTypeStage": {"url": "https://stage.test", "token": "s"}, "EnvJupiter": {"url": "https://jupiter.test", "token": "j"}})";

}

TEST_F(ServerGearTest, TheShippedFilesAreEnough) {
    SceneObject::Make()->Add<ServerGearLoader>([](ServerGearLoader& loader) { loader.folder = "content/server"; });
    app.Run(0.1);
    const GearModelInfo& store = *GearModelInfo::Instance();
    EXPECT_GT(store.GearTemplateData.size(), 10);
    EXPECT_FALSE(store.GearAbilityData.SetMap.IsEmpty() || store.GearSetData.SetMap.IsEmpty());
    // No request went out, so the store was filled from the shipped folder alone.
    EXPECT_TRUE(app.web.requests.empty());
}

TEST_F(ServerGearTest, AsksTheServicesOfAllEnvironments) {
    files.Write("gearServices.json", Services);
    app.web.On("GET", "stage.test*nftTemplate", {.status = 200, .body = R"([{"name": "staged"}])"});
    app.web.On("GET", "jupiter.test*nftTemplate", {.status = 200, .body = R"([{"name": "played"}])"});
    // The value is itself JSON inside a string, so it has to be parsed a second time to reach the
    // entry "power".
    app.web.On("GET", "*GEAR_ABILITIES",
               {.status = 200, .body = R"({"GEAR_ABILITIES": "{\"power\": {\"Id\": \"power\"}}"})"});
    app.web.On("GET", "*GEAR_SET_ABBREVIATION",
               {.status = 200, .body = R"({"GEAR_SET_ABBREVIATION": "{\"SUN\": {\"Name\": \"Sun\"}}"})"});
    Start();
    // Both environments answer, but the store takes the templates of Jupiter, although the
    // services file lists it second.
    EXPECT_EQ(Templates(), "played");
    EXPECT_TRUE(GearModelInfo::Instance()->GearAbilityData.GetDataWithKey("power"));
    EXPECT_EQ(GearModelInfo::Instance()->GearSetData.GetDataWithKey("SUN")->Name, "Sun");
    // Two environments with three requests each: templates, abilities and set names.
    EXPECT_EQ(app.web.requests.size(), 6);
    EXPECT_EQ(app.web.requests[0].url,
              "https://jupiter.test/character/service/external/apps/tessivo.ralvanto/nftTemplate");
    EXPECT_EQ(*app.web.requests[0].headers.Find("QEL-EXTERNAL-SERVICE-AUTH-TOKEN"), "j");

    // Fetching alone leaves the store as it is, so "played" stays until LoadGear brings in the
    // newly fetched "late".
    app.web.On("GET", "jupiter.test*nftTemplate", {.status = 200, .body = R"([{"name": "late"}])"});
    ServerGearLoader::Instance()->FetchGear(core::Environment::EnvJupiter);
    app.Run(0.1);
    EXPECT_EQ(Templates(), "played");
    ServerGearLoader::Instance()->LoadGear(core::Environment::EnvTypeMoon); // unknown, so the first one
    EXPECT_EQ(Templates(), "late");
}

TEST_F(ServerGearTest, FilesStandInForBrokenAnswers) {
    app.Expect("load");
    app.Expect("Server");
    for (const char* answer : {"", "no json", "{}"}) {
        // Each round has its own app, so a log line from one answer can't satisfy the check for
        // the next.
        TestApp other;
        core::GameConfigManager& config = *SceneObject::Make()->Add<core::GameConfigManager>();
        (void)config;
        other.Expect("load");
        other.Expect("Server");
        // An empty answer comes with status 503; the other two come with 200 and fail by their
        // content.
        other.web.On("GET", "*", {.status = *answer ? 200 : 503, .body = answer});
        files.Write("gearServices.json", Services);
        // Only the templates have a backup here, so the abilities can't be loaded, and the last
        // check expects that message.
        files.Write("nftTemplate.json", R"([{"name": "kept"}])");
        SceneObject::Make()->Add<ServerGearLoader>([this](ServerGearLoader& loader) { loader.folder = folder.path; });
        other.Run(0.5);
        EXPECT_EQ(Templates(), "kept") << answer;
        EXPECT_TRUE(
            other.Logged("Failed to receive gear from environment: EnvJupiter, attempting load from file backup"));
        EXPECT_TRUE(other.Logged("Failed to load GEAR_ABILITIES to load gear data"));
    }
}
