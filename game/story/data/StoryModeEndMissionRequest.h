/*
 * Holds the body of the call that reports a finished story match, with the names under which its
 * members are recorded. The constructor with arguments fills the result, the champ, the point
 * calculation and the event id; the remaining members keep their defaults unless a caller sets
 * them.
 */
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "game/Game.h"
#include "game/authentication/CharacterMicroData.h"

namespace story {

/// What the champ's points are computed from.
struct StoryModeCpCalculationDto {
    // The request's constructor sets these by position; swapping two of the integers would still
    // compile and mix up their values.
    int32_t CpMultiplier = 0, SpFromEventMultiplier = 0, GameSessionDurationInSecs = 0;
    bool GameAbandoned = false;
};
RECORD(StoryModeCpCalculationDto, (CpMultiplier, "cpMultiplier"), (SpFromEventMultiplier, "spFromEventMultiplier"),
       (GameSessionDurationInSecs, "gameSessionDurationInSecs"), (GameAbandoned, "gameAbandoned"))

struct FueStats {
    int32_t Score = 0, Moves = 0, TimeTaken = 0, WinStatus = 0;
};
RECORD(FueStats, (Score, "score"), (Moves, "moves"), (TimeTaken, "timeTaken"), (WinStatus, "winStatus"))

/// Tells the server how a stage's match has ended.
struct StoryModeEndMissionRequest {
    using Scores = std::optional<std::vector<int32_t>>;

    // The key from the answer to the start call, which ties this report to its match.
    Text StageGameKey;
    /// 1 for a win, else 0.
    int32_t WinStatus = 0;
    /// The statistics of the match.
    Scores UserSecondaryScores;
    int32_t PrimaryScore = 0;
    // The constructor leaves this false, whatever the stage's rewards.
    bool RewardsPresent = false;
    // Shared with the user's own model, not copied; null when nobody is signed in.
    std::shared_ptr<character::CharacterMicroData> CharacterModel;
    // The type is written with its namespace because the member bears the same name.
    story::StoryModeCpCalculationDto StoryModeCpCalculationDto;
    // Left at 0 by the constructor, which puts the match's duration into StoryModeCpCalculationDto
    // instead.
    int32_t TimeTaken = 0, MovesTaken = 0;
    std::optional<story::FueStats> FueStats;
    Text EventIdBiString;

    // Has to be asked for, since the constructor below would otherwise suppress it.
    StoryModeEndMissionRequest() = default;
    /// Of the signed-in user and the current stage.
    StoryModeEndMissionRequest(Text stageGameKey, int32_t winStatus, int32_t primaryScore, Scores userSecondaryScores,
                               int32_t gameSessionDurationInSecs, bool gameAbandoned);
};
RECORD(StoryModeEndMissionRequest, (StageGameKey, "stageGameKey"), (WinStatus, "winStatus"),
       (UserSecondaryScores, "userSecondaryScores"), (PrimaryScore, "primaryScore"), (RewardsPresent, "rewardsPresent"),
       (CharacterModel, "characterModel"), (StoryModeCpCalculationDto, "storyModeCpCalculationDto"),
       (TimeTaken, "timeTaken"), (MovesTaken, "movesTaken"), (FueStats, "fueStats"),
       (EventIdBiString, "eventIdBiString"))

}
