#include "tests/game/match/scene/MatchHost.h"

#include <filesystem>

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/net/LoopbackTransport.h"
#include "engine/net/NetworkPeer.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/network/MatchServer.h"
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
    ~WorkingFolder() { std::filesystem::current_path(before); }
};

}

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

TEST(MatchScene, OnlyTheBallThatWasSwipedAtWaitsForThePlayer) {
    MatchHost test;
    test.StartPlay();
    GameInstance& game = *test.Scene().game();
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
    comes();
    test.app.Run(5);
    EXPECT_EQ(game.opponent->points(), 1);
}

namespace {

/// A match server and two phones with their scenes, in one process.
struct TwoPhones {
    WorkingFolder logs;
    std::shared_ptr<LoopbackTransport::Wire> wire = std::make_shared<LoopbackTransport::Wire>();
    TestApp server;
    std::optional<MatchHost> one, two;

    TwoPhones() {
        Device::Current->packaged = logs.before + "/content";
        Network().transport = std::make_unique<LoopbackTransport>(wire);
        core::GameServices::Init();
        MatchServer::Start({.gearFolder = logs.before + "/content/server"});
        Join(one, 3);
        Join(two, 4);
    }
    void Join(std::optional<MatchHost>& phone, uint64_t seed) {
        phone.emplace(seed, logs.before + "/content");
        Network().transport = std::make_unique<LoopbackTransport>(wire);
        SceneObject::Make()->Add<AutoPlayer>();
        phone->match.roomName = "room";
        phone->match.gameServerAddress = "127.0.0.1";
        phone->match.opponentArray->front().gameLevel = 0; // a person
        phone->Start();
    }
    template <class F>
    bool StepUntil(F isDone) {
        for (int frame = 0; frame < 60 * 1200 && !isDone(); ++frame) {
            server.Step(1.0 / 60);
            one->app.Step(1.0 / 60);
            if (two) two->app.Step(1.0 / 60);
        }
        return isDone();
    }
};

}

TEST(MatchScene, TwoPhonesPlayThroughTheServer) {
    TwoPhones test;
    ASSERT_TRUE(test.StepUntil([&] { return test.one->host->ended && test.two->host->ended; }));
    auto score = [](const MatchHost& phone) {
        return std::pair(phone.host->summary->myInfo->score, phone.host->summary->opponentArray->front().score);
    };
    EXPECT_EQ(score(*test.one), std::pair(score(*test.two).second, score(*test.two).first));
    EXPECT_GE(std::max(score(*test.one).first, score(*test.one).second), 7);
}

TEST(MatchScene, WhoStaysWinsWhenTheOtherPhoneIsGone) {
    TwoPhones test;
    ASSERT_TRUE(test.StepUntil([&] {
        Ref<GameInstance> game = test.one->app([&] { return test.one->Scene().game(); });
        return game && game->player && game->player->points() + game->opponent->points() > 1;
    }));
    test.two.reset();
    ASSERT_TRUE(test.StepUntil([&] { return test.one->host->ended; }));
    EXPECT_GT(test.one->host->summary->myInfo->score, test.one->host->summary->opponentArray->front().score);
}
