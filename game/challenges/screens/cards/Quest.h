#pragma once

#include <optional>

#include "engine/data/Enum.h"
#include "game/challenges/flow/QuestRules.h"

namespace challenges {

ENUM(QuestCardState, YetToDisplay, DisabledState, EnabledState, CompleteState, ExpiredState)

/// A quest with the player's progress in it, as they were when a screen was built.
struct Quest {
    gameContent::ChallengeList data;
    /// None before the server has one.
    std::optional<UserChallengeDetailsDto> progress;

    int LevelCount() const { return static_cast<int>(data.challengeLevelsList.size()); }
    int ClaimedLevels() const { return progress ? progress->lastRedeemedLevel : 0; }
    bool IsClaimable() const { return progress && challenges::IsClaimable(*progress); }
    bool IsAllClaimed() const { return progress && progress->lastRedeemedLevel >= LevelCount(); }
    /// The next one to claim, or the last; one without target and rewards when the quest has no levels.
    const gameContent::ChallengeLevelsList& CurrentLevel() const;
    /// With the target of that level.
    std::string Description() const;
    /// Resolves the first "[match, matches]".
    static std::string FormatStringForSingularPluralWords(const std::string& inputString, int actualValue);

    // Seconds of the server's clock. What the quest leaves open is the season's.
    int64_t StartTime() const;
    int64_t VisibleTime() const { return StartTime() - data.extraTimeBeforeStart.value_or(0); }
    int64_t EndTime() const;
};

}
