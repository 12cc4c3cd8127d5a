/*
 * Posts the purchase of a boost for the current user and app, and holds the calling routine until
 * the answer is there.
 */
#include "game/wallet_and_xp/boosters/BoosterDriver.h"

#include "game/api/AppModule.h"
#include "game/api/UserCall.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"

namespace wallet_and_xp {

Routine BoosterDriver::BuyBooster(BoosterData boosterData) {
    std::string path = fmt::format("wallet/users/{}/apps/{}/purchaseReward", authentication::UserService::GetUserId(),
                                   api::AppModule::GetAppId());
    // Shared with the callback, so the slot outlives this routine if the answer comes late. Empty
    // means still waiting; an answer that reports a failure ends the wait as well.
    auto answer = std::make_shared<std::optional<api::NetworkResponse>>();
    api::UserCall::At(api::AppModule::GetBaseAPIUrl(path), Constant::API_SOURCE_WALLET)
        .WithPlatform()
        .Paying("boost " + boosterData.rewardToPurchase.dailyRewardType.Str())
        .Post([answer](const api::NetworkResponse& response) { *answer = response; }, boosterData);
    co_await Until([answer] { return answer->has_value(); });
    NetworkResponse = **answer;
}

}
