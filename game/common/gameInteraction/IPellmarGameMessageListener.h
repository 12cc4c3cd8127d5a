/*
 * Declares the calls by which a running game reports to its host, on top of the state updates
 * inherited from the base interface. PellmarGame makes most of them through methods of the same
 * names. The calls return nothing, so a game can't learn from them whether a report was acted on.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/object/Ref.h"
#include "game/common/gameInteraction/IPellmarGameState.h"

namespace gameInteraction {

// Named just as arguments of Ref here, so declarations are enough.
class IGamePlayEventListener;
class PellmarGame;

/// The host as a game sees it: everything that a game reports arrives here.
class IPellmarGameMessageListener : public IPellmarGameStateListener {
public:
    // PellmarGame::Initialize calls this before it builds its remote manager.
    virtual void RegisterPellmarGame(engine::Ref<PellmarGame> game) = 0;
    virtual void RegisterGamePlayEventListener(engine::Ref<IGamePlayEventListener> listener) = 0;
    virtual void OnUpdateScore(int score) = 0;
    /// A score that was asked for.
    virtual void OnUpdateScoreAsync(int score) = 0;
    virtual void OnUpdateBotScore(const std::string& userId, int score) = 0;
    virtual void OnBotGamePlayEnded(const std::string& userId, int score) = 0;
    virtual void OnRestartCompletion() = 0;
    virtual void OnMatchFailed() = 0;
    virtual void OnDisconnected() = 0;
    /// Forced lines pass any filter.
    virtual void NotifyLogging(const std::string& log, bool forced) = 0;
    // PellmarGame has already counted the new round when this arrives.
    virtual void OnGamePlayStarted(const std::string& payload) = 0;
    // Comes right before OnGamePlayEnded when PellmarGame ends play.
    virtual void OnPlayerStatsRecieved(const std::vector<int>& stats,
                                       const std::vector<std::string>& adaptiveBotIds) = 0;
    virtual void OnGamePlayEnded(int score) = 0;
    // At the end of play this comes before the stats, and not in single player mode.
    virtual void OnPlayerStateUpdated(const EmbeddedGameSummary& summary) = 0;
    virtual void ShowResultScreen() = 0;
    virtual void OnTutorialLoaded() = 0;
    virtual void OnTutorialLoadFailed() = 0;
    virtual void OnTutorialCompleted() = 0;
    virtual void OnTutorialSkipped() = 0;
    virtual void OnTutorialAction(bool correctAction, int viewNum) = 0;
    virtual void OnTutorialNextStep(int viewNum) = 0;
    virtual void OnCustomDataUpdate(const std::string& data) = 0;
    /// To relay to the other players.
    virtual void OnGamePlayEvent(const std::string& data) = 0;
    virtual void OnResultScreenShown() = 0;
};

}
