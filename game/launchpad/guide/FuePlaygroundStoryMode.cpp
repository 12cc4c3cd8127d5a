/*
 * Lets the story's button be pointed at once the lobby is ready and the story has chapters.
 */
#include "game/launchpad/guide/FuePlaygroundStoryMode.h"

#include "game/challenges/guide/Conditions.h"
#include "game/story/StoryMissionService.h"

namespace fue {

bool FuePlaygroundStoryMode::IsWanted() {
    return IsLobbyReady() && story::StoryMissionService::Instance()->HasChapters();
}

}
