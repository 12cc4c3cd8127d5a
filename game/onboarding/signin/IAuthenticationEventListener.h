#pragma once

#include <exception>
#include <string>

#include "engine/data/Text.h"
#include "game/api/NetworkResponse.h"

namespace onboarding {
class OnBoardingBi;
}

namespace authentication {

/// Hears how the steps of a sign-in end.
class IAuthenticationEventListener {
public:
    virtual ~IAuthenticationEventListener() = default;

    virtual void OnAutoVerified(const std::string& code) = 0;
    virtual void OnCodeSent(const Text& authType, const Text& phone) = 0;
    /// From a message that the phone received.
    virtual void OnCodeRead(const std::string& code) = 0;
    /// The cloud platform couldn't send a code.
    virtual void OnAuthError(const std::string& message) = 0;
    virtual void OnWrongCodeEntered(bool expired) = 0;
    virtual void OnGenericValidationError(const std::exception& exception) = 0;
    virtual void OnGenericValidationError(const std::string& message) = 0;
    /// Our server couldn't send a code.
    virtual void SendOtpOnPhoneError(const api::NetworkResponse& response) = 0;
    /// What a successful answer brought is stored by now.
    virtual void OnLoginOrRegistrationComplete(const api::NetworkResponse& response) = 0;
    virtual onboarding::OnBoardingBi& GetOnBoardingBi() = 0;

    /// Where the attempt began and with which button, for analytics.
    Text triggerSource, triggerCta;
};

}
