// What the passing of time does to a match: slow motion, deadlines and waits.

#include "engine/device/Device.h"
#include "game/match/simulation/Trajectory.h"
#include "game/messaging/LSConnStatus.h"
#include "tests/game/match/LocalMatch.h"

using namespace engine;
using namespace match;

namespace {

struct Course : LocalMatch {
    // The base is constructed first, so the game already exists when this reference is bound.
    BallStatus& ball = *game->ball;

    Course() { game->StartMatch(); }
    /// Both sides walk home after a point, as the scene has them do.
    void Run(double seconds, const std::function<bool()>& until = [] { return false; }) {
        // The condition is asked before each step, so one that already holds costs no time. A test
        // can also use it to look at the game once per step.
        for (double passed = 0; passed < seconds && !until(); passed += 0.02) {
            for (DarizePlayer* side : {game->player.get(), game->opponent.get()}) {
                side->allowMovement = true;
                // Who is ready or on his way is left alone, so the walk is not begun anew at each
                // step.
                if (!side->ready && !side->moving) side->Ready();
            }
            app.Step(0.02);
        }
    }
    // Puts the match into a rally without playing a serve, then strikes. For the player side is 1:
    // he stands at z 10 and hits at z 9. For the opponent both signs turn.
    void HitInRally(bool byPlayer) {
        game->serving = false;
        ball.ballState = BallState::INPLAY;
        // The other side counts as the last to have hit, so this stroke is a return.
        ball.playerHit = !byPlayer;
        float side = byPlayer ? 1 : -1;
        game->Side(byPlayer).position = {0, 0, side * 10};
        EXPECT_TRUE(ball.HitBall({0, 1.5f, side * 9}, {0, 5, side * -14}, -10, byPlayer, 0, false));
    }
};

}

TEST(MatchCourse, WhoNeverServesGivesTheMatchAway) {
    Course test;
    std::vector<bool> players, wins;
    Subscription left = test.game->OnClientDroppedOut.Add([&](bool player) { players.push_back(player); });
    Subscription ended = test.game->OnGameCompleted.Add([&](bool won, bool dropOut) {
        wins.push_back(won && dropOut);
        test.game->matchInProgress = false;
    });
    test.Run(55);
    EXPECT_EQ(test.game->opponent->points(), 1) << "two faults of the player";
    EXPECT_TRUE(wins.empty());
    test.Run(25);
    EXPECT_EQ(players, std::vector{false}) << "the opponent has two points to serve in a row";
    EXPECT_EQ(wins, std::vector{true});
    EXPECT_GT(test.game->player->points(), test.game->opponent->points());
}

TEST(MatchCourse, TimeSlowsDownForAWhileNearTheReceiver) {
    Course test;
    EXPECT_NEAR(test.game->MaxSlowTime(), 1.425f, 1e-3f);
    test.HitInRally(false);
    float slowest = 1;
    double slow = 0;
    // The condition serves as a probe here. It adds 0.02 for each step in which the time scale is
    // below 1, so slow is measured in steps of the app and not in the slowed time of the game.
    test.Run(10, [&] {
        slowest = std::min(slowest, test.game->timeScale());
        slow += test.game->timeScale() < 1 ? 0.02 : 0;
        return !test.ball.InPlay();
    });
    EXPECT_FALSE(test.ball.InPlay());
    EXPECT_LT(slowest, 0.6f);
    EXPECT_GE(slowest, 0.02f);
    EXPECT_GT(slow, 0.3);
    EXPECT_LT(slow, 1.425 + 0.4) << "then the ball goes on";
}

TEST(MatchCourse, AServerDecidesAloneWhenThePhoneThatReceivesIsSilent) {
    Course test;
    test.game->role = {.server = true, .client = false};
    test.HitInRally(true);
    // Multiplying by the step length of 0.02 turns lastHitTime into the seconds that Run expects.
    double flight = test.ball.trajectory->lastHitTime * 0.02;
    // 1.5 times 1.425 is about 2.14 seconds beyond the flight, and the server still waits. Half a
    // second later, at about 2.64, the point is given. So the deadline has to lie between the two.
    test.Run(flight + 1.5 * 1.425);
    EXPECT_TRUE(test.ball.InPlay());
    test.Run(0.5);
    EXPECT_EQ(test.game->player->points(), 1);
}

TEST(MatchCourse, OnlyASmallStepIsAllowedWhileTheBallComes) {
    Course test;
    test.HitInRally(false);
    // A copy, so both offsets start from the same place. The limit lies between 1.4 and 1.6.
    Vec3 target = test.game->player->targetPosition;
    EXPECT_FALSE(test.game->SetPlayerTarget(target + Vec3(1.6f, 0, 0), true, 30));
    EXPECT_TRUE(test.game->SetPlayerTarget(target + Vec3(1.4f, 0, 0), true, 30));
    EXPECT_TRUE(test.game->SetPlayerTarget({0, 0, -5}, false, 30)) << "the side that hit the ball is free";
}

TEST(MatchCourse, GoesOnWhenTheNetworkIsBackUnlessTheChannelIsDown) {
    Course test;
    test.HitInRally(true);
    // The first run lets the match notice the change, the second shows whether the ball's time
    // moves. Each 0.05 takes three steps, at 0, 0.02 and 0.04.
    auto flies = [&](Reachability network) {
        Device::Current->reachability = network;
        test.Run(0.05);
        float before = test.ball.ballTime;
        test.Run(0.05);
        return test.ball.ballTime > before;
    };
    EXPECT_FALSE(flies(Reachability::NotReachable));
    EXPECT_TRUE(flies(Reachability::LocalNetwork));

    // The network alone does not set the ball going again while the channel is disconnected. Both
    // have to be back.
    EXPECT_FALSE(flies(Reachability::NotReachable));
    test.game->OnLsConnectionStateChanged(messaging::LSConnStatus::disconnected);
    EXPECT_FALSE(flies(Reachability::LocalNetwork));
    test.game->OnLsConnectionStateChanged(messaging::LSConnStatus::connected);
    EXPECT_TRUE(flies(Reachability::LocalNetwork));
}
