/*
 * Hands the answer callback straight to the start-up hook for the fees and rewards of champs.
 */
#include "game/splash/tasks/LoggedInUserDataBackgroundFetchTask.h"

#include "game/core/startup/StartupHooks.h"

namespace splash {

void LoggedInUserDataBackgroundFetchTask::Fetch(std::function<void(int64_t)> onAnswer) {
    (*StartupHooks::FetchCharacterFeeRewardConfigs)(std::move(onAnswer));
}

}
