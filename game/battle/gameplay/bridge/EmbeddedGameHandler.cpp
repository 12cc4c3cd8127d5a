/*
 * Connects one game's owner with the embedded game: commands go out through GameMessageSender, and
 * states come back to the handler registered there. A command that awaits an answer first stores
 * its completion, which the matching state takes out and calls. Many states are checked with
 * IsMine and then reach the listener, either by a method of their own or as a GamePlayUpdate
 * through Report. Stats come in a separate call and are kept for the end of the round or game.
 */
#include "game/battle/gameplay/bridge/EmbeddedGameHandler.h"

#include "game/battle/gameplay/bridge/GameMessageHandler.h"
#include "game/gameContent/data/GameData.h"
#include "game/ui/panel/PanelManager.h"

namespace battle {

using namespace gameInteraction;

namespace {

constexpr const char* Tag = "GameSession";

/// False when another one is pending.
template <class F>
bool Keep(F& pending, F completion, std::string_view name) {
    // The newcomer is dropped without being called, and the callers then don't send their command
    // either, so that one answer serves one completion.
    if (pending) {
        CustomLogger::Log(fmt::format("{} already assigned, so returning", name));
        return false;
    }
    pending = std::move(completion);
    return true;
}

template <class F, class... Args>
void Complete(F& pending, const Args&... args) {
    // Emptied before the call, so that a completion may give the same command again without Keep
    // refusing it.
    if (F completion = std::exchange(pending, nullptr)) completion(args...);
}

}

EmbeddedGameHandler::EmbeddedGameHandler(std::shared_ptr<gameContent::GameData> game,
                                         Ref<IEmbeddedGameStateListener> listener)
    : GameMessageSender(GameMessageHandler::Instance()) {
    Game = std::move(game);
    GameStateListener = listener;
    // The newest handler takes the place of any earlier one and gets the states from here on.
    GameMessageSender->embeddedGameHandler = this;
}

EmbeddedGameHandler::~EmbeddedGameHandler() {
    // When a newer handler has taken over, the game is its to control; cleaning up here would
    // disturb it.
    if (!GameMessageSender || GameMessageSender->embeddedGameHandler != this) return;
    // Given up before the clean-up, so that states it causes don't reach an object that is being
    // destroyed.
    GameMessageSender->embeddedGameHandler = nullptr;
    // An exception that left the destructor would end the program.
    Guarded("the end of a game handler", [this] {
        GameMessageSender->CleanUp(false);
        GameMessageSender->PauseGame();
    });
}

// Commands.

void EmbeddedGameHandler::LoadGame(Completion gameEngineLoadedCompletion) {
    // Called at once, before the load is requested. How the load ends reaches the listener as
    // gameLoaded or gameLoadFailed.
    Complete(gameEngineLoadedCompletion);
    // Zero means not yet requested, so a repeated load keeps the time of the first.
    if (gameLoadRequestTime == 0) gameLoadRequestTime = static_cast<float>(Time().realTime);
    const gameContent::PlatformAssetData* asset = Game->engineData.AssetData();
    // Reported just like a failure from the game itself, so the listener needs no separate case.
    if (!asset) return Report({.update = GameUpdate::gameLoadFailed});
    GameMessageSender->InitGame(*asset);
}

void EmbeddedGameHandler::RestartGame(const std::optional<MatchInfo>& gameSummary, Completion completion) {
    if (!Keep(OnResetComplete, std::move(completion), "OnResetComplete")) return;
    // Without a summary the match carries just the game's round count, and embeddedGameRoomName
    // gets the default room name.
    MatchInfo match = gameSummary.value_or(MatchInfo{.roundCount = Game->RoundCount()});
    embeddedGameRoomName = match.roomName;
    GameMessageSender->RestartGame(match);
}

void EmbeddedGameHandler::StartGamePlay(Completion completion) {
    if (Keep(OnStartComplete, std::move(completion), "OnStartComplete")) GameMessageSender->StartGamePlay();
}

void EmbeddedGameHandler::FetchScore(ScoreCompletion completion) {
    if (Keep(OnEvaluateScoreComplete, std::move(completion), "OnEvaluateScoreComplete"))
        GameMessageSender->EvaluateScore();
}

void EmbeddedGameHandler::FetchScore(PayloadCompletion completion) {
    // Both forms of FetchScore send the same request. OnEvaluateScoreResult chooses the completion
    // by what the game answers, not by which form asked.
    if (Keep(OnEvaluateScoreCompleteWithPayload, std::move(completion), "OnEvaluateScoreCompleteWithPayload"))
        GameMessageSender->EvaluateScore();
}

void EmbeddedGameHandler::UpdateGamePlayEvent(const GamePlayEvent& event) {
    GameMessageSender->UpdateGamePlayEvent(event);
}
void EmbeddedGameHandler::PauseGame() { GameMessageSender->PauseGame(); }
void EmbeddedGameHandler::ResumeGame() { GameMessageSender->ResumeGame(); }
void EmbeddedGameHandler::UnloadGame() { GameMessageSender->UnloadGame(); }
void EmbeddedGameHandler::UpdateMuteStatus(bool muted) { GameMessageSender->UpdateMuteStatus(muted); }
void EmbeddedGameHandler::CleanupTheGame(bool matchMakingFailed) { GameMessageSender->CleanUp(matchMakingFailed); }
void EmbeddedGameHandler::LoadTutorial(const TutorialInfo& info) { GameMessageSender->LoadTutorial(info); }
void EmbeddedGameHandler::OnResultScreenShown() { GameMessageSender->TellResultScreenShown(); }
void EmbeddedGameHandler::OnNewMatchClicked() { GameMessageSender->OnNewMatchClicked(); }
void EmbeddedGameHandler::onPlayerAbandoned(const std::string& userId) { GameMessageSender->onPlayerAbandoned(userId); }

void EmbeddedGameHandler::UpdatePingDetail(int pingValue, bool isLocalPlayerPing, int totalPingRequests) {
    GameMessageSender->UpdatePingDetail(pingValue, isLocalPlayerPing, totalPingRequests);
}

// States.

bool EmbeddedGameHandler::IsMine(const State& state) const { return GameMessageHandler::IsSameScene(state, *Game); }

/// The listener lives through the call, also when that makes its owner let go of it.
template <class Call>
void EmbeddedGameHandler::Tell(Call call) {
    if (Ref<IEmbeddedGameStateListener> listener = GameStateListener) WhileAlive(listener, call)(*listener);
}

// Callers fill just the fields that belong to their kind of update; the listener has to look at
// `update` before it reads the others.
void EmbeddedGameHandler::Report(const GamePlayUpdate& update) {
    Tell([&](auto& listener) { listener.OnGameStateUpdated(update); });
}

void EmbeddedGameHandler::OnGameStateLoaded(const State& state) {
    if (IsMine(state)) Report({.update = GameUpdate::gameLoaded});
}

void EmbeddedGameHandler::OnGameStateLoadingFailed(const State& state) {
    if (IsMine(state)) Report({.update = GameUpdate::gameLoadFailed});
}

void EmbeddedGameHandler::OnGameStateStarted(const State& state) {
    if (!IsMine(state)) return;
    // Whoever called StartGamePlay hears of the start before the listener does.
    Complete(OnStartComplete);
    Text payload = state.GetData(Text());
    Tell([&](auto& listener) {
        // A start without text is that of a round; text is a payload for the start of play.
        payload.IsEmpty() ? listener.OnGameRoundStarted() : listener.OnGamePlayStarted(payload);
    });
}

void EmbeddedGameHandler::OnGameStateResetted(const State& state) {
    if (!IsMine(state))
        return CustomLogger::Log(
            Tag, "IEmbeddedGameHandler.OnGameStateResetted. Not same scene, will not call reset complete");
    CustomLogger::Log(Tag,
                      Fill("IEmbeddedGameHandler.OnGameStateResetted. OnResetComplete is null? {0}", !OnResetComplete));
    // A lobby that is showing goes before the completion runs, so the caller of RestartGame finds
    // it hidden.
    if (Ref<Panel> lobby = PanelManager::GetRegisteredPanel(PanelType::TournamentLobbyPanel); lobby && lobby->IsShowing)
        PanelManager::HidePanel(PanelType::TournamentLobbyPanel, false, true);
    Complete(OnResetComplete);
}

void EmbeddedGameHandler::OnPlayerStatsRecieved(const PlayerStats& stats, const AdaptiveBotIds& botIds) {
    // Not passed on yet: OnGameStateEnded hands over whatever came last, so stats must arrive
    // before the end they belong to.
    playerStats = stats;
    adaptiveBotIds = botIds;
}

void EmbeddedGameHandler::OnGameStateEnded(const State& state) {
    CustomLogger::Log(Tag, "IEmbeddedGameHandler.OnGameStateEnded");
    if (!IsMine(state)) return;
    std::optional<int32_t> score = state.GetData(0);
    Tell([&](auto& listener) {
        // A game with its own timer ends as a whole and with its score. Otherwise a round ends,
        // and time-based scoring withholds the game's number: a 40 arrives as no score there, and
        // as 40 in other games.
        if (Game->TimerAddedInsideGame()) return listener.OnGameEndedWithScore(score, playerStats, adaptiveBotIds);
        listener.OnGameRoundEnded(Game->IsScoringTimeBased() ? std::nullopt : score, playerStats, adaptiveBotIds);
    });
}

void EmbeddedGameHandler::OnScoreUpdated(const State& state) {
    if (IsMine(state)) Tell([&](auto& listener) { listener.OnScoreUpdated(state.GetData(0)); });
}

void EmbeddedGameHandler::OnEvaluateScoreResult(const State& state) {
    CustomLogger::Log(Tag, "OnEvaluateScoreResult");
    if (!IsMine(state)) return;
    int32_t score = state.GetData(-1);
    // Here -1 stands for an answer without a number, whose text is then the payload. An answer of
    // 120 goes to OnEvaluateScoreComplete instead; -1 itself can't be reported as a score.
    if (score == -1) return Complete(OnEvaluateScoreCompleteWithPayload, state.GetData(Text()).Str());
    Complete(OnEvaluateScoreComplete, score);
}

void EmbeddedGameHandler::OnGameStateMatchFailed(const State& state) {
    // The pending restart is dropped uncalled, so that Keep accepts the next RestartGame.
    OnResetComplete = nullptr;
    if (IsMine(state)) Report({.update = GameUpdate::embeddedGameMatchFailed});
}

void EmbeddedGameHandler::OnGameStateDisconnected(const State& state) {
    if (IsMine(state)) Report({.update = GameUpdate::embeddedGameDisconnected});
}

void EmbeddedGameHandler::OnGamePlayersStateUpdated(const State& state) {
    if (!IsMine(state)) return;
    // The summary is passed on as JSON text, which the listener has to parse again.
    Report({.update = GameUpdate::playersState, .gamePlayerState = WriteJson(state.GetData(EmbeddedGameSummary()))});
}

void EmbeddedGameHandler::OnGamePlayEvent(const GamePlayEvent& event) {
    // An event brings no state to compare with the game, so it counts for whichever handler is
    // registered.
    Report({.update = GameUpdate::gamePlayEvent, .gamePlayEvent = event});
}

void EmbeddedGameHandler::OnPlayerScoreUpdate(const State& state) {
    PlayerScoreUpdate player = state.GetData(PlayerScoreUpdate());
    // Unlike OnScoreUpdated, this says whose score it is, so the listener needs both fields.
    Report({.update = GameUpdate::scoreUpdate, .score = player.score, .userId = player.userId});
}

void EmbeddedGameHandler::OnShowResult() { Report({.update = GameUpdate::showResult}); }

void EmbeddedGameHandler::OnTutorialUpdate(TutorialUpdate update) {
    Tell([&](auto& listener) { listener.OnGameTutorialUpdate(update); });
}

void EmbeddedGameHandler::OnUpdateCustomGameData(const Text& data) {
    // The data travels in eventPayLoad, while a game-play event has a field of its own.
    Report({.update = GameUpdate::setCustomData, .eventPayLoad = data});
}

}
