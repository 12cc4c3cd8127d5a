#pragma once

#include "game/common/gameInteraction/PellmarGame.h"

namespace gameContent {
struct GameData;
}

/// Stands in for the match: it notes what its host asks, and a test reports in its name.
///
///     auto game = FakeEmbeddedGame::Make();            // or Register(), for a host that opens the scene itself
///     ...                                              // the host restarts and starts it
///     game->Score("42", 3);
///     game->End();
class FakeEmbeddedGame : public gameInteraction::PellmarGame {
public:
    static constexpr const char* Scene = "FakeGame";

    /// The host's commands in their order: "Restart", "CleanUp true", "Ping 40 own".
    std::vector<std::string> commands;
    /// Off: a restart stays under way until the test says `OnRestartCompletion` or `OnMatchFailed`.
    bool restartsAtOnce = true;

    /// One that is loaded already.
    static engine::Ref<FakeEmbeddedGame> Make();
    /// Its scene, under this name; with "Match" it takes the place of the real game.
    static void Register(const std::string& scene = Scene);
    static engine::Ref<FakeEmbeddedGame> Current() { return (*instance).As<FakeEmbeddedGame>(); }
    /// A game of one round for two whose content is that scene, with 15 seconds for pauses and lost connections.
    static std::shared_ptr<gameContent::GameData> Data();

    /// Reports the player's own score or a bot's; a person's is only kept for the end.
    void Score(const std::string& userId, int score);
    /// The round is over.
    void End() { OnGamePlayEnded(true, {1, 2, 3}, {}, {"bold"}); }

    void SetupGame(const gameInteraction::MatchInfo& match) override;
    void StartGamePlay(const std::vector<std::string>& activeUserIds) override;
    void CleanUp(bool matchMakingFailed) override;
    void MuteStatus(bool isMuted) override { commands.push_back(isMuted ? "Mute" : "Unmute"); }
    int CalculateScore(const std::string& userId) override { return scores_[userId]; }
    void OnNewMatchClicked() override { commands.push_back("NewMatch"); }
    void PauseGame() override { commands.push_back("Pause"); }
    void ResumeGame() override { commands.push_back("Resume"); }
    void OnResultScreenShown() override { commands.push_back("ResultShown"); }
    void onPlayerAbandoned(const std::string& userId) override { commands.push_back("Abandoned " + userId); }
    void OnGamePlayEventFromPellmar(const gameInteraction::GamePlayEvent& event) override;
    void UpdatePingDetail(int pingValue, bool isLocalPlayerPing, int totalPingRequests) override;
    void LoadTutorial(const gameInteraction::TutorialInfo&) override { commands.push_back("Tutorial"); }

private:
    std::map<std::string, int> scores_;
};
