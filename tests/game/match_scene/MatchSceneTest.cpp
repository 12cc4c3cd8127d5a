/*
 * Plays whole matches in simulated time, against the bot and between two phones, with an automatic
 * player in place of fingers. The match against the bot is judged by the summary and statistics
 * that reach the host. For the online match a server and two phones run in one process over a
 * shared loopback wire and are stepped in turn. A further test sends two balls by hand to see that
 * a swipe isn't carried over from one to the next.
 */
#include "tests/game/match_scene/MatchHost.h"

#include <filesystem>

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/net/LoopbackTransport.h"
#include "engine/net/NetworkPeer.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/network/MatchServer.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/BotPlay.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace match;

namespace {

/// A match server writes its rooms' logs into the folder in which it runs.
struct WorkingFolder {
    // Remembered before the constructor's body changes the folder. The destructor returns there
    // before the member own is destroyed, so the process has left that folder by then.
    std::string before = std::filesystem::current_path();
    TestFolder own;
    WorkingFolder() { std::filesystem::current_path(own.path); }
    ~WorkingFolder() { std::filesystem::current_path(before); }
};

}

TEST(MatchScene, PlaysAMatchAgainstTheBotAndReportsItToTheHost) {
    MatchHost test(2);
    SceneObject::Make()->Add<AutoPlayer>();
    test.Start();
    // Gives up after 1800 simulated seconds, so that a match which doesn't end fails the assertion
    // instead of running on.
    for (int second = 0; second < 1800 && !test.host->ended; ++second) test.app.Run(1);
    ASSERT_TRUE(test.host->ended);

    ASSERT_TRUE(test.host->summary);
    int mine = test.host->summary->myInfo->score, theirs = test.host->summary->opponentArray->front().score;
    EXPECT_GE(std::max(mine, theirs), 7);
    EXPECT_GE(std::abs(mine - theirs), 2);
    EXPECT_EQ(test.host->stats.size(), 16u);
    EXPECT_GT(test.host->stats[static_cast<size_t>(DarizeStatsEnum::BallHitCount)], 10);
}

TEST(MatchScene, OnlyTheBallThatWasSwipedAtWaitsForThePlayer) {
    MatchHost test;
    test.StartPlay();
    GameInstance& game = *test.Scene().game();
    // The bot lets balls pass, so no return of his can disturb the count.
    test.Scene().opponent->returnHits = false;
    auto comes = [&] {
        game.serving = false;
        game.ball->ballState = BallState::INPLAY;
        game.ball->playerHit = true;
        EXPECT_TRUE(game.ball->HitBall({0, 1.5f, -8}, {0, 5, 14}, -10, false, 0, false));
        test.app.Run(0.3);
    };
    comes();
    Input::Current->Press({500, 400});
    test.app.Run(0.1);
    Input::Current->Move({500, 900});
    test.app.Run(0.1);
    Input::Current->Release({500, 900});
    test.app.Run(0.1);
    // The first ball has flown for 0.6 s and, at 14 units a second from z -8, is only near z 0.4,
    // so the swipe is still waiting when the second one replaces it. If the swipe held for this
    // ball too, the player would return it and the opponent would get no point.
    comes();
    test.app.Run(5);
    EXPECT_EQ(game.opponent->points(), 1);
}

TEST(MatchScene, TwoPhonesPlayThroughTheServer) {
    WorkingFolder logs;
    auto wire = std::make_shared<LoopbackTransport::Wire>();
    // Runs inside the given app, so that Network() is that app's own. All three share one wire.
    auto connect = [&](App& app) { app([&] { Network().transport = std::make_unique<LoopbackTransport>(wire); }); };
    TestApp server;
    // The working folder has changed by now, so the content is named by its path from the former
    // folder.
    Device::Current->packaged = logs.before + "/content";
    connect(server);
    core::GameServices::Init();
    MatchServer::Start({.gearFolder = logs.before + "/content/server"});
    MatchHost one(3, logs.before + "/content"), two(4, logs.before + "/content");
    for (MatchHost* phone : {&one, &two}) {
        connect(phone->app);
        phone->app([&] {
            SceneObject::Make()->Add<AutoPlayer>();
            phone->match.roomName = "room";
            phone->match.gameServerAddress = "127.0.0.1";
            phone->match.opponentArray->front().gameLevel = 0;
            phone->Start();
        });
    }
    auto isOver = [&] { return one.host->ended && two.host->ended; };
    // At most 1200 s of play. The three apps advance by the same sixtieth of a second in each
    // round, which keeps their clocks together.
    for (int frame = 0; frame < 60 * 1200 && !isOver(); ++frame)
        for (App* app : {static_cast<App*>(&server), static_cast<App*>(&one.app), static_cast<App*>(&two.app)})
            app->Step(1.0 / 60);
    ASSERT_TRUE(isOver());
    auto score = [](const MatchHost& phone) {
        return std::pair(phone.host->summary->myInfo->score, phone.host->summary->opponentArray->front().score);
    };
    // Each phone puts its own score first, so 7:5 on one must be 5:7 on the other.
    EXPECT_EQ(score(one), std::pair(score(two).second, score(two).first));
    EXPECT_GE(std::max(score(one).first, score(one).second), 7);
}
