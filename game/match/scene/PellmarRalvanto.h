#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/event/Query.h"
#include "game/common/gameInteraction/PellmarGame.h"
#include "game/match/scene/RalvantoGameSpecificData.h"

namespace engine {
struct AnimatorController;
}

namespace match {

/// The match as the host shell knows it: turns a `MatchInfo` into a match of the right kind, and reports when it can
/// begin, how it goes and how it ended.
class PellmarRalvanto : public gameInteraction::PellmarGame {
public:
    /// The host has shown who plays against whom; no match begins before. The host also takes it back.
    static inline engine::Global<bool> MatchmakingRevealComplete;
    static constexpr uint8_t maxServeTimeouts = 4;
    /// Against a bot: a minute and a half, so he may lay his phone aside for a minute.
    static constexpr uint8_t maxServeTimeoutsOfNewPlayer = 8;

    /// The settings of the current story stage, answered by the story.
    static inline engine::Global<engine::Query<RalvantoGameSpecificData>> CurrentStoryStage;

    void SetupGame(const gameInteraction::MatchInfo& gameInfo) override;
    void StartGamePlay(const std::vector<std::string>& activeUserIds) override;
    void CleanUp(bool matchMakingFailed) override;
    void MuteStatus(bool) override {}
    int CalculateScore(const std::string& userId) override;
    void OnNewMatchClicked() override;
    void GameLoaded(const gameInteraction::PellmarGameData& gameData) override;
    void LoadTutorial(const gameInteraction::TutorialInfo& tutorialInfo) override;
    void OnGameResultMessageReceived() override { ShowResultScreen(); }
    void UpdatePingDetail(int pingValue, bool isLocalPlayerPing, int totalPingRequests) override;
    void onPlayerAbandoned(const std::string& userId) override;
    void OnResultScreenShown() override;
    void OnDestroyed() override;

    /// The two scores that an asynchronous match packs into one number: "8 - 6".
    static std::string GetDecodedScore(std::optional<int> score);
    /// The clip for a champ's "Moves" trait; empty when there is none.
    static std::string GetNFTAnimationName(const std::string& attributeData);
    /// 4 seconds for a clip that the controller doesn't have.
    static float GetAnimationLength(const engine::AnimatorController* animController, const std::string& animState);
    /// Of the champ that a bot of this level plays.
    static std::string BotPictureUrl(int level);

private:
    enum class Kind { Networked, Local };

    void ReadSettings(const gameInteraction::MatchInfo& gameInfo);
    Kind StartMatch(const gameInteraction::MatchInfo& gameInfo);
    engine::Routine ReportReady(Kind kind);
    engine::Routine StartTutorial();
    engine::Routine ReportTutorial();
    void BeginSetup();
    void GameReady();

    bool gameReady_ = false;
    /// Of the match or tutorial that was asked for last.
    engine::Running setup_;
    std::optional<RalvantoGameSpecificData> gameSpecificData_;
};

}
