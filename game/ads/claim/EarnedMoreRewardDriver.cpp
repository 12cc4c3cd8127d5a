/*
 * Posts to the server's free-claim endpoints and leaves the answer in `NetworkResponse`, which the
 * caller reads after awaiting the routine. The path names the app, the user, the platform and the
 * country; fetching and claiming differ in its last part alone.
 */
#include "game/ads/claim/EarnedMoreRewardDriver.h"

#include "game/api/AppModule.h"
#include "game/api/NetworkManager.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceUtils.h"

namespace ads {

// Taken by value, since a coroutine keeps its own copy of such a parameter, while a reference
// could outlive the caller's string.
Routine EarnedMoreRewardDriver::Call(std::string endpoint) {
    std::string path = fmt::format("wallet/apps/{}/users/{}/platform/{}/country/{}/{}", api::AppModule::GetAppId(),
                                   authentication::UserService::GetUserId().Str(), DeviceUtils::GetPlatformCode(),
                                   authentication::UserService::GetUserCountryCode(), endpoint);
    co_await api::NetworkManager::Instance->StartWebRequest(
        api::AppModule::GetBaseAPIUrl(path), api::WebRequestMethod::POST, nullptr,
        WhileAlive(this, &EarnedMoreRewardDriver::OnResponseCompleted), {}, Constant::API_SOURCE_EARN_MORE);
}

}
