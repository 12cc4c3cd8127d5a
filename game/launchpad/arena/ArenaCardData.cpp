/*
 * Combines a challenge's fixed levels with the player's progress into the numbers that a card
 * shows, all kept within range.
 */
#include "game/launchpad/arena/ArenaCardData.h"

namespace launchpad {

void ArenaCardData::SetProgress(const gameContent::ChallengeList& challenge, Progress progress) {
    staticChallengeData = challenge;
    UpdateProgress(std::move(progress));
}

void ArenaCardData::UpdateProgress(Progress progress) {
    progressChallengeData = progress;
    const auto& levels = staticChallengeData.challengeLevelsList;
    totalLevel = static_cast<int32_t>(levels.size());
    // Counts from 0, so the number of completed levels is the index of the next. With 3 levels, 1
    // completed gives 1, and 3 completed stays at 2.
    currentLevel = std::clamp(progress ? progress->lastCompletedLevel : 0, 0, std::max(totalLevel - 1, 0));
    totalMatchCount = levels.empty() ? 0 : std::max(levels[currentLevel].parameter, 0);
    matchWon =
        static_cast<int32_t>(std::clamp<double>(progress ? progress->parameterProgressValue : 0, 0, totalMatchCount));
}

std::vector<gameContent::RewardsList> ArenaCardData::Rewards() const {
    // Without levels currentLevel is 0 too, which would be no valid index.
    if (totalLevel == 0) return {};
    return staticChallengeData.challengeLevelsList[currentLevel].rewardsList;
}

}
