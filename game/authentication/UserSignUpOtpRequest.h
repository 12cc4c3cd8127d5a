#pragma once

#include <cstdint>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace authentication {

/// Asks the server to send a one-time code to a phone.
struct UserSignUpOtpRequest {
    Text phone;
    /// "sms" or "call"
    Text otpMethod;
    Text locale;
    Text appId;
    Text platform;
    Text signupMedium;
    int32_t otpLength = 0;
};
RECORD(UserSignUpOtpRequest, phone, otpMethod, locale, appId, platform, signupMedium, otpLength)

}
