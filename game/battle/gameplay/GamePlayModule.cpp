/*
 * Runs the play of one match on top of the embedded game. Commands go down to the handler; the
 * game's callbacks come up, change rounds and score, and leave as GamePlayUpdate reports to the
 * listener. A timeout, the last round and a stop from outside all meet in StopTheGame, which
 * fetches the final score and sends the closing reports, whose last part a subclass can change.
 * The game can also end by itself through OnGameEndedWithScore, which skips the fetch.
 */
#include "game/battle/gameplay/GamePlayModule.h"

#include "game/battle/gameplay/bridge/EmbeddedGameHandler.h"
#include "game/core/configuration/GameConstants.h"
#include "game/gameContent/data/GameData.h"

namespace battle {

using gameInteraction::MatchInfo;

namespace {

void Tell(const Ref<IGameStateListener>& listener, const GamePlayUpdate& update) {
    if (listener) WhileAlive(listener, &IGameStateListener::UpdateGameState)(update);
}

}

GamePlayModule::GamePlayModule(std::shared_ptr<gameContent::GameData> gameData, Ref<IGameStateListener> listener,
                               std::shared_ptr<IEmbeddedGameHandler> handler, MatchInfo match)
    : gameStateListener(listener),
      game(std::move(gameData)),
      embeddedGameHandler(std::move(handler)),
      gameSummary(std::move(match)),
      totalRound(game->RoundCount()) {
    if (!embeddedGameHandler) embeddedGameHandler = std::make_shared<EmbeddedGameHandler>(game, nullptr);
    embeddedGameHandler->SetupListener(this);
    // Goes on without waiting for a gameLoaded update: the flag is set at once, and such an update
    // is then only logged, unless a failed load or a cleanup has cleared the flag.
    ProceedToGame();
}

/// The completion needs no module: it may be pending still when the next one takes the handler over.
void GamePlayModule::ProceedToGame() {
    CustomLogger::Log("ProceedToGame called");
    gameLoaded = true;
    if (!game->IsInHouseGameSession()) return;
    RestartGame(gameSummary,
                [listener = gameStateListener] { Tell(listener, {.update = GameUpdate::gameLoadedAndResetted}); });
}

void GamePlayModule::Report(const GamePlayUpdate& update) const { Tell(gameStateListener, update); }

// Commands.

void GamePlayModule::InitGame(Completion completion) {
    CustomLogger::Log("Calling InitGame");
    embeddedGameHandler->LoadGame(std::move(completion));
}

void GamePlayModule::RestartGame(const MatchInfo& match, Completion completion) {
    CustomLogger::Log("Calling RestartGame:: " + WriteJson(match));
    embeddedGameHandler->RestartGame(match, std::move(completion));
}

void GamePlayModule::StartGamePlay(Completion completion) {
    CustomLogger::Log("Calling StartGamePlay");
    embeddedGameHandler->StartGamePlay(std::move(completion));
}

void GamePlayModule::PauseGame(bool invalidateTimer) {
    // Ending the timer leaves remainingTime as it is, so ResumeGame goes on from the same second.
    if (invalidateTimer) countDownTimer.End();
    embeddedGameHandler->PauseGame();
}

void GamePlayModule::ResumeGame() {
    StartCountDown();
    embeddedGameHandler->ResumeGame();
}

void GamePlayModule::CleanupTheGame(bool matchMakingFailed) {
    // Once cleared, a later gameLoaded update goes through ProceedToGame again, and a stop scores
    // 0 without asking the game.
    gameLoaded = false;
    CustomLogger::Log(Fill("Calling CleanupTheGame:: {0}", matchMakingFailed));
    embeddedGameHandler->CleanupTheGame(matchMakingFailed);
}

void GamePlayModule::onPlayerAbandoned(const std::string& userId) {
    CustomLogger::Log("Calling onPlayerAbandoned:: " + userId);
    embeddedGameHandler->onPlayerAbandoned(userId);
}

void GamePlayModule::UpdateGamePlayEvent(const Text& userId, const Text& gameEvent) {
    embeddedGameHandler->UpdateGamePlayEvent({userId, gameEvent});
}

void GamePlayModule::UpdatePingDetail(int pingValue, bool isLocalPlayerPing, int totalPingRequests) {
    embeddedGameHandler->UpdatePingDetail(pingValue, isLocalPlayerPing, totalPingRequests);
}

// Time and rounds.

void GamePlayModule::OnPlayStart() {
    remainingTime = game->Duration();
    StartCountDown();
}

void GamePlayModule::StartCountDown() {
    if (game->Duration() > 0) countDownTimer.Every(1, WhileAlive(this, &GamePlayModule::OnCountDownTick));
}

// With a duration of 60 the first tick reports 59, and the sixtieth reports 0 and stops the game
// as a timeout. A mode without a duration starts no timer and has to end in another way.
void GamePlayModule::OnCountDownTick() {
    Report({.update = GameUpdate::remainingTime, .remainingTime = --remainingTime});
    if (remainingTime <= 0) StopTheGame(true, false);
}

void GamePlayModule::BeginRound(const Text& payload) {
    currentScore = 0;
    Report({.update = GameUpdate::gameStarted, .eventPayLoad = payload});
}

void GamePlayModule::OnScoreUpdated(int32_t score) {
    currentScore = score;
    Report({.update = GameUpdate::scoreUpdate, .remainingTime = remainingTime, .score = score});
}

void GamePlayModule::OnGameRoundEnded(std::optional<int32_t> score, const PlayerStats& stats,
                                      const AdaptiveBotIds& ids) {
    playerStats = stats;
    adaptiveBotIds = ids;
    CustomLogger::Log("IEmbeddedGameStateListener.OnGameRoundEnded");
    // Here the seconds left are the score, whatever the game sent: a round that ends with 15
    // seconds left gives 15.
    if (game->IsScoringTimeBased()) score = remainingTime;
    if (!score || HasGameEnded) return;
    if (CountRound())
        currentScore = *score;
    else
        OnScoreUpdated(*score);
}

// With totalRound 3 the round ends report 2, 1 and 0 rounds remaining; the third raises
// currentRound to 4 and stops the game. A total of 0 or less means that rounds set no limit.
bool GamePlayModule::CountRound() {
    if (totalRound <= 0) return false;
    Report({.update = GameUpdate::roundChanged, .remainingRound = totalRound - currentRound});
    if (++currentRound <= totalRound) return false;
    StopTheGame(false, false);
    return true;
}

void GamePlayModule::OnGameStateUpdated(const GamePlayUpdate& update) {
    CustomLogger::Log("IEmbeddedGameStateListener.OnGameStateUpdated:: " + EnumName(update.update));
    if (update.update == GameUpdate::gameLoaded) {
        CustomLogger::Log(Fill("gameLoaded:: {0}", gameLoaded));
        if (!gameLoaded) ProceedToGame();
    } else if (update.update == GameUpdate::gameLoadFailed) {
        gameLoaded = false;
    } else {
        Report(update);
    }
}

// The end.

void GamePlayModule::StopTheGame(bool timeout, bool allOpponentsLeft) {
    CustomLogger::Log(Fill("StopTheGame:: timeout:: {0}, allOpponentsLeft:: {1}", timeout, allOpponentsLeft));
    // Pausing comes before the check, so a repeated stop still pauses the game and ends the
    // countdown.
    PauseGame(true);
    if (std::exchange(HasGameEnded, true)) return;
    // The causes are ranked: if the opponents left and the game isn't loaded either, the listener
    // hears of the opponents.
    if (allOpponentsLeft) return FetchFinalScore(GameUpdate::allOpponentsLeft, GameConstants::MESSAGE_ALL_LEFT);
    if (!gameLoaded) return FetchFinalScore(GameUpdate::gameLoadFailed, GameConstants::MESSAGE_LOAD_FAIL);
    if (timeout) return FetchFinalScore(GameUpdate::timeOver, GameConstants::MESSAGE_TIMES_UP);
    FetchFinalScore(GameUpdate::lifeOver, GameConstants::MESSAGE_ITS_OVER);
}

// An unloaded game isn't asked and ends with 0 at once. An in-house game answers with a number
// that goes through EndWithScore. The others answer with a payload for HandleScoreUpdateOnGameEnd,
// and neither the cause nor gameEnded is reported on that path.
void GamePlayModule::FetchFinalScore(GameUpdate kind, const char* message) {
    if (!gameLoaded) return EndWithScore(0, kind, message);
    CustomLogger::Log("Calling FetchScore");
    if (game->IsInHouseGameSession()) {
        auto onScore = [this, kind, message](int32_t score) { EndWithScore(score, kind, message); };
        return embeddedGameHandler->FetchScore(IEmbeddedGameHandler::ScoreCompletion(WhileAlive(this, onScore)));
    }
    auto onPayload = [this](const std::string& payload) {
        embeddedGameHandler->RemoveListeners();
        HandleScoreUpdateOnGameEnd(payload, GameUpdate::userScoreOnGameEnd);
    };
    embeddedGameHandler->FetchScore(IEmbeddedGameHandler::PayloadCompletion(WhileAlive(this, onPayload)));
}

void GamePlayModule::EndWithScore(int32_t score, GameUpdate kind, const char* message) {
    // The module stops listening first, so that no late score from the game follows the final one.
    embeddedGameHandler->RemoveListeners();
    // Sets currentScore, which ProcessScoreResultOnGameEnd reads, so it has to come before that.
    // The listener gets the score, then the cause, then the closing report.
    OnScoreUpdated(score);
    Report({.update = kind, .remainingTime = remainingTime, .message = message, .score = score});
    ProcessScoreResultOnGameEnd();
}

GamePlayUpdate GamePlayModule::EndWith(std::optional<int32_t> score) const {
    return {
        .update = GameUpdate::gameEnded, .score = score, .playerStats = playerStats, .adaptiveBotIds = adaptiveBotIds};
}

void GamePlayModule::ProcessScoreResultOnGameEnd() {
    GamePlayUpdate end = EndWith(currentScore);
    end.remainingTime = remainingTime;
    Report(end);
}

void GamePlayModule::OnGameEndedWithScore(std::optional<int32_t> score, const PlayerStats& stats,
                                          const AdaptiveBotIds& ids) {
    playerStats = stats;
    adaptiveBotIds = ids;
    // The game has closed the match with its own score; with the flag set, a later StopTheGame
    // only pauses and fetches no other.
    HasGameEnded = true;
    Report(EndWith(score));
}

}
