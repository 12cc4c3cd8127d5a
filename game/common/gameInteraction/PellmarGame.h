#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/scene/SceneObject.h"
#include "game/common/gameInteraction/EmbeddedGameSummary.h"
#include "game/common/gameInteraction/IGamePlayEventListener.h"
#include "game/common/gameInteraction/IRemoteEventBasedGameManager.h"
#include "game/common/gameInteraction/MatchInfo.h"
#include "game/common/gameInteraction/PellmarGameData.h"
#include "game/common/gameInteraction/TutorialInfo.h"

namespace gameInteraction {

class IPellmarGameMessageListener;

/// Which game manager a game works with.
ENUM(GameArchetype, Generic, RemoteEventBased, GenericRemote)

/// A game that lives in a scene of its own. The host drives it through the virtual operations, and it reports back to
/// the host's listener. They know each other only through this class and its records.
class PellmarGame : public engine::Component, public IGamePlayEventListener {
public:
    /// The host's listener. A report that nobody listens to is lost.
    static inline engine::Global<engine::Ref<IPellmarGameMessageListener>> MessageHandler;
    /// The game that was initialised or loaded last.
    static inline engine::Global<engine::Ref<PellmarGame>> instance;
    /// The current match.
    static inline engine::Global<std::optional<MatchInfo>> pellmarGameInfo;
    static inline engine::Global<engine::Text> loadedScene;
    /// -1: as many as one likes.
    static inline engine::Global<int> maxRoundCount{[] { return -1; }};
    static inline engine::Global<int> currentRoundCount;

    /// Below 1: no limit.
    static void resetRoundCount(int roundCount);
    static bool IsAllRoundOver();

    // What the host asks of a game.

    void OnCreated() override { Initialize(); }
    virtual void Initialize();
    void OnFrame() override;
    virtual void SetupGame(const MatchInfo& gameInfo) = 0;
    virtual void StartGamePlay(const std::vector<std::string>& activeUserIds) = 0;
    virtual void CleanUp(bool matchMakingFailed) = 0;
    virtual void MuteStatus(bool isMuted) = 0;
    virtual int CalculateScore(const std::string& userId) = 0;
    virtual void OnNewMatchClicked() = 0;
    virtual void GameLoaded(const PellmarGameData& gameData) { (void)gameData; }
    virtual GameArchetype GetGameArchetype() const { return GameArchetype::Generic; }
    virtual void PauseGame() {}
    virtual void ResumeGame() {}
    virtual void EvaluateScore();
    virtual std::optional<std::map<std::string, int>> GetUserIdToRankMap() { return std::nullopt; }
    void OnGamePlayEventFromPellmar(const GamePlayEvent& event) override { (void)event; }
    virtual void LoadTutorial(const TutorialInfo& tutorialInfo) { (void)tutorialInfo; }
    virtual void OnGameResultMessageReceived() {}
    virtual void UnloadGame() {}
    virtual void SetUpInitialGameSettings() {}
    virtual void UpdatePingDetail(int pingValue, bool isLocalPlayerPing, int totalPingRequests);
    virtual void onPlayerAbandoned(const std::string& userId) { (void)userId; }
    virtual void OnResultScreenShown() {}

    void GameLoadComplete(const PellmarGameData& data);
    void Restart(const MatchInfo& gameInfo);
    IRemoteEventBasedGameManager* getRemoteEventBasedGameManager() const;

    // What a game reports.

    virtual void OnRestartCompletion();
    virtual void NotifyLogging(const std::string& log, bool forced);
    virtual void ShowResultScreen();
    void OnUpdateScore(int score);
    void OnUpdateScoreAsync(int score);
    void OnUpdateBotScore(const std::string& userId, int score);
    void OnBotGamePlayEnded(const std::string& userId, int score);
    void OnMatchFailed();
    void OnDisconnected();
    void OnTutorialLoaded();
    void OnTutorialLoadFailed();
    void OnTutorialSkipped();
    void OnTutorialCompleted();
    void OnTutorialAction(bool correctAction, int viewNum);
    void OnTutorialNextStep(int viewNum);
    void OnCustomDataUpdate(const std::string& data);
    void OnGamePlayEvent(const std::string& data);
    /// Counts one round.
    void OnGamePlayStarted(const std::string& payload);
    /// The end of play, with its statistics. The host relies on getting them before the end itself.
    void OnGamePlayEnded(bool sendState, std::vector<int> stats, std::vector<int> bullsEyeScore,
                         const std::vector<std::string>& adaptiveBotIdList);
    void OnPlayersStateUpdated(const EmbeddedGameSummary& summary);
    void OnPlayersStateUpdated();
    EmbeddedGameSummary GetPlayersState(EndTrigger endTrigger);

    static int ConvertRankToScore(int rank, int totalPlayers) { return totalPlayers - rank + 1; }

    // Of each round played, for the match analytics.

    void AddPlayedRoundTime(double ms) { TimeOfEachRoundPlayed.push_back(ms); }
    void AddScoreOfPlayedRound(int score) { ScoresOfEachRoundPlayed.push_back(score); }
    void AddLostReasonOfPlayedRound(std::string reason) { LostReasonsOfPlayedRound.push_back(std::move(reason)); }
    void AddBallsOfPlayedRound(int balls) { BallsOfPlayedRound.push_back(balls); }
    void AddRoundResult(bool won) { RoundResults.push_back(won); }
    void ResetRoundBasedData();

    std::vector<double> TimeOfEachRoundPlayed;
    std::vector<int> ScoresOfEachRoundPlayed;
    std::vector<std::string> LostReasonsOfPlayedRound;
    std::vector<int> BallsOfPlayedRound;
    std::vector<bool> RoundResults;

    std::vector<int> PlayerStats;
    std::vector<int> BullsEyeScore;

protected:
    /// A game with such an archetype must build its manager.
    virtual std::shared_ptr<INonGameSpecificCommandHandler> createRemoteEventBasedGameManager();
    virtual std::shared_ptr<INonGameSpecificCommandHandler> createGenericGameManager();

    std::shared_ptr<INonGameSpecificCommandHandler> remoteGameManager;

private:
    std::shared_ptr<INonGameSpecificCommandHandler> BuildManager();

    float frameTimes_ = 0;
    int lastFireSec_ = 0;
};

}
