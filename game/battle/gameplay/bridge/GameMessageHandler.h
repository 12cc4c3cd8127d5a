/*
 * Joins two directions in one object. Commands are mostly one-line calls that Ask forwards to the
 * registered PellmarGame, while reports are overrides that the game calls and that the source file
 * turns into states. A game has to register before commands reach it, and a handler has to be set
 * before states reach anyone.
 */
#pragma once

#include "game/battle/gameplay/data/GamePlayUpdate.h"
#include "game/common/gameInteraction/IGamePlayEventListener.h"
#include "game/common/gameInteraction/IPellmarGameMessageListener.h"
#include "game/common/gameInteraction/PellmarGame.h"
#include "game/common/lifetime/ComponentSingleton.h"

namespace gameContent {
struct GameData;
struct PlatformAssetData;
}

namespace battle {
// A Ref member needs only the declaration. Code that calls a handler has to include its full
// header.
class EmbeddedGameDownloadHandler;
class EmbeddedGameHandler;
}

namespace gameInteraction {

/// The host's end of the line to the embedded game, for the whole run of the app. It passes commands to the game, and
/// what the game and its loader report to the handlers that were registered last.
class GameMessageHandler : public ComponentSingleton<GameMessageHandler>, public IPellmarGameMessageListener {
public:
    // Set from outside. Each of the two may be null, and its states are then dropped and not kept
    // for a later handler.
    Ref<battle::EmbeddedGameHandler> embeddedGameHandler;
    Ref<battle::EmbeddedGameDownloadHandler> gameDownloadHandler;

    /// A state without a scene concerns every game.
    static bool IsSameScene(const IPellmarGameState& state, const gameContent::GameData& game);

    // Commands. All but the first two need a game, and do nothing without one.

    void DownloadGame(const gameContent::PlatformAssetData& asset);
    void InitGame(const gameContent::PlatformAssetData& assetData);
    void RestartGame(const MatchInfo& gameSummary) { Ask(&PellmarGame::Restart, gameSummary); }
    // The empty list is spelled out because default arguments don't apply to a call through a
    // member pointer.
    void StartGamePlay() { Ask(&PellmarGame::StartGamePlay, std::vector<std::string>()); }
    void PauseGame() { Ask(&PellmarGame::PauseGame); }
    void ResumeGame() { Ask(&PellmarGame::ResumeGame); }
    void UpdateMuteStatus(bool muted) { Ask(&PellmarGame::MuteStatus, muted); }
    // Returns nothing: the score comes back as a report, through OnUpdateScoreAsync and the
    // scoreAsync state.
    void EvaluateScore() { Ask(&PellmarGame::EvaluateScore); }
    void UnloadGame() { Ask(&PellmarGame::UnloadGame); }
    void CleanUp(bool matchMakingFailed) { Ask(&PellmarGame::CleanUp, matchMakingFailed); }
    // Goes to gamePlayEventListener and not through Ask, since the receiver of events can be
    // another object than the game.
    void UpdateGamePlayEvent(const GamePlayEvent& event);
    void LoadTutorial(const TutorialInfo& tutorialInfo) { Ask(&PellmarGame::LoadTutorial, tutorialInfo); }
    // Named apart from OnResultScreenShown below, which is a report with an empty body. Calling
    // that one would tell the game nothing.
    void TellResultScreenShown() { Ask(&PellmarGame::OnResultScreenShown); }
    void OnNewMatchClicked() { Ask(&PellmarGame::OnNewMatchClicked); }
    void onPlayerAbandoned(const std::string& userId) { Ask(&PellmarGame::onPlayerAbandoned, userId); }
    void UpdatePingDetail(int pingValue, bool isLocalPlayerPing, int totalPingRequests) {
        Ask(&PellmarGame::UpdatePingDetail, pingValue, isLocalPlayerPing, totalPingRequests);
    }

    // Reports.

    void OnGameStateUpdated(std::shared_ptr<const IPellmarGameState> state) override;
    void RegisterPellmarGame(Ref<PellmarGame> game) override;
    void RegisterGamePlayEventListener(Ref<IGamePlayEventListener> listener) override;
    void OnUpdateScore(int score) override;
    void OnUpdateScoreAsync(int score) override;
    void OnUpdateBotScore(const std::string& userId, int score) override;
    void OnBotGamePlayEnded(const std::string& userId, int score) override;
    void OnRestartCompletion() override;
    void OnMatchFailed() override;
    void OnDisconnected() override;
    void NotifyLogging(const std::string& log, bool forced) override;
    void OnGamePlayStarted(const std::string& payload) override;
    void OnPlayerStatsRecieved(const std::vector<int>& stats, const std::vector<std::string>& botIds) override;
    void OnGamePlayEnded(int score) override;
    void OnPlayerStateUpdated(const EmbeddedGameSummary& summary) override;
    void ShowResultScreen() override;
    void OnTutorialLoaded() override;
    void OnTutorialLoadFailed() override;
    void OnTutorialCompleted() override;
    void OnTutorialSkipped() override;
    // This report and the next end here: no state is made, so no handler hears of them.
    void OnTutorialAction(bool, int) override {}
    void OnTutorialNextStep(int) override {}
    void OnCustomDataUpdate(const std::string& data) override;
    void OnGamePlayEvent(const std::string& data) override;
    void OnResultScreenShown() override {}

protected:
    void Init() override;

private:
    // Calls the given method on the game if there is one: Ask(&PellmarGame::MuteStatus, true)
    // becomes game->MuteStatus(true). A command without a game is lost, not queued, so a caller
    // who needs its effect has to repeat it once a game has registered.
    template <class Command, class... Args>
    void Ask(Command command, const Args&... args) {
        if (PellmarGame* game = pellmarGame.Get()) (game->*command)(args...);
    }
    void RouteToDownload(battle::EmbeddedGameDownloadHandler& handler, const IPellmarGameState& state);
    void RouteToGame(battle::EmbeddedGameHandler& handler, const IPellmarGameState& state);

    Ref<PellmarGame> pellmarGame;
    // The same object as pellmarGame after RegisterPellmarGame, until another listener registers.
    Ref<IGamePlayEventListener> gamePlayEventListener;
    // Both are kept from OnPlayerStatsRecieved until the end state is routed, and stay empty
    // before the first report.
    battle::PlayerStats playerStats;
    battle::AdaptiveBotIds adaptiveBotIds;
};

}
