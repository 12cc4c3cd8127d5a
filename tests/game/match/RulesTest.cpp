// From where the ball lands to the score and the next serve.

#include "tests/game/match/LocalMatch.h"

using namespace engine;
using namespace match;
using enum BallState;
using enum CollisionType;

namespace {

struct Rules : LocalMatch {
    BallStatus& ball = *game->ball;
    int completed = 0;
    Subscription ended = game->OnGameCompleted.Add([this](bool, bool) { ++completed; });

    void SetPoints(int mine, int theirs) {
        game->player->playerPoints = mine;
        game->opponent->playerPoints = theirs;
    }
    std::pair<int, int> Points() const { return {game->player->points(), game->opponent->points()}; }
    /// The point is over: the winner's ball bounced twice.
    void Win(bool player) { game->Officiate(player, DOUBLE, false, true, game->lastServeTurn); }
    /// The serving player's ball flies and touches the ground here.
    void Serve(std::initializer_list<Vec3> contacts) {
        ball.ballState = INPLAY;
        ball.playerHit = ball.playerServed = game->playerRightPosition = true;
        ball.rallyLength = 0;
        for (Vec3 contact : contacts) ball.ProcessCollision(contact);
    }
};

using Score = std::pair<int, int>;

}

TEST(Rules, AMatchIsWonByTwoPointsAndALostAdvantageIsGivenBack) {
    Rules test;
    struct Row {
        Score before;
        bool won;
        Score after;
        bool decides;
    };
    for (auto [before, won, after, decides] :
         {Row{{0, 0}, false, {0, 1}, false}, Row{{6, 5}, true, {7, 5}, true}, Row{{6, 7}, true, {6, 6}, false},
          Row{{7, 6}, false, {6, 6}, false}, Row{{7, 6}, true, {8, 6}, true}}) {
        test.SetPoints(before.first, before.second);
        test.completed = 0;
        test.Win(won);
        EXPECT_EQ(test.Points(), after);
        EXPECT_EQ(test.completed, decides ? 1 : 0) << after.first << ":" << after.second;
    }
}

TEST(Rules, AMatchAtDifferentTimesTellsBothScoresInOneNumber) {
    Rules test;
    NetworkManager::ConnectionToken->gameplayMode = gameInteraction::GameplayMode::AsyncMultiPlayer;
    struct Row {
        Score points;
        int client, opponent;
    };
    for (auto [points, client, opponent] : {Row{{3, 2}, 32, 7}, Row{{7, 5}, 74, 5}, Row{{8, 6}, 71, 6}}) {
        test.SetPoints(points.first, points.second);
        EXPECT_EQ(test.game->clientScore(), client);
        EXPECT_EQ(test.game->opponentScore(), opponent);
    }
}

TEST(Rules, ASideThatLeavesLosesWhateverTheScore) {
    Rules test;
    for (auto [before, after] : {std::pair{Score{2, 5}, Score{6, 5}}, std::pair{Score{4, 3}, Score{4, 3}},
                                 std::pair{Score{6, 8}, Score{8, 7}}}) {
        test.SetPoints(before.first, before.second);
        test.game->ClientDropped(false);
        EXPECT_EQ(test.Points(), after);
    }
    EXPECT_EQ(test.completed, 3);
}

TEST(Rules, ABattleTakesHealthByTheRoundTheRallyAndItsBestShots) {
    Rules test;
    GameInstance& game = *test.game;
    game.gameMode = GameMode::Battle;
    game.BattleMatch = gameContent::BattleMatch{.StartingHealth = 60,
                                                .BaseDamage = 10,
                                                .BonusDamage = 2,
                                                .CritMultiplier = 0.5f,
                                                .AceMultiplier = 2,
                                                .SlamMultiplier = 1,
                                                .RoundPercent = 0.1f};
    game.InitializeBattlePlayerPoints();
    game.Rounds = 3;
    game.player->rallies = game.player->RoundCrits = 1;
    test.ball.rallyLength = 4;
    EXPECT_EQ(game.player->PointDamage(), 13 + 4 * 3 + 6);
    test.Win(true);
    EXPECT_EQ(test.Points(), Score(60, 29));
    game.player->playerPoints = 10;
    game.opponent->RoundSlams = 2;
    test.Win(false);
    EXPECT_EQ(test.Points(), Score(0, 29));
    EXPECT_EQ(test.completed, 1);
}

TEST(Rules, TheCourtEndsAtItsLinesAndServesGoAcross) {
    Rules test;
    struct Row {
        bool serving, right;
        Vec3 point;
        CollisionType type;
    };
    for (auto [serving, right, point, type] : {
             Row{false, true, {4.3f, 0, -5}, OpponentBounds},
             Row{false, true, {4.4f, 0, -5}, GroundLeft},
             Row{false, true, {-4.4f, 0, 5}, GroundRight},
             Row{false, true, {0, 0, 11.99f}, PlayerBounds},
             Row{false, true, {0, 0, -12.1f}, GroundBack},
             Row{false, true, {0, 0.5f, 0.02f}, Net},
             Row{false, true, {0, 3, -5}, None},
             Row{true, true, {-2, 0, -3}, OpponentBounds},
             Row{true, true, {2, 0, -3}, GroundRight},
             Row{true, true, {-2, 0, -6.7f}, GroundRight},
             Row{true, true, {2, 0, 3}, PlayerBounds},
             Row{true, false, {2, 0, -3}, OpponentBounds},
             Row{true, false, {-2, 0, 3}, PlayerBounds},
         }) {
        test.game->serving = serving;
        test.game->playerRightPosition = right;
        EXPECT_EQ(test.ball.GetCollisionType(point), type) << Show(point) << " serving " << serving << right;
    }
}

TEST(Rules, AnAceIsAServeThatNobodyTouchesAndThatLeavesTheCourt) {
    for (float secondBounce : {-13.0f, -9.0f}) {
        Rules test;
        int landed = 0;
        Subscription heard = test.ball.onCollision.Add([&](BallState state, bool, Vec3 place) {
            ++landed;
            EXPECT_EQ(state, INPLAY);
            EXPECT_EQ(place.z, -3);
        });
        test.Serve({{-2, 0, -3}, {-2, 0, secondBounce}});
        EXPECT_EQ(test.Points(), Score(1, 0));
        EXPECT_EQ(test.game->ServiceAceCount, secondBounce < -12 ? 1 : 0);
        EXPECT_EQ(landed, 1);
    }
}

TEST(Rules, ASecondFaultLosesThePointExceptForBeginners) {
    for (bool beginner : {false, true}) {
        Rules test;
        NetworkManager::ConnectionToken->isFue = beginner;
        test.Serve({{-1, 0.5f, 0.02f}});
        EXPECT_EQ(test.Points(), Score(0, 0));
        EXPECT_FALSE(test.game->firstServe);
        EXPECT_TRUE(test.game->player->serving);
        test.Serve({{-1, 0, -8}});
        EXPECT_EQ(test.Points(), Score(0, beginner ? 0 : 1));
        EXPECT_EQ(test.game->player->serving, beginner);
    }
}

TEST(Rules, TheServeChangesAfterTheFirstPointAndThenAfterEveryTwo) {
    Rules test;
    std::string servers;
    for (int point = 0; point < 7; ++point) {
        servers += test.game->player->serving ? 'P' : 'O';
        test.Win(point % 2 == 0);
    }
    EXPECT_EQ(servers, "POOPPOO");
}
