/*
 * Posts a referral code for one user and app, and holds the calling routine until the response has
 * been stored for NetworkResponse().
 */
#include "game/settings/invite/ReferralDriver.h"

#include "game/api/AppModule.h"
#include "game/api/UserCall.h"
#include "game/common/remoteconfig/Constant.h"

namespace settings {

Routine ReferralDriver::UpdateReferral(authentication::ReferralData body) {
    // Cleared before the post, or a second call would end at once with the first one's response.
    isAnswered_ = false;
    auto keep = WhileAlive(this, [this](const api::NetworkResponse& response) {
        response_ = response;
        isAnswered_ = true;
    });
    std::string path = Fill("user-management/users/{0}/apps/{1}/updateReferralCode", body.userId, body.appId);
    api::UserCall::At(api::AppModule::GetBaseAPIUrl(path), Constant::API_SOURCE_USER_MANAGEMENT).Post(keep, body);
    co_await Until([this] { return isAnswered_; });
}

}
