/*
 * Drives the player with simulated touches and checks what becomes of the ball and the champ. The
 * fixture brings a match to the point where the player may serve, and can also throw a ball at him
 * by setting the state of the rally by hand. Tests then drag or tap, let the app run and watch
 * playerHit, which is cleared when a ball is sent and set again by the player's own stroke. Timing
 * matters throughout: a swipe may come long before the ball, between two frames or while the champ
 * is still running.
 */
#include "engine/app/Random.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/TrajectoryDisplay.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;
using namespace match;

namespace {

/// The player may serve.
struct Serving : MatchHost {
    // The two seconds after the start of play are needed before a swipe counts as a serve.
    Serving() {
        StartPlay();
        app.Run(2);
    }
    GameInstance& Game() { return *Scene().game(); }
    BallStatus& Ball() { return *Game().ball; }

    /// The other side returns a ball to where the player stands.
    void SendBall() {
        Vec3 from(0, 1, -11);
        // GetVelocity fills this in besides returning the velocity. The two belong to the same
        // curve, so both go on to HitBall.
        float gravity;
        Vec3 velocity = Game().opponent->GetVelocity(from, {1, 0, 8}, 0.4f, false, gravity);
        SendBall(from, velocity, gravity);
    }
    // Makes it look as if the player had hit last, since HitBall then plays the other side's
    // stroke and clears playerHit. A failed assertion ends just this function, not the test that
    // called it.
    void SendBall(Vec3 from, Vec3 velocity, float gravity) {
        Game().serving = false;
        Ball().ballState = BallState::INPLAY;
        Ball().playerHit = true;
        Game().player->allowMovement = true;
        ASSERT_TRUE(Ball().HitBall(from, velocity, gravity, false, 0, false));
    }
    // Stops at the first step in which the player has hit. It returns true at once if playerHit
    // was set beforehand, so a ball has to be sent first.
    bool HitsWithin(double seconds) {
        for (double passed = 0; passed < seconds && !Ball().playerHit; passed += 0.02) app.Step(0.02);
        return Ball().playerHit;
    }
};

constexpr Vec2 low(540, 400), high(540, 1000);

}

TEST(Swipe, UpwardsServesAndDownwardsDoesNot) {
    // The downward swipe comes first: it must leave the ball unserved, so that the second swipe
    // can still serve in the same match.
    Serving match;
    Drag(high, low);
    match.app.Run(0.5);
    EXPECT_EQ(match.Ball().ballState, BallState::UNSERVED);
    Drag(low, high);
    match.app.Run(0.5);
    EXPECT_EQ(match.Ball().ballState, BallState::INPLAY);
    EXPECT_TRUE(match.Ball().playerHit);
    EXPECT_LT(match.Ball().velocity.z, 0);
}

TEST(Swipe, ThatComesEarlyWaitsForTheBall) {
    Serving match;
    match.SendBall();
    match.app.Run(0.3);
    Drag(low, high);
    EXPECT_FALSE(match.Ball().playerHit);
    EXPECT_TRUE(match.HitsWithin(5));
    // The player stands at positive z, so this shows that the ball was struck near him and not
    // where it was at the time of the swipe.
    EXPECT_GT(match.Ball().ballHitStart.z, 5);
}

// At 20 frames a second it is over before the next one.
TEST(Swipe, ThatFallsBetweenTwoFramesIsNoTap) {
    Serving match;
    Input::Current->Press(low);
    match.app.Step(0.05);
    // Move and release follow without a step between them, so the next frame finds the finger
    // already lifted.
    Input::Current->Move(high);
    Input::Current->Release(high);
    match.app.Run(0.5);
    EXPECT_EQ(match.Ball().ballState, BallState::INPLAY);
}

TEST(Swipe, IsNoHarderOnASlowPhone) {
    auto riseOf = [](int framesPerSecond) {
        Serving match;
        // The swipe lasts 0.3 s at both rates: 3 frames at 10 a second, 18 frames at 60. The last
        // step of the loop brings the finger exactly to the upper point.
        int frames = framesPerSecond * 3 / 10;
        Input::Current->Press(low);
        for (int frame = 0; frame < frames; ++frame) {
            match.app.Step(1.0 / framesPerSecond);
            Input::Current->Move(Lerp(low, high, static_cast<float>(frame + 1) / static_cast<float>(frames)));
        }
        Input::Current->Release(high);
        match.app.Step(1.0 / framesPerSecond);
        match.app.Run(0.5);
        return match.Ball().velocity.y;
    };
    EXPECT_NEAR(riseOf(10), riseOf(60), 0.2f);
}

TEST(Swipe, MeetsTheBallWhereAChampThatStillRunsBackIs) {
    Serving match;
    match.SendBall();
    match.app.Run(0.3);
    Drag(low, high);
    DarizePlayer& player = *match.Game().player;
    Vec3 planned = player.targetPosition - player.ballHitOffset();
    // Puts him 1.7 units short of the planned place and forbids him to move, so the stroke has to
    // succeed from there.
    player.position = {planned.x, 0, planned.z - 1.7f};
    player.allowMovement = false;
    EXPECT_TRUE(match.HitsWithin(5));
}

// A lob first flies over him, and a hard ball is past him before his last steps.
TEST(Swipe, IsNoMissWhileTheChampMayStillReachTheBall) {
    struct Row {
        Vec3 champ, ball, velocity;
    };
    // The lob rises at 10 and, without drag, comes down after about 2.2 s near z 11.5, well behind
    // a champ at z 3. The hard ball needs 0.92 s to reach z 10, where it is still some 6.4 units
    // to the side of where the champ began.
    for (auto [champ, ball, velocity] :
         {Row{{0, 0, 3}, {0, 1, -11}, {0.2f, 10, 10}}, Row{{4, 0, 10}, {-2.5f, 2, -13}, {0.1f, 1.3f, 25}}}) {
        Serving match;
        // The target is set along with the position, or he would set off for the old one.
        match.Game().player->position = match.Game().player->targetPosition = champ;
        match.SendBall(ball, velocity, -9.3f);
        match.app.Run(0.3);
        Drag(low, high);
        EXPECT_TRUE(match.HitsWithin(5)) << velocity.z;
    }
}

// The champ doesn't run yet to where the serve will come.
TEST(Swipe, RightAfterTheOpponentsServeReturnsIt) {
    for (double moment : {0.1, 0.25, 0.4}) {
        Serving match;
        GameInstance& game = match.Game();
        game.SetServer(false, false, true, false, true);
        game.player->allowMovement = game.opponent->allowMovement = true;
        match.app.Run(4);
        game.player->Ready();
        game.opponent->Ready();
        match.app.Run(0.2);
        // A fixed random number gives the bot the same serve in each round, so that the moment of
        // the swipe is what differs.
        match.app.random = std::make_unique<ScriptedRandom>(std::vector{0.5});
        match.Scene().opponent->BotServe();
        ASSERT_TRUE(match.Ball().InPlay());
        match.app.Run(moment);
        Drag(low, high);
        EXPECT_TRUE(match.HitsWithin(5)) << moment << " s after the serve";
    }
}

TEST(Swipe, ThatIsHeldHoldsTheBallForHalfASecond) {
    Serving match;
    match.SendBall();
    while (match.Ball().position.z < 5) match.app.Step(0.02);
    // The finger is pressed once the ball has come past z 5 and is not released in this test. The
    // pause must show within 250 steps of 0.02 s, which is 5 s, and the stroke must follow
    // although the finger stays down.
    Input::Current->Press(low);
    match.app.Step(0.02);
    Input::Current->Move(high);
    bool waited = false;
    for (int step = 0; step < 250 && !match.Ball().playerHit; ++step) {
        match.app.Step(0.02);
        waited |= match.Ball().motionPaused;
    }
    EXPECT_TRUE(waited);
    EXPECT_TRUE(match.Ball().playerHit);
}

TEST(Swipe, IsJudgedByTheCrowdInALesson) {
    struct Sounds : Component, IEnvironmentSfx {
        std::vector<bool> judged;
        void TutorialHit(bool hit) override { judged.push_back(hit); }
    };
    for (bool isGood : {false, true}) {
        Serving match;
        auto sounds = SceneObject::Make()->Add<Sounds>();
        match.Scene().environmentSfx = Ref<IEnvironmentSfx>(sounds);
        match.Game().gameMode = GameMode::Tutorial;
        Drag(low, isGood ? Vec2(300, 1000) : high); // across, or straight into the wrong box
        match.app.Run(0.5);
        // One judgement is expected for a swipe, not a row of them. The point where the ball lands
        // is printed to show why a swipe was judged otherwise.
        EXPECT_THAT(sounds->judged, testing::ElementsAre(isGood)) << match.Ball().trajectory->hitPoint().x;
    }
}

TEST(Swipe, AfterThePointLeavesNoLineOnTheScreen) {
    Serving match;
    // With the point over, the swipe has no ball to strike, but its line is still drawn and has to
    // go away by itself.
    match.Ball().ballState = BallState::OOB;
    Drag(low, high);
    auto& line = match.Scene().fingerTrail->lineRenderer->Owner();
    EXPECT_TRUE(line.ActiveSelf());
    match.app.Run(1);
    EXPECT_FALSE(line.ActiveSelf());
}

TEST(Swipe, CannotBeginWhileTheOpponentIsToServe) {
    Serving match;
    match.Game().player->serving = false;
    match.Game().opponent->serving = true;
    Drag(low, high);
    match.app.Run(0.2);
    EXPECT_EQ(match.Ball().ballState, BallState::UNSERVED);
}

TEST(Tap, SendsThePlayerOnlyWhereTheyMayGo) {
    Serving match;
    // Taps the pixel under a place on the court, so the test doesn't depend on where the camera
    // stands. A tap that is refused leaves the former target, which is why the first two results
    // equal home.
    auto tapAt = [&](Vec3 place) {
        Tap(Vec2(Camera::Main()->WorldToScreen(place)));
        return match.Game().player->targetPosition;
    };
    Vec3 home = match.Game().player->position;
    EXPECT_EQ(tapAt({0, 0, 6}), home) << "into the court";
    EXPECT_EQ(tapAt({-home.x, 0, home.z}), home) << "to the other half";
    EXPECT_NEAR(tapAt({home.x * 1.5f, 0, home.z}).x, home.x * 1.5f, 0.1f);
}

TEST(Tap, SendsTheChampOnlyWhileHeMayRunAndNoBallComes) {
    // After his own serve the ball flies away and he may run. The other two rows each break one
    // condition: a ball that comes towards him, or movement that is forbidden.
    for (auto [isOwnBall, mayRun] : {std::pair(true, true), {false, true}, {true, false}}) {
        Serving match;
        Drag(low, high);
        match.app.Run(0.5);
        if (!isOwnBall) match.SendBall();
        match.Game().player->allowMovement = mayRun;
        Tap(Vec2(Camera::Main()->WorldToScreen({2, 0, 11})));
        EXPECT_EQ(match.Game().player->tappedMove, isOwnBall && mayRun) << isOwnBall << mayRun;
    }
}
