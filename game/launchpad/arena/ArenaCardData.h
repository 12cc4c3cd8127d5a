#pragma once

#include "engine/animation/Gradient.h"
#include "engine/render/Sprite.h"
#include "game/challenges/data/UserChallengesResponseData.h"

namespace launchpad {

/// What one arena's card shows: its artwork, its challenge, and how far the player has come.
struct ArenaCardData {
    using Progress = std::optional<challenges::UserChallengeDetailsDto>;

    std::shared_ptr<Sprite> background, tourIcon;
    std::string tourName;
    /// Of the progress bar.
    Gradient effectGradient{.colorKeys = {{Color{0, 0, 0, 1}, 0}, {Color{1, 1, 1, 1}, 1}}};
    int32_t unlockXpLevel = 0, unlockUserLevel = 0;
    std::string nftPass;
    bool markForReedeemReward = false;

    int32_t eventId = 0;
    gameContent::ChallengeList staticChallengeData;
    Progress progressChallengeData;
    /// From 0. The last one stays when all are completed.
    int32_t currentLevel = 0;
    int32_t totalLevel = 0;
    /// The wins that the current level needs, and has.
    int32_t totalMatchCount = 0, matchWon = 0;
    int32_t matchLost = 0;

    void SetProgress(const gameContent::ChallengeList& challenge, Progress progress);
    void UpdateProgress(Progress progress);
    bool isProgressCompleted() const {
        return progressChallengeData && progressChallengeData->lastCompletedLevel >= totalLevel;
    }
    /// Of the current level.
    std::vector<gameContent::RewardsList> Rewards() const;
};

}
