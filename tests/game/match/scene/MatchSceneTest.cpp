/*
 * Plays whole matches at full length, first on one phone against the bot and then on two phones
 * joined by a match server in the same process. Nothing runs by itself: time passes only when a
 * test steps an app, so a phone can be frozen, dropped or cut off simply by how it is stepped.
 * What belongs to one app is asked for through that app's call operator. Results are read from
 * what each phone's host was told.
 */
#include "tests/game/match/scene/MatchHost.h"

#include <filesystem>

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/net/LoopbackTransport.h"
#include "engine/net/NetworkPeer.h"
#include "engine/scene/World.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/network/MatchServer.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/Player.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace match;

namespace {

/// A match server writes its rooms' logs into the folder in which it runs.
struct WorkingFolder {
    std::string before = std::filesystem::current_path();
    TestFolder own;
    WorkingFolder() { std::filesystem::current_path(own.path); }
    // The old folder is restored in the body of the destructor, which runs before `own` is
    // destroyed, so the process never stands in a folder that is going away.
    ~WorkingFolder() { std::filesystem::current_path(before); }
};

}

TEST(MatchScene, PlaysAMatchAgainstTheBotAndReportsItToTheHost) {
    MatchHost test(2);
    SceneObject::Make()->Add<AutoPlayer>();
    test.Start();
    // Up to 1800 seconds of game time; the loop ends with the first second after which the host
    // has heard of the end.
    for (int second = 0; second < 1800 && !test.host->ended; ++second) test.app.Run(1);
    ASSERT_TRUE(test.host->ended);

    ASSERT_TRUE(test.host->summary);
    int mine = test.host->summary->myInfo->score, theirs = test.host->summary->opponentArray->front().score;
    // A win takes at least 7 points and a lead of two: 7:5 passes, 7:6 doesn't.
    EXPECT_GE(std::max(mine, theirs), 7);
    EXPECT_GE(std::abs(mine - theirs), 2);
    EXPECT_EQ(test.host->stats.size(), 16u);
    EXPECT_GT(test.host->stats[static_cast<size_t>(DarizeStatsEnum::BallHitCount)], 10);
}

TEST(MatchScene, OnlyTheBallThatWasSwipedAtWaitsForThePlayer) {
    MatchHost test;
    test.StartPlay();
    GameInstance& game = *test.Scene().game();
    test.Scene().opponent->returnHits = false;
    // Sends a ball from z = -8, the bot's side, towards the player. The state is set by hand, as
    // if the serve were over and a rally under way, so each call begins a fresh ball whatever
    // became of the last.
    auto comes = [&] {
        game.serving = false;
        game.ball->ballState = BallState::INPLAY;
        game.ball->playerHit = true;
        EXPECT_TRUE(game.ball->HitBall({0, 1.5f, -8}, {0, 5, 14}, -10, false, 0, false));
        test.app.Run(0.3);
    };
    comes();
    // An upward swipe of 500 pixels, spread over several frames by the runs in between, aimed at
    // the first ball.
    Input::Current->Press({500, 400});
    test.app.Run(0.1);
    Input::Current->Move({500, 900});
    test.app.Run(0.1);
    Input::Current->Release({500, 900});
    test.app.Run(0.1);
    // Nobody swipes at this second ball. Were the earlier swipe still waiting, it would be hit
    // back; it has to pass and give the opponent his one point.
    comes();
    test.app.Run(5);
    EXPECT_EQ(game.opponent->points(), 1);
}

namespace {

/// A match server and two phones with their scenes, in one process.
struct TwoPhones {
    // Comes first among the members, so it is destroyed last, after both phones and the server
    // have gone.
    WorkingFolder logs;
    std::shared_ptr<LoopbackTransport::Wire> wire = std::make_shared<LoopbackTransport::Wire>();
    TestApp server;
    // Optional, so that a phone can be made after the server is set up, and `two` can be dropped
    // in the middle of a match.
    std::optional<MatchHost> one, two;

    explicit TwoPhones(const char* settings = "") {
        // The working folder is the temporary one by now, so paths to the content have to start
        // from the folder that was left.
        Device::Current->packaged = logs.before + "/content";
        Network().transport = std::make_unique<LoopbackTransport>(wire);
        core::GameServices::Init();
        // The server is complete before the first Join, because Join makes a new app and from then
        // on means that phone's network.
        MatchServer::Start({.gearFolder = logs.before + "/content/server"});
        Join(one, 3, settings);
        Join(two, 4, settings);
    }
    void Join(std::optional<MatchHost>& phone, uint64_t seed, const char* settings) {
        phone.emplace(seed, logs.before + "/content");
        Network().transport = std::make_unique<LoopbackTransport>(wire);
        SceneObject::Make()->Add<AutoPlayer>();
        // Both phones name the same room, which is how they come to play each other.
        phone->match.roomName = "room";
        phone->match.gameServerAddress = "127.0.0.1";
        phone->match.opponentArray->front().gameLevel = 0; // a person
        phone->match.gameSpecificConfigJson = settings;
        phone->Start();
    }
    // Moves all apps on in lockstep, 1/60 of a second each in turn, the server first. `seconds` is
    // game time, so the default allows 72000 frames. The condition is asked once more at the end,
    // so it should be one that can be asked repeatedly.
    template <class F>
    bool StepUntil(F isDone, int seconds = 1200) {
        for (int frame = 0; frame < 60 * seconds && !isDone(); ++frame) {
            server.Step(1.0 / 60);
            one->app.Step(1.0 / 60);
            if (two) two->app.Step(1.0 / 60);
        }
        return isDone();
    }
    bool PlayTwoPoints() {
        return StepUntil([&] {
            // Asked inside the first phone's app, as CurrentGame there is that phone's own view of
            // the match.
            Ref<GameInstance> game = one->app([] { return GameManager::CurrentGame(); });
            return game && game->Rounds > 1;
        });
    }
};

/// As the phone's host has heard it: its own first.
std::pair<int, int> Score(const MatchHost& phone) {
    return {phone.host->summary->myInfo->score, phone.host->summary->opponentArray->front().score};
}

}

TEST(MatchScene, OnlyACritThatMeetsTheBallCounts) {
    MatchHost test;
    test.StartPlay();
    GameInstance& game = *test.Scene().game();
    // The miss comes first: the count must stay 0 and then rise to 1. critShot is set anew in each
    // turn, so the second doesn't depend on what the first did to it.
    for (bool isMissed : {true, false}) {
        game.ball->critShot = true;
        test.Scene().player->HitAnimation({0, 5, -14}, isMissed);
        test.app.Run(0.5);
        EXPECT_EQ(game.CritShotCount, isMissed ? 0 : 1);
    }
}

TEST(MatchScene, TwoPhonesPlayThroughTheServer) {
    TwoPhones test;
    ASSERT_TRUE(test.StepUntil([&] { return test.one->host->ended && test.two->host->ended; }));
    auto [mine, theirs] = Score(*test.one);
    // Each phone puts its own player first, so the same result reads in reverse: 7:4 on one is 4:7
    // on the other.
    EXPECT_EQ(Score(*test.two), std::pair(theirs, mine));
    EXPECT_GE(std::max(mine, theirs), 7);
}

TEST(MatchScene, TwoPhonesFightABattleThroughTheServer) {
    TwoPhones test(R"({"battleMatchData": {"StartingHealth": 30, "BaseDamage": 8, "BonusDamage": 1}})");
    ASSERT_TRUE(test.StepUntil([&] { return test.one->host->ended && test.two->host->ended; }));
    auto [mine, theirs] = Score(*test.one);
    EXPECT_EQ(Score(*test.two), std::pair(theirs, mine));
    // In a battle the numbers are the health that is left, so the loser's must be 0.
    EXPECT_EQ(std::min(mine, theirs), 0);
    // Only the phones were given the battle's settings; the server must have taken the mode from
    // them.
    test.server([] { EXPECT_EQ(FindAll<NetworkManager>().at(0)->game->gameMode, GameMode::Battle); });
}

TEST(MatchScene, APhoneThatWasPutAwayGoesOnWithItsMatch) {
    TwoPhones test;
    ASSERT_TRUE(test.PlayTwoPoints());
    test.one->app.Pause(true);
    // The condition is never true, so this is just a second of stepping, with the paused phone
    // still included.
    test.StepUntil([] { return false; }, 1); // it isn't stopped at once
    // Now the first phone isn't stepped at all for 10 seconds, while the server and the other
    // phone go on.
    for (int frame = 0; frame < 60 * 10; ++frame) test.server.Step(1.0 / 60), test.two->app.Step(1.0 / 60);
    test.one->app.Pause(false);
    auto rounds = [](MatchHost& phone) { return phone.app([] { return GameManager::CurrentGame()->Rounds; }); };
    int before = rounds(*test.one);
    // One more round could be merely the end of the one under way; two show that play really goes
    // on. From round 3 it must reach 5.
    EXPECT_TRUE(test.StepUntil([&] { return rounds(*test.one) > before + 1; }, 120));
}

TEST(MatchScene, WhoStaysWinsWhenTheOtherPhoneIsGone) {
    TwoPhones test;
    ASSERT_TRUE(test.PlayTwoPoints());
    // Destroys the phone's whole app without any farewell; StepUntil leaves out a phone that is
    // gone.
    test.two.reset();
    ASSERT_TRUE(test.StepUntil([&] { return test.one->host->ended; }));
    EXPECT_GT(Score(*test.one).first, Score(*test.one).second);
}

// Else its winner's phone doesn't tell that he has won.
TEST(MatchScene, OneThatIsOverIsShownToItsEndAlsoWithoutTheServer) {
    TwoPhones test(R"({"PointsToWin": 2})");
    auto isOver = [](MatchHost& phone) {
        Ref<GameInstance> game = phone.app([] { return GameManager::CurrentGame(); });
        return game && game->IsOver();
    };
    ASSERT_TRUE(test.StepUntil([&] { return isOver(*test.one) && isOver(*test.two); }));
    // Only when both phones know that the match is over does the server fall silent. They must
    // then come to the end by themselves within 20 seconds.
    test.server([] { Network().Stop(); });
    EXPECT_TRUE(test.StepUntil([&] { return test.one->host->ended && test.two->host->ended; }, 20));
    EXPECT_FALSE(test.one->host->wantsResult || test.two->host->wantsResult);
}

TEST(MatchScene, WhoLeavesAMatchLeavesTheServerAndAnEmptyRoomCloses) {
    TwoPhones test;
    ASSERT_TRUE(test.PlayTwoPoints());
    size_t phones = 2;
    for (MatchHost* phone : {&*test.one, &*test.two}) {
        // After each CleanUp the server has 2 seconds to count one client less: first 1, then 0.
        phone->app([] { (*gameInteraction::PellmarGame::instance)->CleanUp(false); });
        --phones;
        EXPECT_TRUE(
            test.StepUntil([&] { return test.server([] { return Network().Clients().size(); }) == phones; }, 2));
    }
    // The room's NetworkManager stands for the room; once nobody is left it has to disappear
    // within 35 seconds.
    EXPECT_TRUE(test.StepUntil([&] { return test.server([] { return FindAll<NetworkManager>().empty(); }); }, 35));
}

TEST(MatchScene, ALessonHoldsTheStartOfAMatchThroughTheServer) {
    TwoPhones test;
    auto scene = test.one->app([] { return *GameManager::Instance; });
    auto hasBegun = [&] {
        return test.one->app([&] {
            // Reported anew at each look, so the bad connection lasts as long as the test waits.
            scene->OnPingValueRecieved(900, true); // even on a bad network
            return scene->game() && scene->game()->matchInProgress;
        });
    };
    // While this is false the match may not begin, not even in 25 seconds; afterwards it has 20 to
    // do so.
    scene->fuePracticeReadyToStart = false;
    EXPECT_FALSE(test.StepUntil(hasBegun, 25));
    scene->fuePracticeReadyToStart = true;
    EXPECT_TRUE(test.StepUntil(hasBegun, 20));
    // Stops early if the match ceases to be in progress, which the next line would then report. A
    // start that arrives from the server within this second must not undo the one already made.
    test.StepUntil([&] { return !hasBegun(); }, 1);
    EXPECT_TRUE(hasBegun()) << "the server's own start comes later";
}
