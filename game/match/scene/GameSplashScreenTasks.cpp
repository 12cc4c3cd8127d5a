/*
 * Chooses the start-up tasks that matches depend on, split into those that block and those that
 * don't.
 */
#include "game/match/scene/GameSplashScreenTasks.h"

#include "game/authentication/UserService.h"
#include "game/core/startup/AudioLoaderTask.h"
#include "game/gear/GearInfoFetchTask.h"
#include "game/match/scene/CharacterPreloader.h"
#include "game/match/scene/RalvantoCharacterInfoFetchTask.h"

namespace match {

splash::BackgroundTasks GameSplashScreenTasks::GetBlockingTasks() {
    splash::BackgroundTasks tasks{std::make_shared<gear::GearInfoFetchTask>()};
    // Decided at the time of this call: if MayPlay is false, only the gear info is fetched.
    if (authentication::UserService::MayPlay()) tasks.push_back(std::make_shared<RalvantoCharacterInfoFetchTask>());
    return tasks;
}

splash::BackgroundTasks GameSplashScreenTasks::GetNonBlockingTasks() {
    return {std::make_shared<CharacterPreloader>(), std::make_shared<splash::AudioLoaderTask>()};
}

}
