/*
 * Checks which answer the game configuration gives when shipped defaults, remote settings and
 * opened links compete. Configured puts a fake link source and the remote config service in place
 * before it adds the manager; tests then change the remote values and ask again. LinkAttribution
 * turns a link's metadata into a UTMData kept in storage, and the tests read it back through
 * ReaderWriter.
 */
#include "game/character/CharacterModelInfoData.h"
#include "game/common/lifetime/ServiceLocator.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/EngineRemoteConfigService.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/configuration/LinkAttribution.h"
#include "game/core/platform/FakeDeepLinks.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace common;
using namespace core;

namespace {

/// An app whose remote settings are written down by the test.
struct Configured {
    TestApp app;
    // Refers to the live settings themselves, so a Set shows in the next answer without building
    // the manager anew.
    Json& remote = EngineSettings::Current->values;
    std::shared_ptr<FakeDeepLinks> links = std::make_shared<FakeDeepLinks>();
    Ref<GameConfigManager> config;

    Configured() {
        DeepLinks::Current = links;
        ServiceLocator::Instance().Register<IRemoteConfigService>(std::make_shared<EngineRemoteConfigService>());
        config = SceneObject::Make()->Add<GameConfigManager>();
    }
};

}

TEST(GameConfigManager, AnswersFromTheShippedSettings) {
    Configured test;
    EXPECT_EQ(GameConfigManager::Instance->GetAppId(), "tessivo.ralvanto");
    EXPECT_EQ(test.config->configData->GetIronSourceKey(), "7b2e9f4c1");
    // The provider looks for lower-case keys only.
    Json defaults = Json::Parse(test.config->GetDefaultConfig().Str());
    for (const auto& [key, value] : defaults.Members()) EXPECT_EQ(key, ToLower(key));
}

TEST(GameConfigManager, RemoteSettingsChooseTheRealCurrency) {
    Configured test;
    EXPECT_EQ(test.config->GetRealCurrencyCode(), "QEL");
    EXPECT_TRUE(test.config->IsCryptoApp());
    test.remote.Set("beta_token_enabled", true);
    EXPECT_EQ(test.config->GetRealCurrencyDisplayName(true), "QEL Beta Token");
    test.remote.Set("real_currency", "USD");
    EXPECT_FALSE(test.config->IsCryptoApp());
    EXPECT_EQ(test.config->GetRealCurrencyIcon()->name, "icon_usd");
    // EUR is no currency the config knows, so the answer falls back to QEL.
    test.remote.Set("real_currency", "EUR");
    EXPECT_EQ(test.config->GetRealCurrency().Id, "QEL");
}

TEST(GameConfigManager, TheStorePageIsTheFirstThatIsKnown) {
    Configured test;
    // The test climbs from the last resort: the shipped address, then the remote Android one, then
    // the download page, which beats both.
    EXPECT_EQ(test.config->GetAppUrl(), test.config->configData->androidAppUrl);
    test.remote.Set("game_android_app_url", "android");
    EXPECT_EQ(test.config->GetAppUrl(), "android");
    test.remote.Set("game_download_url", "download");
    EXPECT_EQ(test.config->GetAppUrl(), "download");
}

TEST(GameConfigManager, ListsTheGearSlotsThatAGradeOpens) {
    Configured test;
    // The style Server picks the outer entry and RARE the inner one, both in spite of their case.
    // Feet is listed for common alone, and Hat not at all, so neither can show up.
    test.remote.Set("gear_slot_lock", Json::Parse(R"({"server": {"headwear": {"rare": 2}, "racket": {"rare": 3},
                                                                 "feet": {"common": 3}}})"));
    auto champ = FromJson<character::CharacterModelInfoData>(R"({"grade": 1,
        "nft": {"rarity": "RARE", "traits": [{"name": "Style", "value": "Server"}]},
        "gearSlots": [{"gearSubType": "Racket"}, {"gearSubType": "Feet"}, {"gearSubType": "Hat"},
                      {"gearSubType": "Headwear"}]})");
    // The champ has grade 1: true gives the slot that needs 2, the next grade, and false the one
    // that needs 3.
    EXPECT_EQ(GameConfigManager::GetGearLockList(champ, true), std::vector<std::string>{"Headwear"});
    EXPECT_EQ(GameConfigManager::GetGearLockList(champ, false), std::vector<std::string>{"Racket"});
}

TEST(GameConfigManager, ASettingThatCantBeReadStopsNobodyWhoAsksForIt) {
    Configured test;
    for (const char* key : {"character_play_style", "toast_display_config", "gear_slot_lock"}) {
        // A lone brace can't be parsed; the getters log the key and go on.
        test.remote.Set(key, "{");
        test.app.Expect(key);
    }
    test.config->GetRemotePlayStyleData();
    test.config->GetToastDisplayData();
    EXPECT_THAT(GameConfigManager::GetGearLockList(character::CharacterModelInfoData(), true), testing::IsEmpty());
}

TEST(LinkAttribution, ReadsTheCampaign) {
    using Values = DeepLinks::Values;
    struct Case {
        Values metadata;
        const char* source;
        const char* campaign;
    };
    // utm_source goes before ~channel and ~campaign before utm_campaign, so the second case yields
    // c and w; beside an ~id the campaign stays empty.
    for (const Case& one : {Case{{{"utm_source", "s"}, {"~channel", "c"}, {"utm_campaign", "u"}}, "s", "u"},
                            Case{{{"~channel", "c"}, {"utm_campaign", "u"}, {"~campaign", "w"}}, "c", "w"},
                            Case{{{"~channel", "c"}, {"~id", "7"}, {"~campaign", "w"}}, "c", ""}}) {
        TestApp app;
        EXPECT_TRUE(LinkAttribution::Keep({.metadata = one.metadata}));
        auto kept = ReaderWriter::GetData<UTMData>(Constant::UTM_DATA);
        EXPECT_EQ(kept.utmSource, one.source);
        EXPECT_EQ(kept.utmCampaign, one.campaign);
        EXPECT_EQ(kept.utmContent, "Strell");
        EXPECT_TRUE(kept.utmReferralCode.IsNone());
    }
}

TEST(LinkAttribution, TheFirstLinkCountsWhenTheLatestNamesNoSource) {
    Configured test;
    // Set after the manager was built, yet in time, as the links are read in the next frame. The
    // latest has a medium but no source, so the source comes from the first link, while gclid
    // still comes from the latest.
    test.links->latest = {.metadata = {{"utm_medium", "m"}}, .controlParameters = {{{"gclid", "g"}, {"other", "o"}}}};
    test.links->first = {.metadata = {{"utm_source", "first"}}};
    int told = 0;
    auto listening = LinkAttribution::OnKept->Add([&] { ++told; });
    test.app.Step(0);
    EXPECT_EQ(ReaderWriter::GetData<UTMData>(Constant::UTM_DATA).utmSource, "first");
    auto ids = ReaderWriter::GetData<DeepLinks::Values>("BRANCH_DATA");
    EXPECT_EQ(ids["gclid"], "g");
    EXPECT_EQ(ids["unique_event_id"].size(), 36u);
    // gclid and the added event id make two; the parameter named other is dropped.
    EXPECT_EQ(ids.Size(), 2u);

    test.links->onLink({.metadata = {{"utm_source", "no parameters"}}}, "");
    EXPECT_EQ(told, 1);
    test.links->onLink({.metadata = {{"utm_source", "later"}}, .controlParameters = {{{"fbc", "f"}}}}, "");
    EXPECT_EQ(ReaderWriter::GetData<UTMData>(Constant::UTM_DATA).utmSource, "later");
    EXPECT_EQ(told, 2);
}
