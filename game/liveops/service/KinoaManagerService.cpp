/*
 * Posts a delivery's ids to the wallet call and turns the network's answer into an optional record
 * for the caller.
 */
#include "game/liveops/service/KinoaManagerService.h"

#include "game/api/UserCall.h"
#include "game/common/remoteconfig/Constant.h"

namespace liveops {

void KinoaManagerService::GetRewards(const KinoaInAppMessageBody& body, Callback callback) {
    auto onAnswer = [callback = std::move(callback)](const api::NetworkResponse& answer) {
        std::optional<KinoaInAppMessageResponseData> data;
        if (answer.isSuccess) TryReadJson(answer.data, data);
        // An empty callback is allowed; the rewards are requested all the same.
        if (callback) callback(data);
    };
    api::UserCall("wallet", "creditKinoaInAppMessageRewards", Constant::API_SOURCE_SHOP).Post(onAnswer, body);
}

}
