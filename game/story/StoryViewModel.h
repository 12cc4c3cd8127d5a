#pragma once

#include <memory>

#include "game/battle/flow/BattleSession.h"
#include "game/battle/gameplay/bridge/EmbeddedGameHandler.h"
#include "game/battle/matchmaking/VoMatchMakingViewModel.h"
#include "game/common/gameInteraction/EmbeddedGameSummary.h"
#include "game/common/threading/OwnedTimer.h"
#include "game/story/bi/StoryBiData.h"

namespace battle {
class ResultGate;
}

namespace story {

/// Takes the place of the search in the story: starts the current stage on the server as soon as it is made, loads and
/// follows the game, reports its end, and shows rewards and result. What fails before the match ends in a popup and the
/// lobby; the match itself needs no network.
class StoryViewModel : public Object, public battle::IEmbeddedGameStateListener {
public:
    std::shared_ptr<gameContent::GameData> gameData;

    /// There must be a stage to play.
    StoryViewModel(std::shared_ptr<battle::BattleSession> battleSession,
                   std::shared_ptr<gameContent::GameData> gameData,
                   Ref<battle::IMatchmakingClosure> matchMakingClosure);

    void OnGameStateUpdated(const battle::GamePlayUpdate& update) override;
    void OnScoreUpdated(int32_t score) override;
    void OnScoreUpdated(const std::string& eventUpdatePayload) override;
    void OnGameRoundEnded(std::optional<int32_t>, const battle::PlayerStats& stats,
                          const battle::AdaptiveBotIds&) override;

private:
    bool HasWon() const { return playerScore_ > opponentScore_; }

    void OnStageStarted(int64_t code);
    void OnGameLoaded();
    void OnGameFailed();
    void Close();
    void OnScoreOf(const Text& userId, int32_t score);
    void OnXpChanged(const wallet_and_xp::UserXPResponse& change);

    void OnStageEnded(int64_t code);
    void ShowResultScreen(bool isPaid);
    battle::BattleSession::Results Summaries(bool isPaid) const;

    std::shared_ptr<battle::BattleSession> battleSession_;
    Ref<battle::IMatchmakingClosure> matchMakingClosure_;
    std::shared_ptr<battle::EmbeddedGameHandler> embeddedGameHandler_;
    battle::GameLoadingStatus gameLoadingStatus_ = battle::GameLoadingStatus::NOT_LOADED;
    /// Real time at which the game was loaded.
    double gameStartTime_ = 0;
    Text stageGameKey_;
    int32_t playerScore_ = 0, opponentScore_ = 0;
    gameInteraction::EmbeddedGameSummary embeddedGameSummary_;
    std::shared_ptr<const Stage> currentStage_;
    std::shared_ptr<StoryBiData> biData_;
    /// For the server's answers to the start and to the end.
    OwnedTimer patience_;
    std::shared_ptr<battle::ResultGate> resultGate_;
    bool isShowingResultScreen_ = false;
};

}
