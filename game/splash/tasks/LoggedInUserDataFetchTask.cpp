/*
 * Tells the tracking services who the player is, and then calls the start-up hooks one after
 * another without waiting for answers in between. Four of the calls carry onAnswer, the number
 * that FetchCount gives; the others run uncounted.
 */
#include "game/splash/tasks/LoggedInUserDataFetchTask.h"

#include "game/api/AppModule.h"
#include "game/authentication/UserService.h"
#include "game/bi/StrellBiIntegration.h"
#include "game/bi/attribution/UAEventsManager.h"
#include "game/core/configuration/Config.h"
#include "game/core/startup/StartupHooks.h"
#include "game/messaging/LSMessageService.h"

namespace splash {

using authentication::UserService;

// Whoever adds or removes a call with onAnswer has to change FetchCount too, or the task reports
// too early or not at all.
void LoggedInUserDataFetchTask::Fetch(std::function<void(int64_t)> onAnswer) {
    if (!UserService::IsRegisteredUser()) return;
    std::string userId = UserService::GetUserId();
    StrellBiIntegration::SetStrellUserId(userId);
    // Who signed in at an earlier start comes back now.
    if (!UAEventsManager::IsInitialized()) UAEventsManager::Instance()->Initialize();

    (*StartupHooks::FetchUser)();
    (*StartupHooks::FetchUserXpSummary)(onAnswer);
    (*StartupHooks::FetchUserStats)();
    (*StartupHooks::FetchUserWalletSummary)(onAnswer);
    UserService::SaveUserJsonLogicData();
    (*StartupHooks::FetchUserTrueSkill)(onAnswer);
    (*StartupHooks::FetchUserChallengeData)(onAnswer);
    messaging::LSMessageService::Instance()->Initialize(userId, api::AppModule::GetLSUrl(), *Config::IsReloading);
    (*StartupHooks::FetchStoryProgression)();
}

}
