/*
 * Sits between a step of the battle and GameMessageHandler. Commands of the step go down through
 * GameMessageSender, and the game's answers come back up through the On... methods, which
 * RouteToGame calls. A request that expects an answer leaves its completion in a member meanwhile.
 */
#pragma once

#include "game/battle/gameplay/bridge/IEmbeddedGameHandler.h"
#include "game/common/gameInteraction/IPellmarGameState.h"

namespace gameInteraction {
class GameMessageHandler;
}

namespace battle {

/// One use of the embedded game: sends the commands of a step, and translates the game's states for its listener. The
/// newest handler alone hears the game, and cleans it up when its last owner lets go.
///
///     handler = std::make_shared<EmbeddedGameHandler>(gameData, this);
///     handler->LoadGame();
class EmbeddedGameHandler : public Object, public IEmbeddedGameHandler {
public:
    using State = gameInteraction::IPellmarGameState;

    /// Of the first request; 0 before.
    float gameLoadRequestTime = 0;

    EmbeddedGameHandler(std::shared_ptr<gameContent::GameData> game, Ref<IEmbeddedGameStateListener> listener);
    EmbeddedGameHandler(const EmbeddedGameHandler&) = delete;
    ~EmbeddedGameHandler() override;

    // The default of a virtual method follows the static type of the caller's pointer, so it has
    // to stay the same as in the interface.
    void LoadGame(Completion gameEngineLoadedCompletion = nullptr) override;
    void RestartGame(const std::optional<gameInteraction::MatchInfo>& gameSummary, Completion completion) override;
    void StartGamePlay(Completion completion) override;
    void UpdateGamePlayEvent(const gameInteraction::GamePlayEvent& event) override;
    void PauseGame() override;
    void ResumeGame() override;
    // The parameter type of the lambda picks the overload: int32_t this one, a string the next. A
    // bare nullptr would fit both and not compile.
    void FetchScore(ScoreCompletion completion) override;
    void FetchScore(PayloadCompletion completionWithPayload) override;
    void UnloadGame() override;
    void UpdateMuteStatus(bool muted) override;
    void CleanupTheGame(bool matchMakingFailed) override;
    void LoadTutorial(const gameInteraction::TutorialInfo& tutorialInfo) override;
    std::string GetGameRoomName() const override { return embeddedGameRoomName; }
    void OnResultScreenShown() override;
    void OnNewMatchClicked() override;
    void UpdatePingDetail(int pingValue, bool isLocalPlayerPing, int totalPingRequests) override;
    void onPlayerAbandoned(const std::string& userId) override;

    // From the message handler.

    void OnGameStateLoaded(const State& state);
    void OnGameStateLoadingFailed(const State& state);
    void OnGameStateStarted(const State& state);
    void OnGameStateResetted(const State& state);
    void OnGameStateEnded(const State& state);
    // Comes directly before OnGameStateEnded, because the end state itself is made from a score
    // alone.
    void OnPlayerStatsRecieved(const PlayerStats& stats, const AdaptiveBotIds& botIds);
    void OnScoreUpdated(const State& state);
    void OnEvaluateScoreResult(const State& state);
    void OnGameStateMatchFailed(const State& state);
    void OnGameStateDisconnected(const State& state);
    void OnGamePlayersStateUpdated(const State& state);
    // This one and the three last ones get no State, so they have no scene name to compare with
    // their game's.
    void OnGamePlayEvent(const gameInteraction::GamePlayEvent& event);
    void OnPlayerScoreUpdate(const State& state);
    // A bot's end counts as one more score of a player. It must not go to OnGameStateEnded, which
    // is for the end of the player's own game.
    void OnBotGameEnded(const State& state) { OnPlayerScoreUpdate(state); }
    void OnShowResult();
    void OnTutorialUpdate(TutorialUpdate update);
    void OnUpdateCustomGameData(const Text& data);

private:
    bool IsMine(const State& state) const;
    template <class Call>
    void Tell(Call call);
    void Report(const GamePlayUpdate& update);

    Ref<gameInteraction::GameMessageHandler> GameMessageSender;
    // One slot for each kind of request, so a second request would overwrite the first completion
    // if it were let through.
    Completion OnResetComplete, OnStartComplete;
    ScoreCompletion OnEvaluateScoreComplete;
    PayloadCompletion OnEvaluateScoreCompleteWithPayload;
    std::string embeddedGameRoomName;
    PlayerStats playerStats;
    AdaptiveBotIds adaptiveBotIds;
};

}
