#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"
#include "game/authentication/UserRegistrationRequest.h"
#include "game/bi/StrellBiParameterConstants.h"
#include "game/core/platform/AppleSignIn.h"
#include "game/onboarding/signin/IAuthenticationEventListener.h"

namespace authentication {

struct AppUser;

/// The roads on which a player becomes a signed-in user. Its listener hears how each step ends.
class IAuthenticationManager {
public:
    using Callback = std::function<void(const api::NetworkResponse&)>;

    virtual ~IAuthenticationManager() = default;

    /// Tells whether the client of the current road is ready. Further tries end with the component, if there is one.
    virtual void InitializeAuthClient(Ref<Component> component, std::function<void(bool)> completion) = 0;
    virtual void StartPhoneNumberVerification(const std::string& phone, const std::string& country,
                                              const std::string& language) = 0;
    virtual void StartPhoneNumberVerificationWithoutOtp(const std::string& phone, const std::string& country,
                                                        const std::string& language) = 0;
    /// Codes are counted afresh.
    virtual void ResetAuthData() = 0;
    virtual void ResendVerificationCode(const std::string& phone, const std::string& country,
                                        const std::string& language, const StrParams& extraBiParams) = 0;
    virtual void VerifyPhoneNumberWithCode(const std::string& code) = 0;
    virtual void SignInUserAsGuest() = 0;
    virtual bool ShouldSendOtpByCall() const = 0;
    /// Makes the client of the current road anew.
    virtual void SetupAuthenticationClient() = 0;
    virtual void OnCodeSent(const Text& authType, const Text& phone) = 0;
    virtual void OnCodeRead(const std::string& code) = 0;
    virtual Ref<IAuthenticationEventListener> GetEventListener() const = 0;
    virtual void LoginOrRegisterUser(UserRegistrationRequest request) = 0;
    /// Runs the action, unless an entered code can still be tried with our own server.
    virtual void OnVerificationFailed(const std::function<void()>& action) = 0;
    virtual void SendOtpOnPhone(const std::string& phone, const std::string& locale) = 0;
    /// A failure has no answer.
    virtual void UserNameSuggestion(const Text& userId, const Text& firstName, const Text& lastName,
                                    std::function<void(const std::string&)> callback) = 0;
    /// Stores the user that the server answers with.
    virtual void UpdateUser(const Text& userId, const AppUser& appUser, Callback callback) = 0;
    virtual void StartAppleAuthentication(const AppleCredential& credential, const std::string& rawNonce,
                                          const std::string& country, const std::string& language) = 0;
    /// Codes come from our own server, not from the cloud platform.
    virtual bool IsUsingAlternateAuth() = 0;
    /// The last one that was sent.
    virtual const UserRegistrationRequest& GetUserRegistrationRequest() const = 0;
    virtual onboarding::OnBoardingBi& GetOnBoardingBi() const = 0;

    /// Who sends the codes, as analytics calls it.
    const char* GetOtpServiceName();
};

}
