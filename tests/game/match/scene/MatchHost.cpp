/*
 * Opens the match scene in a test app and prepares a match between "me" and a bot. Start hands
 * that match to the game with Restart; when the game reports OnRestartCompletion, the host answers
 * with StartGamePlay, unless startsAtOnce was cleared. StartPlay goes on from there until a serve
 * is possible.
 */
#include "tests/game/match/scene/MatchHost.h"

#include "engine/device/Device.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/ShippedData.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/scene/MatchScene.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/support/Test.h"

using namespace engine;
using character::CharacterDataHandler;
using gameInteraction::PellmarGame;

void RecordingHost::OnCreated() {
    PellmarGame::MessageHandler = Ref<gameInteraction::IPellmarGameMessageListener>(this);
}

void RecordingHost::OnRestartCompletion() {
    isReady = true;
    if (startsAtOnce) (*PellmarGame::instance)->StartGamePlay({});
}

MatchHost::MatchHost(uint64_t seed, const std::string& content) {
    Device::Current->packaged = content;
    // The seed fixes the app's random numbers, so a test can pick a match that suits it and get it
    // again.
    app.random = std::make_unique<SeededRandom>(seed);
    core::FirebaseManager::Instance()->Initialize();
    core::GameServices::Init();
    core::GameServices::RemoteConfig().LoadRemoteConfig("", "");
    match::MatchScene::Register();
    Scenes::Load(match::MatchScene::name);
    app.Run(0.1);
    // The host comes before Initialize, so that it is already the MessageHandler when the game
    // begins to report.
    host = SceneObject::Make("Host")->Add<RecordingHost>();
    (*PellmarGame::instance)->Initialize();

    character::ShippedData::Load();
    CharacterDataHandler::OpponentCharacterSelected((*CharacterDataHandler::CharactersInfo)->back());
    match.myInfo = gameInteraction::UserInfo{.userId = "me", .userName = "Me"};
    match.opponentArray = {{.userId = "bot", .userName = "Bot", .position = 1, .gameLevel = 2}};
    // Without this the champs would wait for the reveal of the opponent; a test about that waiting
    // sets it back to false before Start.
    match::PellmarRalvanto::MatchmakingRevealComplete = true;
}

void MatchHost::Start() { (*PellmarGame::instance)->Restart(match); }

void MatchHost::StartPlay() {
    Start();
    auto canServe = [this] {
        Ref<match::GameInstance> game = Scene().game();
        return game && game->matchInProgress && game->ball && game->ball->ballState == match::BallState::UNSERVED;
    };
    // No more than 1800 frames, 30 seconds of game time; the check after the loop tells a timeout
    // from success.
    for (int frame = 0; frame < 60 * 30 && !canServe(); ++frame) app.Step(1.0 / 60);
    EXPECT_TRUE(canServe());
}
