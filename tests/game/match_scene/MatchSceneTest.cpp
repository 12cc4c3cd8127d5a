#include "tests/game/match_scene/MatchHost.h"

#include "game/match/devtools/AutoPlayer.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace match;

TEST(MatchScene, PlaysAMatchAgainstTheBotAndReportsItToTheHost) {
    MatchHost test(2);
    SceneObject::Make()->Add<AutoPlayer>();
    test.Start();
    for (int second = 0; second < 1800 && !test.host->ended; ++second) test.app.Run(1);
    ASSERT_TRUE(test.host->ended);

    ASSERT_TRUE(test.host->summary);
    int mine = test.host->summary->myInfo->score, theirs = test.host->summary->opponentArray->front().score;
    EXPECT_GE(std::max(mine, theirs), 7);
    EXPECT_GE(std::abs(mine - theirs), 2);
    EXPECT_EQ(test.host->stats.size(), 16u);
    EXPECT_GT(test.host->stats[static_cast<size_t>(DarizeStatsEnum::BallHitCount)], 10);
}
