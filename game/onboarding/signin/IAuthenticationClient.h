#pragma once

#include <functional>
#include <string>

#include "game/core/platform/AppleSignIn.h"

namespace authentication {

/// One way to have a one-time code sent and to sign in with it.
class IAuthenticationClient {
public:
    virtual ~IAuthenticationClient() = default;

    /// Tells whether the client is ready.
    virtual void Initialize(std::function<void(bool)> completion) = 0;
    virtual bool IsInitialsed() const = 0;
    virtual std::string GetAuthClientName() const = 0;
    virtual void VerifyUserServerNoOtp(const std::string& phone, const std::string& country,
                                       const std::string& language) = 0;
    virtual void SignInUserAsGuest(const std::string& country, const std::string& language) = 0;
    virtual void StartPhoneNumberVerification(const std::string& phone, const std::string& country,
                                              const std::string& language) = 0;
    /// The failure is for a code that is refused before our server sees it.
    virtual void VerifyPhoneNumberWithCode(const std::string& code, std::function<void()> onFailure) = 0;
    virtual void ResendVerificationCode(const std::string& phone, const std::string& country,
                                        const std::string& language) = 0;
    virtual bool ShouldSendOtpByCall() const = 0;
    virtual void ResetData() = 0;
    virtual void AuthAppleLoginWithFirebase(const AppleCredential& credential, const std::string& rawNonce,
                                            const std::string& country, const std::string& language) = 0;
};

}
