/*
 * Reports success once the player may play or the onboarding has loaded, and waits in Execute
 * itself until then.
 */
#include "game/splash/tasks/MainMenuAdvancedloadTask.h"

#include "game/authentication/UserService.h"
#include "game/common/logging/LogUtil.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/onboarding/controller/OnBoardingController.h"

namespace splash {

Routine MainMenuAdvancedloadTask::Execute(Completion OnComplete) {
    Completion done = Timed(OnComplete);
    // Shared, because the load callback and the waiting condition each hold a copy of the pointer
    // and have to see the same flag.
    auto isReady = std::make_shared<bool>(authentication::UserService::MayPlay());
    if (*isReady) {
        FirebaseManager::Instance()->SetUserID(authentication::UserService::GetUserId());
        LogUtil::Instance()->SendLog("MainMenuAdvancedloadTask::User Logged In");
    } else {
        onboarding::OnBoardingController::Instance()->Load([isReady](bool loaded) { *isReady = loaded; });
    }
    // Holds at once for a player who may play.
    co_await Until([isReady] { return *isReady; });
    done(true);
}

}
