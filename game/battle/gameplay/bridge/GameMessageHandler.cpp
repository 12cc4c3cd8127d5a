/*
 * Turns each report of the embedded game into a state object and sends it through
 * OnGameStateUpdated, the one gate to the handlers. The loader is given the same object as its
 * listener, so downloads and play share that path. A log ends at the gate; other states are
 * offered to the download handler first and to the game handler second. Player stats make no state
 * of their own: they wait in members until the end state is routed.
 */
#include "game/battle/gameplay/bridge/GameMessageHandler.h"

#include <cxxabi.h>

#include "game/authentication/UserService.h"
#include "game/battle/gameplay/bridge/EmbeddedGameDownloadHandler.h"
#include "game/battle/gameplay/bridge/EmbeddedGameHandler.h"
#include "game/common/gameInteraction/GameLoader.h"
#include "game/core/utilities/Reporter.h"
#include "game/gameContent/data/GameData.h"

namespace gameInteraction {

using battle::TutorialUpdate;
using State = PellmarGameState;

namespace {

constexpr const char* Tag = "GameMessageHandler";

// Gives the bare class name: "pool::PoolGame" has its last colon at 5, so the text from 6 on is
// "PoolGame". Without a colon rfind gives npos, and npos + 1 wraps to 0, which keeps the whole
// name.
std::string ClassNameOf(const PellmarGame& game) {
    // The demangler allocates its result with malloc, so it has to go back through std::free and
    // not delete.
    std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(game).name(), nullptr, nullptr, nullptr), &std::free);
    // The demangler returns null when it fails, and a std::string must not be built from null. The
    // result is then an empty name.
    std::string full = name ? name.get() : "";
    return full.substr(full.rfind(':') + 1);
}

}

void GameMessageHandler::Init() {
    // The game's scene opens in place of all others, so the owner has to outlast a scene change,
    // or the game would lose its listener.
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), true);
    // The game reports through this static reference, so it must be set before a game has anything
    // to say.
    PellmarGame::MessageHandler = Ref<IPellmarGameMessageListener>(this);
}

bool GameMessageHandler::IsSameScene(const IPellmarGameState& state, const gameContent::GameData& game) {
    return state.GetSceneName().IsEmpty() || state.GetSceneName() == game.MainSceneName();
}

void GameMessageHandler::DownloadGame(const gameContent::PlatformAssetData& asset) {
    CustomLogger::Log(Tag, "DownloadGame:: " + WriteJson(asset));
    // The listener is set before the request, so that even an answer given at once has somewhere
    // to go.
    GameLoader::Instance()->Init(Ref<IPellmarGameStateListener>(this));
    GameLoader::Instance()->DownloadGame(asset.GetPayloadForMessaging());
}

void GameMessageHandler::InitGame(const gameContent::PlatformAssetData& assetData) {
    CustomLogger::Log(Tag, "InitGame:: " + WriteJson(assetData));
    GameLoader::Instance()->Init(Ref<IPellmarGameStateListener>(this));
    GameLoader::Instance()->InitGame(assetData.GetPayloadForMessaging());
}

void GameMessageHandler::UpdateGamePlayEvent(const GamePlayEvent& event) {
    if (gamePlayEventListener) gamePlayEventListener->OnGamePlayEventFromPellmar(event);
}

// Reports.

void GameMessageHandler::RegisterPellmarGame(Ref<PellmarGame> game) {
    // The game becomes the listener for events too. Whoever wants the events instead must register
    // after the game, or this replaces it.
    pellmarGame = game;
    gamePlayEventListener = game;
}

void GameMessageHandler::RegisterGamePlayEventListener(Ref<IGamePlayEventListener> listener) {
    gamePlayEventListener = listener;
}

// Has two ways. A generic game, or none, is reported as reset at once and gets its sound back.
// Another kind is restarted by its own manager, and no reset is reported from here.
void GameMessageHandler::OnRestartCompletion() {
    if (!pellmarGame || pellmarGame->GetGameArchetype() == GameArchetype::Generic) {
        OnGameStateUpdated(State::Reset());
        return UpdateMuteStatus(false);
    }
    IRemoteEventBasedGameManager* manager = pellmarGame->getRemoteEventBasedGameManager();
    if (!manager) return;
    // The manager gets the match first and hears of the completed restart after it. Without a
    // stored match it gets a default MatchInfo.
    manager->Restart((*PellmarGame::pellmarGameInfo).value_or(MatchInfo()));
    manager->OnCoreGameRestartCompleted();
}

// A log that isn't forced is dropped, and so is one without a game, whose class name is the
// prefix: "ready" from PoolGame becomes "PoolGame::ready".
void GameMessageHandler::NotifyLogging(const std::string& log, bool forced) {
    if (forced && pellmarGame) OnGameStateUpdated(State::Log(ClassNameOf(*pellmarGame) + "::" + log));
}

// Only keeps the values. The game has to call this before OnGamePlayEnded, since RouteToGame
// passes on whatever is stored when the end comes.
void GameMessageHandler::OnPlayerStatsRecieved(const std::vector<int>& stats, const std::vector<std::string>& botIds) {
    playerStats = stats;
    adaptiveBotIds = botIds;
}

void GameMessageHandler::OnGamePlayEvent(const std::string& data) {
    // The game gives just the data; the id of the player on this phone is added here, so that the
    // receiver knows whose event it is.
    OnGameStateUpdated(State::GameplayEvent({authentication::UserService::GetUserId(), data}));
}

// A plain score goes to OnScoreUpdated. The async one below goes to OnEvaluateScoreResult, so the
// two must not be swapped.
void GameMessageHandler::OnUpdateScore(int score) { OnGameStateUpdated(State::Score(score)); }
void GameMessageHandler::OnUpdateScoreAsync(int score) { OnGameStateUpdated(State::ScoreAsync(score)); }
void GameMessageHandler::OnMatchFailed() { OnGameStateUpdated(State::MatchFailed()); }
void GameMessageHandler::OnDisconnected() { OnGameStateUpdated(State::Disconnected()); }
void GameMessageHandler::OnGamePlayStarted(const std::string& payload) { OnGameStateUpdated(State::Start(payload)); }
void GameMessageHandler::OnGamePlayEnded(int score) { OnGameStateUpdated(State::End(score)); }
void GameMessageHandler::ShowResultScreen() { OnGameStateUpdated(State::ShowResult()); }
void GameMessageHandler::OnTutorialLoaded() { OnGameStateUpdated(State::OnTutorialLoaded()); }
void GameMessageHandler::OnTutorialLoadFailed() { OnGameStateUpdated(State::OnTutorialLoadFailed()); }
void GameMessageHandler::OnTutorialCompleted() { OnGameStateUpdated(State::OnTutorialCompleted()); }
void GameMessageHandler::OnTutorialSkipped() { OnGameStateUpdated(State::OnTutorialSkipped()); }

void GameMessageHandler::OnUpdateBotScore(const std::string& userId, int score) {
    OnGameStateUpdated(State::BotScore(userId, score));
}

void GameMessageHandler::OnBotGamePlayEnded(const std::string& userId, int score) {
    OnGameStateUpdated(State::BotEnd(userId, score));
}

void GameMessageHandler::OnPlayerStateUpdated(const EmbeddedGameSummary& summary) {
    OnGameStateUpdated(State::PlayerState(summary));
}

void GameMessageHandler::OnCustomDataUpdate(const std::string& data) {
    OnGameStateUpdated(State::OnCustomDataUpdate(data));
}

// Routing. A handler lives through its call, also when that makes its owner let go of it.

void GameMessageHandler::OnGameStateUpdated(std::shared_ptr<const IPellmarGameState> state) {
    CustomLogger::Log(Tag, "OnGameStateUpdated:: " + EnumName(state->GetState()));
    // Logs need no handler; without one the room is empty. In room "r1" the text "PoolGame::ready"
    // comes out as "Host::r1:log:PoolGame::ready".
    if (state->GetState() == GameState::log) {
        std::string room = embeddedGameHandler ? embeddedGameHandler->GetGameRoomName() : "";
        return CustomLogger::Log(fmt::format("Host::{}:log:{}", room, state->GetData(Text()).Str()));
    }
    // Works on a copy of the reference, as the call may replace the member. The game handler is
    // read only after this call has returned, so one that was registered during it already gets
    // the same state.
    if (auto handler = gameDownloadHandler) WhileAlive(handler, [&] { RouteToDownload(*handler, *state); })();
    if (auto handler = embeddedGameHandler) WhileAlive(handler, [&] { RouteToGame(*handler, *state); })();
}

void GameMessageHandler::RouteToDownload(battle::EmbeddedGameDownloadHandler& handler, const IPellmarGameState& state) {
    switch (state.GetState()) {
        case GameState::alreadyDownloaded:
            return handler.OnAlreadyDownloaded(state);
        case GameState::downloadProgress:
            return handler.OnDownloadProgress(state);
        case GameState::downloadComplete:
            return handler.OnDownloadComplete(state);
        case GameState::downloadFail:
            return handler.OnDownloadFail(state);
        // Normal and not an error: states of play pass through here too, as both routes see them.
        default:
            return;
    }
}

void GameMessageHandler::RouteToGame(battle::EmbeddedGameHandler& handler, const IPellmarGameState& state) {
    switch (state.GetState()) {
        case GameState::loaded:
            return handler.OnGameStateLoaded(state);
        case GameState::start:
            return handler.OnGameStateStarted(state);
        case GameState::reset:
            return handler.OnGameStateResetted(state);
        case GameState::end:
            // Must precede OnGameStateEnded, which has no other way to the stats of the round it
            // reports.
            handler.OnPlayerStatsRecieved(playerStats, adaptiveBotIds);
            return handler.OnGameStateEnded(state);
        case GameState::score:
            return handler.OnScoreUpdated(state);
        case GameState::scoreAsync:
            return handler.OnEvaluateScoreResult(state);
        case GameState::matchFailed:
            // The handler reacts first, and the logs are saved after it. Without a registered game
            // handler this route isn't taken, and no logs are saved here.
            handler.OnGameStateMatchFailed(state);
            return Reporter::SaveAutoLogs(Reporter::MATCH_INIT_FAILED);
        case GameState::loadingFailed:
            return handler.OnGameStateLoadingFailed(state);
        case GameState::disconnected:
            return handler.OnGameStateDisconnected(state);
        case GameState::showResult:
            return handler.OnShowResult();
        case GameState::playersState:
            return handler.OnGamePlayersStateUpdated(state);
        case GameState::playerScoreUpdate:
            return handler.OnPlayerScoreUpdate(state);
        case GameState::gamePlayEvent:
            return handler.OnGamePlayEvent(state.GetData(GamePlayEvent()));
        case GameState::botEnd:
            return handler.OnBotGameEnded(state);
        // The four tutorial states share one method and differ only in the value.
        // TutorialUpdate::action isn't sent from here, as OnTutorialAction does nothing.
        case GameState::tutLoaded:
            return handler.OnTutorialUpdate(TutorialUpdate::loaded);
        case GameState::tutCompleted:
            return handler.OnTutorialUpdate(TutorialUpdate::completed);
        case GameState::tutSkipped:
            return handler.OnTutorialUpdate(TutorialUpdate::skipped);
        case GameState::tutLoadFailed:
            return handler.OnTutorialUpdate(TutorialUpdate::loadingFailed);
        case GameState::customDataUpdate:
            return handler.OnUpdateCustomGameData(state.GetData(Text()));
        // A new GameState ends here in silence until it gets a case; the log line in
        // OnGameStateUpdated is then its only trace.
        default:
            return;
    }
}

}
