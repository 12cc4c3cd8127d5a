/*
 * Checks the scene in which developers try out trajectories: typed values and swipes make a shot,
 * a tap moves the player, and a marker shows where a receiver meets the ball. The fixture opens
 * the scene and keeps its playground, whose ball, player, marker and config the tests read after
 * each input. The court runs along z with the net at 0 and the player on the positive side, so
 * shots fly towards negative z.
 */
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "game/match/devtools/playground/PlaygroundBall.h"
#include "game/match/devtools/playground/PlaygroundPlayer.h"
#include "game/match/devtools/playground/TrajectoryPlayground.h"
#include "game/match/scene/TrajectoryDisplay.h"
#include "tests/game/match/devtools/ToolApp.h"

using namespace engine;
using namespace match;

namespace {

struct Playground : ToolApp {
    Ref<TrajectoryPlayground> playground;

    Playground() {
        Open(Tools::playground);
        playground = Find<TrajectoryPlayground>();
    }
    PlaygroundPlayer& Player() { return *playground->player; }
    Vec3 Marker() { return playground->target->transform.Position(); }
    // Goes through the middle of the way first, so that the playground sees a path and not just
    // its ends. The finger is let go in the same frame as the last move, which keeps the speed at
    // the end from dropping.
    void Swipe(Vec2 from, Vec2 to, double seconds) {
        Input::Current->Press(from);
        app.Run(0.1);
        Input::Current->Move(Lerp(from, to, 0.5f));
        app.Run(seconds);
        Input::Current->Move(to);
        Input::Current->Release(to);
        app.Run(0.1);
    }
};

}

TEST_F(Playground, ATypedShotFliesToItsLastBounce) {
    ExpectNoScreenFaults("playground");
    playground->SetSwipeDistance("1.6");
    Press("Simulate");
    EXPECT_TRUE(playground->trajectoryDisplay->showing);
    app.Run(0.6);
    ExpectNoScreenFaults("playground-shot");
    EXPECT_LT(Marker().z, -1);
    const PlaygroundBall& ball = *playground->ball;
    app.Run(5);
    EXPECT_FALSE(ball.move);
    // Compared exactly: the ball has to rest on the last bounce itself and not on the nearest step
    // of its flight.
    EXPECT_EQ(ball.Place().Position(), ball.trajectory->bouncePositions.back().point);
}

TEST_F(Playground, ALongerSwipeFliesFurtherAndNoneIsLongerThanTheLongest) {
    auto reach = [&](float inches) {
        // 420 pixels count as an inch, so 0.6 inches are 252 pixels and 2.4 inches are 1008.
        Swipe({540, 700}, {540, 700 + inches * 420}, 0.2);
        EXPECT_TRUE(playground->trajectoryDisplay->showing);
        return playground->ball->trajectory->hitPoint().z;
    };
    float near = reach(0.6f), far = reach(1.8f), farthest = reach(2.4f);
    // A smaller z lies further away, so the longer swipe has to land more than 2 beyond the short
    // one.
    EXPECT_LT(far, near - 2);
    EXPECT_LT(farthest, far);
    // 3 inches land about where 2.4 did, since both are beyond the longest swipe that counts.
    EXPECT_NEAR(reach(3), farthest, 0.5f); // it aims a little aside
}

TEST_F(Playground, ATapSendsThePlayerButNeverThroughTheNet) {
    // The place on the court is turned into a place on the screen by the camera, so the tests do
    // not depend on where the camera stands.
    auto tapAt = [&](Vec3 place) { Tap(Vec2(Camera::Main()->WorldToScreen(place))), app.Run(0.1); };
    tapAt({3, 0, 9});
    EXPECT_NEAR(Player().Place().Position().x, 3, 0.1f);
    EXPECT_NEAR(Player().Place().Position().z, 9, 0.1f);
    tapAt({0, 0, -6});
    // A tap beyond the net, at z -6, is held to 0.1 on the player's own side. It must not be taken
    // for a shot either.
    EXPECT_FLOAT_EQ(Player().Place().Position().z, 0.1f);
    EXPECT_FALSE(playground->trajectoryDisplay->showing);
}

TEST_F(Playground, OnlyNumbersCountAndServesHaveTheirHeight) {
    playground->SetSwipeTime("0.25");
    // A text that is no number changes neither the config nor the field, which both stay at 0.25.
    playground->SetSwipeTime("fast");
    EXPECT_FLOAT_EQ(playground->trajectoryConfig.DragTime, 0.25f);
    EXPECT_EQ(playground->swipeTime->Text(), "0.25");
    playground->SetServing(true);
    EXPECT_EQ(playground->ballHeight->Text(), "2");
    playground->SetBallHeight("2.5");
    // Serving put its own height of 2 into the field, but a height typed after that stays when
    // serving is switched off.
    playground->SetServing(false);
    EXPECT_FLOAT_EQ(playground->trajectoryConfig.BallHeight, 2.5f);
}

TEST_F(Playground, TheMarkerGoesWhereAReceiverReachesTheBall) {
    // A small flight made by hand, with its bounce at z -9, where the fourth position lies, and
    // two places in reach of a receiver at z -8.
    Trajectory flight{.positions = {{0, 2, 5}, {0, 4, -4}, {0, 2.5f, -7}, {0, 1, -9}, {0, 2.5f, -10}},
                      .bouncePositions = {{3, {0, 0, -9}}},
                      .receiveTarget = {0, 3.5f, -8}};
    using P = PlaygroundPlayer;
    // With true the answer is the point in the air before the bounce, with false the one at the
    // bounce. A receiver 9 to the side reaches neither and gets the flight's own receive target.
    EXPECT_EQ(P::FindInRangeTarget(flight, {0, 0, -8}, true), Vec3(0, 2.5f, -7));
    EXPECT_EQ(P::FindInRangeTarget(flight, {0, 0, -8}, false), Vec3(0, 1, -9));
    EXPECT_EQ(P::FindInRangeTarget(flight, {9, 0, -8}, true), flight.receiveTarget);
    playground->target->transform.SetPosition({0, 0, -12});
    Player().SetTarget(flight);
    // The marker lies on the floor and 0.8 beside the point that is reached at z -7.
    EXPECT_EQ(Marker(), Vec3(-0.8f, 0, -7));
    flight.receiveTarget = {20, 1, -30};
    // SetTarget moves the marker, so it is put back to let both calls start from the same place.
    playground->target->transform.SetPosition({0, 0, -12});
    Player().SetTarget(flight);
    // The receive target at x 20 and z -30 is held to 8.5 and -16.
    EXPECT_EQ(Marker(), Vec3(8.5f, 0, -16));
}
