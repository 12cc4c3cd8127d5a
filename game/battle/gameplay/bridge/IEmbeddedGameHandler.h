#pragma once

#include <functional>
#include <memory>

#include "engine/object/Ref.h"
#include "game/battle/gameplay/bridge/IEmbeddedGameStateListener.h"
#include "game/common/gameInteraction/MatchInfo.h"
#include "game/common/gameInteraction/TutorialInfo.h"

namespace gameContent {
struct GameData;
}

namespace battle {

/// The embedded game as the steps of a battle see it; one hands it on to the next. Of each kind of completion one can
/// be pending, and a second request meanwhile is refused.
class IEmbeddedGameHandler {
public:
    using Completion = std::function<void()>;
    using ScoreCompletion = std::function<void(int32_t)>;
    using PayloadCompletion = std::function<void(const std::string&)>;

    Ref<IEmbeddedGameStateListener> GameStateListener;
    std::shared_ptr<gameContent::GameData> Game;

    virtual ~IEmbeddedGameHandler() = default;
    void SetupListener(Ref<IEmbeddedGameStateListener> listener) { GameStateListener = listener; }
    void RemoveListeners() { GameStateListener = nullptr; }

    /// Opens the game's scene in place of all others. The completion runs first; the listener hears how it went.
    virtual void LoadGame(Completion gameEngineLoadedCompletion = nullptr) = 0;
    virtual void RestartGame(const std::optional<gameInteraction::MatchInfo>& gameSummary, Completion completion) = 0;
    virtual void StartGamePlay(Completion completion) = 0;
    virtual void UpdateGamePlayEvent(const gameInteraction::GamePlayEvent& event) = 0;
    virtual void PauseGame() = 0;
    virtual void ResumeGame() = 0;
    virtual void FetchScore(ScoreCompletion completion) = 0;
    virtual void FetchScore(PayloadCompletion completionWithPayload) = 0;
    virtual void UnloadGame() = 0;
    virtual void UpdateMuteStatus(bool muted) = 0;
    virtual void CleanupTheGame(bool matchMakingFailed) = 0;
    virtual void LoadTutorial(const gameInteraction::TutorialInfo& tutorialInfo) = 0;
    virtual std::string GetGameRoomName() const = 0;
    virtual void OnResultScreenShown() = 0;
    virtual void OnNewMatchClicked() = 0;
    virtual void UpdatePingDetail(int pingValue, bool isLocalPlayerPing, int totalPingRequests) = 0;
    virtual void onPlayerAbandoned(const std::string& userId) = 0;
};

}
