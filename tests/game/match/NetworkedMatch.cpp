/*
 * Runs a match server and its phones as separate apps that advance only when they are stepped.
 * Work on one machine goes through the call operator of its app, so that globals such as the
 * network are that machine's own. Each frame a phone joins once its session exists, starts the
 * match when the session is ready, and then plays by itself. What it sees comes back through the
 * view's EndPlay as verdicts, and the end of the match as won.
 */
#include "tests/game/match/NetworkedMatch.h"

#include <filesystem>

#include "engine/app/Clock.h"
#include "engine/device/Device.h"
#include "engine/net/LoopbackTransport.h"
#include "engine/net/NetworkPeer.h"
#include "engine/scene/World.h"
#include "engine/storage/PackagedFiles.h"
#include "game/authentication/MicroGearModel.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/common/lifetime/ServiceLocator.h"
#include "game/common/remoteconfig/EngineRemoteConfigService.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/network/MatchServer.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/network/Server.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"

using namespace engine;
using namespace match;

// The returned function holds one shared wire, and each call puts a new transport on it. So
// machines hear each other only if they were given the same function, not the results of two
// calls.
Wire SlowWire() {
    auto wire = std::make_shared<LoopbackTransport::Wire>();
    // Six frames of 1/60 second make the 100 ms.
    wire->delay = 6;
    return [wire] { return std::make_unique<LoopbackTransport>(wire); };
}

// Swaps the points and keeps the state: "DOUBLE 3:5" becomes "DOUBLE 5:3". This relies on the
// state's name having neither blank nor colon.
std::vector<std::string> PhonePair::Mirrored() const {
    std::vector<std::string> mirrored;
    for (const std::string& verdict : second.verdicts) {
        size_t blank = verdict.find(' '), colon = verdict.find(':');
        mirrored.push_back(verdict.substr(0, blank + 1) + verdict.substr(colon + 1) + ":" +
                           verdict.substr(blank + 1, colon - blank - 1));
    }
    return mirrored;
}

void PhonePair::ExpectSameMatch() const {
    // A failed assertion leaves this method, so the outcomes below are read only when both are
    // there.
    ASSERT_TRUE(IsOver()) << testing::PrintToString(first.verdicts);
    EXPECT_NE(*first.won, *second.won);
    EXPECT_EQ(first.verdicts, Mirrored());
}

ServerApp::Folder::Folder() : before(std::filesystem::current_path()) { std::filesystem::current_path(own.path); }
// This body runs before the members are destroyed, so the process has left the temporary folder
// when own goes away.
ServerApp::Folder::~Folder() { std::filesystem::current_path(before); }

ServerApp::ServerApp(const Wire& wire) {
    // Built from the earlier folder, because the working folder has already changed and a relative
    // path would miss the content.
    Device::Current->packaged = folder_.before + "/content";
    auto settings = std::make_shared<EngineRemoteConfigService>();
    settings->LoadRemoteConfig("", Packaged().ReadText("FirebaseConfig/remote_config_defaults.json").value_or("{}"));
    ServiceLocator::Instance().Register<IRemoteConfigService>(settings);
    if (wire) Network().transport = wire();
    // Port 0 is only a request. The phones need the port that Start returns.
    port = MatchServer::Start({.port = 0, .gearFolder = folder_.before + "/content/server"});
}

// The pointer lasts no longer than the session, which can end during a step, so ask again after
// stepping.
NetworkManager* ServerApp::Session(const std::string& room) {
    return (*this)([&]() -> NetworkManager* {
        for (Ref<NetworkManager> session : FindAll<NetworkManager>())
            if (session->roomName == room) return session.Get();
        return nullptr;
    });
}

Phone::Phone(std::string room, uint16_t port, const Wire& wire, const std::string& user) {
    GameServices::Init();
    NetworkManager::Register();
    SceneObject::Make()->Add<Server>();
    auto champ = [](const char* name) {
        auto made = std::make_shared<character::CharacterModelInfoData>();
        made->userId = name;
        return made;
    };
    *MatchSetup::Current = {champ("me"), champ("you"), false, this};
    // Room, user, transport and port have to be in place before the connection is made below.
    NetworkManager::ConnectionToken->roomName = room;
    NetworkManager::ConnectionToken->myInfo = gameInteraction::UserInfo{.userId = user};
    if (wire) Network().transport = wire();
    Network().port = port;
    Server::ConnectToPvPServer("127.0.0.1");
}

// Null until the server has let the phone in, which takes some frames.
NetworkManager* Phone::Session() {
    return (*this)([] { return (*NetworkManager::Instance).Get(); });
}

void Phone::EndPlay() {
    GameInstance& game = *Session()->game;
    verdicts.push_back(
        fmt::format("{} {}:{}", EnumName(game.ball->ballState), game.player->points(), game.opponent->points()));
}

void Phone::Join() {
    joined_ = true;
    NetworkManager& session = *Session();
    auto& champ = *MatchSetup::Current->selectedChamp;
    std::vector<character::MicroGearModel> worn;
    for (const auto& name : gear) worn.push_back({.templateName = name, .grade = 4});
    champ.SetGameplayGear(worn);
    session.SetCourtIndex(court);
    session.SetConfig(GameplayCharacterInfo(champ));
    session.SetGear(champ);
    session.SetGameValues(7, 4);
    // From here on won has a value, also for a loser, and Play no longer swings.
    ended_ = session.game->OnGameCompleted.Add([this](bool p1Win, bool) {
        won = p1Win;
        Session()->CleanUp(false);
    });
}

void Phone::Play(double seconds) {
    (*this)([&] {
        NetworkManager* session = Session();
        if (session && !joined_) Join();
        // Tests whether there is an outcome, not whether it is a victory. The step below still
        // runs, so the network goes on after the match.
        if (!session || !session->GameReady || won) return;
        GameInstance& game = *session->game;
        if (!game.matchInProgress) game.StartMatch();
        Swing(game);
    });
    Step(seconds);
}

void Phone::Swing(GameInstance& game) {
    game.player->allowMovement = game.opponent->allowMovement = true;
    BallStatus& ball = *game.ball;
    double now = Time().GameTime();
    if (ball.ballState == BallState::WAITINGFORPLAYERSTOHOME && !game.player->ready && !game.player->moving &&
        now > nextReady_) {
        // At 10 seconds this allows the next call at 11 and the serve after 10.5. A call that got
        // lost is thus repeated.
        nextReady_ = now + 1;
        nextServe_ = now + 0.5;
        Session()->PlayerReady(true);
    }
    float distance;
    bool serves = !ball.InPlay() && game.player->serving && game.player->ready && now > nextServe_;
    // A new stroke brings a new trajectory, so comparing pointers gives one swing for each flight.
    // The distance is filled in but not needed.
    bool returns = !ball.playerHit && ball.trajectory != answered_ && game.player->IsInRange(distance);
    if (!serves && !returns) return;
    nextServe_ = now + 1;
    answered_ = ball.trajectory;
    Vec3 from = serves ? game.player->ballHitPosition() : ball.position;
    from.y = std::max(from.y, 1.0f);
    // A serve goes to x -2 from the right and to 2 otherwise. Chance is drawn only for returns.
    Vec3 target(serves ? (game.playerRightPosition ? -2 : 2) : Chance().Range(-7.0f, 7.0f), 0, serves ? -5 : -8);
    Session()->HitBallNew(game.player->position, from, {from, target}, 0.3f, serves ? 0.6f : 1.0f, true, ball.ballTime,
                          game.player->inaccuracy, false);
}

bool OnlineMatch::PlayUntil(const std::function<bool()>& done, double seconds) {
    for (double passed = 0; passed < seconds && !done(); passed += frame) {
        server.Step(frame);
        phones.Play();
    }
    // Asked once more, so that a condition met in the very last frame still counts.
    return done();
}

// The room must already have its session, so tests play for a second before they call this.
GameInstance& OnlineMatch::Game() { return *server.Session("court")->game; }
