/*
 * Plays rewarded videos from the request to the report to the back end, against a fake video
 * network and web. A test starts one with Watch, moves time on with app.Run, and then reads the
 * outcomes gathered in ends, the volumes, the analytics events or the requests that were sent. The
 * fixture sets known volumes first, so that both the silence during a video and the return of the
 * old sound can be checked.
 */
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/game/ads/AdsTest.h"

using namespace ads;
using enum EAdFinishedState;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class Videos : public AdsTest {
protected:
    Videos() {
        // Music and effects get different volumes, so a restore that mixed them up would not pass
        // as 0.5, 0.3, 0.3.
        Audio().SetMusicVolume(0.5f);
        Audio().SfxAudioVolume = Audio().sfxPlayer->volume = 0.3f;
    }
    static AudioManager& Audio() { return *AudioManager::Instance(); }
    static std::vector<float> Volumes() {
        return {Audio().musicSource->volume, Audio().sfxPlayer->volume, Audio().SfxAudioVolume};
    }
};

}

TEST_F(Videos, OneRunsForTwoTapsCannotBeLeftAndIsSilentAndReportedOnce) {
    UiManager::SetUiPage(UiPage::Playground);
    Watch({{"shopItemId", "7"}, {"requestId", "r1"}, {"appVersion", "mine"}});
    // This second tap comes while the first video is under way. It ends as Interrupted at once,
    // before any time has passed, and leaves the first one running.
    Watch();
    EXPECT_THAT(ends, ElementsAre(Interrupted));
    app.Run(0.1);
    EXPECT_THAT(Volumes(), testing::Each(0));
    ExpectNoScreenFaults("video");
    PressBack();
    EXPECT_TRUE(videos->isPlaying);
    EXPECT_EQ(Reports(), 0u);

    app.Run(5);
    EXPECT_THAT(ends, ElementsAre(Interrupted, Finished));
    EXPECT_FALSE(LabelReading("ACE OF STRINGS") || AdsHandler::Instance()->IsBusy());
    EXPECT_THAT(Volumes(), ElementsAre(0.5f, 0.3f, 0.3f));
    // The test has to stop here if there is no report, because the iterator found next is
    // dereferenced without a comparison with the end.
    ASSERT_EQ(Reports(), 1u);
    auto report = std::ranges::find_if(app.web.requests,
                                       [](const auto& request) { return Contains(request.url, "/rewardedVideo"); });
    // The appVersion that the caller gave is kept, while environment and source are added. The
    // source is built from the page that was set before the tap.
    EXPECT_EQ(FromJson<WatchedVideo>(report->body).parameters,
              (VideoNetwork::Parameters{{"appVersion", "mine"},
                                        {"environment", "prod"},
                                        {"requestId", "r1"},
                                        {"shopItemId", "7"},
                                        {"source", std::string(EnumText(UiPage::Playground)) + "_user_initiation"}}));
    // Nothing of this request may stay behind, or the next video would be reported with the wrong
    // item.
    EXPECT_TRUE(videos->parameters.empty());
    app.Run(1);
    EXPECT_TRUE(videos->IsVideoAvailable()) << "the next one is loaded";
}

TEST_F(Videos, AnalyticsHearOfEachStageWithTheBalancesFromBefore) {
    analytics->events.clear();
    wallet_and_xp::Wallet::Instance()->SetVirtualWallet({.Amount = 100, .CurrencyType = "COINS"}, true);
    Watch({{"shopItemId", "7"}, {"requestId", "r1"}});
    app.Run(1);
    // The balance rises from 100 to 300 while the video runs. The stages up to the closing must
    // all still say 100, so the balance has to be remembered from the start.
    wallet_and_xp::Wallet::Instance()->SetVirtualWallet({.Amount = 300, .CurrencyType = "COINS"}, true);
    app.Run(6);
    auto stage = [](const char* what, const char* screen) {
        return AllOf(HasSubstr(what), HasSubstr(screen),
                     HasSubstr("str_field3=shop_item str_field4=shop_item_purchase"),
                     HasSubstr("str_field8=7 str_field9=r1"), HasSubstr("float_field4=100"));
    };
    std::vector<std::string> sent = analytics->Sent();
    // Other events may be sent in the same seconds. Only lines about ads and the closing are kept,
    // so that the list below can check the exact order.
    std::erase_if(sent, [](const std::string& line) { return !Contains(line, "ad_") && !Contains(line, "closed"); });
    EXPECT_THAT(sent, ElementsAre(stage("view_open", "ad_started"), stage("ad_revenue_client", "float_field3=0.01"),
                                  stage("state_change", "ad_completed"), stage("view_gone", "closed"),
                                  HasSubstr("ad_loading"), HasSubstr("ad_preloaded")));
}

TEST_F(Videos, APausedAppHoldsTheVideoAndTheBackEndHearsOfItWhenItCanBeReached) {
    // An empty response stands for a back end that can't be reached, so the first report doesn't
    // get through.
    app.web.On("POST", "/rewardedVideo", [](const auto&) -> WebResponse { return {}; });
    Watch();
    videos->OnPause(true);
    // Twenty seconds are far longer than the video, which needs about five, so an outcome here
    // would mean that it ran on during the pause.
    app.Run(20);
    EXPECT_TRUE(ends.empty());
    videos->OnPause(false);
    app.Run(5.5);
    EXPECT_THAT(ends, ElementsAre(Finished));
    app.web.On("POST", "/rewardedVideo", {.status = 200});
    app.Run(12);
    // One report failed and one got through after the server came back. A third would mean that it
    // is sent again even after a 200.
    EXPECT_EQ(Reports(), 2u);
}

TEST_F(Videos, WithoutOneThePlayerReadsThatBeforeTheCallerHearsIt) {
    SetRemote("ad_unavailable_info", R"({"title": "Nothing on", "message": "Come back later", "cta": "FINE"})");
    const std::pair<const char*, std::function<void()>> failures[] = {
        {"it can't be shown", [&] { videos->showFailure = "broken"; }},
        {"none was found", [&] { videos->hasVideos = false; }},
    };
    for (const auto& [why, fail] : failures) {
        SCOPED_TRACE(why);
        fail();
        ends.clear();
        Watch();
        app.Run(1);
        // A second has passed and the popup is up, but the caller hears of the failure only after
        // the player has tapped the button.
        EXPECT_TRUE(ends.empty());
        EXPECT_THAT(Volumes(), ElementsAre(0.5f, 0.3f, 0.3f));
        ExpectNoScreenFaults("video-none");
        TapButton("FINE");
        app.Run(1);
        EXPECT_THAT(ends, ElementsAre(AdsNotAvailable));
        EXPECT_FALSE(AdsHandler::Instance()->IsBusy() || LoadingScreen::IsLoadingActive());
    }
    // The events aren't cleared between the two failures, so these counts cover both rounds.
    EXPECT_EQ(Sent("str_field0=popup str_field1=ads_not_available"), 2);
    EXPECT_EQ(Sent("str_field6=Nothing on"), 4);
}

TEST_F(Videos, ALateOneIsWaitedForBehindTheLoader) {
    SetRemote("ad_retry_duration", "5");
    Watch();
    app.Run(5.5);
    // The first watch has used up a video, and a load now takes two seconds. The second request
    // therefore has to wait, with the loader up, and plays by itself 2.1 seconds later.
    videos->loadSeconds = 2;
    ends.clear();
    Watch();
    EXPECT_TRUE(LoadingScreen::IsLoadingActive());
    app.Run(2.1);
    EXPECT_FALSE(LoadingScreen::IsLoadingActive());
    EXPECT_TRUE(videos->isPlaying);
    app.Run(5.5);
    EXPECT_THAT(ends, ElementsAre(Finished));
}
