/*
 * Takes the cloud start and the remote settings through success, failure and silence with a fake
 * platform. The order matters: the platform is initialized, a frame brings its answer, the game
 * services are set up, and only then are settings loaded, with the result arriving a frame later.
 * Tests change the fake's fetched or active values and read them back through the config service
 * or the parsed RemoteConfig objects. A counter on the loaded event shows whether waiting code
 * would go on.
 */
#include "game/common/remoteconfig/RemoteConfig.h"

#include "game/common/logging/LogUtil.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace common;
using namespace core;

namespace {

/// An app that has started the cloud platform and waits for its remote settings.
struct Started {
    TestApp app;
    std::shared_ptr<FakeCloudPlatform> cloud = FakeCloudPlatform::Use();
    int loaded = 0;
    // Declared after the counter, so it is destroyed first and the listener can't count into a
    // dead member. The lambda holds this, so a Started must stay where it was made.
    Subscription listening = RemoteConfig::OnConfigLoaded->Add([this] { ++loaded; });

    Started() {
        FirebaseManager::Instance()->Initialize();
        // The platform's answer comes with a frame, and the services are set up only after it.
        app.Step(0);
        GameServices::Init();
    }
    void Load() {
        GameServices::RemoteConfig().LoadRemoteConfig("", "");
        app.Step(0);
    }
};

}

TEST(FirebaseRemoteConfig, ReadsFetchedValuesOverTheShippedDefaults) {
    Started test;
    test.cloud->settings.fetched = {{"real_currency", "USD"}, {"force_update_version", "2.1"}};
    IRemoteConfigService& config = GameServices::RemoteConfig();
    // Before the load the caller's fallback of 21 is used; after it the shipped default of 18
    // applies, though the fetched values don't contain this key.
    EXPECT_EQ(config.GetInt(RemoteConfig::CASH_GAME_MIN_AGE, 21), 21);
    test.Load();
    EXPECT_EQ(test.loaded, 1);
    EXPECT_TRUE(config.IsDownloaded());
    // Keys are matched without regard to case: the fetched one is "real_currency".
    EXPECT_EQ(config.GetString("Real_Currency"), "USD");
    EXPECT_EQ(config.GetInt(RemoteConfig::CASH_GAME_MIN_AGE), 18);
    EXPECT_TRUE(config.GetBool("should_ping_on_game_start", true));
    EXPECT_EQ(RemoteConfig::OSConfig->ForceUpdateVersion, "2.1");
}

TEST(FirebaseRemoteConfig, ReadsTypedValues) {
    Started test;
    test.Load();
    // Writing straight into the active values makes each case readable at once, without another
    // load.
    auto& values = test.cloud->settings.active;
    IRemoteConfigService& config = GameServices::RemoteConfig();
    // A whole number too large for an int keeps its low 32 bits: 4294967297 is 2^32 + 1 and gives
    // 1. A fraction, a word or an empty text gives the fallback of 7.
    for (auto [text, number] : std::initializer_list<std::pair<const char*, int>>{
             {"12", 12}, {"4294967297", 1}, {"1.5", 7}, {"ten", 7}, {"", 7}}) {
        values["number"] = text;
        EXPECT_EQ(config.GetInt("number", 7), number) << text;
    }
    // The fallback is true, so the empty text and "OFF" are really read as false, while the
    // unknown word "perhaps" leaves the fallback in place.
    for (auto [text, flag] : std::initializer_list<std::pair<const char*, bool>>{
             {"Yes", true}, {"", false}, {"OFF", false}, {"perhaps", true}}) {
        values["flag"] = text;
        EXPECT_EQ(config.GetBool("flag", true), flag) << text;
    }
    // Spaces are trimmed around the whole list but not around its entries: "US, IN" holds " IN",
    // which doesn't match. Case counts too, "ALL" lets in every country, and an empty list lets in
    // none.
    for (auto [regions, enabled] : std::initializer_list<std::pair<const char*, bool>>{
             {" US,IN ", true}, {"US, IN", false}, {"ALL", true}, {"in", false}, {"", false}}) {
        values["firebase_login_regions"] = regions;
        EXPECT_EQ(config.IsFirebaseEnabledForCountry("IN"), enabled) << regions;
    }
}

TEST(FirebaseRemoteConfig, AFailedFetchGoesOnWithTheCurrentValues) {
    Started test;
    test.cloud->settings.info = {.status = CloudSettings::FetchStatus::Failure,
                                 .reason = CloudSettings::FailureReason::Throttled};
    // These are values from before the fetch. They must still be parsed into OSConfig, and the
    // loaded event must still come, or the start of the game would hang on a throttled service.
    test.cloud->settings.active = {{"optional_update_version", "3.0"}, {"game_restricted_regions", R"([{"cc":"US"}])"}};
    test.Load();
    EXPECT_EQ(test.loaded, 1);
    EXPECT_EQ(RemoteConfig::OSConfig->OptionalUpdateVersion, "3.0");
    EXPECT_EQ(RemoteConfig::OSConfig->GameRestrictedRegions.size(), 1u);
}

TEST(FirebaseRemoteConfig, AnUnreadableValueStopsNothingElse) {
    Started test;
    test.app.Expect("onboarding_error_custom_messages");
    // "{oops" is no valid JSON. The failure must stay with this one key, so that the other is
    // parsed and the load is still announced.
    test.cloud->settings.fetched = {{"onboarding_error_custom_messages", "{oops"},
                                    {"token_match_maintenance_data", R"({"Title":"Back soon"})"}};
    test.Load();
    EXPECT_EQ(test.loaded, 1);
    EXPECT_EQ(RemoteConfig::TokenMaintenanceData->Title, "Back soon");
}

TEST(FirebaseRemoteConfig, AServiceThatNeverAnswersHoldsNothingUp) {
    Started test;
    test.cloud->settings.silent = true;
    test.Load();
    // The wait has a limit somewhere between 5 and 35 seconds: nothing is announced after 5, but
    // after 30 more the load counts as done, and as downloaded, although no answer came.
    test.app.Run(5, 0.5);
    EXPECT_EQ(test.loaded, 0);
    test.app.Run(30, 0.5);
    EXPECT_EQ(test.loaded, 1);
    EXPECT_TRUE(GameServices::RemoteConfig().IsDownloaded());
}

TEST(FirebaseRemoteConfig, NewerValuesAreReadWithoutAnotherLoad) {
    Started test;
    test.Load();
    test.cloud->settings.fetched["shop_tab_name"] = "Store";
    // The change notice alone brings in the new value by the next frame, and the loaded event
    // isn't raised again.
    test.cloud->settings.OnChange({.updatedKeys = {"shop_tab_name"}});
    test.app.Step(0);
    EXPECT_EQ(GameServices::RemoteConfig().GetString(RemoteConfig::SHOP_TAB_NAME), "Store");
    EXPECT_EQ(test.loaded, 1);
}

TEST(FirebaseManager, EveryCallerHearsTheOutcomeOnce) {
    for (DependencyStatus status : {DependencyStatus::Available, DependencyStatus::Outdated}) {
        TestApp app;
        app.Expect("Could not resolve all Firebase dependencies: Outdated");
        auto cloud = FakeCloudPlatform::Use();
        cloud->status = status;
        std::string heard;
        auto hear = [&](const char* who) {
            // Adds the caller's letter only if the status is the right one, so a single text
            // proves the order, the number and the content of the answers.
            return [&heard, who, status](DependencyStatus answer) { heard += answer == status ? who : "wrong"; };
        };
        FirebaseManager::Instance()->Initialize(hear("a"));
        FirebaseManager::Instance()->Initialize(hear("b"));
        EXPECT_EQ(heard, "");
        app.Step(0);
        // "a" and "b" asked before the answer and are kept until the frame; "c" asks afterwards
        // and is answered during the call. All three share one dependency check.
        FirebaseManager::Instance()->Initialize(hear("c"));
        EXPECT_EQ(heard, "abc");
        EXPECT_EQ(cloud->checks, 1);
        // The app exists only after a good outcome, so its users must test it first.
        EXPECT_EQ(static_cast<bool>(*FirebaseManager::App), status == DependencyStatus::Available);
        app.Step(0);
    }
}

TEST(FirebaseManager, CrashReportsGetLogLinesUserAndFailures) {
    Started test;
    LogUtil::Instance()->SendLog("BattleFlow::Show");
    FirebaseManager::Instance()->SetUserID("u-1");
    FirebaseManager::Instance()->SendNonFatalException(std::runtime_error("lost"));
    EXPECT_EQ(test.cloud->crashes.lines, std::vector<std::string>{"BattleFlow::Show"});
    EXPECT_EQ(test.cloud->crashes.userId, "u-1");
    EXPECT_EQ(test.cloud->crashes.exceptions, std::vector<std::string>{"lost"});
}

TEST(FirebaseManager, EndsThePlatformWithTheApp) {
    Started test;
    DeviceUtils::Quit();
    EXPECT_TRUE(test.cloud->isDown);
    EXPECT_TRUE(test.app.Quitting());
}
