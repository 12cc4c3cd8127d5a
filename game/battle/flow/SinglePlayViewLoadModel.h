#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/battle/flow/GameResult.h"
#include "game/battle/flow/IGameResultClosure.h"
#include "game/battle/gameplay/ISinglePlayFlow.h"
#include "game/battle/gameplay/bridge/EmbeddedGameHandler.h"
#include "game/battle/matchmaking/VoMatchMakingViewModel.h"
#include "game/common/threading/OwnedTimer.h"

namespace wallet_and_xp {
struct UserXPResponse;
}

namespace battle {

class BattleSession;
class ResultGate;
class ResultViewModelBase;

/// Takes the place of the search in an event that is played alone: opens a session on the server as soon as it is
/// made, loads and starts the game, reports the score and shows the result. What fails ends in a popup and the lobby.
class SinglePlayViewLoadModel : public Object, public IEmbeddedGameStateListener, public ISinglePlayFlow {
public:
    /// The server has refused the session. Whoever sets this tells the player, and calls `CloseClicked`.
    std::function<void()> matchFailed;
    /// Why the match has ended early.
    battle::GameResult GameResult{};

    SinglePlayViewLoadModel(std::shared_ptr<gameContent::GameData> gameData,
                            std::shared_ptr<BattleSession> battleSession, Ref<IMatchmakingClosure> matchMakingClosure,
                            Ref<IGameResultClosure> resultClosure);

    std::shared_ptr<const wallet_and_xp::UserXPResponse> MyXpResponse() const;
    void UpdateUserXPData(const wallet_and_xp::UserXPResponse& change);
    void SetGameStatus(GameLoadingStatus status);
    /// The result, without the server's.
    void UnsubscribePrepareSummaryAndExit(battle::GameResult result) override;
    /// With the server's answer to the end of the match, or none.
    void OnGameEndCompleted(const Text& payload);
    void OnCloseResultScreen();
    void CloseClicked();

    void OnGameStateUpdated(const GamePlayUpdate& update) override;
    void OnGameRoundEnded(std::optional<int32_t> score, const PlayerStats& stats, const AdaptiveBotIds&) override;

private:
    void SendGameInitiate();
    void OnGameInitilized(const std::string& answer);
    std::shared_ptr<ResultViewModelBase> MakeResult() const;
    void ShowLateResult();
    void OnRequestFailed();
    void OnScoreBooked(const std::string& answer);

    std::shared_ptr<gameContent::GameData> gameData_;
    std::shared_ptr<BattleSession> battleSession_;
    std::shared_ptr<EmbeddedGameHandler> embeddedGameHandler_;
    GameLoadingStatus gameLoadingStatus_ = GameLoadingStatus::NOT_LOADED;
    Ref<IMatchmakingClosure> matchMakingClosure_;
    Ref<IGameResultClosure> resultClosure_;
    bool isShowingResultScreen_ = false;
    bool isClosed_ = false;
    /// Real time at which the game was loaded.
    double gameStartTime_ = 0;
    std::string requestId_;
    /// For the server's answers to the start and to the end.
    OwnedTimer patience_;
    Subscription xpChanges_;
    std::shared_ptr<ResultGate> resultGate_;
};

}
