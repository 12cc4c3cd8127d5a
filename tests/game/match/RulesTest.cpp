// From where the ball lands to the score and the next serve.

#include "engine/app/Random.h"
#include "game/gear/GearModelInfoData.h"
#include "game/match/simulation/IMatchOfficiator.h"
#include "tests/game/match/LocalMatch.h"

using namespace engine;
using namespace match;
using enum BallState;
using enum CollisionType;

namespace {

// A local match with a direct hold on its ball and a counter of finished matches. Tests either end
// a point outright with Win, which goes straight to the officiating, or let Serve report contacts
// to the ball and leave the judging to it. Points then shows what either way did to the score.
struct Rules : LocalMatch {
    BallStatus& ball = *game->ball;
    int completed = 0;
    // Declared after the counter it raises. Members are destroyed in reverse order, so the
    // subscription goes before the counter and before the game in the base class.
    Subscription ended = game->OnGameCompleted.Add([this](bool, bool) { ++completed; });

    void SetPoints(int mine, int theirs) {
        game->player->playerPoints = mine;
        game->opponent->playerPoints = theirs;
    }
    // SetPoints writes playerPoints, but the score is read back through points(). In a battle the
    // same pair holds the health each side has left.
    std::pair<int, int> Points() const { return {game->player->points(), game->opponent->points()}; }
    /// The point is over: the winner's ball bounced twice.
    void Win(bool player) { game->Officiate(player, DOUBLE, false, true, game->lastServeTurn); }
    /// The serving player's ball flies and touches the ground here.
    void Serve(std::initializer_list<Vec3> contacts) {
        // The stroke itself is skipped: the ball is put in play as if the player had just served
        // from the right, with no exchange counted yet. The contacts are then reported in the
        // order given, so the first is where the serve lands and a second is its next bounce.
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
    // Seven points win only with a lead of two: 7:5 ends the match, 7:6 does not. From there one
    // side's point either makes 8:6 and ends it, or takes the advantage away. So 6:7 with a won
    // point becomes 6:6, not 7:7, and the points never climb further.
    for (auto [before, won, after, decides] :
         {Row{{0, 0}, false, {0, 1}, false}, Row{{6, 5}, true, {7, 5}, true}, Row{{6, 6}, true, {7, 6}, false},
          Row{{6, 7}, true, {6, 6}, false}, Row{{7, 6}, false, {6, 6}, false}, Row{{7, 6}, true, {8, 6}, true}}) {
        // One game serves for all rows, also after a row that ended the match, so both the points
        // and the counter are set anew each time.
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
    // The first digit is the player's points, held at seven: 3:2 tells 32, while 8:6 tells 71. The
    // narrow win thus ranks below 7:5, which tells 74. The opponent's number is 7 as long as the
    // player has not won, as at 3:2, and otherwise the points the opponent really made.
    for (auto [points, client, opponent] : {Row{{3, 2}, 32, 7}, Row{{7, 5}, 74, 5}, Row{{8, 6}, 71, 6}}) {
        test.SetPoints(points.first, points.second);
        EXPECT_EQ(test.game->clientScore(), client);
        EXPECT_EQ(test.game->opponentScore(), opponent);
    }
    // The player leads 7:6 when the loss is forced. The number must then start with six, below the
    // seventies that a won match tells.
    test.SetPoints(7, 6);
    test.game->ForcePlayerLoss();
    EXPECT_EQ(test.game->clientScore(), 62) << "who lets his serves run out has not won 8:6";
}

TEST(Rules, ASideThatLeavesLosesWhateverTheScore) {
    Rules test;
    // The opponent is the one who leaves, so the player must end up ahead. At 2:5 the player is
    // lifted to one more than the opponent, 6:5. At 4:3 the lead is there already and nothing
    // changes. At 6:8 the opponent is cut to seven first, which gives 8:7.
    for (auto [before, after] : {std::pair{Score{2, 5}, Score{6, 5}}, std::pair{Score{4, 3}, Score{4, 3}},
                                 std::pair{Score{6, 8}, Score{8, 7}}}) {
        test.SetPoints(before.first, before.second);
        test.game->ClientDropped(false);
        EXPECT_EQ(test.Points(), after);
    }
    // The counter is not reset between the rows, so three means that each departure ended the
    // match once.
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
    // Has to follow the assignment of BattleMatch, as the starting health of 60 comes from there
    // and becomes the points of both sides.
    game.InitializeBattlePlayerPoints();
    game.Rounds = 3;
    game.player->rallies = game.player->RoundCrits = 1;
    test.ball.rallyLength = 4;
    // The damage adds up to 13 + 12 + 6 = 31. The player's won point takes it from the opponent,
    // 60 - 31 = 29, and leaves the player's own 60 alone.
    EXPECT_EQ(game.player->PointDamage(), 13 + 4 * 3 + 6);
    test.Win(true);
    EXPECT_EQ(test.Points(), Score(60, 29));
    // With only 10 left the player is beaten by the next lost point, and health stops at zero.
    // That is what ends a battle: the earlier point, which left 29, must not have counted as an
    // end, so the total is one.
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
    // The player's half has positive z, the opponent's negative. In a rally the side line lies
    // between 4.3 and 4.4 and the back line at 12. A serve has less room: from the right it must
    // land at negative x in the opponent's half, so {2, 0, -3} is out, and {-2, 0, -6.7} is too
    // long although a rally ball could land there. The player's own half is the mirror image, and
    // serving from the other side swaps the sign of x.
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
    // Both serves land in the box and bounce a second time untouched, so both win the point. Only
    // the one whose second bounce lies behind the back line, at -13, is an ace; the one at -9 is
    // still inside the court.
    for (float secondBounce : {-13.0f, -9.0f}) {
        Rules test;
        int landed = 0;
        // Listeners hear of the first landing only. The second contact ends the point and is not
        // announced, so landed stays at one and the place is always that of the first.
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

TEST(Rules, WhoReturnsAServeOutBeforeItLandsHasServedNoAce) {
    Rules test;
    test.game->SetServer(false, false, false, false, true);
    test.ball.ballState = UNSERVED;
    // Both strokes have to be accepted for the rest to mean anything. If the return were refused,
    // the ball that comes down at -13 would still be the opponent's serve. No landing is reported
    // between the two strokes, so the serve is taken out of the air.
    ASSERT_TRUE(test.ball.HitBall({2, 2.5f, -11.5f}, {0, 3, 25}, -10, false, 0, false));
    ASSERT_TRUE(test.ball.HitBall({0, 1.5f, 5}, {0, 8, -25}, -10, true, 0, false));
    test.ball.ProcessCollision({0, 0, -13});
    EXPECT_EQ(test.Points(), Score(0, 1));
    EXPECT_EQ(test.game->ServiceAceCount, 0);
}

TEST(Rules, ALobOrAVolleyAfterTheServeCountsWhenItWinsThePoint) {
    struct Row {
        bool mine;
        uint32_t rally;
        int lobs, volleys;
    };
    // Lob and volley are set in every row; only the hitter and the rally length differ. The lob
    // counts at any of these lengths, the volley after a serve only at a length of two and no
    // longer at four. In the last row the opponent hits the ball out: the player gets the point
    // but no credit for a winning shot.
    for (auto [mine, rally, lobs, volleys] : {Row{true, 2, 1, 1}, Row{true, 4, 1, 0}, Row{false, 2, 0, 0}}) {
        Rules test;
        test.ball.lobShot = test.game->isPlayerFirstServed = true;
        test.game->player->SetDidVolley(true);
        test.ball.playerHit = mine;
        test.ball.rallyLength = rally;
        test.game->Officiate(mine, mine ? DOUBLE : OOB, false, true, false);
        EXPECT_EQ(test.Points(), Score(1, 0));
        EXPECT_EQ(test.game->LobWinnerCount, lobs) << mine << rally;
        EXPECT_EQ(test.game->ServeVolleyWin, volleys) << mine << rally;
    }
}

TEST(Rules, ASecondFaultLosesThePointExceptForBeginners) {
    for (bool beginner : {false, true}) {
        Rules test;
        NetworkManager::ConnectionToken->isFue = beginner;
        // The serve touches the net, which is a first fault: no point is lost, the player keeps
        // the serve, and only firstServe is used up.
        test.Serve({{-1, 0.5f, 0.02f}});
        EXPECT_EQ(test.Points(), Score(0, 0));
        EXPECT_FALSE(test.game->firstServe);
        EXPECT_TRUE(test.game->player->serving);
        // At z -8 the ball is inside the court but beyond the service box, a second fault. It
        // normally costs the point and, being the first point of the match, the serve as well. A
        // beginner loses neither.
        test.Serve({{-1, 0, -8}});
        EXPECT_EQ(test.Points(), Score(0, beginner ? 0 : 1));
        EXPECT_EQ(test.game->player->serving, beginner);
    }
}

TEST(Rules, TheServeChangesAfterTheFirstPointAndThenAfterEveryTwo) {
    Rules test;
    std::string servers;
    for (int point = 0; point < 7; ++point) {
        // The server is noted before the point is played, so the first letter is the one who opens
        // the match. The points are won in turn, which shows that the winner has no say in who
        // serves, and 4:3 at the end is too low to finish the match.
        servers += test.game->player->serving ? 'P' : 'O';
        test.Win(point % 2 == 0);
    }
    EXPECT_EQ(servers, "POOPPOO");
}

TEST(Rules, OnlyWhoMayHitTheBallHitsIt) {
    struct Row {
        const char* hit;
        BallState state;
        bool lastByPlayer, opponentServes;
        float from;
        bool counts;
    };
    // The player stands at z 10. A ball at 9 is within reach, one at 2 is eight away and is
    // refused. Apart from distance it depends on the turn: in a rally the other side must have hit
    // last, and an unserved ball belongs to the server alone.
    for (const Row& row :
         {Row{"a return", INPLAY, false, false, 9, true}, Row{"the same side twice", INPLAY, true, false, 9, false},
          Row{"after the point", OOB, false, false, 9, false}, Row{"from far away", INPLAY, false, false, 2, false},
          Row{"a serve", UNSERVED, false, false, 9, true},
          Row{"the other side's serve", UNSERVED, false, true, 9, false}}) {
        Rules test;
        GameInstance& game = *test.game;
        game.role = {.server = true, .client = false};
        // Only an unserved ball puts the match into its serving phase. One of the two sides is
        // then the server, and in the rally rows neither is.
        game.serving = row.state == UNSERVED;
        game.player->serving = game.serving && !row.opponentServes;
        game.opponent->serving = row.opponentServes;
        game.player->position = {0, 0, 10};
        test.ball.ballState = row.state;
        test.ball.playerHit = row.lastByPlayer;
        EXPECT_EQ(test.ball.HitBall({0, 1.5f, row.from}, {0, 5, -14}, -10, true, 0, false), row.counts) << row.hit;
    }
}

TEST(Rules, WhoeverAwaitsABallAimsAsWellAsHeCanAgain) {
    Rules test;
    // A rally in which the player hit last, so that the opponent's stroke below is accepted and
    // the player becomes the one who waits.
    test.game->serving = false;
    test.ball.ballState = INPLAY;
    test.ball.playerHit = true;
    DarizePlayer& receiver = *test.game->player;
    receiver.inaccuracy = receiver.minInaccuracy() + 1;
    ASSERT_TRUE(test.ball.HitBall({0, 1.5f, -8}, {0, 5, 14}, -10, false, 0, false));
    test.app.Run(1);
    // Compared exactly: the recovery has to stop at the minimum and not run past it within the
    // second.
    EXPECT_EQ(receiver.inaccuracy, receiver.minInaccuracy());
}

TEST(Rules, AServeIsNoMoreAccurateThanItsHitterCanBe) {
    auto serve = [](const std::function<float(DarizePlayer&)>& claim) {
        Rules test;
        // Every serve draws the same number, and each is played in a new match, so only the
        // claimed inaccuracy can make the velocities differ.
        test.app.random = std::make_unique<ScriptedRandom>(std::vector{0.3});
        test.ball.ballState = UNSERVED;
        Vec3 from(-2, 2.5f, 11.5f);
        (*NetworkManager::Instance)
            ->HitBallNew({-2, 0, 12}, from, {from, {2, 0, -5}}, 0.3f, 1, true, 0, claim(*test.game->player), false);
        return test.ball.velocity;
    };
    Vec3 best = serve(&DarizePlayer::minInaccuracy);
    EXPECT_NE(serve(&DarizePlayer::maxInaccuracy), best);
    // A claim below the hitter's minimum is raised to that minimum, so even -1000 gives just the
    // flight of the best honest serve.
    EXPECT_EQ(serve([](DarizePlayer&) { return -1000.0f; }), best);
}

TEST(Rules, AnExchangeCountsOnceWheneverTheBallIsTaken) {
    struct Row {
        const char* hit;
        float shown, planned; // seconds after the bounce
    };
    // In the last row the stroke arrives while the ball is still 0.1 seconds before its bounce but
    // is meant for 0.1 seconds after it. With a bounce at 1.0 that is a ball shown at 0.9 and hit
    // at 1.1. The bounce in between must neither add a second exchange nor swallow the one.
    for (const Row& row : {Row{"a volley", -0.1f, -0.1f}, Row{"after the bounce", 0.1f, 0.1f},
                           Row{"planned for after the bounce, sent before it", -0.1f, 0.1f}}) {
        Rules test;
        test.game->serving = test.game->player->serving = false;
        test.ball.ballState = INPLAY;
        test.ball.playerHit = true;
        ASSERT_TRUE(test.ball.HitBall({0, 1.5f, -9}, {0, 5, 14}, -10, false, 0, false));
        uint32_t before = test.ball.rallyLength;
        // A step of the trajectory lasts 0.02 seconds, so bounce at step 50 would be 1.0 second
        // into the flight.
        float bounce = static_cast<float>(test.ball.trajectory->bouncePositions.front().step) * 0.02f;
        Vec3 place = test.ball.GetBallPosition(bounce + row.shown, true);
        (*NetworkManager::Instance)
            ->HitBallNew(place, place, {place, {0, 0, -8}}, 0.3f, 1, true, bounce + row.planned, 0, false);
        ASSERT_TRUE(test.ball.playerHit) << row.hit;
        EXPECT_EQ(test.ball.rallyLength, before + 1) << row.hit;
    }
}

TEST(Rules, ASmashIsJudgedWhereItLandedAlsoWhenThatStepIsLeftOut) {
    Rules test;
    test.game->serving = test.game->player->serving = false;
    test.ball.ballState = INPLAY;
    ASSERT_TRUE(test.ball.HitBall({0, 2.5f, 2.7f}, {0, -6, -45}, -10, true, 0, false));
    auto landing = test.ball.trajectory->bouncePositions.front();
    ASSERT_NEAR(landing.point.z, -11.8f, 0.19f) << "just inside";
    // At 45 a second the ball covers about 0.9 in one step. It lands just inside the line at 12,
    // and one step later it is already behind it.
    ASSERT_LT(test.ball.trajectory->positions[size_t(landing.step) + 1].z, -12);
    // Asks half a step before the landing and one and a half after it, never for the landing
    // itself. Judged by where it is seen next, the ball would be out; it stays in play because the
    // bounce point decides.
    for (float step : {-0.5f, 1.5f}) test.ball.GetBallPosition((float(landing.step) + step) * 0.02f, true);
    EXPECT_EQ(test.ball.ballState, INPLAY);
}

TEST(Rules, AnAbilityIsFoundByItsNameThoughThatLiesInsideAnother) {
    Rules test;
    gear::GearAbilityManager& gear = *test.game->gearAbilities;
    // The shorter name is contained in the longer one. A search for a part of the name could pick
    // the ability with 10 instead of the one with 3, or both.
    for (auto [name, power] : {std::pair{"Super Boost", 10.0f}, {"Boost", 3.0f}}) {
        auto ability = std::make_shared<gear::GearAbilities>();
        ability->Target = "PLAYER";
        ability->Metadata.Name = name;
        gear.OpponentActivatedStatMods[std::make_shared<gear::GearModelInfoData>()] = {
            {.ability = ability, .statsAffected = {{gear::StatModifiers::Power, power}}}};
    }
    for (const char* name : {"\"Boost\"", "Boost"}) { // in a message, from a bot
        // The name comes with quotation marks in one round and without in the other, and must lead
        // to the same ability. Deactivating takes the 3 off again, so the second round starts from
        // zero.
        test.game->OpponentGearActivated(0, name);
        EXPECT_EQ(test.game->opponent->Mod(gear::StatModifiers::Power), 3);
        test.game->OpponentGearDeactivated(0, name);
        EXPECT_EQ(test.game->opponent->Mod(gear::StatModifiers::Power), 0);
    }
}

TEST(Rules, HoldAgainOnceTheRefereeOfALessonIsGone) {
    // A referee that does nothing with a point, so while it is in charge the score cannot move.
    struct Lesson : Component, IMatchOfficiator {
        void Officiate(bool, BallState, bool, bool, bool) override {}
    };
    Rules test;
    auto lesson = SceneObject::Make()->Add<Lesson>();
    test.game->SetMatchOfficiator(lesson);
    test.Win(true);
    EXPECT_EQ(test.Points(), Score(0, 0));
    Destroy(lesson);
    // One frame passes between the destruction and the next point. Nobody sets another officiator:
    // the match has to fall back on its own rules by itself.
    test.app.Step(0.02);
    test.Win(true);
    EXPECT_EQ(test.Points(), Score(1, 0));
}
