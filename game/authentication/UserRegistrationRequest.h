#pragma once

#include <cstdint>

#include "engine/data/Enum.h"
#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace authentication {

/// How a player proves who they are.
ENUM(SignupMediumType, NO_OTP, GUEST, FIREBASE_PHONE_OTP, ZANDOR_PHONE_OTP, FACEBOOK, GOOGLE, FIREBASE_APPLE, PHONE_OTP)

/// What a sign-in tells the server. It holds credentials: never log it.
struct UserRegistrationRequest {
    Text signupMediumType;
    Text countryIsoCode;
    /// The proof: a code, an identity token or the device's credential.
    Text authToken;
    Text appId;
    /// What is proved: a phone number, an e-mail address or the device's id.
    Text signupMediumId;
    Text signupMediumData;
    Text languageCode;
    int32_t deviceId = 0;
    /// "sms" or "call"
    Text otpMethod;
    /// The session key, wrapped for the server.
    Text key;
    Text keyId;
    Text appVersion;
    Text platform;
    /// The device's credential, by which the server finds the guest who has played here.
    Text mainGuestAuthToken;
};
RECORD(UserRegistrationRequest, signupMediumType, countryIsoCode, authToken, appId, signupMediumId, signupMediumData,
       languageCode, deviceId, otpMethod, key, keyId, appVersion, platform, mainGuestAuthToken)

}
