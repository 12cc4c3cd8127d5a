/*
 * Checks how values of the remote configuration are looked up and announced. The service reads a
 * default document given to it on loading, and values fetched into the engine's settings take
 * precedence over it. A further test covers the data of the first-time experience, which combines
 * several entries into one set of answers.
 */
#include "game/common/remoteconfig/EngineRemoteConfigService.h"

#include "game/common/remoteconfig/FueExperienceData.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace common;

TEST(EngineRemoteConfig, FetchedValuesWinOverTheDefaultDocument) {
    TestApp app;
    EngineRemoteConfigService config;
    config.LoadRemoteConfig("", R"({"CASH_GAME_MIN_AGE":18,"ad_text":"Watch","default_gear":{"racket":"r1"}})");
    EXPECT_EQ(config.GetInt("CASH_GAME_MIN_AGE"), 18);
    // Keys are case-sensitive, so this one is missing and gives the fallback.
    EXPECT_EQ(config.GetInt("cash_game_min_age", 3), 3);
    EXPECT_EQ(config.GetData<std::string>("ad_text"), "Watch");
    EXPECT_EQ(config.GetJObject("default_gear")["racket"].AsText(), "r1");
    // A plain text isn't an object, so the result is null.
    EXPECT_TRUE(config.GetJObject("ad_text").IsNull());
    EngineSettings::Current->values.Set("ad_text", "").Set("default_gear", R"({"racket":"r2"})");
    // A fetched value wins even when it is empty. Objects are fetched as JSON text and parsed on
    // reading.
    EXPECT_EQ(config.GetString("ad_text"), "");
    EXPECT_EQ(config.GetJObject("default_gear")["racket"].AsText(), "r2");
}

TEST(EngineRemoteConfig, EachFetchIsAppliedOnceAndAnnounced) {
    TestApp app;
    EngineRemoteConfigService config;
    EngineSettings::Current->values.Set("config_android",
                                        R"({"ForceUpdateVersion":"2.1","GameRestrictedRegions":[{}]})");
    int loaded = 0;
    auto listening = RemoteConfig::OnConfigLoaded->Add([&] { ++loaded; });
    config.LoadRemoteConfig("prod", "");
    config.LoadRemoteConfig("", "");
    // The announcements are counted after a step of the app; both loads have to be heard by then.
    app.Step(0);
    EXPECT_EQ(loaded, 2);
    // The second load names no environment and so leaves the one set before.
    EXPECT_EQ(EngineSettings::Current->environment, "prod");
    // Fields missing from the document show their placeholder texts. A restricted region counts
    // even when its entry is empty.
    EXPECT_EQ(RemoteConfig::OSConfig->ToString(),
              "-- OS Config --\nForce Update Version: 2.1\nOptional Update Version: Optional Update Version\n"
              "Download Link: Game download link\nGame Restricted Regions Count: 1");
}

TEST(FueExperienceData, AnyEntrySetsAFlagAndTheFirstGivesTheTexts) {
    auto data = FromJson<FueExperienceData>(std::string_view(
        R"({"fue_experience":[{"relaunch_app_title":"Again"},{"guest_login_at_start":true,"relaunch_app_title":"x"}]})"));
    // The flag is set in the second entry only, which is enough, while the title comes from the
    // first.
    EXPECT_TRUE(data.EnableGuestLoginAtStart());
    EXPECT_FALSE(data.GetProfilePictureUploadValue());
    EXPECT_EQ(data.GetRelaunchAppTitle(), "Again");
    // Without any entries the title is empty.
    EXPECT_EQ(FueExperienceData().GetRelaunchAppTitle(), "");
}
