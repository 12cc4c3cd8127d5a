#pragma once

#include "game/battle/gameplay/data/GamePlayUpdate.h"

namespace battle {

/// The step that uses the embedded game now. It overrides what it wants to hear.
class IEmbeddedGameStateListener {
public:
    virtual ~IEmbeddedGameStateListener() = default;
    virtual void OnGameRoundStarted() {}
    /// Without a score when the time decides.
    virtual void OnGameRoundEnded(std::optional<int32_t> /*score*/, const PlayerStats&, const AdaptiveBotIds&) {}
    virtual void OnScoreUpdated(int32_t /*score*/) {}
    virtual void OnScoreUpdated(const std::string& /*eventUpdatePayload*/) {}
    virtual void OnGameStateUpdated(const GamePlayUpdate&) {}
    virtual void OnGamePlayStarted(const std::string& /*eventUpdatePayload*/) {}
    /// From a game that keeps its own time.
    virtual void OnGameEndedWithScore(std::optional<int32_t> /*score*/, const PlayerStats&, const AdaptiveBotIds&) {}
    virtual void OnGameTutorialUpdate(TutorialUpdate) {}
};

}
