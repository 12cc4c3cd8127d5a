/*
 * Tests how challenge progress and claimed rewards travel between the web service, the pushed
 * events and the coordinator. A fake coordinator takes the place of the real one and writes down
 * what it is told, in order. The tests set up web answers, call the use case or raise an event,
 * let the app run so that the answers arrive, and then compare the whole list. An entry that is
 * missing, doubled or out of order therefore fails a test.
 */
#include "game/challenges/UserChallengeUseCase.h"

#include "game/challenges/IChallengeCoordinator.h"
#include "game/core/utilities/Reporter.h"
#include "game/ui/SharedViews.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/GlobalResource.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"

namespace challenges {
namespace {

using namespace testing;
using wallet_and_xp::GlobalResource;

struct FakeCoordinator : IChallengeCoordinator {
    bool hasSeason = false;
    std::vector<std::string> heard;

    bool HasActiveSeason() const override { return hasSeason; }
    Progress CurrentProgress() const override { return nullptr; }
    void SetUserChallengeData(Progress data, bool cache) override {
        // Progress with 5 points that comes with the cache flag reads "5 cached"; null progress
        // reads as -1 points.
        heard.push_back(fmt::format("{} {}", data ? data->totalCp : -1, cache ? "cached" : "pushed"));
    }
    void OnClaimedRewards(const RewardRedeemDto&, const RewardsResultDto&) override { heard.push_back("claimed"); }
};

class Challenges : public SignedInPlayer {
protected:
    Challenges() {
        UserChallengeUseCase::Register();
        // Replaces the coordinator after registration, so that the use case reports to the fake.
        IChallengeCoordinator::Current = coordinator;
    }
    static UserChallengeUseCase& UseCase() { return *UserChallengeUseCase::Instance(); }

    std::shared_ptr<FakeCoordinator> coordinator = std::make_shared<FakeCoordinator>();
};

TEST_F(Challenges, WhatIsHeldOutlastsFailedFetchesAndPushesOutsideASeason) {
    std::vector<int64_t> codes;
    auto note = [&](int64_t code) { codes.push_back(code); };
    app.web.On("POST", "*/countryIso/US/updateChallengeEvent*", {.status = 200, .body = R"({"totalCp": 5})"});
    app.web.On("GET", "*/countryIso/US/getUserChallengeData*", {.status = 404, .body = "{}"});
    UseCase().FetchUserChallengeData(note);
    app.Run(0.1);
    EXPECT_THAT(LastCall(), HasSubstr("seasonVariantNumber="));
    UseCase().GetUserChallengeData(note);
    app.Run(0.1);
    // There is no season yet, so the 6 is not taken: the coordinator hears the 5 that was held
    // before. Once a season is active, the 7 gets through.
    GlobalResource::Instance()->ChallengeEventUpdated(R"({"totalCp": 6})");
    coordinator->hasSeason = true;
    GlobalResource::Instance()->ChallengeEventUpdated(R"({"totalCp": 7})");

    EXPECT_THAT(codes, ElementsAre(200, 404));
    // The second "5 cached" comes from the failed GET: a 404 passes its code to the caller, and
    // the held progress is delivered again.
    EXPECT_THAT(coordinator->heard, ElementsAre("5 cached", "5 cached", "5 pushed", "7 pushed"));
}

TEST_F(Challenges, AnAnswerThatAClaimOrAPushHasOvertakenIsNotTaken) {
    coordinator->hasSeason = true;
    app.web.On("POST", "*/country/US/redeemRewards*", {.status = 200, .body = "{}"});
    for (bool isClaim : {true, false}) {
        coordinator->heard.clear();
        // The answer set before the request carries 1 point, the one set after it carries 2. A 1
        // in the list would mean that the outdated answer was taken.
        app.web.On("GET", "*/getUserChallengeData*", {.status = 200, .body = R"({"totalCp": 1})"});
        if (isClaim) UseCase().RedeemRewards({}, nullptr); // is answered first
        UseCase().GetUserChallengeData();
        app.web.On("GET", "*/getUserChallengeData*", {.status = 200, .body = R"({"totalCp": 2})"});
        if (!isClaim) GlobalResource::Instance()->ChallengeEventUpdated(R"({"totalCp": 2})");
        app.Run(0.2);
        EXPECT_THAT(coordinator->heard, ElementsAre(isClaim ? "claimed" : "2 pushed", "2 cached"));
    }
}

TEST_F(Challenges, NullsInArenaProgressReadAsNothingAndNamesStayWhole) {
    // The name "annulled" contains the letters "null", so handling nulls by cutting the word out
    // of the text would make the lookup below fail. A null number reads as 0, while the 2 beside
    // it is kept.
    GlobalResource::Instance()->ArenaEventUpdated(
        R"({"dailyChallengeList": null, "claimedMilestonesData": null, "seasonChallengeList":
            [{"eventName": "annulled", "parameterProgressValue": null, "lastCompletedLevel": 2}]})");
    ASSERT_TRUE(UseCase().UserArenaData());
    const UserChallengeDetailsDto* progress = UseCase().UserArenaData()->FindSeasonChallenge("annulled");
    ASSERT_TRUE(progress);
    EXPECT_EQ(std::pair(progress->parameterProgressValue, progress->lastCompletedLevel), std::pair(0.f, 2));
}

TEST_F(Challenges, OnlyA200GrantsAClaimAndARefusalIsExplained) {
    SceneObject::Make()->Add<PanelManager>();
    MakeSharedViews();
    app.web.On("GET", "*/getUserChallengeData*", {.status = 200, .body = R"({"totalCp": 1})"});
    auto refusal = [](const char* code) { return Json().Set("httpStatusCode", 400).Set("errorCode", code).ToString(); };
    struct Case {
        int status;
        std::string body, popUp;
        std::vector<std::string> heard;
    };
    // The HTTP status decides, not the one in the body: a 201 whose body says 200 still fails. A
    // refusal that can be read as JSON also fetches the progress anew, hence "1 cached" at the
    // end, whereas "<html>" does not.
    const Case cases[] = {
        {200, R"({"redeemedChallengeLevel": 2})", "", {"claimed", "granted"}},
        {201, R"({"httpStatusCode": 200})", "", {"failed", "logs"}},
        {400, "<html>", "", {"failed", "logs"}},
        {400, refusal("other"), "", {"failed", "logs", "1 cached"}},
        {400, refusal("reward_already_redeemed"), "claimed this reward before", {"failed", "logs", "1 cached"}},
        {400, refusal("incorrect_redeem_order"), "earlier rewards first", {"failed", "logs", "1 cached"}},
        {400, refusal("not_enough_challenge_points"), "Complete the challenge", {"failed", "logs", "1 cached"}},
    };
    auto logs = Reporter::OnAutoLogs->Add([&](const std::string&) { coordinator->heard.push_back("logs"); });
    for (const Case& one : cases) {
        SCOPED_TRACE(one.body);
        coordinator->heard.clear();
        app.web.On("POST", "*/country/US/redeemRewards*", {.status = one.status, .body = one.body});
        UseCase().RedeemRewards(
            {}, [&](const auto& result) { coordinator->heard.push_back(result ? "granted" : "failed"); });
        app.Run(1);
        EXPECT_EQ(coordinator->heard, one.heard);
        // Stops the test on a mismatch, because the steps below tap a button that exists only in
        // the pop-up.
        ASSERT_EQ(PopUp::IsPopUpShowing(), !one.popUp.empty());
        if (one.popUp.empty()) continue;
        EXPECT_THAT(ShownTexts(), Contains(HasSubstr(one.popUp)));
        // Closes the pop-up, or the next case would start with this one still showing.
        TapButton("Ok");
        app.Run(1);
    }
}

}
}
