/*
 * Answers its host like a match, without any play: the commands it gets are written to `commands`,
 * and the start, and by default the restart, are reported back within the same call. So a host can
 * run through a whole round with no frames in between. Scores that a test reports stay in
 * `scores_`, where the host's `CalculateScore` reads them until the next restart.
 */
#include "tests/support/FakeEmbeddedGame.h"

#include "engine/scene/Scenes.h"
#include "game/battle/gameplay/bridge/GameMessageHandler.h"
#include "game/gameContent/data/GameData.h"

using namespace engine;
using namespace gameInteraction;

Ref<FakeEmbeddedGame> FakeEmbeddedGame::Make() {
    GameMessageHandler::Instance();
    loadedScene = Text(Scene);
    return SceneObject::Make(Scene)->Add<FakeEmbeddedGame>();
}

void FakeEmbeddedGame::Register(const std::string& scene) {
    Scenes::Register(scene, [] { SceneObject::Make(Scene)->Add<FakeEmbeddedGame>(); });
}

std::shared_ptr<gameContent::GameData> FakeEmbeddedGame::Data() {
    auto game = FromJson<std::shared_ptr<gameContent::GameData>>(R"({
        "gameID": "fake",
        "engineData": {"engineType": 1, "androidData": [
            {"url": "Android/catalogue.json", "addressableName": "FakeGame", "minAppVersion": "0.0.0"}]},
        "gameControlParams": {"acceptablePauseTime": 15, "disconnectionBufferTime": 15},
        "gameModeDataList": [{"overridablePlatformGameModeData": {"roundCount": 1, "playerCountPreferences": [2]}}]})");
    // `front` needs a list that isn't empty; the JSON above gives it one mode.
    game->selectedGameModeData = game->gameModeDataList.front();
    return game;
}

void FakeEmbeddedGame::Score(const std::string& userId, int score) {
    scores_[userId] = score;
    const MatchInfo& match = (*pellmarGameInfo).value();
    // The player's own score and a bot's go out through different calls. For an id that the match
    // doesn't know, `player` is null and the score just stays in `scores_`.
    if (userId == match.myInfo->userId) return OnUpdateScore(score);
    if (const UserInfo* player = match.GetUserInfo(userId); player && player->IsBot()) OnUpdateBotScore(userId, score);
}

void FakeEmbeddedGame::SetupGame(const MatchInfo&) {
    commands.push_back("Restart");
    // Goes before the completion, so a host that asks for a score in answer to it gets 0.
    scores_.clear();
    if (restartsAtOnce) OnRestartCompletion();
}

void FakeEmbeddedGame::StartGamePlay(const std::vector<std::string>&) {
    commands.push_back("Start");
    OnGamePlayStarted("0");
}

void FakeEmbeddedGame::CleanUp(bool matchMakingFailed) {
    commands.push_back(matchMakingFailed ? "CleanUp true" : "CleanUp false");
}

void FakeEmbeddedGame::OnGamePlayEventFromPellmar(const GamePlayEvent& event) {
    commands.push_back("Event " + event.userId.Str() + " " + event.data.Str());
}

void FakeEmbeddedGame::UpdatePingDetail(int pingValue, bool isLocalPlayerPing, int) {
    commands.push_back("Ping " + std::to_string(pingValue) + (isLocalPlayerPing ? " own" : " other"));
}
