/*
 * Checks how standings are merged and sorted, how a rule's level opens them, and when the end of a
 * round is due. The checks on rounds build on marks left by earlier visits, so their order
 * matters.
 */
#include "game/core/storage/ReaderWriter.h"
#include "game/leaderboard/LeaderboardRewardsManager.h"
#include "game/leaderboard/screen/RoundMarker.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/SignedInPlayer.h"

namespace leaderboard {
namespace {

using Standings = SignedInPlayer;

TEST_F(Standings, ListEachPlayerOnceByRankAndAmount) {
    auto row = [](int rank, double amount, const char* id) { return LeaderboardItem{rank, amount, "COINS", {id}}; };
    // The player 42 is in both lists: his place at the top comes from the first, while SelfEntry
    // takes rank 7 from the second. Within rank 2, the amount 6 goes before the two of 5.
    Leaderboard board{1, 2, {row(2, 5, "a"), row(1, 9, "42")}, {row(7, 1, "42"), row(2, 6, "b"), row(2, 5, "c")}};
    std::string order;
    for (const LeaderboardItem& item : board.LeaderboardItems()) order += item.userModel.userId + " ";
    EXPECT_EQ(order, "42 b a c ");
    EXPECT_EQ(board.SelfEntry()->rank, 7);
}

TEST_F(Standings, OpenAtTheLevelThatTheEventsRuleNames) {
    auto manager = SceneObject::Make()->Add<LeaderboardRewardsManager>();
    wallet_and_xp::XP::Instance()->Set({.level = 12});
    // Rules that name no minXpLevel bound stay closed at level 0. Level 12 meets a bound of 12 but
    // not one of 13.
    const std::tuple<const char*, bool, int> cases[] = {{"[]", false, 0},
                                                        {"minXpLevel", false, 0},
                                                        {R"([{">=": [{"var": "other"}, 5]}])", false, 0},
                                                        {R"([{">=": [{"var": "minXpLevel"}, 12]}])", true, 12},
                                                        {R"([{">=": [{"var": "minXpLevel"}, 13]}])", false, 13}};
    for (const auto& [rule, isOpen, level] : cases) {
        auto event = std::make_shared<ChallengeLeaderBoardEventDto>();
        event->UnlockLogic = rule;
        manager->LeaderboardData = event;
        EXPECT_EQ(manager->CheckLockStatus(), isOpen) << rule;
        EXPECT_EQ(manager->UnlockLevel, level) << rule;
    }
}

TEST_F(Standings, TheEndOfARoundIsDueOnceAndOnlyToWhoHasSeenOneRun) {
    constexpr int64_t Late = 5'000'000'000;
    const RoundMarker::Round first{Late, Late + 300, 3}, second{Late + 300, Late + 600, 3}, none;
    auto visit = [](const RoundMarker::Round& current, const RoundMarker::Round& last) {
        RoundMarker::NoteLastRound(last);
        if (current.startTime > 0) RoundMarker::NoteRunningRound();
        return RoundMarker::TakePrevious(current, last, current.startTime + 10);
    };
    // The first visit yields nothing, as no running round was noted before it. The second yields
    // the end of the first round, and the third finds it taken.
    RoundMarker::Begin();
    EXPECT_FALSE(visit(second, first));
    EXPECT_TRUE(visit(second, first));
    EXPECT_FALSE(visit(second, first));
    EXPECT_TRUE(visit(none, second));
    RoundMarker::NoteRunningRound();
    EXPECT_FALSE(RoundMarker::TakeEnd(second));

    // A stored mark that can't be read counts as nothing due.
    ReaderWriter::SaveData(RoundMarker::LAST_LEADERBOARD_KEY, "rubbish");
    EXPECT_FALSE(RoundMarker::TakeEnd({Late + 600, Late + 900, 3}));
}

}
}
