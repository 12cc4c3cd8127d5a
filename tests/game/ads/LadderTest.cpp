/*
 * Drives the ad ladder, where each level has its own reward for a watched video, from the server's
 * status to the closing of the popup. The fixture supplies a placement with three levels, Open
 * sets the level directly and shows the popup, and closed notes whether a video was watched. Time
 * passes only through app.Run, so each tap is followed by a run long enough for its effects.
 */
#include "engine/device/Device.h"
#include "game/ads/ladder/AdLadderHandler.h"
#include "game/ads/ladder/AdRewardsInfoPopup.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "tests/game/ads/AdsTest.h"

using namespace ads;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class Ladder : public AdsTest {
protected:
    Ladder() {
        // Done before any test calls Open.
        AdRewardsInfoPopup::Register();
        // The location names "Home_Ladder" and the placement below "home_ladder", so the two must
        // be matched without regard to case. The first placement is another one that has to be
        // passed over.
        SetRemote("ads_location_placement_data", R"({"HOME_WIDGET_AD_LADDER": {"PlacementId": "Home_Ladder"}})");
        gameContent::StaticDataUseCase::Instance()->adsPlacementList = {
            FromJson<AdLadderHandler::Placement>(R"({"appId": "tessivo.ralvanto", "placementId": "shop"})"),
            FromJson<AdLadderHandler::Placement>(
                R"({"appId": "tessivo.ralvanto", "placementId": "home_ladder", "abTestRewards": [{
                "rewards": [[{"rewardType": "VirtualCurrency", "amount": 50, "currencyType": "COINS"}],
                            [{"rewardType": "VirtualCurrency", "amount": 2500000, "currencyType": "COINS"}],
                            [{"rewardType": "VirtualCurrency", "amount": 3, "currencyType": "TICKETS"},
                             {"rewardType": "VirtualCurrency", "amount": 1500, "currencyType": "COINS"}]],
                "adsUiMetadata": [{"title": "Free coins", "ctaText": "WATCH"},
                                  {"title": "Even more coins for a video that anybody can stand", "ctaText": "WATCH"},
                                  {"title": "Tickets", "ctaText": "WATCH"}]}]})")};
    }

    static AdLadderHandler& Handler() { return *AdLadderHandler::Instance(); }
    void Open(int level) {
        // Sets the level without asking the server. GetAdVariantDto has to yield a variant, or
        // else value() throws.
        Handler().SetAdsLadderStatus({.Level = level});
        AdRewardsInfoPopup::Open(Handler().GetAdVariantDto().value(),
                                 [this](bool watched) { closed.push_back(watched); });
        app.Run(0.5);
    }

    std::vector<bool> closed;
};

}

TEST_F(Ladder, TheServerTellsHowFarUpThePlayerIs) {
    struct {
        int code;
        const char* body;
        int level;
    } answers[] = {{200, R"({"currentLevel": 2})", 2}, {201, R"({"currentLevel": 1})", 2}, {500, "", 2}, {200, "[", 2}};
    for (const auto& [code, body, level] : answers) {
        app.web.On("GET", "getAdsLadderStatusForUser", {.status = code, .body = body});
        // The callback is told the response code in each case, including those where the level is
        // left alone.
        Handler().FetchUsersAdMetaData(
            [&](const api::NetworkResponse& response) { EXPECT_EQ(response.responseCode, code); });
        app.Run(0.1);
        EXPECT_EQ(Handler().AdsLadderStatus->Level, level);
    }
    // The first and only variant has index 0, and its rewards list has three entries.
    EXPECT_THAT(app.web.requests.back().url, HasSubstr("abVariant=0&variantLevels=3"));
}

TEST_F(Ladder, AVideoBringsTheLevelsRewardAndClosesThePopup) {
    app.web.On("POST", "rewardedVideo", [](const auto&) {
        // The server counts the video by raising the level from 1 to 2 before its report is
        // answered, while the popup is still open.
        Handler().SetAdsLadderStatus({.Level = 2});
        return WebResponse{.status = 200};
    });
    Open(1);
    ExpectNoScreenFaults("ladder");
    EXPECT_TRUE(LabelReading("NEXT"));
    // The second tap must not start another video, which the single entry in shown confirms below.
    TapTwice("WATCH", 0.5);
    ExpectNoScreenFaults("ladder-video");
    app.Run(4.5);
    EXPECT_THAT(videos->shown, ElementsAre("home_ladder"));
    ExpectNoScreenFaults("ladder-collect");
    TapButton("Collect");
    app.Run(5);
    EXPECT_THAT(closed, ElementsAre(true));
}

TEST_F(Ladder, ARewardThatTheServerRefusesIsNotShown) {
    // Overrides the fixture's success, while the status still says level 1.
    app.web.On("POST", "rewardedVideo", {.status = 503});
    app.web.On("GET", "getAdsLadderStatusForUser", {.status = 200, .body = R"({"currentLevel": 1})"});
    Open(1);
    TapButton("WATCH");
    app.Run(17);
    EXPECT_TRUE(LabelReading("Oops..."));
    EXPECT_FALSE(ButtonReading("Collect"));
    // True although nothing was paid: it tells that the video was watched, not that the reward
    // arrived.
    EXPECT_THAT(closed, ElementsAre(true));
}

TEST_F(Ladder, WithoutANetworkNoVideoIsAskedForAndWithoutAVideoItStaysOpen) {
    Open(0);
    Device::Current->reachability = Reachability::NotReachable;
    TapButton("WATCH");
    app.Run(0.5);
    EXPECT_TRUE(LabelReading("No Connection"));
    TapButton("Retry");
    // Retrying while still offline must not leave the handler waiting for a video.
    EXPECT_FALSE(AdsHandler::Instance()->IsBusy());

    Device::Current->reachability = Reachability::LocalNetwork;
    // The network is back, but the video itself now fails to show.
    videos->showFailure = "broken";
    app.Run(0.5);
    TapButton("WATCH");
    app.Run(0.5);
    TapButton("OK");
    app.Run(0.5);
    // Neither failure closes the popup, so the button can be tried again. Only going back closes
    // it, and then with false.
    EXPECT_TRUE(closed.empty());
    EXPECT_TRUE(CanBeReached(ButtonReading("WATCH")));
    PressBack();
    app.Run(1);
    EXPECT_THAT(closed, ElementsAre(false));
}

TEST_F(Ladder, AboveItsLastLevelThereIsNothingToCollect) {
    // The levels are counted from 0, so the three rewards belong to 0, 1 and 2, and 3 is the first
    // without one.
    Open(3);
    ExpectNoScreenFaults("ladder-above");
    TapButton("WATCH");
    app.Run(7);
    // The popup closes by itself after the video, with no tap on Collect.
    EXPECT_THAT(closed, ElementsAre(true));
}
