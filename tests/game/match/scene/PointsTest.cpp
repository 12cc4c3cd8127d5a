/*
 * Starts real matches in a test host, forces a result and checks what is then called out, shown
 * and reported. The usual path is to build a fresh match, write the score, call PointOver or
 * OnGameCompleted on the scene and let simulated time pass before reading the recorded calls or
 * the host's results. The score has to be set first, because the calls are derived from it. The
 * calls come with a delay, so the seconds given to Run decide which steps have happened by the
 * time of a check.
 */
#include "engine/input/Input.h"
#include "game/match/scene/Ball.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/game/match/scene/RecordingParts.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;
using namespace match;
using testing::AnyOf;
using testing::Contains;
using testing::Not;

namespace {

/// A match that has begun, and everything it calls out from then on.
struct Begun : MatchHost {
    Ref<RecordingParts> parts;

    Begun() {
        StartPlay();
        parts = SceneObject::Make()->Add<RecordingParts>();
        // One component takes all four roles, so its list keeps the order between an announcement,
        // a banner and a point screen. It is put in after StartPlay, which keeps whatever the
        // start calls out from reaching it.
        Scene().announcerSfx = Ref<IAnnouncer>(parts);
        Scene().bannerMessage = Ref<IBannerMessage>(parts);
        Scene().confetti = Ref<IConfetti>(parts);
        Scene().pointScreen = Ref<IPointScreen>(parts);
    }
    GameInstance& Game() { return *Scene().game(); }
    // Writes both scores without playing a point, so a test still has to tell the scene that the
    // point or the match is over.
    void SetPoints(int mine, int theirs) {
        Game().player->playerPoints = mine;
        Game().opponent->playerPoints = theirs;
    }
};

}

TEST(AfterAPoint, TheScoreDecidesWhatIsCalled) {
    struct Case {
        int mine, theirs;
        bool won;
        const char* heard;
    };
    // The calls fit a match to 7. At 6 to 5 the next point can win it, while 6 to 6 is deuce and 7
    // to 6 is advantage instead of a win. A level 3 to 3 is called "All" in place of a number, and
    // the opponent's match point is followed by the score 6, which the player's own is not.
    for (auto [mine, theirs, won, heard] : {
             Case{4, 2, true, "point won, 4"},
             Case{2, 4, false, "point lost, 4"},
             Case{3, 3, true, "point won, All"},
             Case{6, 5, true, "MatchPointPlayer, \"MATCHPOINT\""},
             Case{5, 6, false, "MatchPointOpponent, \"MATCHPOINT\", 6"},
             Case{6, 6, true, "Deuce, \"DEUCE\""},
             Case{7, 6, true, "Advantage, \"ADVANTAGE\""},
         }) {
        Begun match;
        match.SetPoints(mine, theirs);
        match.Scene().PointOver(won, false, false);
        match.app.Run(4);
        EXPECT_EQ(match.parts->All(), heard) << mine << " : " << theirs;
        // Holds at 6 to 6 alone: at 7 to 6 the flag is expected to be false, although the match
        // goes on.
        EXPECT_EQ(match.Game().IsDeuceMatch, mine == 6 && theirs == 6);
    }
}

TEST(AfterAPoint, TheNextServeWaitsUntilBothStandStill) {
    Begun match;
    match.Game().SetServer(true, false, false, false, true);
    match.Scene().PointOver(true, false, false);
    match.app.Run(3);
    // The reset must still be going 3 seconds after the point and be over by second 15, with a
    // fresh ball waiting to be served.
    EXPECT_TRUE(match.Scene().resetting);
    match.app.Run(12);
    EXPECT_FALSE(match.Scene().resetting);
    EXPECT_EQ(match.Game().ball->ballState, BallState::UNSERVED);
    EXPECT_TRUE(match.Game().player->allowMovement) << "as he may not until both have walked to their places";
}

TEST(EndOfTheMatch, IsCelebratedAndReported) {
    struct Case {
        int mine, theirs;
        bool dropOut;
        const char* heard;
    };
    // Confetti needs a win to nothing, so 7 to 1 gives none. When somebody drops out a banner
    // comes instead, worded by who left: 5 to 2 counts as won, so the opponent is the one who
    // went.
    for (auto [mine, theirs, dropOut, heard] : {
             Case{7, 0, false, "Gold confetti"},
             Case{7, 1, false, ""},
             Case{3, 7, false, ""},
             Case{5, 2, true, "\"Opponent left!\""},
             Case{2, 5, true, "\"You left!\""},
         }) {
        Begun match;
        match.SetPoints(mine, theirs);
        // Any recognisable number would do; it has to arrive unchanged in the statistics below.
        match.Game().LobWinnerCount = 3;
        match.Scene().OnGameCompleted(mine > theirs, dropOut);
        match.app.Run(3.9); // the champs' own celebration takes 2.5 seconds
        EXPECT_EQ(match.parts->All(), heard);
        EXPECT_FALSE(match.host->ended);
        match.app.Run(2);
        // Stops the test here if the match has not ended, as the lines below read the summary
        // through a pointer.
        ASSERT_TRUE(match.host->ended);
        // Compares the statistic with 1 or 0. Of these rows just 7 to 0 has an opponent without
        // points.
        EXPECT_EQ(match.host->stats[static_cast<size_t>(DarizeStatsEnum::CleanWin)], theirs == 0);
        EXPECT_EQ(match.host->stats[static_cast<size_t>(DarizeStatsEnum::LobShotWinnerCount)], 3);
        EXPECT_EQ(match.host->summary->myInfo->score, mine);
    }
}

TEST(EndOfTheMatch, ComesBeforeItsStartWhenTheOpponentLeaves) {
    MatchHost match;
    match.Start();
    match.app.Run(1);
    match.Scene().onPlayerAbandoned();
    // Polls for up to 20 seconds, since the opponent leaves during the start and the time of the
    // end is not fixed.
    for (int second = 0; second < 20 && !match.host->ended; ++second) match.app.Run(1);
    EXPECT_TRUE(match.host->ended);
    EXPECT_FALSE(match.Scene().game()->matchInProgress);
}

TEST(EndOfTheMatch, KeepsItsScoreWhenTheWinnerLeavesDuringTheCheering) {
    Begun match;
    match.SetPoints(1, 7);
    match.Scene().OnGameCompleted(false, false);
    match.app.Run(1);
    // The result of 1 to 7 already stands when the opponent leaves, so this second reason to end
    // must not turn it into a win or change the score.
    match.Scene().onPlayerAbandoned();
    match.app.Run(6);
    ASSERT_TRUE(match.host->ended);
    EXPECT_EQ(match.host->summary->myInfo->score, 1);
}

TEST(EndOfTheMatch, ATouchCutsTheCelebrationShort) {
    Begun match;
    match.SetPoints(7, 3);
    match.Scene().OnGameCompleted(true, false);
    match.app.Run(1);
    Input::Current->Press({500, 500});
    match.app.Run(0.1);
    // Untouched, a celebration is still running after 3.9 seconds, as the test of the celebration
    // shows. Here the match has ended after 1.1.
    EXPECT_TRUE(match.host->ended);
}

TEST(EndOfTheMatch, ShowsNoSwipesOverTheResult) {
    Begun match;
    // The next test shows that a drag does draw the trail after these same two seconds, so a
    // hidden line at the end is the work of the ending.
    match.app.Run(2); // the player may serve
    match.SetPoints(3, 7);
    match.Scene().OnGameCompleted(false, false);
    match.app.Run(6);
    ASSERT_TRUE(match.host->ended);
    Drag({300, 500}, {800, 500});
    EXPECT_FALSE(match.Scene().fingerTrail->lineRenderer->Owner().ActiveSelf());
}

TEST(EndOfTheMatch, ShowsNoSwipesWhenTheHostCutsItShort) {
    Begun match;
    match.app.Run(2);
    Drag({300, 500}, {800, 500});
    // Taken before the clean-up and read after it, so the trail's object has to outlive the match
    // it was used in.
    auto& line = match.Scene().fingerTrail->lineRenderer->Owner();
    ASSERT_TRUE(line.ActiveSelf());
    (*gameInteraction::PellmarGame::instance)->CleanUp(false);
    match.app.Run(1);
    Drag({300, 500}, {800, 500});
    EXPECT_FALSE(line.ActiveSelf());
}

TEST(EndOfTheMatch, AlsoEndsTheServeThatWasDue) {
    for (double second : {1, 5, 9}) { // of the first countdown, and before and after the player is told to serve
        MatchHost match;
        match.Start();
        // Steps frame by frame for at most 30 seconds and stops as soon as play begins, so that
        // the seconds below count from that moment. The scene may have no game yet, hence the
        // first half of the condition.
        for (int frame = 0; frame < 1800 && !(match.Scene().game() && match.Scene().game()->matchInProgress); ++frame)
            match.app.Step(1.0 / 60);
        match.app.Run(second);
        match.Scene().onPlayerAbandoned();
        // Looks every half second for 5 seconds, because a text that appears briefly would slip
        // past a single check at the end.
        for (int look = 0; look < 10; ++look) {
            match.app.Run(0.5);
            EXPECT_THAT(ShownTexts(), Not(Contains(AnyOf("You serve in", "Time to serve")))) << second;
            EXPECT_FALSE(match.Scene().fingerTrail->Enabled()) << second;
        }
    }
}

TEST(EndOfTheMatch, AlsoEndsWhatWouldHaveFollowedThePoint) {
    for (double later : {0.5, 1.0}) {
        Begun match;
        match.SetPoints(2, 1);
        match.Scene().PointOver(true, false, false);
        // Nothing has been called yet at either moment. Left alone, the point would give "point
        // won, 2"; the ending has to cancel that.
        match.app.Run(later);
        match.Scene().onPlayerAbandoned();
        match.app.Run(4);
        EXPECT_EQ(match.parts->All(), "\"Opponent left!\"") << later;
    }
}

TEST(EndOfTheMatch, LetsTheNextOneBeginLikeTheFirst) {
    Begun match;
    match.SetPoints(6, 2);
    // Takes the way of a played point: from 6 the player reaches 7, and the match ends without the
    // test calling OnGameCompleted.
    match.Game().Officiate(true, BallState::DOUBLE, false, true, true);
    match.app.Run(10);
    ASSERT_TRUE(match.host->ended);
    match.StartPlay();
    EXPECT_FALSE(match.Scene().resetting);
    match.app.Run(6);
    EXPECT_THAT(ShownTexts(), Contains("Time to serve"));
}

TEST(EndOfTheMatch, LeavesNoCallToTheNextOne) {
    Begun match;
    match.Scene().OfficiateBanner("OUT", true, false);
    match.Scene().PointOver(false, false, false);
    match.app.Run(1);
    (*gameInteraction::PellmarGame::instance)->CleanUp(false);
    match.app.Run(2);
    match.StartPlay();
    // Drops what the first match still said in time. From here a late "OUT" or lost point could
    // come only from a call that outlived its match.
    match.parts->heard.clear();
    match.SetPoints(1, 0);
    match.Scene().PointOver(true, false, false);
    match.app.Run(4);
    EXPECT_EQ(match.parts->All(), "point won, 1");
}

TEST(EndOfTheMatch, HidesTheTipBeforeTheCameraMoves) {
    struct View : Component, ICharacterView {
        bool hasText = true;
        void HideTexts() override { hasText = false; }
    };
    Begun match;
    auto view = SceneObject::Make()->Add<View>();
    match.Scene().playerView = Ref<ICharacterView>(view);
    match.Scene().OnGameCompleted(false, false);
    match.app.Run(0.1);
    EXPECT_FALSE(view->hasText);
}

TEST(ServeSpeed, IsShownInMilesAnHourAndTamed) {
    // Doubling the speed from 10 to 20 doubles the text from 21 to 42, but 60 gives 94 and not
    // 126, so high speeds are damped.
    for (auto [speed, text] : {std::pair{10.0f, "21"}, {20.0f, "42"}, {60.0f, "94"}}) {
        Begun match;
        match.Scene().speedometer = SceneObject::Make()->Add<Label>();
        match.Scene().SetServeSpeedometer(speed);
        match.app.Run(1);
        EXPECT_EQ(match.Scene().speedometer->text, text);
    }
}

TEST(Pings, OfThePlayerCountWhenTheyAreBad) {
    Begun match;
    EXPECT_EQ(match.Scene().GetMedianPingValue(), 0);
    for (int ping : {250, 251, 500, 300, -1}) match.Scene().OnPingValueRecieved(ping, true);
    // Passed with false, so this 900 must not shift the median away from 251. Before the first
    // value the median is 0.
    match.Scene().OnPingValueRecieved(900, false);
    EXPECT_EQ(match.Scene().GetMedianPingValue(), 251);
}

TEST(BallView, ServesComeFromBelowTheGroundAndASecondViewIsNotMade) {
    Begun match;
    // CreateBall does nothing while there is a ball, so the present one has to go first.
    match.Scene().DestroyBall();
    match.app.Run(0.1);
    match.Scene().CreateBall({0, 1, 0}, true);
    ASSERT_TRUE(match.Scene().HasBall());
    // The view starts at -1 and rises to the requested height of 1 within 0.8 seconds.
    EXPECT_EQ((*Ball::Instance)->Place().Position().y, -1);
    match.app.Run(0.8);
    EXPECT_NEAR((*Ball::Instance)->Place().Position().y, 1, 0.01f);
    match.Scene().CreateBall({5, 5, 5}, true);
    EXPECT_EQ(match.Game().ball->position, Vec3(0, 1, 0));
}
