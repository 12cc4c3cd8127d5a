/*
 * Turns each event of a game's life into one message: a state, a scene name and data whose type
 * depends on the state. Loading and download messages get their scene from the caller, while the
 * others take it from the shared PellmarGame::loadedScene. Loaded() is the one builder that writes
 * this global, so it has to run before score, play and tutorial messages can name the right scene.
 */
#include "game/common/gameInteraction/PellmarGameState.h"

#include "game/common/gameInteraction/PellmarGame.h"

namespace gameInteraction {

namespace {

using Message = PellmarGameState::Message;

// The pointer is to a const message, so whoever shares it can read it but not change it.
Message Make(GameState state, const Text& sceneName, StateData data) {
    return std::make_shared<PellmarGameState>(state, sceneName, std::move(data));
}

// Reads the scene when the message is built, so a message made before the next Loaded() keeps the
// earlier name.
Message OfLoadedScene(GameState state, StateData data = Text::None()) {
    return Make(state, *PellmarGame::loadedScene, std::move(data));
}

}

Message PellmarGameState::LoadingCancelled(const Text& sceneAddress) {
    return Make(GameState::loadingCancelled, sceneAddress, Text::None());
}
Message PellmarGameState::LoadingFailed(const Text& sceneAddress) {
    return Make(GameState::loadingFailed, sceneAddress, Text::None());
}
Message PellmarGameState::Loaded(const Text& sceneAddress) {
    // Set before the message exists, so whatever a receiver builds in answer names the new scene.
    // Cancelled and failed loads leave the global alone.
    PellmarGame::loadedScene = sceneAddress;
    return Make(GameState::loaded, sceneAddress, Text::None());
}
Message PellmarGameState::DownloadFailed(const PellmarGameData& gameData, const Text& message) {
    // Progress and time are 0 here; the text is what tells the receiver something.
    return Make(GameState::downloadFail, gameData.sceneAddress, GameDownloadState{0, 0, message});
}
Message PellmarGameState::DownloadProgress(const PellmarGameData& gameData, float percentComplete,
                                           uint32_t msDuration) {
    // The scale runs to 100, as DownloadComplete shows: a quarter done after 1500 ms is {25, 1500,
    // {}}, with no text.
    return Make(GameState::downloadProgress, gameData.sceneAddress, GameDownloadState{percentComplete, msDuration, {}});
}
Message PellmarGameState::DownloadExtraProgress(const PellmarGameData& gameData, float percentComplete,
                                                uint32_t msDuration) {
    return Make(GameState::downloadExtraProgress, gameData.sceneAddress,
                GameDownloadState{percentComplete, msDuration, {}});
}
Message PellmarGameState::DownloadComplete(const PellmarGameData& gameData, uint32_t msDuration) {
    return Make(GameState::downloadComplete, gameData.sceneAddress, GameDownloadState{100, msDuration, {}});
}

Message PellmarGameState::Score(int score) { return OfLoadedScene(GameState::score, score); }
Message PellmarGameState::BotScore(const Text& userId, int score) {
    return OfLoadedScene(GameState::playerScoreUpdate, PlayerScoreUpdate{userId, score});
}
// The data has the same type as in BotScore, so a receiver has to tell the two apart by the state.
Message PellmarGameState::BotEnd(const Text& userId, int score) {
    return OfLoadedScene(GameState::botEnd, PlayerScoreUpdate{userId, score});
}
Message PellmarGameState::PlayerState(const EmbeddedGameSummary& gameSummary) {
    return OfLoadedScene(GameState::playersState, gameSummary);
}
Message PellmarGameState::GameplayEvent(const GamePlayEvent& gameplayEvent) {
    return OfLoadedScene(GameState::gamePlayEvent, gameplayEvent);
}
Message PellmarGameState::ScoreAsync(int score) { return OfLoadedScene(GameState::scoreAsync, score); }
// The 0 is a filler. MatchFailed, Disconnected and ShowResult hold such an int too, whereas
// OnTutorialLoaded and its like hold Text::None().
Message PellmarGameState::Reset() { return OfLoadedScene(GameState::reset, 0); }
Message PellmarGameState::MatchFailed() { return OfLoadedScene(GameState::matchFailed, 0); }
Message PellmarGameState::Disconnected() { return OfLoadedScene(GameState::disconnected, 0); }
Message PellmarGameState::Start(const Text& payload) { return OfLoadedScene(GameState::start, payload); }
Message PellmarGameState::End(int score) { return OfLoadedScene(GameState::end, score); }
Message PellmarGameState::ShowResult() { return OfLoadedScene(GameState::showResult, 0); }
Message PellmarGameState::Log(const Text& log) { return OfLoadedScene(GameState::log, log); }
Message PellmarGameState::OnTutorialLoaded() { return OfLoadedScene(GameState::tutLoaded); }
Message PellmarGameState::OnTutorialLoadFailed() { return OfLoadedScene(GameState::tutLoadFailed); }
Message PellmarGameState::OnTutorialCompleted() { return OfLoadedScene(GameState::tutCompleted); }
Message PellmarGameState::OnTutorialSkipped() { return OfLoadedScene(GameState::tutSkipped); }
Message PellmarGameState::OnTutorialAction(bool correctAction) {
    return OfLoadedScene(GameState::tutAction, correctAction);
}
Message PellmarGameState::OnCustomDataUpdate(const Text& data) {
    return OfLoadedScene(GameState::customDataUpdate, data);
}

}
