/*
 * Collects the address, query, headers and privacy of a call; the steps return the same object, so
 * they chain until Get or Post sends the result. Purchases share one map from wish to request id
 * across calls. Paying enters an id there, and the handler made by Settling removes it once the
 * answer is final.
 */
#include "game/api/UserCall.h"

#include "engine/crypto/SecureRandom.h"
#include "game/api/AppModule.h"
#include "game/authentication/UserService.h"
#include "game/core/abtest/EconomyTest.h"
#include "game/core/device/DeviceUtils.h"

namespace api {

namespace {

/// The request ids of purchases whose end isn't known, by the wish.
Global<std::map<std::string, std::string>> unsettled;

}

UserCall::UserCall(std::string_view service, std::string_view endpoint, std::string source)
    : url_(AppModule::GetBaseAPIUrl(fmt::format("{}/apps/{}/users/{}/{}", service, AppModule::GetAppId(),
                                                authentication::UserService::GetUserId(), endpoint))),
      source_(std::move(source)) {}

UserCall& UserCall::With(std::string key, Text value) {
    query_.emplace_back(std::move(key), std::move(value));
    return *this;
}

UserCall& UserCall::With(const QueryUtil::Pairs& pairs) {
    query_.insert(query_.end(), pairs.begin(), pairs.end());
    return *this;
}

UserCall& UserCall::WithHeader(const std::string& name, std::string value) {
    headers_[name] = std::move(value);
    return *this;
}

UserCall& UserCall::WithPlatform() { return With("platform", DeviceUtils::GetPlatformCode()); }

UserCall& UserCall::Paying(std::string wish) {
    // A new wish gets an empty entry here, which the next line fills; a wish still open finds its
    // earlier id.
    std::string& requestId = (*unsettled)[wish];
    if (requestId.empty()) requestId = NewGuid();
    wish_ = std::move(wish);
    return With("requestId", requestId);
}

UserCall::Callback UserCall::Settling(Callback onAnswer) const {
    if (wish_.empty()) return onAnswer;
    // Captures the wish by value, because the UserCall is often a temporary that is gone before
    // the answer comes.
    return [wish = wish_, onAnswer = std::move(onAnswer)](const NetworkResponse& response) {
        // A 200 or 400 ends the purchase, so the same wish later gets a new id. A 500, a 401 or no
        // answer keeps the id for the next try.
        if (response.IsSettled()) unsettled->erase(wish);
        if (onAnswer) onAnswer(response);
    };
}

UserCall& UserCall::Sensitive() {
    privacy_ = Privacy::Sensitive;
    return *this;
}

// With lowest 2, variant 1 adds nothing and variant 3 adds abTestVariantNo=3.
UserCall& UserCall::WithEconomyVariant(int lowest) {
    std::optional<int> variant = EconomyTest::VariantNo();
    return variant && *variant >= lowest ? With("abTestVariantNo", std::to_string(*variant)) : *this;
}

}
