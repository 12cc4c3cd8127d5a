#pragma once

#include "engine/scene/Component.h"
#include "game/common/gameInteraction/MatchInfo.h"
#include "game/common/gameInteraction/NullPellmarGameMessageListener.h"

/// The side of the app that hosts the match: it hands the game a match, lets it begin, and quits when it has heard how
/// it ended.
class HostShell : public engine::Component, public gameInteraction::NullPellmarGameMessageListener {
public:
    gameInteraction::MatchInfo match;
    /// Prints what it hears.
    bool tells = true;
    bool failed = false;

    void OnCreated() override;
    void OnStart() override;

    void OnRestartCompletion() override;
    void OnMatchFailed() override;
    void OnPlayerStatsRecieved(const std::vector<int>& stats, const std::vector<std::string>& adaptiveBotIds) override;
    void OnPlayerStateUpdated(const gameInteraction::EmbeddedGameSummary& summary) override;
    void OnGamePlayEnded(int score) override;
};
