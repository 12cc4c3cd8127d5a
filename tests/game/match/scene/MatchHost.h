#pragma once

#include "game/common/gameInteraction/MatchInfo.h"
#include "game/common/gameInteraction/NullPellmarGameMessageListener.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/MatchStatistics.h"
#include "game/match/scene/PellmarRalvanto.h"
#include "tests/support/TestApp.h"

/// Writes down what the match reports, and lets it begin when it is ready.
class RecordingHost : public engine::Component, public gameInteraction::NullPellmarGameMessageListener {
public:
    bool startsAtOnce = true;
    bool isReady = false, hasFailed = false, ended = false, wantsResult = false;
    std::vector<int> stats;
    std::optional<gameInteraction::EmbeddedGameSummary> summary;

    void OnCreated() override;
    void OnRestartCompletion() override;
    void OnTutorialLoaded() override { isReady = true; }
    void OnMatchFailed() override { hasFailed = true; }
    void ShowResultScreen() override { wantsResult = true; }
    void OnPlayerStatsRecieved(const std::vector<int>& values, const std::vector<std::string>&) override {
        stats = values;
    }
    void OnPlayerStateUpdated(const gameInteraction::EmbeddedGameSummary& players) override { summary = players; }
    void OnGamePlayEnded(int) override { ended = true; }
};

/// A phone with the match scene open, before a match against a bot.
struct MatchHost {
    engine::TestApp app;
    engine::Ref<RecordingHost> host;
    gameInteraction::MatchInfo match;

    explicit MatchHost(uint64_t seed = 1, const std::string& content = "content");
    /// Hands the match to the game.
    void Start();
    /// The same, until the player may serve.
    void StartPlay();
    match::GameManager& Scene() const { return **match::GameManager::Instance; }
};
