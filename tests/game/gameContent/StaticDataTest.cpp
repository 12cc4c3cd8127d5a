/*
 * Checks how static data is fetched, kept on disk and turned into the game's lists. Publish
 * announces the server's version of each category, and Load then runs one fetch, which uses the
 * network or the cached file. Serve sets what the fake web answers. Most tests publish first, load
 * next, and then look at the requested address, the number of calls and the lists in the shared
 * use case. Others cover version retries, token renewal and play counts.
 */
#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "game/character/model/References.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/Register.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/VersionDataUseCase.h"
#include "game/gameContent/abtest/ABTestHandler.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/GameData.h"
#include "game/gameContent/data/SaleEvent.h"
#include "game/ui/SharedViews.h"
#include "tests/support/ApiTest.h"
#include "tests/support/Screens.h"

using namespace gameContent;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Holds the last answer for sales. The tests damage this file or compare its text, so the name
// must match the one that the cache writes.
constexpr const char* SaleFile = "staticdata_dir/tessivo.ralvanto_prod_SALE";

class StaticDataTest : public ApiTest {
protected:
    using Fetch = void (StaticDataUseCase::*)(CachedCategory::Callback);

    StaticDataTest() {
        gameContent::Register();
        MakeSharedViews();
        // The field `unknown` belongs to no sale and must not stop the sale from being read.
        Serve("/SALE", 5, R"({"saleEvents": [{"id": 7, "unknown": true}]})");
    }

    // Doubled braces become single ones in the formatted text. The data goes in unquoted, so it
    // must be valid JSON itself. Serving a path again replaces its answer.
    void Serve(const std::string& path, int version, const std::string& data) {
        app.web.On("GET", path,
                   {.status = 200, .body = fmt::format(R"({{"version": {}, "data": {}}})", version, data)});
    }
    void Publish(const std::string& versions, const std::string& key = "key") {
        app.web.On(
            "GET", "/dataVersions",
            {.status = 200, .body = fmt::format(R"({{"staticDataVersions": {}, "publicKey": "{}"}})", versions, key)});
        // The answer arrives while the app runs, so the versions are known once this method
        // returns.
        VersionDataUseCase::Instance()->FetchVersionData([] {});
        app.Run(0.1);
    }
    int64_t Load(Fetch fetch = &StaticDataUseCase::FetchSaleData) {
        // Stays -1 if the callback isn't called, which tells a silent fetch from one that reported
        // 0. The callback writes to this local variable, so it has to come during the run below.
        int64_t status = -1;
        (data.*fetch)([&](int64_t code) { status = code; });
        app.Run(0.1);
        return status;
    }
    std::string LastUrl() const { return app.web.requests.back().url; }

    StaticDataUseCase& data = *StaticDataUseCase::Instance();
};

TEST_F(StaticDataTest, ACategoryIsFetchedOnlyWhenItsVersionDiffers) {
    Publish(R"({"SALE": 5})");
    EXPECT_EQ(Load(), 200);
    // With nothing cached the local version is sent as -1, next to the published version.
    EXPECT_THAT(LastUrl(), HasSubstr("static.darize.example/game-content/events/SALE?countryCode=US&version=-1&"
                                     "refVersion=5&userRole=REGULAR"));

    // Emptying the list shows that the second load fills it from the file: the sale is back, yet
    // the web was called once in all.
    data.SaleEvents.clear();
    Publish(R"({"SALE": 5})");
    EXPECT_EQ(Load(), 200);
    EXPECT_EQ(CountCalls("/SALE"), 1);
    EXPECT_EQ(data.SaleEvents.at(0)->id, 7);

    // Versions are compared for being different and not for being newer, so going from 5 back to 4
    // fetches too.
    Publish(R"({"SALE": 4})");
    Load();
    EXPECT_THAT(LastUrl(), HasSubstr("version=5&refVersion=4"));
}

TEST_F(StaticDataTest, EqualVersionsDontHelpWithoutAFileOrAfterAnUpdate) {
    app.Expect("The document of SALE can't be read");
    auto references = SceneObject::Make()->Add<character::References>();
    // Each mishap makes the cached copy unusable in its own way: removed, cut off in the middle,
    // or left by an earlier version of the app. The load after each one writes a good file again
    // for the next. The update flag stays set, so it comes last.
    const std::function<void()> mishaps[] = {[] { StaticDataUseCase::ClearAllCachedData(false); },
                                             [] { Data().Write(SaleFile, "{\"version\": 5, \"da"); },
                                             [&] { references->IsAppUpdate = true; }};
    Publish(R"({"SALE": 5})");
    Load();
    for (const auto& mishap : mishaps) {
        mishap();
        // Forgets the earlier calls, so that the count of one belongs to this mishap.
        app.web.requests.clear();
        EXPECT_EQ(Load(), 200);
        ASSERT_EQ(CountCalls("/SALE"), 1);
        EXPECT_THAT(LastUrl(), HasSubstr("&version=-1&"));
    }
}

TEST_F(StaticDataTest, AFailedFetchChangesNothing) {
    app.Expect("The document of SALE can't be read");
    Publish(R"({"SALE": 5})");
    Load();
    auto file = Data().ReadText(SaleFile);
    Publish(R"({"SALE": 6})");
    // An HTTP error is reported by its code and a lost connection as 0. A successful answer counts
    // as unreadable both when it isn't JSON and when its data has the wrong shape.
    const std::pair<WebResponse, int64_t> cases[] = {
        {{.status = 500}, 500},
        {{.error = "No network"}, 0},
        {{.status = 200, .body = "<html>"}, CachedCategory::UnreadableAnswer},
        {{.status = 200, .body = R"({"version": 6, "data": {"saleEvents": 1}})"}, CachedCategory::UnreadableAnswer}};
    for (const auto& [answer, status] : cases) {
        app.web.On("GET", "/SALE", answer);
        EXPECT_EQ(Load(), status);
        EXPECT_EQ(data.SaleEvents.size(), 1);
        EXPECT_EQ(Data().ReadText(SaleFile), file);
        // The local version stays at 5 while 6 is published, which is why every turn of the loop
        // asks the web again.
        EXPECT_EQ(VersionDataUseCase::Instance()->GetLocalVersion(StaticDataTypes::SALE), "5");
    }
}

TEST_F(StaticDataTest, KeepsTheGamesThatAreReadableAndMeantForThisApp) {
    app.Expect("Static data");
    // An entry that is null, has no gameID or is meant for other app versions is dropped by
    // itself, and the rest of the list is still read.
    Serve("/gameData", 1, R"({"gameDataList": [null, {"id": "none"},
        {"gameID": "future", "platformData": {"minAppVersion": "9.0", "maxAppVersion": "9.9"}},
        {"gameID": "darize", "platformData": {"minAppVersion": "0.1", "maxAppVersion": "8.0"}}]})");
    EXPECT_EQ(Load(&StaticDataUseCase::FetchGameData), 200);
    ASSERT_EQ(data.GameDataArray.size(), 1);
    EXPECT_EQ(data.GameData()->gameID, "darize");
}

TEST_F(StaticDataTest, ThePlayersTestsChooseShopAndSeason) {
    Publish(R"({"SHOP_ITEM": 1})");
    Serve("/shopItems", 1, "{}");
    Serve("/getChallenges", 1, "{}");
    Load(&StaticDataUseCase::FetchShopItems);
    EXPECT_THAT(LastUrl(), testing::Not(HasSubstr("groupIds")));

    ABTestHandler::Instance()->SaveABTestVariantDataToDisk(
        FromJson<ServerABTestVariantDataList>(R"({"VariantDataList": [
        {"VariantName": "Offers", "VariantNo": 1, "Data": {"category": "shop_items", "groupId": "7"}},
        {"VariantName": "EconomyABTest_tessivo.ralvanto", "VariantNo": -1, "Data": {"variantNumber": 2}},
        {"VariantName": "ChallengesABTest_tessivo.ralvanto", "VariantNo": 1, "Data": {"variantNumber": 3}}]})"));
    // The published version is still 1, so the new group alone causes this fetch. The next load
    // has the same version and group and is answered from the cache, leaving the count at two.
    Load(&StaticDataUseCase::FetchShopItems);
    EXPECT_THAT(LastUrl(), HasSubstr("groupIds=7"));
    Load(&StaticDataUseCase::FetchShopItems);
    EXPECT_EQ(CountCalls("/shopItems"), 2);
    Load(&StaticDataUseCase::FetchChallengesData);
    // The number comes from variantNumber inside the variant's data, which is 3, and not from its
    // VariantNo of 1.
    EXPECT_THAT(LastUrl(), HasSubstr("seasonVariantNumber=3"));
}

TEST_F(StaticDataTest, ReadsPlacementsAndTheSeasonsCurrencyFromThePairs) {
    EXPECT_EQ(data.GetSeasonalCurrencyImageUrl(), "");
    // Each value is JSON kept as text inside the JSON of the pairs, so it is parsed a second time.
    KeyValuePairData pairs{{{"V2_SHOP_PLACEMENTS", R"([{"placement": "b", "placement_rank": 2},
                                {"placement": "c", "placement_rank": 2}, {"placement": "a", "placement_rank": 1}])"},
                            {"CURRENCY_METADATA", R"({"SEASONAL": {"name": "Acorns", "image": "acorn.png"}})"}}};
    Serve("/staticValues", 1, WriteJson(pairs));
    Load(&StaticDataUseCase::FetchRemoteConfigKeyValuePairs);

    std::string order;
    // Placements are sorted by rank, and equal ranks keep their order: a has rank 1, then b and c
    // share rank 2. Event placements have no pair here and come out as an empty list, not as a
    // missing one.
    for (const ShopPlacementDto& placement : data.ShopPlacementData.value()) order += placement.Placement.Str();
    EXPECT_EQ(order, "abc");
    EXPECT_TRUE(data.EventPlacementData.value().empty());
    EXPECT_EQ(GameConfigManager::Instance->GetSeasonalCurrencyDisplayName(), "Acorns");
    EXPECT_EQ(data.GetSeasonalCurrencyImageUrl(), "https://assets.darize.example/tessivo.ralvanto/prod/acorn.png");
}

TEST_F(StaticDataTest, OnlyAChangedServerKeyRenewsTheTokens) {
    SignIn();
    app.web.On("", "/newAccessAndRefreshToken", {.status = 200, .body = WriteJson(MakeTokens(3600, "new"))});
    // A first key and its repetition leave the tokens alone. Replacing it with another one renews
    // them once.
    Publish("{}", "first");
    Publish("{}", "first");
    EXPECT_EQ(CountCalls("/newAccessAndRefreshToken"), 0);
    Publish("{}", serverKey.PublicKey());
    EXPECT_EQ(CountCalls("/newAccessAndRefreshToken"), 1);
}

TEST_F(StaticDataTest, TheVersionsAreAskedForUntilTheyCome) {
    int reports = 0;
    // No answer is set for the versions yet, which counts as having no connection. The callback
    // waits through both failures, and Retry repeats the request until an answer comes. An empty
    // document is enough.
    VersionDataUseCase::Instance()->FetchVersionData([&] { ++reports; });
    app.Run(0.5);
    EXPECT_TRUE(LabelReading("No Connection"));

    app.web.On("GET", "/dataVersions", {.status = 503});
    TapButton("Retry");
    app.Run(1);
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("if the issue persists. 503")));
    EXPECT_EQ(reports, 0);

    app.web.On("GET", "/dataVersions", {.status = 200, .body = "{}"});
    TapButton("Retry");
    app.Run(1);
    EXPECT_EQ(reports, 1);
}

TEST_F(StaticDataTest, AGameSessionThatBeganRefreshesThePlayCounts) {
    SignIn();
    std::vector<std::string> heard;
    auto hear = [&](const std::string& answer) { heard.push_back(answer); };
    // The first one is offered only once the wallet has come; the second one is another game's.
    ReaderWriter::SaveData("userJsonLogic", R"({"wallet": 0})");
    Serve("/BATTLE", 1, R"({"battleEvents": [{"id": 3, "gameIdToGameDataMap": {"ralvanto": {}},
        "jsonLogicFilters": "{\">\": [{\"var\": \"wallet\"}, 0]}"}, {"id": 4}]})");
    Load(&StaticDataUseCase::FetchBattlesData);
    ASSERT_THAT(data.GetValidGameEvents(), testing::IsEmpty());
    // The filter hides this event from the offered ones, but it is still in the full list and must
    // get its count.
    Subscription counting = data.BattleEvents[0]->OnEntryFeeIndexChanged.Add([&] { hear("counted"); });
    app.web.On("POST", "/user/42/initiateSinglePlayerGameSession", {.status = 200, .body = "session"});
    app.web.On("POST", "/user/42/endSinglePlayerGameSession", {.status = 500});
    app.web.On(
        "GET", "/user/42/country/US/userPlayEventCountDetail",
        {.status = 200, .body = R"([{"eventId": 3, "occurenceCount": 2}, {"eventId": 4, "occurenceCount": 1}])"});

    // Starting a session succeeds, so its answer is passed on and the play counts are fetched.
    // Ending one fails with 500, and neither its callback nor a second count is heard.
    data.PostInitiateSinglePlayerGameSession(Json().Set("eventId", "cup"), hear);
    data.PostEndSinglePlayerGameSession(Json().Set("eventId", "cup"), hear);
    app.Run(0.2);
    EXPECT_THAT(heard, ElementsAre("session", "counted"));
    EXPECT_EQ(data.BattleEvents[0]->entryFeeIndex, 2);
    // The counts hold 1 for this event too, but it isn't an event of this game and keeps 0.
    EXPECT_EQ(data.BattleEvents[1]->entryFeeIndex, 0);
}

}
