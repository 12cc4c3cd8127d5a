/*
 * Checks how gear templates and reward fees begin with a shipped snapshot and are then brought up
 * to date by differences from the server. The versions in KnownVersions decide whether a fetch
 * goes out, and a difference that was applied raises the local one. The templates are held in a
 * shared snapshot in memory and saved to the data folder, so a test that wants to see what was
 * saved has to drop the snapshot first. The start-up task on top of this reports success or
 * failure.
 */
#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "game/character/CharacterRewardFeeConfig.h"
#include "game/character/CharacterStat.h"
#include "game/core/device/DeviceUtils.h"
#include "game/gear/GearInfoFetchTask.h"
#include "game/gear/NftTemplateConfig.h"
#include "game/ui/SharedViews.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "tests/game/character/ChampTest.h"
#include "tests/game/character/KnownVersions.h"
#include "tests/support/Screens.h"

using namespace gear;
using gameContent::StaticDataTypes;

namespace {

std::vector<std::string> Keys(const auto& table) {
    std::vector<std::string> keys;
    for (const auto& [key, entry] : table) keys.push_back(key);
    return keys;
}

}

TEST_F(ChampTest, TemplatesBeginWithWhatShipsAndFollowTheServer) {
    auto versions = KnownVersions::Use();
    // The same version as the shipped snapshot, so the first fetch below is answered without a
    // request.
    versions->remote[StaticDataTypes::NFT_TEMPLATE] = 1;
    auto fetch = [&] {
        // Stays "none" if the callback isn't called within the step.
        std::string answer = "none";
        GearModelInfoUseCase::Instance()->FetchNftTemplates(
            [&](int64_t code, const auto& templates) { answer = fmt::format("{} {}", code, templates.Size()); });
        app.Step(0.1);
        return answer;
    };
    size_t shipped = NftTemplateConfig::LoadNftTemplateConfig().Size();
    EXPECT_GT(shipped, 10);
    // Loading the shipped snapshot also records its version as the local one, but writes no file.
    EXPECT_EQ(versions->local[StaticDataTypes::NFT_TEMPLATE], 1);
    EXPECT_FALSE(Data().HasFile("NftData/nftTemplate.json"));
    EXPECT_EQ(fetch(), fmt::format("200 {}", shipped));
    EXPECT_TRUE(app.web.requests.empty());

    versions->remote[StaticDataTypes::NFT_TEMPLATE] = 5;
    // No answer is set for this address, so the code is 0, yet the caller still gets the templates
    // there are.
    EXPECT_EQ(fetch(), fmt::format("0 {}", shipped));
    EXPECT_THAT(app.web.requests.back().url,
                testing::HasSubstr("/character/apps/tessivo.ralvanto/nftTemplateData?"
                                   "countryCode=US&version=1&refVersion=5&userRole=REGULAR"));
    // An empty body, a wrong type at the top and a wrong type inside must all leave the templates
    // as they were. The local version stays at 1, so the next fetch asks again.
    for (const char* broken : {"", "[]", R"({"version": 5, "data": {"positiveDiff": 3}})"}) {
        app.Expect("NFT_Template");
        app.web.On("GET", "*nftTemplateData*", {.status = 200, .body = broken});
        EXPECT_EQ(fetch(), fmt::format("200 {}", shipped)) << broken;
        EXPECT_EQ(versions->local[StaticDataTypes::NFT_TEMPLATE], 1);
    }
    // The count comes out unchanged: "new" adds one, "sun_visor" replaces an entry, "both" is
    // added and then removed, "sun_shirt" takes one away and "unknown" has nothing to remove. So
    // the entries themselves are checked further down.
    app.web.On("GET", "*nftTemplateData*", {.status = 200, .body = R"({"version": 5, "data": {
                    "positiveDiff": {"new": {"name": "new", "ammo": 3}, "sun_visor": {"name": "changed"}, "both": {}},
                    "negativeDiff": ["both", "sun_shirt", "unknown"]}})"});
    EXPECT_EQ(fetch(), fmt::format("200 {}", shipped));
    EXPECT_EQ(versions->local[StaticDataTypes::NFT_TEMPLATE], 5);

    // Dropping the snapshot in memory makes the next load read the saved file.
    NftTemplateConfig::nftTemplateConfigData->snapshot.reset();
    const auto& templates = NftTemplateConfig::LoadNftTemplateConfig();
    EXPECT_EQ(templates.At("new")->Ammo, 3);
    EXPECT_EQ(templates.At("sun_visor")->Name, "changed");
    EXPECT_FALSE(templates.Contains("sun_shirt") || templates.Contains("both"));
    // The snapshot keeps the version it shipped with, while the version reached is kept in
    // DataVersions. Loading the file must not set that back to 1.
    EXPECT_EQ(NftTemplateConfig::nftTemplateConfigData->snapshot->version, 1);
    EXPECT_EQ(versions->local[StaticDataTypes::NFT_TEMPLATE], 5);
    EXPECT_THAT(*Data().ReadText("NftData/nftTemplate.json"), testing::HasSubstr(R"("Ammo":3)"));
}

TEST_F(ChampTest, ABrokenSnapshotGivesWayToTheShippedOne) {
    // JSON that breaks off in the middle, as after an interrupted write.
    Data().Write("NftData/nftTemplate.json", R"({"data": [)");
    app.Expect("Unreadable snapshot");
    EXPECT_GT(NftTemplateConfig::LoadNftTemplateConfig().Size(), 10);

    Device::Current->packaged = "nowhere";
    TestApp other;
    Device::Current->packaged = "nowhere";
    // With no shipped snapshot to fall back on, the result is an empty table and not an error.
    EXPECT_TRUE(NftTemplateConfig::LoadNftTemplateConfig().IsEmpty());
}

TEST_F(ChampTest, FeesFollowTheServerToo) {
    auto versions = KnownVersions::Use();
    size_t shipped = CharacterRewardFeeConfig::LoadRewardFeeConfig().Size();
    EXPECT_GT(shipped, 10);
    auto delta = FromJson<CharacterRewardDeltaConfigDto>(
        R"({"version": 9, "data": {"positiveDiff": {"x": {"configKeyMap": {"TEMPLATE_NAME": "cap"}}}}})");
    CharacterRewardFeeConfig::UpdateLocalRewardConfigData(delta);
    // The entry "x" isn't among the shipped ones, so the count grows by one.
    EXPECT_EQ(CharacterRewardFeeConfig::LoadRewardFeeConfig().Size(), shipped + 1);
    EXPECT_EQ(CharacterRewardFeeConfig::LoadRewardFeeConfig().At("x").configKeyMap.templateName, "cap");
    EXPECT_EQ(versions->local[StaticDataTypes::CHARACTER_FEE_REWARD_CONFIG], 9);
}

TEST_F(ChampTest, TheStartUpHearsOnceHowTheTemplatesCame) {
    ui::MakeSharedViews();
    app.Step(0);
    // No version is known, so the task has to ask the server.
    KnownVersions::Use();
    auto task = std::make_shared<GearInfoFetchTask>();
    std::vector<bool> reports;
    auto report = [&](bool success) { reports.push_back(success); };
    auto answer = [&](int status) {
        app.web.On("GET", "*nftTemplateData*", {.status = status, .body = R"({"version": 1})"});
    };
    answer(0);
    StartPersistent(task->Execute(report));
    app.Step(0.1);
    // Without a connection the task doesn't report yet. It shows a message and waits for the
    // player to try again.
    EXPECT_TRUE(reports.empty());
    EXPECT_EQ(ui::PopUp::lastUsedConfig->title, ui::CommonPopUps::instance->commonConfigs->noInternet.title);
    EXPECT_FALSE(*GearModelInfo::AreAllTemplatesDataLoaded);

    answer(200);
    app.Run(0.3);
    TapButton("Retry");
    app.Step(0.1);
    // The failed first attempt isn't reported, so one start of the task gives one report. An
    // answer with a version but no data is enough for success.
    EXPECT_THAT(reports, testing::ElementsAre(true));
    EXPECT_EQ(task->GetProgress(), 1);
    EXPECT_TRUE(*GearModelInfo::AreAllTemplatesDataLoaded);

    // Forgets the versions, or the second task might have no reason to fetch.
    KnownVersions::Use();
    answer(500);
    StartPersistent(task->Execute(report));
    app.Step(0.1);
    // An error from the server, unlike a missing connection, is reported as a failure without
    // waiting for a retry.
    EXPECT_THAT(reports, testing::ElementsAre(true, false));
    EXPECT_THAT(ui::PopUp::lastUsedConfig->message, testing::EndsWith("500"));
}

TEST(CharacterStat, ComparesByValue) {
    // The names would sort the other way round, so this shows that they play no part.
    EXPECT_LT((CharacterStat{"Power", 3.5f}), (CharacterStat{"Crit", 7}));
    EXPECT_EQ((CharacterStat{"Power", 7}), (CharacterStat{"Crit", 7}));
}
