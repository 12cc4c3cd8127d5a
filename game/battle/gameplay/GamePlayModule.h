#pragma once

#include "game/battle/gameplay/bridge/IEmbeddedGameHandler.h"
#include "game/common/threading/OwnedTimer.h"

namespace battle {

/// A match's hold on the embedded game. It keeps the play countdown, the rounds and the score, decides when the game
/// is over, and reports all of it to its listener.
class GamePlayModule : public Object, public IEmbeddedGameStateListener {
public:
    using Completion = IEmbeddedGameHandler::Completion;

    /// Never cleared.
    bool HasGameEnded = false;

    /// Takes the handler over, or makes one, and hands the match to the game.
    GamePlayModule(std::shared_ptr<gameContent::GameData> game, Ref<IGameStateListener> listener,
                   std::shared_ptr<IEmbeddedGameHandler> handler, gameInteraction::MatchInfo gameSummary);

    void InitGame(Completion completion);
    void RestartGame(const gameInteraction::MatchInfo& match, Completion completion);
    void StartGamePlay(Completion completion);
    /// Starts the countdown of a mode that has a duration.
    void OnPlayStart();
    void PauseGame(bool invalidateTimer);
    void ResumeGame();
    /// Fetches the final score and reports the end; a second time it only pauses.
    void StopTheGame(bool timeout, bool allOpponentsLeft);
    void CleanupTheGame(bool matchMakingFailed);
    void onPlayerAbandoned(const std::string& userId);
    void UpdateGamePlayEvent(const Text& userId, const Text& gameEvent);
    void UpdatePingDetail(int pingValue, bool isLocalPlayerPing, int totalPingRequests);
    void UpdateMuteStatus(bool muted) { embeddedGameHandler->UpdateMuteStatus(muted); }

    void OnGameRoundStarted() override { BeginRound(std::nullopt); }
    void OnGamePlayStarted(const std::string& eventUpdatePayload) override { BeginRound(eventUpdatePayload); }
    void OnGameRoundEnded(std::optional<int32_t> score, const PlayerStats& stats, const AdaptiveBotIds& ids) override;
    using IEmbeddedGameStateListener::OnScoreUpdated;
    void OnScoreUpdated(int32_t score) override;
    void OnGameStateUpdated(const GamePlayUpdate& update) override;
    void OnGameEndedWithScore(std::optional<int32_t> score, const PlayerStats& stats,
                              const AdaptiveBotIds& ids) override;

protected:
    virtual void HandleScoreUpdateOnGameEnd(const std::string& /*scorePayload*/, GameUpdate /*state*/) {}
    virtual void ProcessScoreResultOnGameEnd();
    void Report(const GamePlayUpdate& update) const;
    GamePlayUpdate EndWith(std::optional<int32_t> score) const;

    int32_t currentScore = 0;

private:
    void ProceedToGame();
    void BeginRound(const Text& payload);
    /// True when that was the last one, and the game is stopped.
    bool CountRound();
    void StartCountDown();
    void OnCountDownTick();
    void FetchFinalScore(GameUpdate kind, const char* message);
    void EndWithScore(int32_t score, GameUpdate kind, const char* message);

    Ref<IGameStateListener> gameStateListener;
    std::shared_ptr<gameContent::GameData> game;
    std::shared_ptr<IEmbeddedGameHandler> embeddedGameHandler;
    gameInteraction::MatchInfo gameSummary;
    OwnedTimer countDownTimer;
    int32_t remainingTime = 0;
    bool gameLoaded = false;
    PlayerStats playerStats;
    AdaptiveBotIds adaptiveBotIds;
    int32_t currentRound = 1;
    int32_t totalRound;
};

}
