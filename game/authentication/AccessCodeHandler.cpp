/*
 * Builds the calls about invite codes with UserCall and passes the answers on unread; the two that
 * carry codes, in the query or in the answer, are marked Sensitive, while the flag's call isn't.
 */
#include "game/authentication/AccessCodeHandler.h"

#include "game/api/UserCall.h"
#include "game/common/remoteconfig/Constant.h"

namespace onboarding {

namespace {

api::UserCall Call(std::string_view endpoint) {
    return {"user-management", endpoint, Constant::API_SOURCE_USER_MANAGEMENT};
}

}

void AccessCodeHandler::FetchAccessCodes(Callback callback) {
    Call("fetchAccessCodes").WithPlatform().Sensitive().Get(std::move(callback));
}

void AccessCodeHandler::FetchAccessCodeFlag(Callback callback) { Call("fetchAccessCodeFlag").Get(std::move(callback)); }

void AccessCodeHandler::ValidateAccessCode(const std::string& accessCode, Callback callback) {
    Call("validateAccessCode").With("accessCode", accessCode).WithPlatform().Sensitive().Post(std::move(callback));
}

}
