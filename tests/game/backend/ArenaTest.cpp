/*
 * Checks how finished matches turn into arena levels that can be claimed. Results are noted
 * directly in the back end's Arena, while rewards are claimed and progress is read over HTTP as
 * the app does. Coins are compared at the end, so a refused claim that paid anyway would show.
 */
#include "game/backend/games/Arena.h"

#include "game/challenges/flow/QuestRules.h"
#include "tests/game/backend/MatchCalls.h"

namespace backend {
namespace {

class ArenaSeason : public MatchCalls {
protected:
    static constexpr int HarbourOpen = 131;

    void Play(MatchOutcome outcome, int times = 1, int event = HarbourOpen) {
        for (; times > 0; --times)
            server([&](Backend& backend) { backend.Get<Arena>().NoteMatch(ann.id, event, outcome); });
    }
    /// The error code; empty when it is granted.
    std::string Claim(int level) {
        challenges::RewardRedeemDto claim{.challengeEvent = "harbour_open",
                                          .challengeLevelId = level,
                                          .arenaChallenge = true,
                                          .seasonChallengeName = "World Tour"};
        auto answer =
            Ask(ann.player, "POST", "gamechallenge/apps/{app}/users/{user}/country/US/redeemRewards", WriteJson(claim));
        return answer.IsSuccess() ? "" : ErrorCode(answer);
    }

    Phone ann = Join(Ann);
};

TEST_F(ArenaSeason, EachFinishedLevelIsPaidOnceAndInItsTurn) {
    int coins = Coins(ann);
    // Neither a loss, a draw nor a win at another event finishes the first level.
    Play(MatchOutcome::Lost), Play(MatchOutcome::Drawn), Play(MatchOutcome::Won, 1, Free);
    EXPECT_EQ(Claim(1), "level_not_complete");

    Play(MatchOutcome::Won, 3);
    auto quests = FromJson<challenges::UserChallengesResponseData>(
        Ask(ann.player, "GET", "gamechallenge/apps/{app}/users/{user}/countryIso/US/getUserChallengeData").body);
    // Three wins are in, but the first level is still unclaimed and its progress reads 1.
    EXPECT_EQ(challenges::FindQuest(quests.kickOffQuestsList, "harbour_open")->parameterProgressValue, 1);
    // Level 2 is finished too, yet has to wait until level 1 is claimed.
    EXPECT_EQ(Claim(2), "incorrect_redeem_order");
    EXPECT_EQ(Claim(1), "");
    Restart();
    EXPECT_EQ(Claim(1), "reward_already_redeemed");
    EXPECT_EQ(Claim(2), "");
    EXPECT_EQ(Claim(3), "level_not_complete");
    EXPECT_EQ(Claim(5), "unknown_challenge");
    // Only the two granted claims have paid, 100 and 150.
    EXPECT_EQ(Coins(ann), coins + 100 + 150);

    Json battles = Read(Ask(ann.player, "GET", "games/app/{app}/user/{user}/userBattleDetail"));
    ASSERT_EQ(battles.Items().size(), 1u);
    auto battle = FromJson<launchpad::ArenaBattleResponse>(battles.Items().front());
    // The draw counts in the total alone: 3 won, 1 lost and 1 drawn make 5. The win at the other
    // event is missing here.
    EXPECT_EQ(std::tuple(battle.noOfWins, battle.noOfLoss, battle.totalNoOfMatches), std::tuple(3, 1, 5));
}

}
}
