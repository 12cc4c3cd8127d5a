/*
 * Drives the free claim on a page through scripted servers: an offer is fetched, claimed by a tap,
 * and counted down until the next one. Next writes the server's answer relative to the present
 * server time, Show builds the claim from it, and Calls tells how often an endpoint was asked. The
 * script has to stand before Show, which already fetches the offer.
 */
#include "engine/device/Device.h"
#include "game/ads/claim/EarnedMoreRewards.h"
#include "game/core/time/TimeUtility.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/build/Build.h"
#include "tests/game/ads/AdsTest.h"

using namespace ads;
using testing::HasSubstr;

namespace {

class FreeClaim : public AdsTest {
protected:
    /// In so many seconds from now.
    static WebResponse Next(int64_t claim, int64_t reset, int amount = 2500000) {
        // A negative number lies in the past, so Next(-5, 100) can be claimed at once and resets
        // in 100 seconds.
        int64_t now = TimeUtility::GetServerTime();
        return {.status = 200,
                .body = WriteJson(EarnedMoreReward{{{"VirtualCurrency", "COINS", amount}}, now + claim, now + reset})};
    }
    size_t Calls(std::string_view endpoint) const {
        return std::ranges::count_if(app.web.requests,
                                     [&](const auto& request) { return Contains(request.url, endpoint); });
    }
    void Show() {
        // Each call makes a new page and a new claim; the earlier ones are not removed here.
        claim = EarnedMoreRewards::Make(MakePage("Profile").body);
        app.Run(0.1);
    }

    Ref<EarnedMoreRewards> claim;
};

/// What is offered comes a second late, as it was when it was asked for.
class SlowDriver : public EarnedMoreRewardDriver {
public:
    Routine GetRewardConfig() override {
        co_await EarnedMoreRewardDriver::GetRewardConfig();
        // Kept aside and put back after the wait, because a claim made in that second may have
        // replaced NetworkResponse.
        api::NetworkResponse answer = NetworkResponse;
        co_await Seconds(1);
        NetworkResponse = answer;
    }
};

}

TEST_F(FreeClaim, PaysOnceForTwoTapsAndCountsDownToTheNext) {
    app.web.On("POST", "earnMoreRewardDetails", Next(-5, 100));
    app.web.On("POST", "claimEarnMore", [](const auto&) { return Next(90, 100); });
    Show();
    ExpectNoScreenFaults("claim-free");
    // The claim stays unanswered while both taps are made, so the second one meets a claim still
    // under way.
    app.web.Hold();
    TapTwice("CLAIM", 0);
    app.web.Release();
    app.Run(0.5);
    EXPECT_EQ(Calls("/users/42/platform/Android/country/US/claimEarnMore"), 1u);
    ExpectNoScreenFaults("claim-waiting");
    // 90 seconds less the half that has run reads 01m 29s or close to it; leaving out the last
    // digit allows for some seconds more.
    EXPECT_THAT(claim->m_claimText->text, HasSubstr("01m 2"));
    EXPECT_EQ(Sent("str_field1=claim_currency"), 1);
    // Takes the clock past the 90 seconds but not past the reset at 100.
    app.Run(91);
    EXPECT_TRUE(CanBeReached(ButtonReading("CLAIM")));
}

TEST_F(FreeClaim, IsNotOfferedAgainByAnAnswerThatTheClaimHasOvertaken) {
    app.web.On("POST", "earnMoreRewardDetails",
               [&](const auto&) { return Next(Calls("claimEarnMore") ? 90 : -5, 100); });
    app.web.On("POST", "claimEarnMore", [](const auto&) { return Next(90, 100); });
    claim = EarnedMoreRewards::Make(MakePage("Profile").body);
    // Put in place before the app runs again.
    claim->iearnedDriver = claim->Owner().Add<SlowDriver>();
    app.Run(0.5);
    TapButton("CLAIM");
    // Looks every half second for 2.5 seconds, longer than the driver's delay of one, so that even
    // a brief return of the button is noticed.
    for (int half = 0; half < 5; ++half) {
        app.Run(0.5);
        EXPECT_FALSE(ButtonReading("CLAIM"));
    }
}

TEST_F(FreeClaim, AFailedClaimCanBeTriedAgainAndWithoutANetworkNothingIsSent) {
    app.web.On("POST", "earnMoreRewardDetails", Next(-5, 100));
    Show();
    // A server error, an answer of the wrong shape and one without rewards: after each the button
    // has to work again.
    for (const char* body : {"", "[]", R"({"rewards": []})"}) {
        app.web.On("POST", "claimEarnMore", {.status = *body ? 200 : 500, .body = body});
        TapButton("CLAIM");
        app.Run(0.5);
        EXPECT_TRUE(CanBeReached(ButtonReading("CLAIM")));
    }
    Device::Current->reachability = Reachability::NotReachable;
    TapButton("CLAIM");
    app.Run(0.5);
    EXPECT_TRUE(LabelReading("No Connection"));
    // One call for each of the three bodies and none for the tap without a network.
    EXPECT_EQ(Calls("claimEarnMore"), 3u);
}

TEST_F(FreeClaim, IsFetchedAnewWhenItResetsButNotAgainAndAgain) {
    // Next is evaluated once, so every fetch brings the same reset time, 30 seconds from now. The
    // second fetch comes after it has passed, and its answer is outdated on arrival. The third may
    // then come about a minute later, not in every frame.
    app.web.On("POST", "earnMoreRewardDetails", Next(500, 30));
    Show();
    app.Run(61);
    EXPECT_EQ(Calls("earnMoreRewardDetails"), 2u);
    app.Run(61);
    EXPECT_EQ(Calls("earnMoreRewardDetails"), 3u) << "its reset time has passed";
}

TEST_F(FreeClaim, WhatTheServerDoesntOfferIsHidden) {
    // An error, an answer without an offer and broken JSON.
    for (const char* body : {"", "{}", "["}) {
        app.web.On("POST", "earnMoreRewardDetails", {.status = *body ? 200 : 500, .body = body});
        Show();
        // Both the object and the shared flag IsOffered must be off.
        EXPECT_FALSE(claim->Owner().ActiveSelf() || *EarnedMoreRewards::IsOffered);
    }
}

TEST_F(FreeClaim, ComesWithTheNetwork) {
    // Status 0 stands for no connection. The claim must ask again by itself within 61 seconds, as
    // nothing here prompts it.
    app.web.On("POST", "earnMoreRewardDetails", {.status = 0});
    Show();
    EXPECT_FALSE(claim->Owner().ActiveSelf());
    app.web.On("POST", "earnMoreRewardDetails", Next(-5, 100));
    app.Run(61);
    EXPECT_TRUE(CanBeReached(ButtonReading("CLAIM")));
}
