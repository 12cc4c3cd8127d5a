/*
 * Declares the client whose phone sign-in runs in two steps, a request for a code and its check,
 * with the state between them held in the object.
 */
#pragma once

#include "game/onboarding/signin/BaseAuthClient.h"

namespace authentication {

/// Codes that the cloud platform sends and checks. Our server then takes its word.
class FirebaseAuthClient : public BaseAuthClient {
public:
    using BaseAuthClient::BaseAuthClient;

    void Initialize(std::function<void(bool)> completion) override;
    bool IsInitialsed() const override;
    std::string GetAuthClientName() const override { return "firebase"; }
    void VerifyPhoneNumberWithCode(const std::string& code, std::function<void()> onFailure) override;
    void ResendVerificationCode(const std::string& phone, const std::string& country,
                                const std::string& language) override;
    void ResetData() override;

private:
    void OnCodeSent(const std::string& verificationId, const std::string& resendToken);
    void OnVerificationFailed(const std::string& error);
    void VerifyUserServer(const CloudAuth::User& user);

    // OnCodeSent sets both and ResetData clears both. The id belongs to the entered code, the
    // token to the next request.
    std::string verificationId_, resendToken_;
};

}
