// Matches against the ball machine, with a moving target.

#include "engine/device/Device.h"
#include "engine/sound/AudioSource.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/match/bullseye/BallMachineGunAim.h"
#include "game/match/bullseye/BullseyeDisplay.h"
#include "game/match/bullseye/BullseyeHUD.h"
#include "game/match/bullseye/BullseyeSoloHighscoreToBeatPopup.h"
#include "game/match/bullseye/BullseyeTraining.h"
#include "game/match/scene/Ball.h"
#include "game/match/scene/SeasonHighscore.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;
using namespace match;

namespace {

// Brings up a single player match against the ball machine on top of MatchHost. A test calls Begin
// with its settings first, because that sets training, which Counter and Land read.
struct Bullseye : testing::Test, MatchHost {
    Ref<BullseyeTraining> training;

    /// Until the game is with the ball machine.
    void Begin(const char* settings) {
        match.opponentArray.reset();
        match.gameplayMode = gameInteraction::GameplayMode::SinglePlayer;
        // Fill turns the doubled braces into single ones and puts the settings in place of {0}, so
        // each test writes only the bullseye part of the configuration.
        match.gameSpecificConfigJson = Fill(R"({{"bullsEye": true, "bullsEyeMatchData": {0}}})", settings);
        training = Scene().bullseyeTraining.As<BullseyeTraining>();
        Start();
        // Waits at most 600 steps of 1/60 second, which is ten seconds, for the training object to
        // become active. The assertion below reports a scene that never gets there.
        for (int frame = 0; frame < 600 && !training->Owner().ActiveSelf(); ++frame) app.Step(1.0 / 60);
        ASSERT_TRUE(training->Owner().ActiveSelf());
    }
    GameInstance& Game() { return *Scene().game(); }
    std::string Counter() { return training->bullseyeHud->timer->text; }
    /// The player's ball comes down so far from the middle of the target.
    void Land(float distance, bool playerHit = true) {
        Vec3 middle = training->bullseyeDisplay->Place().Position();
        // The collision is reported straight to the simulation, so a landing needs no flight and
        // the distance is exact. With playerHit false it is a landing that the player did not
        // cause.
        Game().ball->onCollision(BallState::INPLAY, playerHit, middle + Vec3(distance, 0, 0));
    }
    /// Returns each ball with a swipe. Answers how many there were before the match was over.
    int ReturnBalls(double seconds) {
        // Only the outer steps of 0.02 are taken off the seconds. The waits and flights inside the
        // loop come on top, so 120 can cover more than two minutes of game time.
        int returned = 0;
        for (; seconds > 0 && !host->ended; seconds -= 0.02) {
            app.Step(0.02);
            // Passes over the moments with no game or no ball in play, and a ball the player has
            // already hit, so that one ball is not swiped at twice.
            if (!Scene().game() || !Game().ball || !Game().ball->InPlay() || Game().ball->playerHit) continue;
            app.Run(0.3);
            Drag({540, 400}, {540, 1000});
            // Gives the swipe up to 250 steps, or five seconds, to meet the ball. The wait ends
            // early when the ball is hit or is no longer in play, and only a hit is counted below.
            for (int step = 0; step < 250 && Game().ball->InPlay() && !Game().ball->playerHit; ++step) app.Step(0.02);
            returned += Game().ball->playerHit;
        }
        return returned;
    }
};

}

// Two rounds of two balls and one ball make the 3 that the counter starts from and that
// ReturnBalls must reach in each match.
TEST_F(Bullseye, ASoloMatchGoesFromTheScoreToBeatToANewOne) {
    const char* settings = R"({"gameMode": 1, "bullseyeSpeed": 1, "courtIndex": 2, "ballsPerRound": [2, 1],
                               "bullsEyeSequence": ["vertical", "HORIZONTAL"]})";
    auto popup = [this] { return Scene().canvas->GetInChildren<BullseyeSoloHighscoreToBeatPopup>(); };
    Begin(settings);
    app.Run(1);
    ASSERT_TRUE(popup());
    EXPECT_EQ(popup()->beatHighscoreText->text, "SET YOUR SEASON\nHIGH SCORE");
    EXPECT_FALSE(training->IsReadyToPlay);
    EXPECT_EQ(Counter(), "3");
    // This landing comes while the popup is still up and play is not ready. It must not use up a
    // ball: three are still returned afterwards.
    Land(0);

    EXPECT_EQ(ReturnBalls(120), 3);
    EXPECT_FALSE(popup());
    EXPECT_EQ(Counter(), "0");
    ASSERT_TRUE(host->ended);
    const auto& scores = Game().BullsEyeScore;
    // The sum of the single landings has to agree with the score of the client and with the
    // season's high score, which the second match then shows as the score to beat.
    int sum = std::accumulate(scores.begin(), scores.end(), 0);
    EXPECT_GE(sum, 30);
    EXPECT_EQ(Game().clientScore(), sum);
    EXPECT_EQ(SeasonHighscore::Current(), sum);

    // The scene is ready for another one.
    (*gameInteraction::PellmarGame::instance)->CleanUp(false);
    app.Run(3);
    EXPECT_FALSE(training->Owner().ActiveSelf());
    Begin(settings);
    app.Run(1);
    EXPECT_EQ(popup()->highscoreText->text, ToText(sum));
    // The flag is still set from the first match, and ReturnBalls stops at once while it is, so it
    // has to be cleared before the second match is played.
    host->ended = false;
    EXPECT_EQ(ReturnBalls(120), 3);
    EXPECT_TRUE(host->ended);
}

// Distances on both sides of a ring's edge pin the scoring: 0.829 still gives 30 and 0.84 gives
// 20, while 2.49 gives 10 and 2.51 nothing. The order of the cases matters for the sound. Outside
// the centre, a scoring landing is heard as "again" when the one before it scored too, so the last
// case needs the miss before it to get its own ring's sound.
TEST_F(Bullseye, ALandingScoresByItsRing) {
    Begin(R"({"gameMode": 1, "ballsPerRound": [9]})");
    int expected = 0;
    struct Case {
        float distance;
        int points;
        const char* sound;
    };
    for (auto [distance, points, sound] :
         {Case{0.829f, 30, "bullseye_center"}, Case{0.84f, 20, "bullseye_again"}, Case{1.67f, 10, "bullseye_again"},
          Case{0, 30, "bullseye_center"}, Case{2.51f, 0, "bullseye_miss"}, Case{2.49f, 10, "bullseye_outer"}}) {
        Land(distance);
        expected += points;
        EXPECT_EQ(Game().BullsEyeScore.back(), points) << distance;
        EXPECT_EQ(AudioSource::PlayedNames().back(), sound) << distance;
    }
    // A landing in the middle that is not the player's adds nothing: the points stay at 30 + 20 +
    // 10 + 30 + 0 + 10 = 100, and the centre hits stay at two.
    Land(0, false);
    EXPECT_EQ(Game().player->points(), expected);
    EXPECT_EQ(Game().BullseyeCenterHitCount, 2);
    app.Run(1);
    EXPECT_EQ(Scene().playerHud->DisplayedScore(), expected);
}

// The goals are handed over as 60, 10 and 20, so the display cannot rely on their order. It starts
// with 10. One centre landing makes 30 points, which passes 10 and 20 at once and leads straight
// to 60.
TEST_F(Bullseye, TheNextGoalThatIsNotReachedIsShown) {
    SceneObject::Make()->Add<core::GameConfigManager>();
    using gameContent::RewardType;
    auto event = BullseyeGoals::CurrentEvent->Add([] { return 12; });
    auto levels = BullseyeGoals::LevelsOfEvent->Add([](const std::string& id) {
        EXPECT_EQ(id, "12");
        gameContent::RewardsList coins{.rewardType = RewardType::VirtualCurrency, .amount = 2.5f};
        coins.currencyType = (*core::GameConfigManager::Instance)->GetVirtualCurrency();
        gameContent::RewardsList tickets{.rewardType = RewardType::VirtualCurrency, .amount = 1};
        return std::vector<BullseyeGoal>{{60, {coins, tickets}}, {10, {coins}}, {20, {}}};
    });
    Begin(R"({"gameMode": 1, "ballsPerRound": [9]})");
    const BullseyeHUD& hud = *training->bullseyeHud;
    EXPECT_EQ(hud.goalText->text, "Goal 10");
    EXPECT_EQ(hud.progressFill->anchorMax.x, 0);

    Land(0);
    app.Run(0.25);
    // A quarter of a second after the landing the reward has lost most of its blue. The text for
    // the next goal is looked for only after another 0.4 seconds, when the change is through.
    EXPECT_LT(hud.goalReward->color.b, 0.5f);
    app.Run(0.4);
    EXPECT_EQ(hud.goalText->text, "Goal 60");
    EXPECT_TRUE(hud.goalReward->text.starts_with("Reward 2.5 <size=100%>")) << hud.goalReward->text;
    EXPECT_NE(hud.goalReward->text.find(" + 1 <"), std::string::npos);
    app.Run(1);
    // 30 of 60 points fill half the bar. The second landing makes it 60 of 60, and the last goal
    // then stays on display with a full bar.
    EXPECT_FLOAT_EQ(hud.progressFill->anchorMax.x, 0.5f);
    Land(0);
    app.Run(1.1);
    EXPECT_EQ(hud.goalText->text, "Goal 60");
    EXPECT_FLOAT_EQ(hud.progressFill->anchorMax.x, 1);
    training->Exit();
    EXPECT_FALSE(hud.Owner().ActiveSelf());
}

TEST_F(Bullseye, WithATimeTheClockStartsAtTheFirstBallAndEndsTheMatch) {
    Begin(R"({"gameMode": 0, "totalTime": 30, "ballsPerRound": [1, 1]})");
    app.Run(5);
    // Five seconds have passed since the training became active, yet the clock still shows its
    // full 30 seconds.
    EXPECT_EQ(Counter(), "00:30");
    int balls = 0;
    for (bool flew = false; !host->ended && balls < 20; app.Step(0.02)) {
        bool flies = static_cast<bool>(*Ball::Instance);
        // Counts a ball only in the step in which it appears, by comparing with the step before.
        // Otherwise one flight would be counted again in each step of 0.02 seconds.
        balls += flies && !flew;
        flew = flies;
    }
    // The two rounds hold one ball each, so a third ball proves that play goes on past the end of
    // the list until the time is up.
    EXPECT_GE(balls, 3); // the second round is played again
    EXPECT_LT(balls, 15);
    EXPECT_EQ(Counter(), "00:00");
}

TEST_F(Bullseye, StandsStillWithoutANetworkAndWhilePutAway) {
    Begin(R"({"gameMode": 1, "bullseyeSpeed": 1, "ballsPerRound": [9]})");
    app.Run(8);
    Game().networkConnected = false;
    app.Run(0.1);
    Vec3 place = training->bullseyeDisplay->Place().Position();
    EXPECT_EQ(Time().timeScale, 0);
    // Ending a pause must not start the clock again while the connection is gone, so the target is
    // still in the same place eight seconds later.
    training->PauseGame(false);
    app.Run(8);
    EXPECT_EQ(Time().timeScale, 0);
    EXPECT_EQ(training->bullseyeDisplay->Place().Position(), place);
    Game().networkConnected = true;
    app.Run(1);
    EXPECT_EQ(Time().timeScale, 1);
    EXPECT_NE(training->bullseyeDisplay->Place().Position(), place);

    for (Reachability network : {Reachability::NotReachable, Reachability::LocalNetwork}) {
        Device::Current->reachability = network;
        app.Run(0.1);
        // A local network counts as connected: only NotReachable stops the time.
        EXPECT_EQ(Time().timeScale, network == Reachability::NotReachable ? 0 : 1);
    }

    for (bool isPutAway : {true, false}) {
        app.Pause(isPutAway);
        EXPECT_EQ(Time().timeScale, isPutAway ? 0 : 1);
    }

    Game().networkConnected = false;
    app.Run(0.1);
    // The match is left while the time scale is 0, so leaving it must not depend on scaled time to
    // finish.
    training->Exit();
    app.Run(10);
    EXPECT_TRUE(host->ended);
}

TEST(BallMachine, TurnsItsBarrelWithoutRaisingIt) {
    MatchHost match;
    auto training = match.Scene().bullseyeTraining.As<BullseyeTraining>();
    training->ballMachine->SetActive(true);
    auto aim = training->ballMachine->GetInChildren<BallMachineGunAim>();
    aim->UpdateRotation({BullseyeTraining::CANNON_X_ROTATION, 30, 0});
    match.app.Run(0.1);
    EXPECT_LT(aim->GetCannonDirection().x, 0.4f);
    match.app.Run(3);
    // The barrel turns gradually: after 0.1 seconds it is still short of its goal. A turn of 30
    // degrees ends with x at sin 30° = 0.5, and y near 0 shows that the pitch constant leaves the
    // barrel level.
    EXPECT_NEAR(aim->GetCannonDirection().x, 0.5f, 0.01f);
    EXPECT_NEAR(aim->GetCannonDirection().y, 0, 0.001f);
}
