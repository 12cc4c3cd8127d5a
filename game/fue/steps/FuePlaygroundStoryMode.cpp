/*
 * Wants its step shown once the lobby is ready and there are story chapters.
 */
#include "game/fue/steps/FuePlaygroundStoryMode.h"

#include "game/fue/steps/Conditions.h"
#include "game/story/StoryMissionService.h"

namespace fue {

bool FuePlaygroundStoryMode::IsWanted() {
    return IsLobbyReady() && story::StoryMissionService::Instance()->HasChapters();
}

}
