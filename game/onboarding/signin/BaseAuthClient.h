#pragma once

#include "engine/object/Ref.h"
#include "game/core/platform/CloudAuth.h"
#include "game/onboarding/signin/IAuthenticationClient.h"

namespace authentication {

class AuthenticationManager;

/// What both clients do alike: the request of a sign-in, and the roads that need no code.
class BaseAuthClient : public IAuthenticationClient, public Object {
public:
    explicit BaseAuthClient(Ref<AuthenticationManager> manager) : manager_(std::move(manager)) {}

    void VerifyUserServerNoOtp(const std::string& phone, const std::string& country,
                               const std::string& language) override;
    void SignInUserAsGuest(const std::string& country, const std::string& language) override;
    void StartPhoneNumberVerification(const std::string& phone, const std::string& country,
                                      const std::string& language) override;
    bool ShouldSendOtpByCall() const override { return false; }
    void AuthAppleLoginWithFirebase(const AppleCredential& credential, const std::string& rawNonce,
                                    const std::string& country, const std::string& language) override;

protected:
    void AuthenticateUser(const std::string& authToken, const std::string& mediumId, const std::string& countryIsoCode,
                          const std::string& languageCode, const std::string& signupMedium);
    /// Signs in with the identity token of a user whom the cloud platform has let in.
    void AuthenticateCloudUser(const CloudAuth::User& user, const std::string& mediumId, const char* signupMedium);
    /// None while the cloud platform can't sign anybody in; the listener hears of that.
    std::shared_ptr<CloudAuth> RequireCloudAuth();
    static std::string OrEnglish(const std::string& language) { return language.empty() ? "en" : language; }

    Ref<AuthenticationManager> manager_;
    std::string countryCode_, languageCode_, phoneNumber_;

private:
    void OnAppleSignIn(const CloudAuth::SignInResult& result);
};

}
