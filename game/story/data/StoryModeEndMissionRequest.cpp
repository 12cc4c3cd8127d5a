/*
 * Fills the report of a finished match from the caller's results, the signed-in user and the story
 * service. The service must still be at the stage that was played, since multipliers and event id
 * are read from it here.
 */
#include "game/story/data/StoryModeEndMissionRequest.h"

#include "game/authentication/UserService.h"
#include "game/story/StoryMissionService.h"

namespace story {

StoryModeEndMissionRequest::StoryModeEndMissionRequest(Text stageGameKey, int32_t winStatus, int32_t primaryScore,
                                                       Scores userSecondaryScores, int32_t gameSessionDurationInSecs,
                                                       bool gameAbandoned)
    : StageGameKey(std::move(stageGameKey)),
      WinStatus(winStatus),
      UserSecondaryScores(std::move(userSecondaryScores)),
      PrimaryScore(primaryScore) {
    const StoryMissionService& service = *StoryMissionService::Instance();
    // Without a user the model stays null and the request is still made.
    if (auto user = authentication::UserService::RetrieveUser()) CharacterModel = user->characterModel;
    GameSpecificParams params = service.GetGameSpecificParams();
    // Filled by position, so the order must match the struct's members.
    StoryModeCpCalculationDto = {params.CpMultiplier, params.SpFromEventMultiplier, gameSessionDurationInSecs,
                                 gameAbandoned};
    EventIdBiString = service.GetStoryBiData()->GetEventId();
}

}
