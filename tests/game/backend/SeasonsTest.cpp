/*
 * Follows one player through seasons of quests, challenge points, milestones and passes, and
 * checks that each reward is paid once and by the right plan. Matches are noted directly with the
 * season code, days go by through a shifted clock, and rewards are claimed by the same calls a
 * phone makes. Coins are compared with a balance read beforehand, so a test depends on the
 * difference alone. Some tests restart the server between two claims, because what has been paid
 * must outlast it.
 */
#include "game/backend/seasons/Seasons.h"

#include "game/backend/store/StandInReceipts.h"
#include "game/backend/store/StorePurchases.h"
#include "tests/game/backend/MatchCalls.h"

namespace backend {
namespace {

using namespace challenges;
using enum MatchOutcome;

/// On the fourth day of the first season.
class SeasonCalls : public MatchCalls {
protected:
    // The season that a claim or a skip names, even in tests where the next one has begun or the
    // name has changed.
    static constexpr const char* First = "Season 1: Opening Serve";

    // Without an id each match gets a new one. With an id, `times` reports the same match
    // repeatedly, as if its end had been told twice.
    void Play(MatchOutcome outcome, int times = 1, int event = Free, const std::string& id = "") {
        for (; times > 0; --times)
            server([&](Backend& backend) {
                backend.Get<Seasons>().NoteMatch(ann.id, id.empty() ? ToText(++matches) : id, event, {outcome, 5});
            });
    }
    void DaysPass(double days) {
        // Parts of a day work too: 1.1 days are 95,040 seconds.
        server([&](Backend&) { Time().utc += std::chrono::seconds(int64_t(days * 86400)); });
        // The new connection matters as much as the clock, for it counts the day and has a season
        // that is over paid out.
        ann = Join(Ann);
    }
    WebResponse Call(const std::string& method, const std::string& endpoint, const std::string& body = "") {
        return Ask(ann.player, method, "gamechallenge/apps/{app}/users/{user}/" + endpoint, body);
    }
    UserChallengesResponseData Record() {
        return FromJson<UserChallengesResponseData>(Call("GET", "countryIso/US/getUserChallengeData").body);
    }
    /// Without a call, which would count the day.
    float Value(const std::string& quest) {
        return server([&](Backend& backend) {
            return backend.Get<Seasons>().Of(ann.id).progress.FindSeasonChallenge(quest)->parameterProgressValue;
        });
    }

    // The error code; empty when it is granted.

    std::string Redeem(RewardRedeemDto claim) {
        // A test that leaves the name empty claims in the first season's name.
        if (claim.seasonChallengeName.empty()) claim.seasonChallengeName = First;
        auto answer = Call("POST", "country/US/redeemRewards", WriteJson(claim));
        return answer.IsSuccess() ? "" : ErrorCode(answer);
    }
    std::string Claim(const std::string& quest, int level = 1) { return Redeem({quest, level}); }
    std::string ClaimDaily(const std::string& quest) { return Redeem({quest, 1, 0, 0, true}); }
    std::string ClaimMilestone(int number, const std::string& tier) {
        // A milestone is claimed through the same call as a quest, told apart by this mark.
        return Redeem({.milestoneRedeem = 1, .milestoneId = number, .rewardsTier = tier});
    }
    std::string Skip(int target) {
        auto answer = Call("POST", "country/US/skipMilestoneLevel", WriteJson(SkipMilestoneRequest{First, target}));
        return answer.IsSuccess() ? "" : ErrorCode(answer);
    }
    void GrantPass() {
        server([&](Backend& backend) { backend.Get<Seasons>().GrantPass(ann.id); });
    }

    Phone ann = Join(Ann);
    int matches = 0;
};

TEST_F(SeasonCalls, AMatchCountsOnceForEveryOpenQuestThatItFits) {
    // The two reports with one id are one match, so four are counted: won, won, lost, won. The
    // loss ends a streak of two, and the last win begins another of one.
    Play(Won, 2, ForCoins, "same"), Play(Won), Play(Lost, 1, Battle), Play(Won);

    EXPECT_EQ(Value("regular"), 4);
    EXPECT_EQ(Value("season_champion"), 3);
    EXPECT_EQ(Value("unstoppable"), 2) << "the best streak";
    EXPECT_EQ(Value("club_week"), 1) << "only its event";
    EXPECT_EQ(Value("battle_week"), 0) << "not before its week";
    EXPECT_EQ(Value("diligent"), 3) << "each of today's quests once";
    EXPECT_EQ(Record().totalCp, 3 * 10 + 4);
    EXPECT_THAT(Pushed(ann), testing::IsSupersetOf({"Challenge Points Update", "Challenge Event Update"}));
}

TEST_F(SeasonCalls, TheHealthThatABattleLeavesIsNoScore) {
    auto scoredToday = [&] {
        auto record = Record();
        // Today's quests are the last in the list. Yesterday's can still be claimed for a moment
        // after midnight.
        return FindQuest(record.dailyChallengeList.back(), "point_hunter")->parameterProgressValue;
    };
    StartAlone(ann, Battle);
    // 850 is the health left over at the end. The match counts as played, yet adds nothing to the
    // day's score.
    Say(ann, "GAME_END", 850), Say(ann, "GAME_END", 0, ann.match.players.at(1).UserId);
    EXPECT_EQ(Value("regular"), 1);
    EXPECT_EQ(scoredToday(), 0);

    const std::string story = "games/story-mode/apps/{app}/users/{user}/";
    constexpr int PlayedForHealth = 8;
    for (int stage = 1; stage <= PlayedForHealth; ++stage) {
        Json end = Read(Ask(ann.player, "POST", story + "startStage", "null"));
        // The first seven stages bring one point each. The eighth is played for health, so its 450
        // must not count, and the sum is 7.
        end.Set("winStatus", 1).Set("primaryScore", stage == PlayedForHealth ? 450 : 1);
        Pass(60);
        Read(Ask(ann.player, "POST", story + "endStage", end.ToString()));
    }
    EXPECT_EQ(scoredToday(), PlayedForHealth - 1);
}

TEST_F(SeasonCalls, AReceiptBuysOnePassForOnePlayerAndOnlyWhenSomebodyVouchesForIt) {
    auto present = [&](Phone& phone, const std::string& receipt) {
        auto answer = Ask(phone.player, "POST", "wallet/apps/{app}/users/{user}/storePurchase",
                          WriteJson(Json().Set("receipt", receipt)));
        return answer.IsSuccess() ? std::string() : std::string(ErrorCode(answer));
    };
    auto useStandIn = [](Backend& backend) {
        backend.Get<StorePurchases>().CheckReceiptsWith(std::make_unique<StandInReceipts>());
    };
    const std::string receipt = "stand-in season_pass t1";
    // Until something can check receipts, none is accepted.
    EXPECT_EQ(present(ann, receipt), "store_unavailable");
    server(useStandIn);
    EXPECT_EQ(present(ann, "forged season_pass t1"), "invalid_receipt");
    EXPECT_EQ(present(ann, "stand-in gold t1"), "unknown_product");
    EXPECT_EQ(Record().BattlePassStatus, 0);

    // A phone may present a receipt again when it has missed the answer. It is told yes both times
    // and has one pass.
    for (int times = 0; times < 2; ++times) EXPECT_EQ(present(ann, receipt), "");
    EXPECT_EQ(Record().BattlePassStatus, 1);
    EXPECT_EQ(present(ann, "stand-in season_pass t2"), "pass_owned");

    server.Restart();
    // How receipts are checked isn't stored, so it is set again after the restart. Which receipts
    // were used is stored, as the next lines show.
    server(useStandIn);
    DaysPass(40);
    Phone bob = Join(Bob);
    EXPECT_EQ(present(bob, receipt), "receipt_used");
    EXPECT_EQ(present(ann, receipt), "");
    EXPECT_EQ(Record().BattlePassStatus, 0) << "it was the last season's";
    // This receipt was refused while she owned a pass, and wasn't used up by that, so it buys the
    // pass of the new season.
    EXPECT_EQ(present(ann, "stand-in season_pass t2"), "");
    EXPECT_EQ(Record().BattlePassStatus, 1) << "who has paid twice has two of them";
}

TEST_F(SeasonCalls, AQuestLevelIsPaidOnceAndAPremiumOneOnlyWithThePass) {
    EXPECT_EQ(Claim("season_champion"), "level_not_complete");
    Play(Won, 10);
    int coins = Coins(ann);
    // Levels are claimed in order, even when the wins would be enough for the second.
    EXPECT_EQ(Claim("season_champion", 2), "incorrect_redeem_order");
    EXPECT_EQ(Claim("season_champion"), "");
    // The restart shows that the claim itself was stored, and not just the coins.
    Restart();
    EXPECT_EQ(Claim("season_champion"), "reward_already_redeemed");
    EXPECT_EQ(Claim("season_champion", 9), "unknown_challenge");
    EXPECT_EQ(Claim("unstoppable"), "battle_pass_required");
    GrantPass();
    EXPECT_EQ(Claim("unstoppable"), "");
    // 100 coins are for the first quest, and 200 for the one that needs the pass.
    EXPECT_EQ(Coins(ann), coins + 100 + 200);
    EXPECT_EQ(Record().totalCp, 100 + 60 + 100);
}

TEST_F(SeasonCalls, ADearerPointHoldsOnceEveryPhoneShowsIt) {
    int coins = Coins(ann);
    server([](Backend& backend) {
        std::string plan = Backend::ReadContent("backend/Seasons.json").ToString();
        // The text up to the price, so that the digit behind it can be exchanged: a point costs 6
        // coins instead of 3. It has to match the plan as ToString writes it.
        constexpr const char* Cost = R"("challengePointCost":[{"RewardType":"VirtualCurrency","Amount":)";
        backend.Get<Seasons>().Replace(Json::Parse(Replace(plan, std::string(Cost) + "3", std::string(Cost) + "6")));
    });
    EXPECT_EQ(Skip(1), "");
    // The phone still shows the old price, so 50 points cost 150 coins. After a day and a new
    // connection the next 50 cost 300.
    EXPECT_EQ(Coins(ann), coins -= 50 * 3);
    DaysPass(1.1);
    EXPECT_EQ(Skip(2), "");
    EXPECT_EQ(Coins(ann), coins - 50 * 6);
}

TEST_F(SeasonCalls, MilestonesAreReachedOrBoughtAndEachTierIsPaidOnce) {
    Play(Won);
    int coins = Coins(ann);
    EXPECT_EQ(ClaimMilestone(1, "regular"), "not_enough_challenge_points");
    EXPECT_EQ(Skip(20), "insufficient_balance");
    EXPECT_EQ(Skip(1), "");
    // A skip to a milestone she already has is granted and costs nothing, so a repeated call does
    // no harm.
    EXPECT_EQ(Skip(1), "");
    // The first milestone lies at 50 points and the win has brought 10, so 40 are bought at 3
    // coins each.
    EXPECT_EQ(Coins(ann), coins -= 40 * 3);

    EXPECT_EQ(ClaimMilestone(1, "premium"), "battle_pass_required");
    GrantPass();
    for (const char* tier : {"regular", "premium"}) {
        EXPECT_EQ(ClaimMilestone(1, tier), "");
        EXPECT_EQ(ClaimMilestone(1, tier), "reward_already_redeemed");
    }
    EXPECT_EQ(Coins(ann), coins + 50 + 200);
    EXPECT_THAT(Record().ClaimedMilestoneData->PremiumMilestoneData, testing::ElementsAre(1));
}

TEST_F(SeasonCalls, ADailyQuestThatComesRoundAgainPaysAgainAndADayChecksInOnce) {
    int coins = Coins(ann);
    for (int round = 0; round < 2; ++round) {
        // The app starts twice on the same day, which must count as one day.
        for (int start = 0; start < 2; ++start) Call("POST", "countryIso/US/updateChallengeEvent", "{}");
        EXPECT_EQ(ClaimDaily("daily_practice"), "level_not_complete");
        Play(Lost, 2);
        EXPECT_EQ(ClaimDaily("daily_practice"), "");
        // Three days later the same daily quest is on again, with no progress and not yet claimed.
        DaysPass(3);
    }
    EXPECT_EQ(Coins(ann), coins + 2 * 40);
    EXPECT_EQ(Value("familiar_face"), 3) << "on the third day he has only connected";
}

TEST_F(SeasonCalls, ADailyRewardThatIsClaimedAtMidnightIsPaidOnceAndLapsesAMinuteLater) {
    Play(Won, 2);
    int coins = Coins(ann);
    // Moves the clock to about five seconds after midnight. At 36,000 seconds into the day this is
    // 1 - 35,995 / 86,400 days, or 50,405 seconds, which ends at 86,405.
    DaysPass(1 - double(server([](Backend&) { return NowInSeconds(); }) % 86400 - 5) / 86400);
    EXPECT_EQ(ClaimDaily("daily_practice"), "");
    EXPECT_EQ(ClaimDaily("daily_practice"), "reward_already_redeemed");
    EXPECT_EQ(ClaimDaily("court_time"), "level_not_complete") << "today's";
    EXPECT_EQ(Coins(ann), coins + 40);
    Pass(60);
    // This quest was yesterday's and was never claimed. Now, a good minute into the new day, it
    // can't be any more.
    EXPECT_EQ(ClaimDaily("winner_of_the_day"), "unknown_challenge");
}

TEST_F(SeasonCalls, ADailyStreakCountsOnlyTheWinsOfItsDay) {
    auto streakToday = [&] {
        auto record = Record();
        return FindQuest(record.dailyChallengeList.back(), "back_to_back")->parameterProgressValue;
    };
    Play(Won, 3);
    DaysPass(1);
    Play(Drawn);
    EXPECT_EQ(streakToday(), 0);
    Play(Won);
    EXPECT_EQ(streakToday(), 1);
    // A draw neither adds to the season's streak nor ends it: three wins, a draw and a win make
    // four.
    EXPECT_EQ(Value("unstoppable"), 4);
    EXPECT_EQ(Value("familiar_face"), 2) << "without a new start of the app";
}

TEST_F(SeasonCalls, WhatWasEarnedAndNotClaimedIsPaidOnceWhenTheNextSeasonComes) {
    Play(Won, 3);
    int coins = Coins(ann);
    DaysPass(25);
    // Two calls with a restart between them give the payment a chance to happen twice.
    Record();
    Restart();
    Record();
    EXPECT_EQ(Coins(ann), coins + 100 + 50) << "the quest, and the milestone that its points reach";
}

TEST_F(SeasonCalls, APhoneThatStartsInTheNextSeasonHearsTheWalletWithWhatWasPaid) {
    Play(Won, 3);
    int coins = Coins(ann);
    // The clock moves without a new connection, which DaysPass would make, so the sign-in is what
    // meets the new season.
    server([](Backend&) { Time().utc += std::chrono::days(25); });
    ann.player = SignIn(Ann, Ann); // its channel connects later
    const auto& told = ann.player.userWalletSummaryDto->virtualWallets;
    // The summary that comes with the sign-in must already contain the 150 coins. The comparison
    // also raises the expected balance for the second half.
    EXPECT_EQ(std::ranges::find(told, "COINS", &wallet_and_xp::VirtualWallet::CurrencyType)->Amount, coins += 100 + 50);
    Play(Won, 3);
    server([](Backend&) { Time().utc += std::chrono::days(28); });
    // This time the token is renewed without a sign-in, and the second season must be paid out all
    // the same.
    ann.player.jwtToken = Read(Renew(ann.player.refreshToken))["jwtToken"].AsText();
    EXPECT_EQ(Coins(ann), coins + 100 + 50);
}

TEST_F(SeasonCalls, ASeasonThatIsOverPaysByItsOwnPlanWhateverTheNextOneOffers) {
    Play(Won, 3);
    int coins = Coins(ann);
    server([](Backend& backend) {
        Time().utc += std::chrono::days(25);
        Json plan = Backend::ReadContent("backend/Seasons.json"), season = plan["season"];
        // The new plan has neither quests nor milestones. It arrives in the same step as the new
        // season, so the 150 coins can come only from what was kept of the old plan.
        season.Set("seasonChallengeList", Json::Array()).Set("rewardsDashboard", Json::Array());
        backend.Get<Seasons>().Replace(plan.Set("season", season));
    });
    ann = Join(Ann);
    EXPECT_EQ(Coins(ann), coins + 100 + 50);
}

TEST_F(SeasonCalls, AnUnclaimedRewardThatHasLeftTheGameKeepsNobodyOut) {
    server([](Backend& backend) {
        std::string plan = Backend::ReadContent("backend/Seasons.json").ToString();
        // The rewards are now of a type that can't be granted. Joining in the next season must
        // work nevertheless, with the reward left out.
        backend.Get<Seasons>().Replace(Json::Parse(Replace(plan, R"("VirtualCurrency")", R"("LootBox")")));
    });
    Play(Won, 3);
    DaysPass(25);
    EXPECT_EQ(Record().seasonChallengeName, "Season 2: Clay Days");
}

TEST_F(SeasonCalls, ARunningSeasonThatGetsAnotherNameKeepsItsPassAndPoints) {
    Play(Won, 3);
    GrantPass();
    int points = Record().totalCp;
    server([](Backend& backend) {
        Json plan = Backend::ReadContent("backend/Seasons.json");
        // The number of the season stays and just its name changes, so pass, points and quests
        // must not depend on the name.
        backend.Get<Seasons>().Replace(plan.Set("names", Json().Add("Second Serve")));
    });
    EXPECT_EQ(Record().seasonChallengeName, "Season 1: Second Serve");
    EXPECT_EQ(std::tuple(Record().totalCp, Record().BattlePassStatus, Value("regular")), std::tuple(points, 1, 3));
    // A phone that runs since before knows it by its old name.
    EXPECT_EQ(Skip(1), "");
    // The tier is understood in capitals too.
    EXPECT_EQ(ClaimMilestone(1, "REGULAR"), "");
}

TEST_F(SeasonCalls, APlanWithoutNamesOrTimeIsRefused) {
    for (const char* member : {"names", "period"}) {
        // The plan is read afresh each time, so just one member is missing from it.
        Json plan = Backend::ReadContent("backend/Seasons.json");
        plan.EditMembers().Erase(member);
        EXPECT_THROW(SeasonPlan{plan}, std::invalid_argument) << member;
    }
    EXPECT_NO_THROW(SeasonPlan(Backend::ReadContent("backend/Seasons.json").Set("period", 86400)))
        << "they may overlap";
}

TEST_F(SeasonCalls, AfterItsEndASeasonOnlyPaysAndTheNextKeepsOnlyTheKickOff) {
    Play(Won, 3);
    GrantPass();
    // The season has ended and the next hasn't begun. The win no longer counts, but a reward
    // earned before can still be claimed.
    DaysPass(24);
    Play(Won);
    EXPECT_EQ(Value("season_champion"), 3);
    EXPECT_EQ(Claim("season_champion"), "");

    DaysPass(1);
    EXPECT_EQ(Claim("unstoppable"), "unknown_challenge");
    auto record = Record();
    EXPECT_EQ(record.seasonChallengeName, "Season 2: Clay Days");
    // Points, pass and quests begin again at nothing.
    EXPECT_EQ(std::tuple(record.totalCp, record.BattlePassStatus, Value("regular")), std::tuple(0, 0, 0));

    // A lost match can't complete "first_victory". That it can be claimed below shows that these
    // quests keep what was done in the season before.
    Play(Lost);
    for (const char* quest : {"step_on_court", "first_victory", "warmed_up"}) {
        // They count as completed when the last of the three has been claimed, not when the
        // matches for them have been played.
        EXPECT_FALSE(Record().kickOffCompleted);
        EXPECT_EQ(Redeem({.challengeEvent = quest, .challengeLevelId = 1, .arenaChallenge = true}), "");
    }
    EXPECT_TRUE(Record().kickOffCompleted);
}

}
}
