/*
 * Checks how ABTestHandler joins the tests of the server with those of the remote settings, keeps
 * them on the device and tells others about them. Configure runs as a coroutine: it asks the
 * server when the versions differ, combines both sources, informs the analytics of changes and
 * reports through a callback. The fixture controls the known versions, the web's answers and the
 * recorded analytics, so each test can see which source was used.
 */
#include "game/gameContent/abtest/ABTestHandler.h"

#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "game/bi/FakeStrellBi.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/abtest/EconomyTest.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Reporter.h"
#include "game/ui/SharedViews.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "tests/game/character/ChampTest.h"
#include "tests/game/character/KnownVersions.h"
#include "tests/support/Screens.h"

using namespace core;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr auto Table = gameContent::StaticDataTypes::AB_TEST_VARIANT_DATA;
using Variants = OrderedMap<std::string, std::string>;

class ABTest : public ChampTest {
protected:
    ABTest() {
        ui::MakeSharedViews();
        app.Step(0);
        // The server's version is 3 while the device has none, so the first Configure has to ask.
        versions->remote[Table] = 3;
    }

    void Answer(int status, std::string body = "[]") {
        // A later call replaces the earlier answer. Status 0 plays a missing network.
        app.web.On("GET", "*userABVariantDetail*", {.status = status, .body = std::move(body)});
    }
    void Configure() {
        StartPersistent(Handler().Configure([this](bool success) { reports.push_back(success); }));
        // Gives the coroutine time to finish. If it waits for the player, as without a network,
        // reports stays as it was.
        app.Run(0.2);
    }
    static ABTestHandler& Handler() { return *ABTestHandler::Instance(); }
    static Variants& Combined() { return Handler().ourABTestVariationsWithStringValue; }
    std::string Told() { return analytics->commonParams["ab_test_group"].value; }

    std::shared_ptr<KnownVersions> versions = KnownVersions::Use();
    std::shared_ptr<bi::FakeStrellBi> analytics = bi::FakeStrellBi::Use();
    std::vector<bool> reports;
};

}

TEST_F(ABTest, CombinesTheTestsOfTheServerAndOfTheRemoteSettings) {
    Answer(200, R"([{"variantName": "Bots", "variantNo": 2, "data": {"level": 7}},
                    {"variantName": "Prices"}, {"variantName": "Old", "variantNo": 1, "winner": true}])");
    // Of these five, Broken is a list instead of an object, Missing has no setting and Null is
    // empty, so they drop out. Bots is no remote test either, and its values come from the server.
    SetRemote("firebase_abtest_list", R"("Colors,Broken,Missing,Null,Bots")");
    SetRemote("Colors", R"("{\"variantNo\": -1, \"data\": {\"a\": [1]}}")");
    SetRemote("Broken", R"("[1]")");
    SetRemote("Null", R"("null")");
    ReaderWriter::SaveData("Old", "what the test kept");
    size_t heard = 0;
    Subscription listener = ABTestHandler::OnAbTestConfigured->Add(
        [&](const ServerABTestVariantDataList& list) { heard += list.VariantDataList.size(); });
    Configure();
    EXPECT_THAT(reports, ElementsAre(true));
    // The listener gets the server's list whole, with the test that already has a winner; that one
    // is missing from the combination below, and what was saved under its name is deleted.
    EXPECT_EQ(heard, 3);
    // A number makes Variant and the number, even a negative one; a test without a number is the
    // baseline.
    EXPECT_EQ(Combined(), (Variants{{"Colors", "Variant-1"}, {"Bots", "Variant2"}, {"Prices", "baseline"}}));
    EXPECT_EQ(Told(), "Colors_Variation- 1,Bots_Variation 2,Prices_baseline,");
    EXPECT_FALSE(ReaderWriter::HasData("Old"));
    EXPECT_EQ(Handler().GetDataForServerSideAbtest("Bots")->Data.At("level"), Json(7));
    EXPECT_EQ(Handler().GetDataForServerSideAbtest("Colors"), nullptr);
}

TEST_F(ABTest, AnalyticsHearOnlyOfChanges) {
    // The same pairs as the server's, in another order, which must not count as a change.
    ReaderWriter::SaveData(Constant::COMBINED_AB_TEST_VARIATION_WITH_STRING_VALUE,
                           Variants{{"b", "Variant1"}, {"a", "baseline"}});
    Answer(200, R"([{"variantName": "a"}, {"variantName": "b", "variantNo": 1}])");
    Configure();
    EXPECT_THAT(analytics->commonParams, IsEmpty());
    // Saves b alone. The next Configure takes this 2 from the device instead of the server's 1,
    // and a keeps its baseline.
    Handler().SaveABTestVariantDataToDisk({{{.VariantName = "b", .VariantNo = 2}}});
    Configure();
    EXPECT_EQ(Told(), "a_baseline,b_Variation 2,");
}

TEST_F(ABTest, TheServerIsAskedOnlyForNewVersions) {
    Answer(200, R"([{"variantName": "a", "variantNo": 4}])");
    Configure();
    EXPECT_THAT(app.web.requests.back().url,
                testing::HasSubstr("/unclassified/user/42/userABVariantDetail?"
                                   "countryCode=US&version=-1&refVersion=3&userRole=REGULAR"));
    EXPECT_EQ(versions->local[Table], 3);

    auto requests = [&] {
        size_t before = app.web.requests.size();
        // Forgets what is in memory, so that the data must come from the device or the server. The
        // check for variant 4 shows that it did, whether or not a request was made.
        Handler().serverABTestUseCase.serverAbTestData.Clear();
        Configure();
        EXPECT_EQ(Handler().GetDataForServerSideAbtest("a")->VariantNo, 4);
        return app.web.requests.size() - before;
    };
    EXPECT_EQ(requests(), 0);
    // Another app version at the last fetch makes the saved data stale, even with matching table
    // versions.
    ReaderWriter::SaveData("LastAppVersionOnABTestFetch", "0.0.1");
    EXPECT_EQ(requests(), 1);
    versions->remote[Table] = 4;
    EXPECT_EQ(requests(), 1);
    EXPECT_EQ(requests(), 0);

    const char* file = "staticdata_dir/tessivo.ralvanto_prod_AB_TEST_VARIANT_DATA";
    ASSERT_TRUE(Data().HasFile(file));
    // An unreadable file counts as no data: the error is logged, the request says version -1 and
    // its answer repairs the file, so the next round needs no request.
    Data().Write(file, "{broken");
    app.Expect("A/B tests on the device");
    EXPECT_EQ(requests(), 1);
    EXPECT_THAT(app.web.requests.back().url, testing::HasSubstr("version=-1&"));
    EXPECT_EQ(requests(), 0);
}

TEST(ABTestHandler, WithoutAUserOnlyTheRemoteSettingsCount) {
    TestApp app;
    // This test has no fixture and so no signed-in user; the remote settings have to be registered
    // by hand.
    common::ServiceLocator::Instance().Register<common::IRemoteConfigService>(
        std::make_shared<common::EngineRemoteConfigService>());
    common::EngineSettings::Current->values.Set("firebase_abtest_list", "Colors").Set("Colors", R"({"variantNo": 1})");
    std::vector<bool> reports;
    StartPersistent(ABTestHandler::Instance()->Configure([&](bool success) { reports.push_back(success); }));
    app.Run(0.1);
    EXPECT_THAT(reports, ElementsAre(true));
    EXPECT_EQ(ABTestHandler::Instance()->ourABTestVariationsWithStringValue, (Variants{{"Colors", "Variant1"}}));
    EXPECT_THAT(app.web.requests, IsEmpty());
}

TEST_F(ABTest, FailuresAreShownAndReported) {
    std::vector<std::string> bundles;
    Subscription logs = Reporter::OnAutoLogs->Add([&](const std::string& reason) { bundles.push_back(reason); });
    Answer(0);
    Configure();
    // The coroutine is still waiting for the player's choice, so nothing is reported yet.
    EXPECT_THAT(reports, IsEmpty());
    EXPECT_EQ(ui::PopUp::lastUsedConfig->title, ui::CommonPopUps::instance->commonConfigs->noInternet.title);

    Answer(500);
    app.Run(0.3);
    // Goes on with the first Configure, which now meets status 500 and reports its failure. Both
    // failures have asked for logs.
    TapButton("Retry");
    app.Run(0.2);
    EXPECT_THAT(reports, ElementsAre(false));
    EXPECT_THAT(ui::PopUp::lastUsedConfig->message, testing::EndsWith("500"));
    EXPECT_THAT(bundles, ElementsAre("_FetchServerABTestFailed", "_FetchServerABTestFailed"));

    // An object where a list is expected is logged as an error, but Configure still reports
    // success.
    Answer(200, "{}");
    app.Expect("A/B tests of the server");
    Configure();
    EXPECT_THAT(reports, ElementsAre(false, true));
}

TEST_F(ABTest, TheShopHearsWhetherItsGroupsChanged) {
    EXPECT_FALSE(Handler().CheckIfABTestVariantChanged(ServerAbtestCategory::shop_items));
    // Only a and e count: b has another category, c has none and d has an empty group. The group
    // may be a text or a number, which gives 7,9.
    Answer(200, R"([{"variantName": "a", "data": {"groupId": "7", "category": "shop_items"}},
                    {"variantName": "b", "data": {"groupId": "1", "category": "other"}},
                    {"variantName": "c", "data": {"groupId": "2"}},
                    {"variantName": "d", "data": {"groupId": "", "category": "shop_items"}},
                    {"variantName": "e", "data": {"groupId": 9, "category": "shop_items"}}])");
    Configure();
    EXPECT_TRUE(Handler().CheckIfABTestVariantChanged(ServerAbtestCategory::shop_items));
    EXPECT_EQ(Handler().GetAllGroupIdsByCategory("shop_items"), "7,9");
    // Remembers the groups that the shop has seen; the same groups are then no change.
    Handler().SaveGroupIdsForShop("7,9");
    EXPECT_FALSE(Handler().CheckIfABTestVariantChanged(ServerAbtestCategory::shop_items));
}

TEST_F(ABTest, TellsWhichPricesThePlayerHas) {
    EXPECT_EQ(EconomyTest::VariantNo(), std::nullopt);
    // Saving is enough here: the variant is found by its name without a Configure.
    Handler().SaveABTestVariantDataToDisk({{{.VariantName = "EconomyABTest_tessivo.ralvanto", .VariantNo = 3}}});
    EXPECT_EQ(EconomyTest::VariantNo(), 3);
}
