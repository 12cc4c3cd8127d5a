#pragma once

#include <optional>

#include "game/Game.h"

namespace story {

/// How far the player has come.
struct StoryModeUserProgression {
    /// The stage to play, by positions from 1; the first when absent.
    std::optional<int32_t> CurrentChapterId, CurrentStageLevel;
    /// The last stage whose reward was claimed, with its chapter's `Id`.
    std::optional<int32_t> LastRewardClaimChapterId, LastRewardClaimStageLevel;
    bool LastStageRewardClaimed = false;
    int32_t AttemptNo = 0;
    /// The stage to play is the last one, and has been won.
    bool LastChapterAndStageCompleted = false;
    int32_t WinCount = 0;
};
RECORD(StoryModeUserProgression, (CurrentChapterId, "currentChapterId"), (CurrentStageLevel, "currentStageLevel"),
       (LastRewardClaimChapterId, "lastRewardClaimChapterId"), (LastRewardClaimStageLevel, "lastRewardClaimStageLevel"),
       (LastStageRewardClaimed, "lastStageRewardClaimed"), (AttemptNo, "attemptNo"),
       (LastChapterAndStageCompleted, "lastChapterAndStageCompleted"), (WinCount, "winCount"))

}
